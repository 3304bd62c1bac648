// What others may know of a player, as a pop-up. It goes when the server answers to anything about friends:
// he may be none any more.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "social/PilotFace.h"
#include "ui/panels/BaseUIPanel.h"

class FriendDetailPanel : public BaseUIPanel<FriendDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Friend/Friend Detail Panel";
  static inline int64_t detailUID = 0;  // whom it shows

  Ref<PilotFace> pilotIconPanel;
  Ref<engine::Label> titleLabel;
  Ref<engine::Label> nameCaption, levelCaption, renownCaption, warrankingCaption, lastLoginCaption,
      guildCaption;
  Ref<engine::Label> nameLabel, levelLabel, renownLabel, lastLoginLabel, guildLabel;
  Ref<engine::Sprite> warrankingSprite;
  Ref<engine::Button> ButtonClose;

  void setupIcon(int64_t acctID);  // shows him as soon as he is known

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void onFriendDetailUpdate();
};
