/*
 * Runs the team screen on its own copy of the places, so that edits stay local until they are
 * sent. init fills the copy and shows a team; a click then notes the place in selectTS and
 * changePart hands it to a page. The page reports back through OnSelectTSChange, which stores the
 * place and picks the next page. Leaving goes through askToLeave or saveAndLeave to leave; after a
 * save, the updated team list of the store triggers that last step.
 */
#include "teams/GroupPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "robots/garage/WeaponTips.h"
#include "rules/teams/GroupCommon.h"
#include "teams/ButtonGroupUnit.h"
#include "teams/GroupPart.h"
#include "teams/GroupPilotDetailPart.h"
#include "teams/GroupPilotPart.h"
#include "teams/GroupSelectPart.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "ui/widgets/PageSlides.h"
#include "ui/widgets/TabManager.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(GroupPanel, m_unitList, m_TeamNumList, m_TeamMarks, teamButtons, m_groupPart, m_selectPart,
          m_PilotPart, m_DetailPart, pages, InUsedBlocker, InUsedSprite, title, costTitle, TeamCost)
SCREEN(GroupPanel, int32_t)

namespace {

constexpr int32_t lastNormalTeam = 4;

// Compares the position alone, so two versions of one place match whatever robot or pilot they
// hold.
bool isSamePlace(const TeamSlot& a, const TeamSlot& b) {
  return a.teamNumber == b.teamNumber && a.teamIndex == b.teamIndex;
}

}  // namespace

Ref<GroupPanel> GroupPanel::Create(Object& parent, int32_t intiTeam) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  const auto screen = GetOrAddComponent<GroupPanel>(*made);
  screen->init(intiTeam);
  return screen;
}

void GroupPanel::init(int32_t intiTeam) {
  // Has to be known before updateTeamSlot, which filters by it: with 4 the copy holds the normal
  // teams, with 5 the ones above them.
  isPVP = intiTeam > lastNormalTeam;
  // While either flag is set, askToLeave and saveAndLeave return at once. A failed save has to
  // clear both, or the player could neither try again nor leave.
  saving.failed = [this] { isQuit = isGoAssembly = false; };
  updateTeamSlot();
  writeOn(title, isPVP ? GroupCommon::teamLabel(intiTeam) : Localize::Get("[TEAM_TITLE]"));
  caption(costTitle, "[10043B]");
  for (size_t i = 0; i < m_unitList.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    m_unitList[i]->setNumber(index + 1);
    m_unitList[i]->unitClicked.add(this, [this, index] { OnUnitClick(index); });
    m_unitList[i]->pilotClicked.add(this, [this, index](int32_t state) { OnPilotClick(index, state); });
  }
  for (size_t i = 0; i < m_TeamNumList.size(); ++i) {
    const auto number = static_cast<int32_t>(i) + 1;
    TabManager::captionButton(m_TeamNumList[i], "[10043A]", GroupCommon::teamLabel(number));
    m_TeamNumList[i]->clicked.add(this, [this, number] { OnTeamNumClick(number); });
  }
  // curTeam is still 0 here, so the first team gets past the test for a repeated click and is
  // drawn. The copy must be filled by now.
  OnTeamNumClick(intiTeam);
  ScreenManager::instance()->HideLoading(0);
  pages->arrived.add(this, [](auto&&...) { Lessons::screenStands(); });
  Lessons::screenStands();
}

void GroupPanel::onFirstActive() {
  DataManager::teamSlotListUpdatedEvent.add(this, &GroupPanel::onTeamslotUpdated);
  HomeStatus::MenuEvent.add(this, &GroupPanel::HidePanel);
}

// The edited team is shared through GroupCommon and would otherwise outlast the screen.
void GroupPanel::onDestroyed() { GroupCommon::editedTeam.reset(); }

// --- the copy of the places ---

void GroupPanel::updateTeamSlot() {
  m_TeamList.clear();
  // New objects are made because the pages write straight into the places they are given; with the
  // store's own, unsaved edits would show up there.
  for (const auto& slot : DataManager::instance()->GetTeamSlotList())
    if (slot->teamNumber > 0 && (slot->teamNumber > lastNormalTeam) == isPVP)
      m_TeamList.push_back(make<TeamSlot>({.ownerUID = slot->ownerUID,
                                           .teamNumber = slot->teamNumber,
                                           .teamIndex = slot->teamIndex,
                                           .pilotUID = slot->pilotUID,
                                           .robotID = slot->robotID,
                                           .AIType = slot->AIType}));
}

Ptr<TeamSlot> GroupPanel::place(int32_t index) const {
  for (const auto& slot : m_TeamList)
    if (slot->teamNumber == curTeam && slot->teamIndex == index) return slot;
  return nullptr;
}

// Keeps the very object it is given, so a page that holds TS goes on editing the list's entry. TS
// must not refer to an element of m_TeamList itself, since erasing shifts the elements.
void GroupPanel::changeTS(const Ptr<TeamSlot>& TS) {
  const auto before =
      std::ranges::find_if(m_TeamList, [&](const Ptr<TeamSlot>& slot) { return isSamePlace(*slot, *TS); });
  if (before != m_TeamList.end()) m_TeamList.erase(before);
  m_TeamList.push_back(TS);
}

// Places that the store lacks count as changes, and the arena's team is always asked about.
bool GroupPanel::checkChange() const {
  // Stays 0 for the arena. For normal teams it finds places that the copy alone has: 15 in the
  // store against 16 here means that there is something to save.
  size_t stored = 0;
  for (const auto& slot : DataManager::instance()->GetTeamSlotList()) {
    // The same range as in updateTeamSlot. An arena place is not in the copy of the normal teams
    // and would pass for a change.
    if (!isPVP && (slot->teamNumber < 1 || slot->teamNumber > lastNormalTeam)) continue;
    if (!isPVP) ++stored;
    const bool isKept = std::ranges::any_of(m_TeamList, [&](const Ptr<TeamSlot>& own) {
      return isSamePlace(*own, *slot) && own->pilotUID == slot->pilotUID && own->robotID == slot->robotID &&
             own->AIType == slot->AIType;
    });
    if (!isKept) return false;
  }
  return stored == m_TeamList.size();
}

// --- the shown team ---

void GroupPanel::OnTeamNumClick(int32_t TeamNum) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  if (TeamNum == curTeam) return;
  // curTeam is set before anything is redrawn, because place() and the checks below read it.
  GroupCommon::editedTeam = curTeam = TeamNum;
  for (size_t i = 0; i < m_TeamMarks.size(); ++i)
    m_TeamMarks[i]->setActive(static_cast<int32_t>(i) + 1 == TeamNum);
  // With four buttons, team 5 hides them all, so one cannot switch from the arena's team to a
  // normal one.
  teamButtons->setActive(TeamNum <= std::ssize(m_TeamNumList));
  updateUnitButton();
  checkTeamIsUse();
}

void GroupPanel::updateUnitButton() {
  int32_t cost = 0;
  for (size_t i = 0; i < m_unitList.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    // A place that the store lacks is added empty, so that the pages get an object to edit.
    // checkChange counts it as a change later.
    if (!place(index))
      changeTS(make<TeamSlot>({.ownerUID = DataManager::instance()->accountData()->UID,
                               .teamNumber = curTeam,
                               .teamIndex = index,
                               .AIType = 1}));
    // Looked up anew, since the place may have been made just above. Each button returns what its
    // unit adds to the team's cost.
    cost += m_unitList[i]->setUnit(place(index));
  }
  caption(TeamCost, "[10043]", cost);
}

void GroupPanel::checkTeamIsUse() const {
  using enum NationWarCommon::WarInUseStatus;
  const auto status = GroupCommon::isInExpeditionOrSHProcessingTeam(curTeam);
  InUsedBlocker->setActive(status != None);
  InUsedSprite->sprite = status == StrongHold ? "Inaction_text" : "Dispatching_text";
  // Loading a saved team would overwrite all places of the shown team, so it is barred while that
  // team is away.
  m_groupPart->TLoadButton->setEnabled(status == None);
}

// --- pages ---

bool GroupPanel::isOpen(nextPanel page) const { return pages->open() == static_cast<size_t>(page); }

void GroupPanel::OnUnitClick(int32_t ButtonNum) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  // Set before changePart, which passes selectTS on to the page.
  selectTS = place(ButtonNum);
  changePart(nextPanel::UnitPart);
}

void GroupPanel::OnSelectUnitClick(int32_t ButtonNum) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  const auto chosen = place(ButtonNum);
  if (chosen) selectID = chosen->robotID;
  // A place that is already being edited stays the target; the clicked one serves only if there is
  // none.
  if (!selectTS) selectTS = chosen;
  changePart(nextPanel::UnitPart);
}

void GroupPanel::OnPilotClick(int32_t ButtonNum, int32_t state) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  selectTS = place(ButtonNum);
  if (state == ButtonGroupUnit::tapped) changePart(nextPanel::PilotPart);
  // Holding a place without a pilot does nothing, as there are no details to show.
  if (state == ButtonGroupUnit::held && selectTS->pilotUID) changePart(nextPanel::DetailPart);
}

void GroupPanel::changePart(nextPanel type) {
  if (isOpen(type) || pages->isClosing()) return;  // a question can outlive its page
  pages->change(static_cast<size_t>(type));
  m_selectPart->component<WeaponTips>()->hide();  // a page that is gone hears of no release
  switch (type) {
    case nextPanel::GroupPart:
      // The mode remembers where the details are opened from. It is reset here, set by the list of
      // pilots, and left alone by the other two pages.
      m_mode = mode::targetMode;
      return updateUnitButton();
    case nextPanel::UnitPart:
      return m_selectPart->init(selectTS);
    case nextPanel::PilotPart:
      m_mode = mode::selectMode;
      return m_PilotPart->init(selectTS);
    case nextPanel::DetailPart:
      // Opened from the list, the page shows the held pilot and cannot change the place; otherwise
      // it shows the pilot of selectTS.
      return m_mode == mode::selectMode ? m_DetailPart->init(selectPilotID) : m_DetailPart->init(selectTS);
  }
}

void GroupPanel::OnBackClick() {
  SoundManager::PlaySE(SoundDefine::SE_BACK);
  const bool isFromList = isOpen(nextPanel::DetailPart) && m_mode == mode::selectMode;
  // Going back to the list runs its init again, so a pilot who was picked but not confirmed is
  // forgotten.
  changePart(isFromList ? nextPanel::PilotPart : nextPanel::GroupPart);
}

void GroupPanel::OnSelectTSChange(const Ptr<TeamSlot>& TS) {
  // Comes first, because opening the first page redraws the buttons from the list.
  changeTS(TS);
  selectTS = TS;
  // A place needs both a robot and a pilot, so choosing one leads on to the page for the other
  // while that is missing. Once both are there, or both are gone, the places are shown again.
  if (isOpen(nextPanel::PilotPart) && TS->pilotUID && !TS->robotID) return changePart(nextPanel::UnitPart);
  // Read before changePart, after which another page is open.
  const bool isRobotChosen = isOpen(nextPanel::UnitPart);
  if (isRobotChosen && TS->robotID && !TS->pilotUID) return changePart(nextPanel::PilotPart);
  changePart(nextPanel::GroupPart);
  if (isRobotChosen) syncToServer(Asking::Cover::small);
}

// --- saving and leaving ---

void GroupPanel::syncToServer(Asking::Cover cover) {
  saving.send(make<RequestAssignTeam>({.teamSlotList = m_TeamList}), cover);
}

void GroupPanel::onTeamslotUpdated() {
  // The store's list can also be updated by a save that was sent while editing. Such a save sets
  // neither flag, so the screen stays open.
  if (saving.answered() && !saving.isWaiting() && (isQuit || isGoAssembly)) leave(isGoAssembly);
}

void GroupPanel::OnConfirmClick() {
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  saveAndLeave(false);
}

void GroupPanel::HidePanel() {
  if (instance) instance->askToLeave(false);
}

void GroupPanel::toAssembly() { askToLeave(true); }

void GroupPanel::askToLeave(bool toGarage) {
  // Covers repeated taps while a save is under way or the pages are closing.
  if (pages->isClosing() || isQuit || isGoAssembly) return;
  if (checkChange()) return leave(toGarage);
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[10088]"), Localize::Get("[10087]"), Localize::Get("[10190A]"),
      {this, [this, toGarage] { saveAndLeave(toGarage); }}, Localize::Get("[10190B]"),
      {this, [this, toGarage] { leave(toGarage); }});
}

void GroupPanel::saveAndLeave(bool toGarage) {
  if (pages->isClosing() || isQuit || isGoAssembly) return;
  // Exactly one of the two flags is set; it tells onTeamslotUpdated to leave and where to.
  isQuit = !toGarage;
  isGoAssembly = toGarage;
  syncToServer(Asking::Cover::dark);
}

// By a timer, which goes on while another screen hides this one.
void GroupPanel::leave(bool toGarage) {
  if (pages->isClosing()) return;
  isGoAssembly = toGarage;
  pages->close();
  HelpDelayer::Instance()->SafeDelayDo(this, HomeMenu::LoadingTime, [this, toGarage] {
    // Read before the screen is destroyed, as the garage is opened after that.
    const int64_t robot = m_selectPart->selectUnitID;
    if (toGarage) HomeMenu::PassThoughOnly = true;
    goBack();
    object().destroy();
    ScreenManager::instance()->HideLoading(0);
    if (toGarage) HomeMenu::GoAssmeblyUnit(robot);
  });
}

void GroupPanel::noretActionDo() { HomeMenu::ShowPanel(); }
