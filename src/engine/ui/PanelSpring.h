// Pulls a clipped panel to a place, while what it shows stays where it is on the screen.
#pragma once

#include "engine/core/Object.h"

namespace engine {

// The two ways in which scrolling comes to rest. Both count whole milliseconds, so that the frame rate does
// not show.
float springStep(float value, float target, float strength, float seconds);
Vec3 springStep(Vec3 value, Vec3 target, float strength, float seconds);
Vec3 dampenMomentum(Vec3& momentum, float strength, float seconds);  // returns the way made meanwhile

class PanelSpring : public Component {
 public:
  static constexpr float standardStrength = 10;

  Event<> finished;

  static PanelSpring& start(Object& panel, Vec3 target,
                            float strength = standardStrength);  // again: replaces it
  static void stop(Object& panel);
  static bool isRunning(const Object& panel);

  void onStep() override;

 private:
  Vec3 target_{0, 0, 0};
  float strength_ = standardStrength;
};

}  // namespace engine
