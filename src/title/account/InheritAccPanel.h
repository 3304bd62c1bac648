// Takes over an account of another device: for its id, and the password that was set there.
#pragma once

#include "ui/panels/AccountScreen.h"

class InheritAccPanel : public AccountScreen<InheritAccPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Main Menu/Inherit Acc Panel";

  Ref<engine::Button> ButtonClose, ButtonInherit, ButtonBack;
  Ref<engine::Label> titleLabel, inheritIDLabel;
  Ref<engine::TextInput> inheritIDInput;
  Ref<engine::Label> inheritPWLabel;
  Ref<engine::TextInput> inheritPWInput;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onInheritClick();
  void takeOver();
};
