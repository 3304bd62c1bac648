// The arena: where the player stands there, and behind tabs his team, the rankings, what was fought, and his
// next opponents.
#pragma once

#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

class ArenaPanel : public BaseUIPanel<ArenaPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Arena/Arena Panel";

  Ref<Object> UnitPart, RankPart, RecordPart, BattlePart;  // hidden in the template: shown, they get to work
  Ref<engine::Button> UnitButton, RankButton, RecordButton, BattleButton;
  Ref<engine::Button> ShopButton, BackButton, ApRecover, rankReward;
  Ref<engine::Label> TitleLabel, scoreLabel, ScoreCaption, rankLabel, RankCaption, pointLabel, pointCaption;
  Ref<engine::Sprite> rankSprite;  // the grade
  Ref<engine::Label> APLabel, APMaxLabel, APTimeLabel, APCation;

  void changePage(const std::string& pt);  // "unit", "Rank", "Record" or "Battle"

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void updateInfo();
  void updatePVPAP();
  void openShop();
  void openRewards();
  void onMenu();

  TabManager tabman;
};
