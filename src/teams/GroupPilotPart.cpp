/*
 * Lets the player pick a pilot for one place from a sorted and filtered list. init takes the place
 * and sets up how rows are filled, then setupPilotList supplies the uids. A tap only moves the
 * mark; confirming swaps the pilot with his former place, writes him into this one and reports to
 * the team screen.
 */
#include "teams/GroupPilotPart.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "teams/ButtonGroupPilot.h"
#include "teams/GroupPanel.h"
#include "teams/GroupPart.h"
#include "teams/VecBtnGroupPilot.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/SortedList.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

COMPONENT(VecBtnGroupPilot, btn1, btn2, btn3)
COMPONENT(GroupPilotPart, ButtonConfirm, ButtonBackWard, ButtonOrder, title, list)

namespace {

using Line = std::array<int64_t, VecBtnGroupPilot::perLine>;

const SortedList pilots{"usePilot", CommonSorting::CommonPilotSorting, CommonSorting::CommonPilotFilter};

// Others are there to be fed to them.
bool canFight(const PilotInstance& pilot) {
  constexpr int32_t fighter = 1;
  const auto row = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot.pilotID);
  // A pilot without master data is left out of the list too.
  return row && row->Type == fighter;
}

std::vector<Line> inLines(const std::vector<int64_t>& uids) {
  // Rounds up: with three to a line, 7 pilots give 9 / 3 = 3 lines, and the last holds one uid and
  // two zeros. No pilots give no lines.
  std::vector<Line> lines((uids.size() + VecBtnGroupPilot::perLine - 1) / VecBtnGroupPilot::perLine);
  for (size_t i = 0; i < uids.size(); ++i)
    lines[i / VecBtnGroupPilot::perLine][i % VecBtnGroupPilot::perLine] = uids[i];
  return lines;
}

}  // namespace

void GroupPilotPart::onFirstActive() {
  caption(title, "[TEAM_PILOT]");
  caption(ButtonConfirm, "[10000]");
  caption(ButtonOrder, "[10001]");
  ButtonConfirm->clicked.add(this, &GroupPilotPart::onConfirmClick);
  ButtonBackWard->clicked.add(this, &GroupPilotPart::onBackClick);
  ButtonAddSound::addNormalBtnSound(ButtonOrder)->clicked.add(this, [this] {
    pilots.openDialog(*teamScreen().object().parent(), "[20058A02]", this, &GroupPilotPart::setupPilotList);
  });
}

void GroupPilotPart::init(const Ptr<TeamSlot>& TS) {
  selectTS = TS;
  selectPilotID = TS->pilotUID;
  list->sayWhenEmpty(Localize::Get("[GARAGE_NONE]"));
  list->rows<VecBtnGroupPilot>([this](VecBtnGroupPilot& row, const Line& line) {
    for (size_t i = 0; i < line.size(); ++i) {
      ButtonGroupPilot& card = *row.cards()[i];
      card.init(line[i]);
      // The first test keeps the blank cards unmarked: both they and the choice for a place
      // without a pilot are 0.
      card.selectedSprite->setActive(line[i] && line[i] == selectPilotID);
      card.onChosen = [this](int64_t uid) {
        SoundManager::PlaySE(SoundDefine::SE_TAB);
        onSelectClick(uid);
      };
      card.onHeld = [](int64_t uid) {
        // This is the team screen's field, the pilot to look at, and not this page's choice. It is
        // set before changePart, which passes it to the details.
        teamScreen().selectPilotID = uid;
        teamScreen().changePart(GroupPanel::nextPanel::DetailPart);
      };
    }
  });
  setupPilotList();
}

void GroupPilotPart::setupPilotList() {
  std::vector<int64_t> uids;
  for (const auto& pilot : pilots.of(DataManager::instance()->GetPilotInsList()))
    if (canFight(*pilot)) uids.push_back(pilot->UID);
  list->InitTableView(inLines(uids), 0, false);
  Lessons::screenStands();
}

void GroupPilotPart::onSelectClick(int64_t id) {
  selectPilotID = id;
  // Marks the rows that exist now; a row filled later gets its mark from selectPilotID in the
  // function given in init.
  for (const auto& row : list->getAllChild())
    if (const auto line = row->component<VecBtnGroupPilot>())
      for (const auto& card : line->cards()) card->selectedSprite->setActive(card->pilotUID == id);
}

void GroupPilotPart::onConfirmClick() {
  if (!teamScreen().isOpen(GroupPanel::nextPanel::PilotPart)) return;  // a second tap
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  // Must run while the place still has its old pilot, who is what the other place receives. If
  // this place has 11 and 22 is chosen, the other one gets 11 first, then 22 is written here.
  teamScreen().m_groupPart->ExchangePilotFromUsedTeam(selectPilotID, selectTS->pilotUID);
  selectTS->pilotUID = selectPilotID;
  selectTS->AIType = 1;
  teamScreen().OnSelectTSChange(selectTS);
}

void GroupPilotPart::onBackClick() {
  // With nobody chosen, going back would leave the place without a pilot, so the player is asked
  // whether to empty it.
  if (selectPilotID) return teamScreen().OnBackClick();
  ScreenManager::instance()->ShowMessage(Localize::Get("[10236]"), Localize::Get("[10237]"),
                                         {this, &GroupPilotPart::clearTeam}, nullptr);
}

void GroupPilotPart::clearTeam() {
  // The robot goes as well, so that it does not stay in the place without a pilot.
  selectTS->pilotUID = selectTS->robotID = 0;
  teamScreen().OnSelectTSChange(selectTS);
}
