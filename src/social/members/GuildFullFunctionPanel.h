// The page of the guild's screen with what its officers switch, edit and decide, and every member's way out.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/Asking.h"

class GuildFullFunctionPanel : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Guild/GuildFullPanel";
  static inline Ref<GuildFullFunctionPanel> instance;
  static Ref<GuildFullFunctionPanel> Create(Object& parent);  // where the guild's screen is not

  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonResign, PublicButton, PermissionButton, AnonucementButton, DescButton,
      DestoryButton;
  Ref<engine::Sprite> PublicSprite, PermissionSprite;  // lamps

  static void askToLeave();  // if the player really wants it
  static void HidePanel();   // for good, with the editor above it

  void onCloseClick() { HidePanel(); }  // for a template that has such a button
  void init();
  void updateButtonState();

  void onEnabled() override { init(); }
  void onFirstActive() override;

 private:
  static void leave(int32_t action);
  void askToDissolve();
  void switchRecruitment();
  void switchApproval();
  void edit(int32_t mode) const;
  void onRequestReply(int64_t reqAction, int64_t reqResponce, int64_t acctID);

  static inline Asking leaving;  // or dissolving; a pop-up begins it as well
  Asking switching;
};
