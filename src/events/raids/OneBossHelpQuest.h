// A boss on the support list: one that can be fought, or what became of it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "events/raids/RaidRow.h"
#include "ui/panels/BaseCreatable.h"
#include "ui/widgets/CellProgressBar.h"

struct StrongEnemyBattleInfo;
struct StrongEnemyData;

class OneBossHelpQuest : public BaseCreatable<OneBossHelpQuest>, public RaidRow {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/OneBossHelpQuest";
  enum class RowMode : int32_t { Help, WorldShare, Confirm, Report };

  Ref<Object> HelpPart, ComfirmPart;  // for a boss that can be fought, and for one that is gone
  Ref<Object> questIconPar, blockMask, battleIcon;
  Ref<engine::Label> NameLabel, LVCaption, LVLabel, timeLimitCation, timeLimitLabel, HPLabel;
  Ref<engine::Sprite> DiffSprBG, winSprite, LoseSprite;
  Ref<engine::ProgressBar> hpbar;
  Ref<CellProgressBar> bpbar;
  Ref<engine::Button> InfoButton, SelectButton;
  // Both parts tell who has woken it and how many fight it.
  Ref<engine::Label> PPLCaption, PPLValLabel, PPLMaxLabel, HPPLCaption, HPPLValLabel, HPPLMaxLabel;
  Ref<engine::Label> ComeCaption, ComeCaption2, ComeLabel, HComeCaption, HComeCaption2, HComeLabel;

  std::function<void(const Ptr<StrongEnemyData>&, const Ptr<StrongEnemyBattleInfo>&)> onClickCB;

  void setMode(RowMode rm);
  // The other one of the two is looked up. Without both it stands for an empty list.
  void setup(const Ptr<StrongEnemyData>& data, const Ptr<StrongEnemyBattleInfo>& battleData);

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override { updateTimer(); }

 private:
  bool isGone() const { return nowMode == RowMode::Confirm || nowMode == RowMode::Report; }
  void showKind();
  void showState();
  void showOutcome() const;
  void updateTimer() const;

  RowMode nowMode = RowMode::Help;
  Ptr<StrongEnemyData> gData;
  Ptr<StrongEnemyBattleInfo> gBattleData;
  Ptr<EventBossDS> gDSData;
  Ref<ButtonGiftItem> QuestIcon;
};
