// Lets a light change its colour and brightness over a time, once or again and again.
#pragma once

#include "core/prelude.h"
#include "engine/math/Curve.h"
#include "engine/view/Light.h"

class AnimateLight : public Component {
 public:
  float time = 0;  // into the round
  float duration = 1;
  engine::Gradient colourOverLifetime{{0, {}}};  // times the light's own colour
  engine::Curve intensityOverLifetime{{0, 0}, {0.5f, 1}, {1, 0}};
  bool loop = true;
  bool autoDestruct = false;  // the object goes at the end

  void onFirstActive() override;
  void onStep() override;
  void onDisabled() override;

 private:
  void apply(float way);

  bool evaluating = true;
  engine::Color startColour;
  float startIntensity = 1;
};
