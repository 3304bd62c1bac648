/*
 * Lets the player pick one of his robots, shows it, and leads on to editing, creating or
 * dismantling. init rebuilds the list, and a choice runs through UnitClick to updateDetail, which
 * refreshes the viewer, the sheet, the slot panel and the marks for robots that are away or
 * incomplete. selectUnitID ties these together, and inUsed, set along the way, decides whether the
 * robot may be edited or dismantled. Editing and creating both fill the garage's ori_RI and m_mode
 * before edit slides to the next page with a separate working robot.
 */
#include "robots/garage/AssemblyUnit.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/RobotInSlotStatusPanel.h"
#include "robots/garage/RobotNamePanel.h"
#include "robots/garage/RobotSheet.h"
#include "robots/garage/RobotWeighPanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/models/ShowingUnit.h"
#include "rules/robots/RobotChecking.h"
#include "rules/teams/GroupCommon.h"
#include "ui/lists/SortPanel.h"
#include "ui/lists/SortedList.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"

#include <algorithm>

COMPONENT(AssemblyUnit, sheet, ButtonChoose, ButtonOrder, ButtonBackward, ButtonCreate, ButtonDestroy,
          RobotInSlotStatusPanelPar, inUsedSpriteGO, InCompleteGO, inUsedSprite)

namespace {

const SortedList robots{"robot", CommonSorting::CommonRobotSorting, CommonSorting::CommonRobotFilter};
const SortedList allRobots{"robot", CommonSorting::CommonRobotSorting, {}};  // sorted alike

bool isComplete(const Ptr<RobotInstance>& robot) {
  return RobotChecking::FromRobotInstance(robot).CheckValid() == Common::RobotError::None;
}

AssemblyPanel& garage() { return *AssemblyPanel::instance; }

}  // namespace

void AssemblyUnit::onFirstActive() {
  caption(ButtonChoose, "[10000]");
  caption(ButtonOrder, "[10001]");
  caption(ButtonCreate, "[10084]");
  caption(ButtonDestroy, "[10185]");
  ButtonAddSound::addOKBtnSound(ButtonChoose)->clicked.add(this, &AssemblyUnit::chooseOnClick);
  ButtonAddSound::addNormalBtnSound(ButtonCreate)->clicked.add(this, &AssemblyUnit::createOnClick);
  ButtonAddSound::addNormalBtnSound(ButtonDestroy)->clicked.add(this, &AssemblyUnit::destroyOnClick);
  ButtonAddSound::addCancelBtnSound(ButtonBackward)->clicked.add(this, &AssemblyPanel::HidePanel);
  ButtonAddSound::addNormalBtnSound(ButtonOrder)->clicked.add(this, [this] {
    robots.openDialog(*garage().object().parent(), "[20058A02]", this, [this] { setupList(true); });
  });
}

void AssemblyUnit::init(bool loadDetail) {
  dismantling.answered();  // by the robots that are left
  // The chosen robot may be gone by now. With 0, the delayed step in setupList picks another one
  // if loadDetail is set.
  if (!garage().robot(selectUnitID)) selectUnitID = 0;
  caption(InCompleteGO->componentInChildren<engine::Label>(true), "[NOSUPPORT0001]");
  setupList(loadDetail);
  engine::foresee("templates", RobotWeighPanel::prefabPath);  // of the page behind "Edit"
  garage().resetViewer();
  // With nothing chosen this empties the viewer and the sheet until the delayed choice fills them.
  if (loadDetail) updateDetail();
}

void AssemblyUnit::onChangeNameClick() {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  if (const auto& robot = garage().ori_RI) RobotNamePanel::Create(object(), robot->GroupName);
}

// --- the list ---

void AssemblyUnit::setupList(bool selectaRobot) {
  view = &garage().newList(ButtonAssemblyItem::itemType::unit);
  view->onChosen = [this](int64_t uid) { onButtonUnitClick(uid); };
  view->fill(getSortedList(), selectUnitID);
  // Stopped even when no new timer follows, since an old one would act on the list that has just
  // been replaced.
  HelpDelayer::Instance()->StopDelayDo(restoring);
  if (!selectaRobot) return;
  restoring = HelpDelayer::Instance()->SafeDelayDo(this, 0.11f, [this] {  // once the rows stand
    // UnitClick ignores the uid that is already chosen, so this loads the details just when there
    // was no choice. The last row is taken, and an empty list leaves the choice at 0, for which
    // jumpTo finds no row.
    if (!selectUnitID && !view->items().empty()) UnitClick(view->items().back());
    view->jumpTo(selectUnitID);
  });
}

// Those that cannot fight come first, and no filter hides them.
std::vector<int64_t> AssemblyUnit::getSortedList() const {
  const auto all = DataManager::instance()->GetRobotInsList();
  std::vector<int64_t> uids;
  for (const auto& robot : allRobots.of(all))
    if (!isComplete(robot)) uids.push_back(robot->UID);
  // Marks where the incomplete robots end, so that the second pass searches those alone for
  // repeats. If robots 1, 2 and 3 are sorted in that order and 2 is incomplete, the result is 2,
  // 1, 3. The iterators are taken afresh each time because push_back may move the storage.
  const size_t incomplete = uids.size();
  for (const auto& robot : robots.of(all))
    if (std::find(uids.begin(), uids.begin() + static_cast<ptrdiff_t>(incomplete), robot->UID) ==
        uids.begin() + static_cast<ptrdiff_t>(incomplete))
      uids.push_back(robot->UID);
  return uids;
}

void AssemblyUnit::onButtonUnitClick(int64_t uid) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  UnitClick(uid);
}

void AssemblyUnit::UnitClick(int64_t uid) {
  if (uid == selectUnitID) return;
  // Set before updateDetail, which looks the robot up by it.
  selectUnitID = uid;
  view->mark(uid);
  updateDetail();
}

// --- the chosen robot ---

void AssemblyUnit::updateDetail() {
  const auto robot = garage().robot(selectUnitID);
  // Without a robot the old model has to go, or it would stand beside an empty sheet.
  robot ? garage().createUnit(*robot) : garage().m_showingUnit->DistroyChildren();
  sheet->show(robot);
  if (!RobotInSlotStatusPanelIns)
    RobotInSlotStatusPanelIns = RobotInSlotStatusPanel::Create(*RobotInSlotStatusPanelPar);
  RobotInSlotStatusPanelIns->setup(robot);
  checkInUsed(robot);
}

void AssemblyUnit::checkInUsed(const Ptr<RobotInstance>& robot) {
  using enum NationWarCommon::WarInUseStatus;
  const auto status = robot ? GroupCommon::isInExpeditionOrSHProcessing(robot->UID) : None;
  inUsed = status != None;
  // The second picture is also set when the robot is not away, but the next line hides it then.
  inUsedSprite->sprite = status == StrongHold ? "Inaction_text" : "Dispatching_text";
  inUsedSpriteGO->setActive(inUsed);
  InCompleteGO->setActive(robot && !isComplete(robot));
}

// --- what the player does with it ---

void AssemblyUnit::edit(Ptr<RobotInstance> copy) {
  // Leaving within the 0.11 seconds would otherwise let the timer choose a robot and replace the
  // model while the edit page is open.
  HelpDelayer::Instance()->StopDelayDo(restoring);
  garage().change(AssemblyPanel::nextPanel::StatusPart, [&] { garage().m_UnitStatusPart->init(copy); });
}

// What is away with its team stays as it is.
bool AssemblyUnit::isFree() const {
  if (inUsed) ScreenManager::instance()->ShowError(Localize::Get("[10224]"), Localize::Get("[10225]"));
  return !inUsed;
}

void AssemblyUnit::chooseOnClick() {
  const auto robot = garage().robot(selectUnitID);
  // The robot is tested first, so that a click with nothing chosen brings up no message.
  if (!robot || !isFree()) return;
  // ori_RI keeps the stored record for comparison, while the edit page gets a copy.
  garage().ori_RI = robot;
  garage().selectID = selectUnitID;
  garage().m_mode = AssemblyPanel::actionMode::assembly;
  edit(workingCopy(*robot));
}

void AssemblyUnit::createOnClick() {
  const int64_t owner = DataManager::instance()->accountData()->UID;
  // The default name counts on from the list: with three robots, ori_RI is named 4, and the
  // working robot gets the localized name with 04.
  const auto number = static_cast<int32_t>(garage().m_robotList.size()) + 1;
  garage().ori_RI = make<RobotInstance>({.ownerUID = owner, .GroupName = std::to_string(number)});
  garage().m_mode = AssemblyPanel::actionMode::create;
  // No listed robot is chosen while a new one is made, so the old model is removed as well.
  selectUnitID = 0;
  garage().m_showingUnit->DistroyChildren();
  edit(make<RobotInstance>(
      {.ownerUID = owner, .GroupName = Localize::Get("[10257]", engine::formatText("{0:00}", number))}));
}

// An update may change the choice while he is asked.
void AssemblyUnit::destroyOnClick() {
  const int64_t uid = selectUnitID;
  if (!uid || !isFree()) return;
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[10185]"), Localize::Get("[10186]"),
      {this,
       [this, uid] { dismantling.send(make<RequestAssignRobot>({.robot_id = uid, .GroupName = "0"})); }},
      nullptr);
}
