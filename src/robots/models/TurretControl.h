// Turns a turret's carriage and the gun on it to a point, as far as their joints let them.
//
// The carriage points there with its -x, the gun with its +z.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

namespace engine {
class RotationLimit;
}

class TurretControl : public Component {
 public:
  Ref<Object> trTarget, trCarriage, trGun;

  void SetupTargetPosition(engine::Vec3 position);

  void onFirstActive() override;
  void onStep() override;

 private:
  Ref<engine::RotationLimit> limitCarriage, limitGun;
};
