// Shows the splash for a moment, then brings in the common scene, whose managers lead on.
#pragma once

#include "core/prelude.h"

class DelayChangeScene : public Component {
 public:
  float delayLoad = 1;  // seconds

  void onFirstActive() override { run(showThenGoOn()); }

 private:
  Task showThenGoOn();
};
