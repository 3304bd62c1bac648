// Asks with whom a boss is to be shared: friends, the guild, the world.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/BaseUIPanel.h"

class BossHelpSelectPanel : public BaseUIPanel<BossHelpSelectPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/BossHelpSelectPanel";

  Ref<engine::Label> TitleCaption;
  Ref<engine::Button> BackButton, submitButton;
  Ref<ButtonEnDisable> friendTabButton, guildTabButton, WorldTabButton;

  using Submit = std::function<void(bool friends, bool guild, bool world)>;
  Submit onSubmitDoCB;
  std::function<void()> onCancelDo;
  void SetOnSubmitDo(Submit cb) { onSubmitDoCB = std::move(cb); }

  void CheckInGuild();
  void onBTNCHANGE(bool onChange);
  void onSubmitDo();
  void onBackClick();

  void OninitDo() override;
  void onFirstActive() override;

 private:
  bool guildBaned = false;  // the player is in none
};
