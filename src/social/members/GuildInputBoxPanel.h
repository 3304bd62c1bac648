// Edits what a guild tells its members or those who look for one.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class GuildInputBoxPanel : public BaseUIPanel<GuildInputBoxPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/GuildInputPanel";
  enum ChangeMode : int32_t { ANNOUNCEMENT, DESCRIPT };

  Ref<engine::Label> TitleLabel2;
  Ref<engine::TextInput> AnnonucementInput;  // for either text
  Ref<engine::Button> ConfirmButton, ButtonClose2;

  static Ref<GuildInputBoxPanel> Create(Object& parent, ChangeMode cpm);
  static void HidePanel() { RemovePanel(); }  // the next one is new

  void onFirstActive() override;

 private:
  void setup(ChangeMode cpm);
  void confirm();
  void onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t acctID);

  ChangeMode nowChageMode = ANNOUNCEMENT;
  Asking asking;
};
