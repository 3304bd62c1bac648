// Lights a button while it is pressed or under the mouse, and gives the back buttons at the top right one
// look and a wide touch area.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

class UIButtonCover : public Component, public engine::TouchReceiver {
 public:
  Maybe<Object> coverGo;  // the light

  void onFirstActive() override;
  void onEnabled() override;
  void onDisabled() override { light(false); }
  void onPress(bool down) override { light(down); }
  void onHover(bool over) override { light(over); }
  void onSelect(bool selected) override;

 private:
  void start();
  void light(bool lit);
  void restyleBackButton();

  bool mStarted = false;
};
