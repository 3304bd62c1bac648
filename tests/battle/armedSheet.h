// The stat sheet of a unit with weapons that one test makes up.
//
//   Unit& archer = bench.add(Common::Side::Player, 2, 3, armedSheet({{.MinRange = 2, .MaxRange = 4}}));
#pragma once

#include "battle/units/UnitInfo.h"
#include "battle/units/WeaponInfo.h"
#include "wire/master/parts.h"

#include <vector>

Ptr<UnitInfo> armedSheet(const std::vector<WeaponDSData>& weapons, int32_t move = 3);
