// A body that keeps moving and turning until its drag stops it. It falls nowhere and hits nothing.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class RigidBody : public Component {
 public:
  float mass = 1;
  float drag = 0, angularDrag = 0.05f;  // the part of the speed that is lost in a second
  Vec3 velocity, angularVelocity;       // in the world; radians a second about each axis

  void addTorque(Vec3 torque);  // for one fixed step

  void onFixedStep() override;
};

}  // namespace engine
