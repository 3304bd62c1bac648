// An on-off switch. Of the toggles of one group (above 0) at most one is on; switching the last one off takes
// `canBeNone`.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Call.h"
#include "engine/ui/Widget.h"

namespace engine {

class Toggle : public Component, public TouchReceiver {
 public:
  int group = 0;
  bool canBeNone = false;
  bool startsOn = false;
  Maybe<Widget> mark;  // seen while it is on
  std::vector<Call> onChangeCalls;

  Event<bool> toggled;  // also when code sets the value

  bool isOn() const { return on_; }
  void set(bool on);
  static Ref<Toggle> active(int group);  // the one that is on; null when none is

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onClick() override { set(!on_); }

 private:
  void show();
  bool on_ = false;
};

}  // namespace engine
