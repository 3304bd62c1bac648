/*
 * Lets the player choose a robot for one place of a team. The team screen hands the place to init,
 * which fills the list and selects the robot that stands there. From then on a tap changes just
 * selectUnitID, the model and the sheet. The place itself is written on confirming or clearing,
 * and both then tell the team screen through OnSelectTSChange. The list is built by the first
 * setupList, so that has to run before onSelectClick.
 */
#include "teams/GroupSelectPart.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/RobotSheet.h"
#include "robots/garage/WeaponArea.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "rules/teams/GroupCommon.h"
#include "teams/GroupPanel.h"
#include "teams/GroupPart.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/SortedList.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

COMPONENT(GroupSelectPart, ButtonConfirm, ButtonBackWard, ButtonOrder, ButtonClear, ButtonToAssembly, title,
          ListParent, sheet, m_showingUnit)

namespace {

const SortedList robots{"robot", CommonSorting::CommonRobotSorting, CommonSorting::CommonRobotFilter};

bool isAway(int64_t robot) {
  // Looks up the robot's place within the group of the team being edited, then asks whether that
  // place is busy. Any status but None counts as away.
  const auto place =
      GroupCommon::CheckRobotUsingTeamSlot(robot, GroupCommon::getTeamGroup(teamScreen().curTeam));
  return GroupCommon::isInExpeditionOrSHProcessing_TS(place) != GroupCommon::WarInUseStatus::None;
}

}  // namespace

void GroupSelectPart::onFirstActive() {
  caption(title, "[TEAM_ROBOT]");
  caption(ButtonConfirm, "[10039]");
  caption(ButtonOrder, "[10001]");
  caption(ButtonClear, "[10194]");
  caption(ButtonToAssembly, "[10195]");
  ButtonConfirm->clicked.add(this, &GroupSelectPart::onConfirmClick);
  ButtonBackWard->clicked.add(this, &GroupSelectPart::onBackClick);
  ButtonAddSound::addNormalBtnSound(ButtonClear)->clicked.add(this, [this] {
    askToClear("[10114]", "[10115]");
  });
  ButtonAddSound::addNormalBtnSound(ButtonOrder)->clicked.add(this, [this] {
    robots.openDialog(*teamScreen().object().parent(), "[20058A02]", this, &GroupSelectPart::setupList);
  });
  ButtonAddSound::addOKBtnSound(ButtonToAssembly)->clicked.add(this, [this] {
    ScreenManager::instance()->ShowMessage(Localize::Get("[10196]"), Localize::Get("[10197]"),
                                           {this, [] { teamScreen().toAssembly(); }}, nullptr);
  });
}

// The order matters: onSelectClick marks the robot in the list, and setupList is what creates that
// list.
void GroupSelectPart::init(const Ptr<TeamSlot>& TS) {
  selectTS = TS;
  component<WeaponArea>()->show(true);
  setupList();
  onSelectClick(TS->robotID);
}

// Runs on each init and again after the sort dialog. The list object is made once; later runs just
// refill it, with the current selection passed along so that sorting does not lose it.
void GroupSelectPart::setupList() {
  if (!list) {
    list = AssemblyScrollView::Create(*ListParent);
    list->type = ButtonAssemblyItem::itemType::unit;
    list->onChosen = [this](int64_t uid) {
      // A tap on a robot that is away does nothing, not even a sound. The robot that init selects
      // does not pass through this check.
      if (isAway(uid)) return;
      SoundManager::PlaySE(SoundDefine::SE_TAB);
      onSelectClick(uid);
    };
  }
  std::vector<int64_t> uids;
  for (const auto& robot : robots.of(DataManager::instance()->GetRobotInsList())) uids.push_back(robot->UID);
  list->fill(std::move(uids), selectUnitID);
}

// One that was taken apart can still stand in the place. The garage has only the others.
void GroupSelectPart::onSelectClick(int64_t id) {
  const auto store = DataManager::instance();
  selectUnitID = id;
  list->mark(id);
  auto robot = store->GetRobotInsList().first(&RobotInstance::UID, id);
  // Has to be set before the deleted robots are searched. After that search robot may also be one
  // that the garage no longer has.
  ButtonToAssembly->object().setActive(robot != nullptr);
  if (!robot) robot = store->GetDeletedRobotInsList().first(&RobotInstance::UID, id);
  robot ? showParts(*m_showingUnit, *robot) : m_showingUnit->DistroyChildren();
  sheet->show(robot);
}

void GroupSelectPart::onConfirmClick() {
  if (!teamScreen().isOpen(GroupPanel::nextPanel::UnitPart)) return;  // a second tap
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  // Needs the place's old robot as well as the new one, so it comes before robotID is overwritten.
  teamScreen().m_groupPart->ExchangeRobotFromUsedTeam(selectUnitID, selectTS->robotID);
  selectTS->robotID = selectUnitID;
  teamScreen().OnSelectTSChange(selectTS);
}

void GroupSelectPart::onBackClick() {
  // With a robot selected this goes back and leaves the place as it was. With none it asks whether
  // to clear the place.
  selectUnitID ? teamScreen().OnBackClick() : askToClear("[10236]", "[10237]");
}

void GroupSelectPart::askToClear(const char* titleKey, const char* textKey) {
  ScreenManager::instance()->ShowMessage(Localize::Get(titleKey), Localize::Get(textKey),
                                         {this, &GroupSelectPart::clearTeam}, nullptr);
}

// Empties this one place, not the whole team: the pilot goes together with the robot.
void GroupSelectPart::clearTeam() {
  selectUnitID = 0;
  selectTS->pilotUID = selectTS->robotID = 0;
  teamScreen().OnSelectTSChange(selectTS);
}
