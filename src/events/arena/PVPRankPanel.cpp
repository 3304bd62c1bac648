/*
 * Lists the arena's reward brackets and tells the player his present rank and when it was taken.
 * The brackets are read once, when the panel is set up, while the rank and its time are written
 * then from stored data and again whenever new ranks arrive and the panel is active. Both parts
 * work from DataManager and the rule helpers; nothing here sends a request.
 */
#include "events/arena/PVPRankPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/containers/Pair.h"
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/arena/ArenaRanks.h"
#include "events/arena/OnePVPRankReward.h"
#include "home/HomeStatus.h"
#include "rules/ArenaCommon.h"
#include "rules/TimeCommon.h"
#include "rules/war/NationWarCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "wire/battle/arena.h"
#include "wire/battle/rankings.h"
#include "wire/master/events.h"

#include <algorithm>

COMPONENT(PVPRankPanel, TitleLabel, NowRankCaption, NowRANKLabel, UpdateTimeLabel, EndTimeCaption,
          EndTimeLabel, battleRecordSCRView, ButtonClose)

void PVPRankPanel::OninitDo() {
  for (const auto& label : {Ref(EndTimeCaption), Ref(EndTimeLabel)})
    if (label) label->text = "";
  caption(TitleLabel, "[20459A]");
  caption(NowRankCaption, "[20547]");
  updateList();
  updateInfo();
}

void PVPRankPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &PVPRankPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &PVPRankPanel::HidePanelM);
  ArenaRanks::arrived.add(this, [this](int32_t) {
    if (isActive()) updateInfo();
  });
}

void PVPRankPanel::updateList() {
  auto brackets =
      NationWarCommon::selectDistinctRankRewardList(NationWarCommon::PVP_Award, NationWarCommon::Rank);
  // CondValue is the last rank of a bracket, so ascending order puts the best ranks on top.
  std::ranges::stable_sort(brackets, {}, [](const auto& bracket) { return bracket->CondValue; });
  battleRecordSCRView->rows<OnePVPRankReward>(
      [](OnePVPRankReward& row, const Ptr<EventReward>& bracket) { row.setup(bracket); });
  battleRecordSCRView->InitTableView(brackets.empty() ? ListData::nothing() : ListData(brackets), 0, false);
}

void PVPRankPanel::updateInfo() {
  const auto rank = PointCommon::getPointByID(PointCommon::PvpRank, PointCommon::player);
  // Without a stored rank point the label shows dashes instead of a number.
  caption(NowRANKLabel, "[20556]", rank ? std::to_string(rank->Value) : "-----");
  // The time comes from the cached entry under SELF_RANK, apart from the rank above, so either can
  // be missing while the other is shown.
  const auto* nearby = DataManager::instance()->GetPVPRankInfo()->find(ArenaCommon::SELF_RANK);
  if (nearby)
    caption(UpdateTimeLabel, "[20477A]", TimeCommon::Date2String(nearby->Value));
  else
    writeOn(UpdateTimeLabel, "---");
}
