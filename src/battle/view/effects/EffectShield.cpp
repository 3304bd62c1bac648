/*
 * Makes the shield a component; its behaviour stands in the class.
 */
#include "battle/view/effects/EffectShield.h"

COMPONENT(EffectShield)
