// What a unit has left, whatever has happened to it before.
#pragma once

#include "battle/units/Unit.h"

inline void setHP(Unit& unit, int32_t hp) { unit.UpdateHP(hp - unit.curHP); }
