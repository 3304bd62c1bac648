// Redeems a promotion code.
#pragma once

#include "ui/panels/AccountScreen.h"
#include "ui/panels/Asking.h"

class SerailCodePanel : public AccountScreen<SerailCodePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Main Menu/Serial Code Panel";

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonChange, ButtonClose;
  Ref<engine::TextInput> NmaeInput;

  // For developers: a battle of two robots on a map, without the server.
  static void ViewMap(const std::string& terrainName, int32_t width, int32_t height);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onSettingClick();
  void onReply(int64_t code);

  Asking asking;
};
