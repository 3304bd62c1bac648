// Asks for the name of the guild that a player looks for. It belongs to the guild list, and goes with it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/BaseUIPanel.h"

class SearchGuildNamePanel : public BaseUIPanel<SearchGuildNamePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/Search Guild Name Panel";

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonChange, ButtonClose;
  Ref<engine::TextInput> NmaeInput;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void search();
};
