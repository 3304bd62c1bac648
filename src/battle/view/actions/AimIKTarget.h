// The target of an aiming rig: whatever moves this object moves what the rig aims at.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

// What a rig aims with, and at what.
class AimIK : public Component {
 public:
  Ref<Object> transform;
  engine::Vec3 target;
};

class AimIKTarget : public Component {
 public:
  Ref<AimIK> aimIK;
  Ref<Object> pin;  // what aims is turned to it

  void onLateStep() override;
};
