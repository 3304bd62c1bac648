/*
 * The first page of the team screen, and the code that moves robots and pilots between places for
 * the other pages. Everything here edits the team screen's copy through changeTS; nothing is sent
 * to the server until the screen saves. Moving starts with a check function from GroupCommon that
 * finds the place holding a robot or pilot. Loading a saved team runs from openSets to
 * onLoadSetting, which asks the player, and then to applyAsSave.
 */
#include "teams/GroupPart.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/teams/GroupCommon.h"
#include "teams/GroupPanel.h"
#include "teams/TeamSLPanel.h"
#include "teams/teamSets.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"

#include <algorithm>

COMPONENT(GroupPart, ButtonConfirm, ButtonBackWard, TSaveButton, TLoadButton, ButtonAITeam)

using GroupCommon::TeamSlotUseCases;
using GroupCommon::WarInUseStatus;
using Box = SimpleMessageBoxPanel;

namespace {

// savedRobots and savedPilots are walked by the same index, so entry i of both must belong to
// place i.
constexpr size_t places = savedRobots.size();

// One for robots, one for pilots: who holds it, and whether he can give it away.
using Check = decltype(&GroupCommon::checkRobotSave);

// Places of the shown team count too, because ignoreSameTeam is false.
TeamSlotUseCase holderOf(Check check, int64_t uid) {
  return check(&teamScreen().m_TeamList, uid, teamScreen().curTeam, nullptr, false);
}
bool canGive(const TeamSlotUseCase& holder) {
  // Fails both when nobody holds the thing and when the holder's team is away.
  return holder.TeamSlot_ && holder.warInUse == WarInUseStatus::None;
}

// Say the edited place has pilot 11 and the player picks 22, who stands elsewhere: taken is 22,
// given is 11. The other place gets 11 here, and the calling page then writes 22 into its own. If
// the edited place had no pilot, given is 0 and the other place loses its robot as well.
void exchange(Check check, int64_t TeamSlot::*thing, int64_t taken, int64_t given) {
  constexpr int32_t firstChoice = 1;
  if (!taken || taken == given) return;
  // Both are looked up before the change, since afterwards the given one stands in two places for
  // a moment.
  const auto holder = holderOf(check, taken), replaced = holderOf(check, given);
  if (!canGive(holder)) return;
  auto place = *holder.TeamSlot_;
  // A robot without a pilot, or the reverse, is not left behind.
  if (!given) place.robotID = place.pilotUID = 0;
  place.*thing = given;
  place.AIType = firstChoice;
  teamScreen().changeTS(make(place));
  // The page that exchanges goes on with this very place.
  if (canGive(replaced)) replaced.TeamSlot_->AIType = firstChoice;
}

// Replaces the whole place; two zeros empty it. The pilot comes before the robot, and as both are
// plain numbers the compiler does not notice a swap.
void updateTS(int64_t pilotUID, int64_t RobotUID, int32_t index, int32_t teamNumber) {
  teamScreen().changeTS(make<TeamSlot>({.ownerUID = DataManager::instance()->accountData()->UID,
                                        .teamNumber = teamNumber,
                                        .teamIndex = index,
                                        .pilotUID = pilotUID,
                                        .robotID = RobotUID}));
}

void removeFrom(Check check, int64_t uid, int32_t team, bool ignoreSameTeam) {
  const auto holder = check(&teamScreen().m_TeamList, uid, team, nullptr, ignoreSameTeam);
  // A uid of 0 means nobody, so there is nothing to remove.
  if (uid && canGive(holder)) updateTS(0, 0, holder.TeamSlot_->teamIndex, holder.TeamSlot_->teamNumber);
}

bool isIn(const TeamSettingSave& save, const TeamSlot& place) {
  const auto has = [&save](const auto& things, int64_t uid) {
    // Empty entries and empty places are both 0 and would match each other without the first test.
    return uid && std::ranges::any_of(things, [&](auto thing) { return save.*thing == uid; });
  };
  return has(savedRobots, place.robotID) || has(savedPilots, place.pilotUID);
}

// What a saved team names may be gone since.
int64_t ownPilot(int64_t uid) {
  return DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, uid) ? uid : 0;
}
int64_t ownRobot(int64_t uid) {
  const auto store = DataManager::instance();
  // A robot that was taken apart still counts as owned, because loading can build it again.
  const bool isOwn = store->GetRobotInsList().first(&RobotInstance::UID, uid) ||
                     store->GetDeletedRobotInsList().first(&RobotInstance::UID, uid);
  return isOwn ? uid : 0;
}

// Robots that were taken apart are built again, unless others carry their parts.
std::string tellOfRebuilt(const TeamSettingSave& save) {
  std::string built, lost;
  for (const auto place : savedRobots) {
    const auto robot =
        DataManager::instance()->GetDeletedRobotInsList().first(&RobotInstance::UID, save.*place);
    if (!robot) continue;
    const std::string parts = AssemblyCommon::checkRobotPartIsUsedByOtherRobot(*robot, true);
    // No parts named means that no other robot uses them, so this one can be rebuilt. The result
    // is empty when the save names no dismantled robot, and then no message appears.
    if (parts.empty())
      built += Localize::Get("[M21072]", robot->GroupName);
    else
      lost += Localize::Get("[M21073]", robot->GroupName, parts);
  }
  return built + lost;
}

bool isLeader(const TeamSlotUseCase& holder) {
  // The leader stands in the first place of team 1.
  return holder.TeamSlot_ && holder.TeamSlot_->teamNumber == 1 && holder.TeamSlot_->teamIndex == 0;
}

}  // namespace

void GroupPart::onFirstActive() {
  caption(ButtonConfirm, "[10038]");
  caption(TSaveButton, "[20695]");
  caption(TLoadButton, "[20694]");
  if (ButtonAITeam) {
    caption(ButtonAITeam, "[10042]");
    ButtonAITeam->object().setActive(false);
  }
  ButtonConfirm->clicked.add(this, [] { teamScreen().OnConfirmClick(); });
  ButtonAddSound::addCancelBtnSound(ButtonBackWard)->clicked.add(this, &GroupPanel::HidePanel);
  ButtonAddSound::addNormalBtnSound(TSaveButton)->clicked.add(this, [this] { openSets(true); });
  ButtonAddSound::addNormalBtnSound(TLoadButton)->clicked.add(this, [this] { openSets(false); });
}

void GroupPart::ExchangePilotFromUsedTeam(int64_t UID, int64_t UID2) const {
  exchange(&GroupCommon::checkPilotSave, &TeamSlot::pilotUID, UID, UID2);
}
void GroupPart::ExchangeRobotFromUsedTeam(int64_t UID, int64_t UID2) const {
  exchange(&GroupCommon::checkRobotSave, &TeamSlot::robotID, UID, UID2);
}

void GroupPart::RemovePilotFromUsedTeam(int64_t UID, bool ignoreSameTeam) const {
  RemovePilotFromUsedTeam(UID, teamScreen().curTeam, ignoreSameTeam);
}
void GroupPart::RemovePilotFromUsedTeam(int64_t UID, int32_t teamID, bool ignoreSameTeam) const {
  removeFrom(&GroupCommon::checkPilotSave, UID, teamID, ignoreSameTeam);
}
void GroupPart::RemoveRobotFromUsedTeam(int64_t UID, bool ignoreSameTeam) const {
  removeFrom(&GroupCommon::checkRobotSave, UID, teamScreen().curTeam, ignoreSameTeam);
}

// --- saved teams ---

Ptr<TeamSettingSave> GroupPart::getTeamAsSave() const {
  const auto save = make<TeamSettingSave>(
      {.Name = Localize::Get("[M21071D]", GroupCommon::teamLabel(teamScreen().curTeam))});
  for (size_t i = 0; i < places; ++i)
    if (const auto place = teamScreen().place(static_cast<int32_t>(i))) {
      (*save).*savedRobots[i] = place->robotID;
      (*save).*savedPilots[i] = place->pilotUID;
    }
  return save;
}

// The team screen gives way meanwhile.
void GroupPart::openSets(bool isToStore) {
  // Created beside the team screen and not inside it, because the screen is switched off below.
  const auto sets = TeamSLPanel::Create(*teamScreen().object().parent());
  sets->Setup(isToStore, isToStore ? getTeamAsSave() : nullptr);
  // Called later, when this page may be gone, hence the test of the Ref.
  sets->onLoadReturn = [page = Ref(this)](const Ptr<TeamSettingSave>& save) {
    if (page) page->onLoadSetting(save);
    return !page;
  };
  sets->returnAction = [team = Ref(&teamScreen())] {
    if (!team) return;
    team->object().setActive(true);
    // The copy may have been changed by loading, so the buttons are drawn again.
    team->updateUnitButton();
  };
  teamScreen().object().setActive(false);
}

void GroupPart::onLoadSetting(const Ptr<TeamSettingSave>& save) {
  const TeamSettingSave wish = save ? *save : TeamSettingSave();
  // wish keeps what the save names, found what can really be placed. The message about rebuilding
  // needs the first, applyAsSave the second.
  const auto found = make<TeamSettingSave>();
  TeamSlotUseCases holders;
  const auto find = [&](Check check, int64_t uid) {
    // Things that already stand in the shown team are ignored as conflicts, since that team is
    // overwritten anyway. The others are gathered in holders for the question.
    return check(&teamScreen().m_TeamList, uid, teamScreen().curTeam, &holders, true).SolvedID;
  };
  for (const auto place : savedPilots)
    if (const int64_t uid = ownPilot(wish.*place)) (*found).*place = find(&GroupCommon::checkPilotSave, uid);
  for (const auto place : savedRobots)
    if (const int64_t uid = ownRobot(wish.*place)) (*found).*place = find(&GroupCommon::checkRobotSave, uid);
  // The save names something but none of it can be used, so the team is left as it is. A save that
  // is itself empty goes on and empties the team after the question.
  if (GroupCommon::isSaveEmpty(found) && !GroupCommon::isSaveEmpty(save)) {
    Box::Create(Localize::Get("[M21071A]"), Box::OK_ONLY);
    return;
  }

  const std::string missing = GroupCommon::TeamSlotUseCasesToMessage(holders);
  const bool takes = std::ranges::any_of(holders, canGive),
             takesLeader = std::ranges::any_of(holders, isLeader);
  const std::string taken =
      takes ? Localize::Get("[M21071C]", takesLeader ? Localize::Get("[M21071E]") : "") : "";
  Box::Create(missing.empty() ? Localize::Get("[M21071B]", taken) : Localize::Get("[M21071]", missing, taken),
              Box::OK_CANCEL)
      ->setOKDo(this, [this, wish, found] {
        if (const std::string rebuilt = tellOfRebuilt(wish); !rebuilt.empty())
          Box::Create(rebuilt, Box::OK_ONLY);
        applyAsSave(*found);
        TeamSLPanel::RemovePanel();
      });
}

// The places that somebody comes from are emptied.
void GroupPart::applyAsSave(const TeamSettingSave& save) const {
  const int32_t team = teamScreen().curTeam, group = GroupCommon::getTeamGroup(team);
  // Walks a copy of the list, as updateTS erases from and appends to the original. The emptying
  // has to come before the filling: done afterwards, it would match the places just filled and
  // clear them.
  for (const auto& place : List<TeamSlot>(teamScreen().m_TeamList))
    if (GroupCommon::getTeamGroup(place->teamNumber) == group && isIn(save, *place))
      updateTS(0, 0, place->teamIndex, place->teamNumber);
  // Each place is overwritten, so an entry of 0 leaves its half empty. If the save wants robot 7
  // and team 2 holds it with pilot 9, that place has lost both by now.
  for (size_t i = 0; i < places; ++i)
    updateTS(save.*savedPilots[i], save.*savedRobots[i], static_cast<int32_t>(i), team);
}
