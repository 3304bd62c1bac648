// Changes the player's name.
#pragma once

#include "ui/panels/AccountScreen.h"
#include "ui/panels/Asking.h"

class UserNamePanel : public AccountScreen<UserNamePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Main Menu/User Name Panel";

  Ref<engine::Button> ButtonChange, ButtonBack, ButtonClose;
  Ref<engine::TextInput> NameInput;
  Ref<engine::Label> DescriptionLabel;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onSettingClick();
  void onAccountUpdateChangeName();

  Asking asking;
  std::string former;  // the name when the player asked for another one
};
