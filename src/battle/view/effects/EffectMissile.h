#pragma once

#include "battle/view/effects/EffectArtilleryBullet.h"

// A shell with an engine of its own.
class EffectMissile : public EffectArtilleryBullet {};
