// A joint that turns about one axis only, and only so far: a turret's carriage, the gun on it.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class RotationLimit : public Component {
 public:
  Vec3 axis{0, 1, 0};           // as the parent sees it when the joint is at rest
  float min = -180, max = 180;  // degrees from there
  bool isAutomatic = true;      // at the end of each frame; else only when `apply` is called

  void apply();

  void onCreated() override { rest_ = object().localRotation(); }
  void onLateStep() override {
    if (isAutomatic) apply();
  }

 private:
  Quat rest_;
};

}  // namespace engine
