/*
 * Filters the stored fight records into a list with two tabs, and carries the open tab and scroll
 * position across a replay. A tab change or a BattleListUpdateEvent runs updateList, which builds
 * the list anew for the page that tabman names. A tap hands the fight's UID to replay, whose
 * callback leaveForReplay notes page and scroll, and reopen applies them to a newly created panel
 * on the way back.
 */
#include "war/nation/ranking/WARBattleRecordPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "home/doors.h"
#include "rules/ArenaCommon.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/scenes/SceneTrip.h"
#include "ui/widgets/captions.h"
#include "war/nation/OneWarBattleRecord.h"
#include "wire/battle/replays.h"
#include "wire/battle/war.h"

#include <algorithm>

COMPONENT(WARBattleRecordPanel, WeekLabel, battleRecordSCRView, ButtonClose, ButtonExpeidtion,
          ButtonStrongHold, btnBG, PanelBG, PanelBGICON)
SCREEN(WARBattleRecordPanel)

namespace {

constexpr const char *ofExpeditions = "expedition", *ofStrongholds = "StrongHold";

// The page is changed first, because that refills the list through InitTableView. The scroll index
// follows 0.2 seconds later and so is applied to the refilled list.
void reopen(const std::string& page, float scroll) {
  constexpr float untilFilled = 0.2f;
  leaveFor({.screen = "NationalMapPanel", .then = [=](Component& map) {
              const auto records = WARBattleRecordPanel::Create(*map.object().parent());
              records->changePage(page);
              HelpDelayer::Instance()->SafeDelayDo(
                  records, untilFilled, [=] { records->battleRecordSCRView->setRelativeIdx(scroll); });
            }});
}

}  // namespace

WARBattleRecordPanel::WARBattleRecordPanel() : replay([this] { leaveForReplay(); }) {}

// The row binding and both pages have to be in place before changePage, which looks the page up by
// name and leads to updateList.
void WARBattleRecordPanel::OninitDo() {
  battleRecordSCRView->sayWhenEmpty(Localize::Get("[20566]"));
  battleRecordSCRView->rows<OneWarBattleRecord>(
      [this](OneWarBattleRecord& row, const Ptr<BattleRecordSlim>& record) {
        row.setup(record);
        row.onClickCB = [this](const BattleRecordSlim& fight) { replay.watch(fight.UID); };
      });
  tabman.setUpDownLayer(9, 6).setUseButtonEnDisable(true);
  tabman.addPage(ofExpeditions, ButtonExpeidtion, nullptr, [this] { updateList(); })->nonLighten = true;
  tabman.addPage(ofStrongholds, ButtonStrongHold, nullptr, [this] { updateList(); })->nonLighten = true;
  changePage(ofExpeditions);
  caption(ButtonExpeidtion, "[20511]");
  caption(ButtonStrongHold, "[20512]");
  const auto week = DataManager::instance()->worldWarWeekInfo();
  caption(WeekLabel, "[20513]", week ? std::to_string(week->currentWeek) : "-");
  updateByCountry();
}

void WARBattleRecordPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &WARBattleRecordPanel::removeThis);
  DataManager::BattleListUpdateEvent.add(this, &WARBattleRecordPanel::updateList);
  HomeStatus::MenuEvent.add(this, &WARBattleRecordPanel::HidePanelM);
}

void WARBattleRecordPanel::changePage(const std::string& page) {
  tabman.ChangePage(tabman.getPageByName(page));
}

void WARBattleRecordPanel::updateList() {
  using Type = ArenaCommon::BattleRecordType;
  // A page name other than "expedition" counts as strongholds.
  const Type type = tabman.GetNowPageName() == ofExpeditions ? Type::WarExpdition : Type::WarStronghold;
  List<BattleRecordSlim> fights;
  for (const auto& record : DataManager::instance()->GetBattleRecordSlimList())
    if (record->type == static_cast<int32_t>(type)) fights.push_back(record);
  // Highest UID first: 7, 12 and 9 are listed as 12, 9, 7. Only this local list is sorted, so the
  // stored order stays as it is.
  std::ranges::sort(fights, std::greater(), [](const auto& fight) { return fight->UID; });
  battleRecordSCRView->InitTableView(fights, 0, false);
}

// Only once the replay comes: a refused one leads nowhere.
void WARBattleRecordPanel::leaveForReplay() const {
  HomeMenu::PassThoughOnly = true;
  // Page and scroll are read now and captured by value, so the way home needs nothing from this
  // panel.
  SceneTrip::begin({.through = {SceneTrip::Scenes::Replay},
                    .home = [page = tabman.GetNowPageName(), scroll = battleRecordSCRView->getRelativeIdx()] {
                      reopen(page, scroll);
                    }});
}
