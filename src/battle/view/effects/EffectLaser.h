// A beam that widens, holds and thins, while light runs along it.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Material.h"
#include "engine/math/vector.h"

#include <limits>

namespace engine {
class LineView;
}

class EffectLaser : public Component {
 public:
  float Width = 1.5f;
  float Offset = 1;                                          // how fast the light runs
  float MaxLength = std::numeric_limits<float>::infinity();  // without one nothing is seen
  engine::Color StartColor, EndColor;
  engine::MaterialPtr _Material;
  float time = 1;       // seconds at full width
  float factor = 0.1f;  // how much wider it gets with each frame

  void Reset();

  void onCreated() override;
  void onStep() override;
  void onDisabled() override { Reset(); }

 private:
  enum class State { Start, Loop, End };
  Task DelayLoopFunction(float time);

  State LaserState = State::Start;
  float CurrentWidth = 0;
  Ref<engine::LineView> _LineRenderer;
};
