// A pilot on a card: his face and grade, how he grows, his level, and the team that he is in.
//
//   const auto card = ButtonGroupPilot::Create(row, 0);  // hidden
//   card->init(friendsLeader);                           // or one of the player's own, by his id
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

#include <functional>

class LoopBaseTween;
struct PilotInstance;

class ButtonGroupPilot : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Team/Button Group Pilot";
  static constexpr float WAIT_TIME = 0.25f;  // seconds until a press is a long one

  Ref<engine::Label> pilotLevelLabel, inTeamLabel;
  Ref<engine::Sprite> pilotType, rankSprite, PilotBG, ReinSprite;
  Ref<engine::Picture> PilotIcon;
  Ref<Object> blocker, selectedSprite;
  Ref<LoopBaseTween> flashSwich;
  int64_t pilotUID = 0;
  bool isUsed = false;  // away with his team: he cannot be chosen

  // The page that it stands on.
  std::function<void(int64_t uid)> onChosen, onHeld;

  static Ref<ButtonGroupPilot> Create(Object& parent, int64_t uid);
  void init(int64_t uid);  // 0: the card is hidden
  void init(const Ptr<PilotInstance>& PI);
  void SetLV(int32_t lv);

  void onFirstActive() override;
};
