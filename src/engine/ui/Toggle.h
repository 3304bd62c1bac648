// An on-off switch. Of the toggles of one group (above 0) at most one is on; switching the last one off takes
// `canBeNone`.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Call.h"
#include "engine/ui/Widget.h"

namespace engine {

class Toggle : public Component, public TouchReceiver {
  void take(bool& held, bool wanted);

 public:
  int group = 0;
  bool canBeNone = false;
  Maybe<Widget> mark;               // seen while it is on
  std::vector<Ref<Widget>> tinted;  // its text and icon, in one of the two colours
  Color onColor, offColor;
  std::vector<Call> onChangeCalls;

  Watched<bool, Toggle, &Toggle::take> isOn{this};
  Event<bool> toggled;  // also when code sets the value

  static Ref<Toggle> active(int group);  // the one that is on; null when none is

  void onCreated() override { show(); }
  void onEnabled() override;
  void onDisabled() override;
  void onClick() override { isOn = !isOn; }

 private:
  std::vector<Ref<Toggle>> others() const;  // of its group that are on
  void show();
};

}  // namespace engine
