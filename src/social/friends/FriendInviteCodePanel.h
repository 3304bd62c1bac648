// Invitations: the player's own code for others, and, once, the code of whoever invited him.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/TextInput.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

// Joins two uses of the account: OninitDo shows the player's own code, while onSendClick sends a
// typed one. The asking member links that request to the later account update, so that onAccount
// reports success just for a code sent from here.
class FriendInviteCodePanel : public BaseUIPanel<FriendInviteCodePanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Friend/Friend InviteCode Panel";

  Ref<engine::Label> titleLabel;
  Ref<engine::TextInput> yourIDInput, searchIDInput;
  Ref<engine::Button> ButtonSend, ButtonShare, ButtonClose;
  Ref<engine::Picture> eventBannerTex;

  void OninitDo() override;
  void onFirstActive() override;

 private:
  static bool hasInviter();
  void UpdateInviteCode();
  void showOwnCode();
  void onSendClick();
  void onAccount();

  Asking asking;
};
