/*
 * Moves and turns an object by its velocities in each fixed step, after drag has slowed them.
 */
#include "engine/view/RigidBody.h"

#include "engine/core/Engine.h"

#include <algorithm>

namespace engine {

COMPONENT(RigidBody, mass, drag, angularDrag)

void RigidBody::addTorque(Vec3 torque) {
  angularVelocity += torque * (Engine::get().clock.fixedStep / std::max(mass, 1e-6f));
}

void RigidBody::onFixedStep() {
  const float seconds = Engine::get().clock.delta();
  // With a drag of 2 and a step of 0.02 seconds 0.96 of the velocity stays; the floor of 0 keeps a
  // large drag from reversing it.
  velocity *= std::max(0.0f, 1 - drag * seconds);
  angularVelocity *= std::max(0.0f, 1 - angularDrag * seconds);
  if (velocity != Vec3(0)) object().setPosition(object().position() + velocity * seconds);
  if (const float turn = length(angularVelocity) * seconds; turn > 0)
    object().setRotation(glm::angleAxis(turn, normalize(angularVelocity)) * object().rotation());
}

}  // namespace engine
