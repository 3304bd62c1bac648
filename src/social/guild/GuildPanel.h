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

  void checkStatus();       // which may have changed
  static void goToGuild();  // closes, and the guild's base opens in its place

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void offerWithdrawal();
  void onRequestReply(int64_t kind, int64_t result, int64_t account);

  Asking withdrawing;
};
