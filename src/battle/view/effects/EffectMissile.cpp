/*
 * Makes the missile a component; its flight comes unchanged from the shell.
 */
#include "battle/view/effects/EffectMissile.h"

COMPONENT(EffectMissile)
