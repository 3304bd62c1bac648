// A touchable object with a look for each of its states. Clicks go to the calls of its template, then to the
// handlers that code added, in order. Switched off, it looks disabled and answers nothing.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Call.h"
#include "engine/ui/Widget.h"

namespace engine {

class Button : public Component, public TouchReceiver {
 public:
  Maybe<Object> tweenTarget;        // what changes its look; none: the button's own object
  Color defaultColor{1, 1, 1, -1};  // of the widget in its normal state; below alpha 0: the one that it has
  Color hoverColor{0.9f, 0.95f, 1, 1};
  Color pressedColor{0.7f, 0.75f, 0.8f, 1};
  Color disabledColor{0.5f, 0.5f, 0.5f, 1};
  std::string normalSprite, hoverSprite, pressedSprite, disabledSprite;  // empty: the sprite stays
  Vec2 pressedShift{0, 0};                  // how far it moves while it is held down
  std::vector<Ref<Widget>> disabledDimmed;  // what shows at half strength while it is off: its text and icon
  std::vector<Call> onClickCalls;

  Event<> clicked;

  void click();  // as if the player had clicked

  void onCreated() override;
  void onSwitched() override { show(rest()); }
  void onDisabled() override;
  void onPress(bool down) override;
  void onHover(bool over) override;
  void onClick() override { click(); }

 private:
  enum class State { normal, hover, pressed, disabled };
  void show(State state);
  State rest() const { return !isEnabled() ? State::disabled : hovered_ ? State::hover : State::normal; }
  Object& face() const { return tweenTarget ? *tweenTarget : object(); }

  void shift(bool down);

  bool hovered_ = false;
  std::optional<Vec3> shiftedTo_;
};

}  // namespace engine
