/*
 * Each step turns the carriage and then the gun to the point held by trTarget, which
 * SetupTargetPosition moves between steps.
 */
#include "robots/models/TurretControl.h"

#include "engine/animation/RotationLimit.h"

COMPONENT(TurretControl, trTarget, trCarriage, trGun)

void TurretControl::onFirstActive() {
  limitCarriage = trCarriage->component<engine::RotationLimit>();
  limitGun = trGun->component<engine::RotationLimit>();
  // From here on onStep applies the limits itself, right after each turn.
  for (const auto& limit : {limitCarriage, limitGun})
    if (limit) limit->isAutomatic = false;
}

void TurretControl::onStep() {
  const engine::Vec3 target = trTarget->position();
  trCarriage->lookAt(target);
  trCarriage->setLocalAngles(trCarriage->localAngles() + engine::Vec3(0, 90, 0));
  // Limited before the gun turns, since the gun sits on the carriage and must aim from where that
  // really stops.
  if (limitCarriage) limitCarriage->apply();
  trGun->lookAt(target);
  if (limitGun) limitGun->apply();
}

void TurretControl::SetupTargetPosition(engine::Vec3 position) { trTarget->setPosition(position); }
