// Shows the emblem for a moment while the client starts, then goes on to the next scene.
#pragma once

#include "core/prelude.h"

class Splash : public Component {
 public:
  float seconds = 1;
  std::string nextScene;

  void onFirstActive() override { run(showThenGoOn()); }

 private:
  Task showThenGoOn();
};
