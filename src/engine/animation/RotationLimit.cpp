#include "engine/animation/RotationLimit.h"

#include <cmath>

namespace engine {

COMPONENT(RotationLimit, axis, min, max, isAutomatic)

// Of the turn away from rest, the part about the axis is kept.
void RotationLimit::apply() {
  const Vec3 about = normalize(axis);
  const Quat away = object().localRotation() * inverse(rest_);
  const float turned = 2 * std::atan2(dot(Vec3(away.x, away.y, away.z), about), away.w);
  const float degrees = std::remainder(glm::degrees(turned), 360.0f);
  object().setLocalRotation(glm::angleAxis(glm::radians(glm::clamp(degrees, min, max)), about) * rest_);
}

}  // namespace engine
