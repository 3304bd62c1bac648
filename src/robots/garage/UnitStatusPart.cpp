/*
 * Runs the page on which one robot is edited as a working copy. init puts the copy into Temp_RI
 * and draws everything from it, while garage().ori_RI remains the robot to compare with and to go
 * back to. Confirming and quitting both pass through checkWeapon to onSaveClick, which sends a
 * request and hands out onReplyLCB. That callback fires in reply, which is called with false when
 * saving fails and with true from onRobotListUpdated, which then goes back to the list. The mode,
 * the open page and isQuit are shared through the garage panel.
 */
#include "robots/garage/UnitStatusPart.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localization.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "rewards/selling/ButtonSellItem.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyParts.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/AssemblyWeapon.h"
#include "robots/garage/Build.h"
#include "robots/garage/RobotInSlotStatusPanel.h"
#include "robots/garage/RobotNamePanel.h"
#include "robots/garage/RobotSLPanel.h"
#include "robots/garage/RobotWeighPanel.h"
#include "robots/garage/WeaponTips.h"
#include "robots/rules/AutoAssembly.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/robots/ownedItems.h"
#include "rules/robots/robotSlots.h"
#include "rules/teams/GroupCommon.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/buttons/PressingHoverListener.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(UnitStatusPart, ButtonUp, ButtonLow, ButtonHand, ButtonBack, ButtonWeapon1, ButtonWeapon2,
          ButtonWeapon3, ButtonBackward, ButtonReverse, ButtoAuto, ButtonConfirm, SettingSaveButton,
          SettingLoadButton, statusDeatil, SkillGrid, RobotInSlotStatusPanelPar, loadPanelPar, overLoad,
          arrows, OnNextRobClick, OnLastRobClick)

using Mode = AssemblyPanel::actionMode;
using Page = AssemblyPanel::nextPanel;

namespace {

// A Build holds the parts first and the weapons after them: places 0 to 3 are parts, 4 to 6 are
// weapons. The loops over a Build below rely on that order.
constexpr size_t partCount = 4;

// The instance is used without a check, so the garage has to exist for as long as this page runs.
AssemblyPanel& garage() { return *AssemblyPanel::instance; }

// The leader's place, or one that defends in the arena.
bool isProtected(const RobotInstance& robot) {
  constexpr int32_t arenaTeam = 20;
  return std::ranges::any_of(GroupCommon::CheckRobotUsingTeamSlot(robot.UID), [](const auto& held) {
    const TeamSlot& place = *held.second;
    // In team 1 only the first place counts; in the arena team each place does.
    return (place.teamNumber == 1 && place.teamIndex == 0) || place.teamNumber == arenaTeam;
  });
}

// Tells that other robots lose something.
std::string takenFrom(const AssemblyCommon::PartsUseCases& cases) {
  // Robot is dereferenced here, so callers first erase the cases that have none. A single
  // protected robot is enough to add the second text.
  const bool isLeaders = std::ranges::any_of(cases, [](const auto& one) { return isProtected(*one.Robot); });
  return Localize::Get("[M21069C]", isLeaders ? Localize::Get("[M21069D]") : "");
}

}  // namespace

void UnitStatusPart::onFirstActive() {
  engine::foresee("templates", RobotSLPanel::prefabPath);
  // Handlers are added here and not in init, which runs again for each robot shown and would add
  // them once more.
  const std::tuple<Ref<engine::Button>, const char*, void (UnitStatusPart::*)()> buttons[]{
      {ButtonReverse, "[GARAGE_REVERT]", &UnitStatusPart::onReverseClick},
      {ButtoAuto, "[10042]", &UnitStatusPart::onAutoClick},
      {SettingSaveButton, "[20697]", &UnitStatusPart::onRSaveClick},
      {SettingLoadButton, "[20696]", &UnitStatusPart::onRLoadClick}};
  for (const auto& [button, text, action] : buttons) {
    caption(button, text);
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  }
  // No sound is attached to this button: onConfirmClick plays its own, which is then also heard
  // when the question on leaving calls it.
  caption(ButtonConfirm, "[GARAGE_CONFIRM]");
  ButtonConfirm->clicked.add(this, &UnitStatusPart::onConfirmClick);
  ButtonAddSound::addCancelBtnSound(ButtonBackward)->clicked.add(this, &UnitStatusPart::BackwardOnClick);
  bindSlots();
  // Only failure is reported this way. Success arrives with the new robot list, through
  // onRobotListUpdated.
  saving.failed = [this] { reply(false); };
}

// A tap on a slot opens the list for it; a weapon that is held down tells of itself.
void UnitStatusPart::bindSlots() {
  const std::array parts{ButtonUp, ButtonLow, ButtonHand, ButtonBack};
  for (size_t i = 0; i < parts.size(); ++i) {
    // Slots count from 0, captions and RobotPart from 1: ButtonHand has i = 2, so it gets
    // "[FILTN0004_0003]" and opens the list for part 3.
    caption(parts[i], engine::formatText("[FILTN0004_{0:0000}]", i + 1));
    ButtonAddSound::addNormalBtnSound(parts[i])->clicked.add(this, [this, i] {
      // The inner lambda captures by reference and is valid only while this handler runs, so
      // change must call it before it returns.
      garage().change(Page::PartsPart, [&] {
        garage().m_assemblyParts->init(Temp_RI, static_cast<Common::RobotPart>(i + 1));
      });
    });
  }
  const std::array weapons{ButtonWeapon1, ButtonWeapon2, ButtonWeapon3};
  for (size_t i = 0; i < weapons.size(); ++i) {
    ButtonAddSound::addNormalBtnSound(weapons[i])->clicked.add(this, [this, i] {
      garage().change(Page::WeaponPart, [&] {
        garage().m_assemblyWeapon->init(Temp_RI, static_cast<AssemblyWeapon::WeaponEnum>(i + 1));
      });
    });
    GetOrAddComponent<LongPressDetection>(*weapons[i])->OnLongPress.add(this, [this, i] {
      // Temp_RI is read when the press happens, so the tip is about the robot on show then and not
      // the one at the time of binding.
      componentInParents<WeaponTips>()->show((*Temp_RI).*robotWeaponSlots[i], static_cast<int32_t>(i));
    });
    GetOrAddComponent<PressingHoverListener>(*weapons[i])->onEndPressingE.add(this, [this] {
      componentInParents<WeaponTips>()->hide();
    });
  }
}

// --- showing ---

void UnitStatusPart::init(Ptr<RobotInstance> m_RI) {
  // A call that comes while another page is open leaves the working copy as it is. The robot
  // passed in gets edited in place, so callers that start from a stored robot pass a workingCopy
  // of it.
  if (!garage().isOpen(Page::StatusPart)) return;
  Temp_RI = std::move(m_RI);
  initUI();
}

void UnitStatusPart::initUI() {
  using enum SellPreview::sellType;
  garage().createUnit(*Temp_RI);
  // Goes before the skills, which are read from this sheet's list.
  statusDeatil->setUnitDetail(Temp_RI);
  skills.grid = SkillGrid;
  // initUI runs for each robot and after each change; without this the skills would pile up.
  skills.clear();
  for (const int32_t skill : statusDeatil->skillList) skills.add(skill);
  // Made at the first showing and then kept. The handler is added in the same block, so there is
  // just one, and it is in place before the first updateLoad.
  if (!loadPanelIns) {
    loadPanelIns = RobotWeighPanel::Create(*loadPanelPar);
    // A load equal to the capacity is still fine: 500 of 500 shows no mark, 501 of 500 does.
    loadPanelIns->onLoadChange.add(
        this, [this](int32_t weight, int32_t capacity) { overLoad->setActive(capacity < weight); });
  }
  loadPanelIns->updateLoad(*Temp_RI, nullptr);
  // The order has to match that of a Build, since slot i shows build[i].
  const std::array slots{ButtonUp,      ButtonLow,     ButtonHand,   ButtonBack,
                         ButtonWeapon1, ButtonWeapon2, ButtonWeapon3};
  const Build build = buildOf(*Temp_RI);
  for (size_t i = 0; i < slots.size(); ++i) {
    const auto tile = slots[i]->object().componentInChildren<ButtonSellItem>(true);
    tile->init();
    tile->init(build[i], i < partCount ? parts : weapon);
    if (i >= partCount)  // an empty slot has nothing to show to a long press
      GetOrAddComponent<LongPressDetection>(*slots[i])->pressWaitTime =
          build[i] ? ButtonAssemblyItem::WAIT_TIME : 0;
  }
  if (!RobotInSlotStatusPanelIns)
    RobotInSlotStatusPanelIns = RobotInSlotStatusPanel::Create(*RobotInSlotStatusPanelPar);
  RobotInSlotStatusPanelIns->setup(Temp_RI);
  for (const auto& arrow : arrows) arrow->setActive(garage().m_mode != Mode::create);
}

bool UnitStatusPart::checkChange() const {
  // Without either robot there is nothing to compare, and the answer is false.
  return Temp_RI && garage().ori_RI && buildOf(*Temp_RI) != buildOf(*garage().ori_RI);
}

bool UnitStatusPart::checkFullParts() const {
  return Temp_RI && Temp_RI->robotPartsBodyUID && Temp_RI->robotPartsLowerBodyUID &&
         Temp_RI->robotPartsHandUID;
}

// --- changing ---

void UnitStatusPart::onReverseClick() {
  // A robot that exists goes back to a fresh copy of the stored one; a new robot has nothing
  // stored and starts blank.
  if (garage().m_mode != Mode::create) return init(workingCopy(*garage().ori_RI));
  // With four robots in the list the number is 5 and the name "riftborn05". The owner is carried
  // over from the copy that is dropped.
  const auto number = static_cast<int32_t>(garage().m_robotList.size()) + 1;
  init(make<RobotInstance>(
      {.ownerUID = Temp_RI->ownerUID, .GroupName = engine::formatText("riftborn{0:00}", number)}));
}

void UnitStatusPart::onAutoClick() { AutoAssembly::Create(*garage().object().parent()); }

void UnitStatusPart::onChangeNameClick() {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  RobotNamePanel::Create(object(), Temp_RI->GroupName);
}

void UnitStatusPart::ChangeName(const std::string& r_name) {
  // The panel for the name may answer after the player has left this page.
  if (!garage().isOpen(Page::StatusPart)) return;
  Temp_RI->GroupName = r_name;
  RobotInSlotStatusPanelIns->setup(Temp_RI);
}

// Changes are dropped.
void UnitStatusPart::step(int32_t way) {
  const List<RobotInstance>& all = garage().m_robotList;
  const auto count = static_cast<int32_t>(all.size());
  if (count == 0) return;
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  // If the robot is not in the list, -1 still works: a step forward gives 0, and a step back gives
  // -2, which wraps to the last one.
  int32_t place = -1;
  for (int32_t i = 0; i < count; ++i)
    if (all[static_cast<size_t>(i)]->UID == garage().ori_RI->UID) place = i;
  const auto isAway = [](const RobotInstance& robot) {  // with its team: nobody can edit it
    return GroupCommon::isInExpeditionOrSHProcessing(robot.UID) != GroupCommon::WarInUseStatus::None;
  };
  // Counts the robots still to try, so that the loop ends even if all are away. With three robots,
  // going on from place 2 gives 3 % 3 = 0, and going back from 0 gives -1, which becomes 2. The
  // last one tried is the current robot itself.
  int32_t left = count;
  do {
    place += way;
    place = place < 0 ? count - 1 : place % count;
  } while (isAway(*all[static_cast<size_t>(place)]) && --left > 0);
  if (left == 0) return;
  // Has to change before the copy is made, as checkChange and onReverseClick measure against it.
  garage().ori_RI = all[static_cast<size_t>(place)];
  garage().m_assemblyUnit->selectUnitID = garage().selectID = garage().ori_RI->UID;  // the list shows it, too
  init(workingCopy(*garage().ori_RI));
}

// --- saved builds ---

void UnitStatusPart::onRSaveClick() {
  RobotSLPanel::Create()->Setup(true, buildOf(*Temp_RI), Temp_RI->GroupName);
}

void UnitStatusPart::onRLoadClick() {
  const auto panel = RobotSLPanel::Create();
  panel->Setup(false, {}, "");
  panel->onLoadReturn = [this](const Ptr<RobotSettingSave>& save) { return onLoadSetting(save); };
}

bool UnitStatusPart::onLoadSetting(const Ptr<RobotSettingSave>& save) {
  using Box = SimpleMessageBoxPanel;
  // A null save gives a build of empty slots, which empties the robot once the player agrees.
  const Build wanted = save ? buildOf(*save) : Build{};
  Build build{};
  AssemblyCommon::PartsUseCases cases;
  for (size_t i = 0; i < build.size(); ++i) {  // what was sold since leaves its slot empty
    // The item that gets mounted is the SolvedID, which need not be the one saved. The uses found
    // on the way are gathered in cases for the question below.
    if (i < partCount && ownedPart(wanted[i]))
      build[i] = AssemblyCommon::checkPartSave(wanted[i], Temp_RI->UID, &cases).SolvedID;
    if (i >= partCount && ownedWeapon(wanted[i]))
      build[i] = AssemblyCommon::checkWeaponSave(wanted[i], Temp_RI->UID, &cases).SolvedID;
  }
  const auto hasParts = [](const Build& of) {
    return std::any_of(of.begin(), of.begin() + partCount, std::identity());
  };
  // Refused only if the save had parts and none of them is left. An empty save passes, and so does
  // one with a single part remaining.
  if (hasParts(wanted) && !hasParts(build)) {
    Box::Create(Localize::Get("[M21069A]"), Box::OK_ONLY);
    return false;
  }
  // Has to read the cases before the next step erases some of them.
  const std::string away = AssemblyCommon::GetMsgFromUseCase(cases, Temp_RI->UID, false);
  // What remains are items taken from known robots that are not in use in a war; takenFrom needs
  // the robot to be there.
  std::erase_if(cases, [](const auto& one) {
    return !one.Robot || one.warInUse != NationWarCommon::WarInUseStatus::None;
  });
  const std::string taken = cases.empty() ? "" : takenFrom(cases);
  Box::Create(away.empty() ? Localize::Get("[M21069B]", taken) : Localize::Get("[M21069]", away, taken),
              Box::OK_CANCEL)
      ->setOKDo(this, [this, build] {
        put(build, *Temp_RI);
        init(Temp_RI);
        RobotSLPanel::RemovePanel();
      });
  // Both ways out return false; it is the OK handler that removes the panel.
  return false;
}

// --- saving ---

void UnitStatusPart::onConfirmClick() {
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  auto used = AssemblyCommon::checkRobotPartIsUsedByOtherRobot_UC(*Temp_RI);
  // Items that this robot itself holds are taken from nobody, so they need no question.
  std::erase_if(used, [](const auto& one) { return !one.Robot || one.Robot->UID == garage().ori_RI->UID; });
  const auto save = [this] {
    // An earlier attempt to quit may have left the flag up, and a plain confirm must not close the
    // garage.
    garage().isQuit = false;
    checkWeapon();
  };
  if (used.empty()) return save();
  SimpleMessageBoxPanel::Create(Localize::Get("[M21081]", takenFrom(used)), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, save);
}

LCB UnitStatusPart::onQuitClick() {
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  // Raised before the save, so that it stands when the answer comes. Declining the question about
  // weapons lowers it, and so does a failed save.
  garage().isQuit = true;
  return checkWeapon();
}

// A robot without weapons is asked about.
LCB UnitStatusPart::checkWeapon() {
  if (Temp_RI->weaponPlace1UID || Temp_RI->weaponPlace2UID || Temp_RI->weaponPlace3UID) return onSaveClick();
  // The real save starts only after the player agrees, so the caller gets this callback now and
  // the result is passed on to it later. If he declines, it does not fire.
  const auto saved = LCB::make();
  ScreenManager::instance()->ShowMessage(
      Localization::Get("[10089]"), Localization::Get("[10090]"),
      {this, [this, saved] { onSaveClick()->SafeSetCB(this, [saved](bool ok) { saved->Trigger(ok); }); }},
      {this, [] { garage().isQuit = false; }});
  return saved;
}

// The server answers with the robots that have changed. A question that was asked twice is answered twice,
// but the edit ends with its first save.
LCB UnitStatusPart::onSaveClick() {
  // While a request is on its way, a second call shares its callback and sends nothing.
  if (saving.isWaiting()) return onReplyLCB;
  if (garage().isOpen(Page::UnitPart)) {  // a question that has outlived its edit
    garage().isQuit = false;
    return LCB::make();
  }
  const auto request = make<RequestAssignRobot>({.robot_id = Temp_RI->UID, .GroupName = Temp_RI->GroupName});
  // The request carries the id, the name and the whole build, not just what has changed.
  put(buildOf(*Temp_RI), *request);
  // Made before sending, so that an answer finds it however soon it comes.
  onReplyLCB = LCB::make();
  saving.send(request);
  return onReplyLCB;
}

void UnitStatusPart::reply(bool isSaved) {
  if (!isSaved) garage().isQuit = false;
  // The save stands even if the robot no longer fits; the player is only told why.
  if (isSaved && saving.answered())
    if (const std::string why = GroupCommon::whyUnfit(Temp_RI); !why.empty())
      SimpleMessageBoxPanel::Create(Localize::Get("[UNFIT_SAVED]", why), SimpleMessageBoxPanel::OK_ONLY);
  // The callback is taken out before it fires, so it fires once, and a handler that starts another
  // save doesn't have its new callback wiped.
  if (const LCB waiting = std::exchange(onReplyLCB, nullptr)) waiting->Trigger(isSaved);
}

// --- leaving ---

void UnitStatusPart::BackwardOnClick() {
  const bool isNew = garage().m_mode == Mode::create;
  if (!isNew && !checkChange()) return returnToList();
  // A new robot that lacks a needed part is not offered for saving; the player can only drop it or
  // stay.
  if (isNew && !checkFullParts())
    return ScreenManager::instance()->ShowMessage(Localization::Get("[10193]"), Localization::Get("[10192]"),
                                                  {this, &UnitStatusPart::returnToList}, nullptr);
  // OK goes the same way as the confirm button, with its questions; the third button leaves
  // without saving.
  garage()
      .ExitMsgOnly()
      ->setOKDo(this, &UnitStatusPart::onConfirmClick)
      ->setbtn3Do(this, &UnitStatusPart::returnToList);
}

void UnitStatusPart::onRobotListUpdated() {
  // Goes first, so that those who wait for the save hear of it while this page is still open.
  reply(true);
  returnToList();
}

void UnitStatusPart::returnToList() {
  // Both panels belong to the edit and must not stay over the list.
  if (AutoAssembly::instance) AutoAssembly::HidePanel();
  RobotSLPanel::RemovePanel();
  garage().change(Page::UnitPart, [] { garage().m_assemblyUnit->init(true); });
}
