// Shows the id under which the account can be taken over, and asks for a password for that.
#pragma once

#include "ui/panels/AccountScreen.h"

class CreateInheritPanel : public AccountScreen<CreateInheritPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Main Menu/Create Inherit Panel";

  Ref<engine::Button> ButtonClose, ButtonCopy, ButtonInherit, ButtonBack;
  Ref<engine::Label> titleLabel, inheritIDLabel;
  Ref<engine::TextInput> inheritIDInput;
  Ref<engine::Label> inheritIDInputLabel, inheritPWLabel;
  Ref<engine::TextInput> inheritPWInput;
  Ref<engine::Label> inheritPWRELabel;
  Ref<engine::TextInput> inheritPWREInput;  // once more, against slips
  Ref<engine::Label> descriptionLabel, descriptionContentLabel;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void showID();
  void onInheritClick();
  void onCopyClick();
};
