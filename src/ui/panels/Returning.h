// What comes after a screen has closed: what its opener asked for, or what the screen does by itself.
#pragma once

#include <functional>

class Returning {
 public:
  std::function<void()> returnAction;

  virtual ~Returning() = default;
  virtual void noretActionDo() {}

  // Whatever fails, the player gets somewhere.
  void goBack();
};
