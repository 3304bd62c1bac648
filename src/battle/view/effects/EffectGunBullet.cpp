#include "battle/view/effects/EffectGunBullet.h"

COMPONENT(EffectGunBullet, detonationDistance)
