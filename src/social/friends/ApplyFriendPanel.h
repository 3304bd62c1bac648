// The player who was found: a card with a button that asks him for his friendship.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "social/PilotFace.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

class ApplyFriendPanel : public BaseUIPanel<ApplyFriendPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Friend/Apply Friend Panel";
  static inline int64_t detailUID = 0;  // his account

  Ref<PilotFace> pilotIcon;
  Ref<engine::Label> titleLabel, nameLabel, onlineLabel, onlineCaption;
  Ref<engine::Button> ButtonApply, ButtonClose, ButtonBack;

  void setupIcon(int64_t acctID);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onFriendDetailUpdate();
  void onApplyClick();

  Asking asking;
};
