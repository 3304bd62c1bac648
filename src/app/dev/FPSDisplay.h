// Shows how long frames take.
#pragma once

#include "core/prelude.h"

namespace engine {
class Label;
}

class FPSDisplay : public Component {
 public:
  Ref<engine::Label> label;

  void onStep() override;

 private:
  float deltaTime = 0;  // seconds, smoothed
};
