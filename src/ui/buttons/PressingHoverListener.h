// Tells of presses and of the mouse over its object, and each frame while either lasts.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

class PressingHoverListener : public Component, public engine::TouchReceiver {
 public:
  Event<> onStartPressingE, onPressingE, onEndPressingE;
  Event<> onStartHoverE, onHoverE, onEndHoverE;

  // One handler of `onPressingE`, in place of the one set before.
  template <class... Handler>
  void setOnPressing(Handler... handler) {
    onPressing.clear();
    onPressing.add(std::move(handler)...);
  }

  void onPress(bool down) override;
  void onHover(bool over) override;
  void onStep() override;
  void onDisabled() override { isBtnDown = isHoverOver = false; }

 private:
  bool isBtnDown = false, isHoverOver = false;
  Event<> onPressing;
};
