/*
 * Lists the rewards of a raid on three tabs that share one list, one caption and one progress
 * label. What sets the tabs apart stands in the pages table, and page() picks the entry of the
 * open tab, so a change of tab only has to run updateInfo and setupList again. OninitDo builds the
 * tabs, and setup then brings the chapter whose progress is measured.
 */
#include "events/raids/BossRewardPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "home/HomeStatus.h"
#include "rules/TimeCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

#include <algorithm>

COMPONENT(BossRewardPanel, BackButton, LowDiffButton, HighDiffButton, SumSButton, questInf, DIFFCaption,
          DIFFLabel, TimeCaption, TimeLabel)

using Panel = BossRewardPanel;
using RowMode = OneBossReward::RowMode;

constexpr int32_t raids = 18;  // of the events that have rewards
// Matched against CondType of a reward to pick the rows of a tab.
enum Condition : int32_t { points = 1, weakBoss = 3, strongBoss = 4 };

struct BossRewardPanel::Page {
  // A pointer to member, so that one static table can serve whichever panel is open.
  Ref<engine::Button> Panel::*tab;
  const char *name, *caption, *progress;
  RowMode mode;
  Condition condition;
};
// OninitDo adds the tabs in this order and page() uses the tab's index here, so the order of the
// entries is also that of the tabs.
const Panel::Page Panel::pages[] = {
    {&Panel::LowDiffButton, "LowDiffButton", "[20594]", "[20597]", RowMode::LowDiff, weakBoss},
    {&Panel::HighDiffButton, "HighDiffButton", "[20595]", "[20597A]", RowMode::HighDiff, strongBoss},
    {&Panel::SumSButton, "SumSButton", "[20596]", "[20597B]", RowMode::SumS, points}};

const BossRewardPanel::Page& BossRewardPanel::page() const {
  return pages[static_cast<size_t>(tabman.getNowPageIdx())];
}

void BossRewardPanel::OninitDo() {
  questInf->rows<OneBossReward>(
      [this](OneBossReward& row, const Ptr<EventReward>& reward) { row.setup(reward, page().mode, gdata); });
  caption(TimeCaption, "[20599]");
  tabman.setUpDownLayer(40, 30).setUseButtonEnDisable(true);
  for (const Page& each : pages) {
    for (const auto& label : (this->*each.tab)->object().componentsInChildren<engine::Label>(true))
      caption(label, each.caption);
    // Nothing is captured but the panel: page() already answers for the tab that has just been
    // opened.
    const auto show = [this] {
      updateInfo();
      setupList();
    };
    tabman.addPage(each.name, this->*each.tab, nullptr, show)->nonLighten = true;
  }
  tabman.ChangePage(tabman.getPageByName(pages[0].name));
}

void BossRewardPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &BossRewardPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &BossRewardPanel::HidePanelM);
}

void BossRewardPanel::setup(const Ptr<EventChapterDS>& eds) {
  gdata = eds;
  // The first tab was opened in OninitDo, before the chapter was known, so list and progress are
  // filled again here.
  setupList();
  updateInfo();
  const auto timeOf = [](int64_t time) {
    return TimeCommon::getAbsTimeStr(DataManager::getToTime(time), "MM/dd HH:mm");
  };
  writeOn(TimeLabel, timeOf(eds->battleStartTime) + " - " + timeOf(eds->battleEndTime));
}

void BossRewardPanel::updateInfo() {
  const RowMode mode = page().mode;
  caption(DIFFCaption, page().progress);
  const int64_t reached = OneBossReward::progress(mode, gdata);
  // For points a dash means that there is no record, and a true 0 is written as 0. For the levels
  // 0 itself means that nothing was reached, and gives the dash.
  if (mode == RowMode::SumS)
    writeOn(DIFFLabel, PointCommon::getPointByID(PointCommon::StrongEnemy, PointCommon::player)
                           ? std::to_string(reached)
                           : "-");
  else
    writeOn(DIFFLabel, reached ? Localize::Get("[20627]", reached) : "-");
}

// Opens on the last one that the player has reached.
void BossRewardPanel::setupList() {
  List<EventReward> rewards;
  for (const auto& reward : DataManager::instance()->GetEventRewardList())
    if (reward->EventID == raids && reward->CondType == page().condition) rewards.push_back(reward);
  // The count below works as a position only because the rows ascend by CondValue.
  std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return reward->CondValue; });
  const auto reached = std::ranges::count_if(
      rewards, [&](const auto& reward) { return OneBossReward::isOverCondVal(*reward, page().mode, gdata); });
  // With three of five reached it opens at index 2, the third row; with none, -1 is raised to 0.
  questInf->InitTableView(rewards.empty() ? ListData::nothing() : ListData(rewards),
                          std::max(0, static_cast<int32_t>(reached) - 1), false);
}
