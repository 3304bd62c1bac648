/*
 * Late in the step, turns the aiming object to the pin and hands the rig this object's position.
 */
#include "battle/view/actions/AimIKTarget.h"

COMPONENT(AimIK, transform)
COMPONENT(AimIKTarget, aimIK, pin)

void AimIKTarget::onLateStep() {
  aimIK->transform->lookAt(pin->position());
  aimIK->target = object().position();
}
