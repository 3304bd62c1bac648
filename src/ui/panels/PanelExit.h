// The way out of a panel that hides or closes, with its closing tweens if it has some.
//
// What was asked for last holds: a panel that is shown again on its way out stays, and one that is closed
// while it hides goes for good.
#pragma once

#include "core/prelude.h"

#include <functional>

class PanelExit : public Component {
 public:
  static void show(Object& panel);
  static void hide(Object& panel);                                 // switches it off
  static void close(Object& panel, std::function<void()> action);  // runs the action and destroys it

 private:
  void leave(std::function<void()> end);
  void finish();

  std::function<void()> end_;
  bool isLeaving_ = false;
  int run_ = 0;
};
