/*
 * Moves scrolled content towards a goal, or lets its momentum run out, in steps of one millisecond
 * of real time. The free functions do the arithmetic. The component applies springStep to its
 * object in each step, shifts the panel's region the opposite way, and switches itself off on
 * arrival.
 */
#include "engine/ui/PanelSpring.h"

#include "engine/core/Engine.h"
#include "engine/ui/Panel.h"

#include <cmath>

namespace engine {

COMPONENT(PanelSpring)

namespace {

// At most one second counts, which bounds the loop in springStep: 0.016 seconds give 16 rounds,
// 2.5 seconds give 1000.
int milliseconds(float seconds) { return static_cast<int>(std::lround(std::min(seconds, 1.0f) * 1000)); }

}  // namespace

Vec3 springStep(Vec3 value, Vec3 target, float strength, float seconds) {
  for (int i = milliseconds(seconds); i > 0; --i) value += (target - value) * (strength * 0.001f);
  return value;
}

float springStep(float value, float target, float strength, float seconds) {
  return springStep(Vec3(value, 0, 0), Vec3(target, 0, 0), strength, seconds).x;
}

// The way is the integral of the fading momentum, (kept^n − 1) / ln(kept), so no loop is needed.
// The strength must lie between 0 and 1000, both excluded: at 0 the logarithm is 0 and the
// division fails.
Vec3 dampenMomentum(Vec3& momentum, float strength, float seconds) {
  const float kept = 1 - strength * 0.001f;
  const float factor = std::pow(kept, static_cast<float>(milliseconds(seconds)));
  const Vec3 before = momentum;
  momentum *= factor;
  return before * ((factor - 1) / std::log(kept) * 0.06f);
}

PanelSpring& PanelSpring::start(Object& panel, Vec3 target, float strength) {
  auto* there = panel.existing<PanelSpring>();
  PanelSpring& spring = there ? *there : *panel.add<PanelSpring>();
  spring.target_ = target;
  spring.strength_ = strength;
  spring.setEnabled(true);
  return spring;
}

void PanelSpring::stop(Object& panel) {
  if (auto* spring = panel.existing<PanelSpring>()) spring->setEnabled(false);
}

bool PanelSpring::isRunning(const Object& panel) {
  const auto* spring = panel.existing<PanelSpring>();
  return spring && spring->isActive();
}

void PanelSpring::onStep() {
  const Vec3 before = object().localPosition();
  Vec3 after = springStep(before, target_, strength_, Engine::get().clock.realDelta());
  const Vec3 rest = target_ - after;
  // The squared distance is compared, so the spring snaps to its goal from less than 0.1 units
  // away.
  const bool arrived = glm::dot(rest, rest) < 0.01f;
  if (arrived) after = target_;
  object().setLocalPosition(after);
  if (auto* panel = object().existing<Panel>()) panel->offset -= Vec2(after - before);
  if (!arrived) return;
  // Switched off before the event, so that a listener may start the spring again without having it
  // stopped here.
  setEnabled(false);
  finished.raise();
}

}  // namespace engine
