// For players without a guild: join one, or found one. Whoever has applied already may take that back, and a
// member goes straight on to his guild.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class GuildPanel : public BaseUIPanel<GuildPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/No Guild Panel";

  Ref<engine::Button> JoinGuildButton, CreateGuildButton, BackButton;
  Ref<engine::Label> TitleCaption, TitleCaption2;
  Ref<Object> allui;  // its controls

  static void comeBack();  // from a screen that was opened here: the player may belong to a guild by now

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  static void goToGuild();  // closes, and the guild's base opens in its place
  void checkStatus();
  void offerWithdrawal();
  void onRequestReply(int64_t kind, int64_t result, int64_t account);

  Asking withdrawing;
};
