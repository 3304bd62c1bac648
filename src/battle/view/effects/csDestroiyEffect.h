// Destroys its object after some seconds of real time.
#pragma once

#include "core/prelude.h"

class csDestroiyEffect : public Component {
 public:
  float DestroyTime = 0;  // 0: never

  void onStep() override;

 private:
  float acculmatedDt = 0;
};
