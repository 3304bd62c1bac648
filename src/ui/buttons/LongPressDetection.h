// Tells when its object has been held for a while. Moving it, as a scrolled list does, calls the press off.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

class LongPressDetection : public Component, public engine::TouchReceiver {
 public:
  float pressWaitTime = 0;  // seconds of game time
  Event<> OnLongPress;

  void onPress(bool down) override;
  void onStep() override;
  void onEnabled() override { isPressed = false; }
  void onDisabled() override { isPressed = false, countDown = 0; }

 private:
  void takeClick() const;

  bool isPressed = false;
  engine::Vec3 pos{0, 0, 0};  // of the object, at the press
  float countDown = 0;
};
