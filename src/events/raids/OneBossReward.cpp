/*
 * Shows one milestone of a raid with its prize, and whether the player's progress reaches it.
 * progress() gives points for SumS, and otherwise the top level beaten of one of the chapter's two
 * bosses. isOverCondVal() compares that with the milestone, and setup() turns the answer into the
 * button's caption and look.
 */
#include "events/raids/OneBossReward.h"

#include "data/store/PointCommon.h"
#include "engine/view/Collider.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rules/StrongEnemyCommon.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

COMPONENT(OneBossReward, NorPart, NoPart, NameLabel, ComeLabel, questIconPar, FinishButton, onBtnClick)

using Raid = StrongEnemyCommon;

int64_t OneBossReward::progress(RowMode rm, const Ptr<EventChapterDS>& ds) {
  if (rm == RowMode::SumS)
    return PointCommon::getPointByIdDef(0, PointCommon::StrongEnemy, PointCommon::player);
  return Raid::getMyTopStrongEnemyDataKilled(
      Raid::getEventBossByChapterAndType(ds, rm == RowMode::HighDiff ? Raid::STRONG : Raid::WEAK));
}

bool OneBossReward::isOverCondVal(const EventReward& data, RowMode rm, const Ptr<EventChapterDS>& ds) {
  // Reaching the value exactly is enough: with CondValue 10, a progress of 10 passes and 9 does
  // not.
  return progress(rm, ds) >= data.CondValue;
}

void OneBossReward::onBtnClick() {
  if (onClickCB) onClickCB(gData);
}

void OneBossReward::setup(const Ptr<EventReward>& data, RowMode rm, const Ptr<EventChapterDS>& ds) {
  gData = data;
  if (!fill(data != nullptr, "[20626]")) return;
  if (!questIcon) questIcon = ButtonGiftItem::create(*questIconPar, 1);
  caption(NameLabel, rm == RowMode::SumS ? "[20625]" : "[20624]", data->CondValue);
  writeOn(ComeLabel, questIcon->SetIcon(data->RewardType, data->RewardID, data->RewardValue, true, false));
  const bool isReached = isOverCondVal(*data, rm, ds);
  caption(FinishButton, isReached ? "[20632]" : "[20633]");
  GetOrAddComponent<ButtonEnDisable>(*FinishButton)->setEnable(isReached);
  // The button only displays the state, so its collider goes off even when the milestone is
  // reached.
  if (const auto touchArea = FinishButton->component<engine::Collider>()) touchArea->setEnabled(false);
}
