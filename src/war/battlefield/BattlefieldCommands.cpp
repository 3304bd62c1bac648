/*
 * Turns taps and buttons into requests to the server and remembers which target is being chosen. A
 * choice from the control bar stores a mode and a team, and the next tap on a stronghold sends
 * that team instead of opening the panel. Marches, repairs and attacks each have their own Asking
 * beside a record of what was asked, which has to be in place before the request goes out. The
 * rules at the end read the records of the base class and tell which teams may be offered for a
 * stronghold.
 */
#include "war/battlefield/BattlefieldCommands.h"

#include "rules/war/NationWarCommon.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/BFControlPanel.h"
#include "war/battlefield/bar/BFControlTeamPanel.h"
#include "war/battlefield/bar/BFTeamControlButton.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/Battlefield.h"
#include "war/battlefield/panels/BFStrongholdControlPanel.h"
#include "wire/battle/war.h"

#include <algorithm>

using BattlefieldCommon::ClientTeamStatus;

namespace {

// These numbers go over the wire as they are.
enum Action : int32_t { StartStrongholdBattle = 3, StartMoving = 5, RepairCostQuery = 9, RepairNow = 11 };

// The country field carries whatever the action needs: the target stronghold for a move, 1 or 0
// for the use of an item in an instant repair, and 0 for the rest.
void ask(Asking& asking, Action action, int32_t team, int32_t choice = 0) {
  asking.send(make<RequestWorldWarAction>({.action = action, .teamslot = team, .country = choice, .msg = ""}),
              Asking::Cover::small);
}

}  // namespace

// --- the choice of a target ---

void BattlefieldCommands::TeamDeploy(int32_t slotID) { chooseTarget(InputState::TeamDeploy, slotID); }
void BattlefieldCommands::TeamMove(int32_t slotID) { chooseTarget(InputState::TeamMove, slotID); }

void BattlefieldCommands::chooseTarget(InputState state, int32_t slotID) {
  inputState = state;
  selectedTeam = slotID;
  selectedSH = nullptr;
  showTargets();
  BFControlTeamPanel::instance->setHint->setActive(true);
}

// Also run when a stronghold changes hands, as that alters the valid targets. It does nothing
// while no target is being chosen, and a team off the map has no place to move from.
void BattlefieldCommands::showTargets() const {
  const int32_t country = NationWarCommon::getMyCountry();
  if (inputState == InputState::TeamDeploy) Battlefield::instance->ShowValidDeploy(country);
  if (inputState != InputState::TeamMove) return;
  const int32_t location = GetTeamInfo(selectedTeam).regionID;
  if (location > 0) Battlefield::instance->ShowValidMove(country, location);
}

void BattlefieldCommands::strongholdOwnerChanged() { showTargets(); }

void BattlefieldCommands::CancelTeamControl() {
  inputState = InputState::Normal;
  BFControlTeamPanel::instance->Hide();
  BFControlPanel::instance->CancelTeamControl();
  Battlefield::instance->BackToNormal();
}

void BattlefieldCommands::letGo(int32_t team) {
  // If team 2 gets its answer while a target is chosen for team 3, the choice for 3 stays open.
  if (inputState == InputState::Normal || selectedTeam == team) CancelTeamControl();
}

// Only a ready team can be sent: from outside the map to it, or on it from place to place.
void BattlefieldCommands::teamStatusChanged(const BFTeamInfo& team) {
  const bool isChosenFor = inputState != InputState::Normal && team.team == selectedTeam;
  // A move needs a team on the map and a deployment one off it. With regionID 5 in TeamDeploy the
  // two sides are true and false, so the team is not in place and the choice is dropped.
  const bool isInPlace = (team.regionID > 0) == (inputState == InputState::TeamMove);
  if (isChosenFor && (team.clientStatus != ClientTeamStatus::Idle || !isInPlace)) CancelTeamControl();
  if (team.clientStatus == ClientTeamStatus::Move && Battlefield::instance)
    Battlefield::instance->SetupTeamShipping(team.team);
}

void BattlefieldCommands::MoveToTeam(int32_t slotID) {
  const BFTeamInfo& team = GetTeamInfo(slotID);
  const Stronghold sh = Battlefield::instance->stronghold(team.regionID);
  if (team.clientStatus == ClientTeamStatus::Idle && sh)
    BFCameraControl::instance->MoveTo(sh->object().position(), true);
}

// --- strongholds ---

void BattlefieldCommands::onStrongholdTapped(const Stronghold& sh) {
  // While a target is chosen, the tapped stronghold is sent without asking the rules below; the
  // server judges it. The mode stays on until the team's status changes or it is cancelled.
  if (inputState == InputState::Normal)
    ShowStrongholdInfo(sh);
  else
    MoveToStronghold({selectedTeam, sh->GetID()});
}

void BattlefieldCommands::ShowStrongholdInfo(const Stronghold& sh) {
  if (selectedSH) selectedSH->Deselect();
  selectedSH = sh;
  sh->Select();
  sh->HideEffect();
  BFCameraControl::instance->MoveTo(sh->object().position(), false);
  BFControlPanel::instance->HideControlOption();
  CancelTeamControl();
  BFStrongholdControlPanel::instance->Show(BattlefieldMain::isPreview, sh,
                                           [this] { OnStrongholdControlHide(); });
  // Map input stays shut until the panel calls back on closing, which is what opens it again.
  allowInput = false;
}

void BattlefieldCommands::OnStrongholdControlHide() {
  allowInput = true;
  BFControlPanel::instance->ShowControlOption();
  // chooseTarget clears selectedSH, so it may be null by now.
  if (selectedSH) selectedSH->Select();
}

// --- requests ---

void BattlefieldCommands::TeamDeploy(int32_t slotID, const Stronghold& sh) {
  MoveToStronghold({slotID, sh->GetID()});
}
void BattlefieldCommands::TeamMove(int32_t slotID, const Stronghold& sh) {
  MoveToStronghold({slotID, sh->GetID()});
}

// The small overlay lets a second tap through, which would pay the cost unseen.
void BattlefieldCommands::MoveToStronghold(March march) {
  if (marching.isWaiting()) return;
  // Written after the test for a pending request, whose record would otherwise be replaced before
  // its answer is matched to it.
  marchDue = march;
  ask(marching, StartMoving, march.team, march.target);
}

void BattlefieldCommands::TeamAttack(int32_t slotID, bool isAutomatic) {
  CancelTeamControl();
  attack({slotID, isAutomatic});
}
void BattlefieldCommands::TeamAttack(int32_t slotID, const Stronghold&) { attack({slotID, false}); }

// Unlike marches and repairs, attacks of several teams may be under way together, so they are
// queued and their answers matched by order. A team already in the queue is not asked for twice.
void BattlefieldCommands::attack(Attack attack) {
  if (!attacking.isWaiting()) attacksDue.clear();  // their answers were lost
  if (std::ranges::count(attacksDue, attack.team, &Attack::team) > 0) return;
  attacksDue.push_back(attack);
  // Team slots start at 1 and the buttons at 0, so team 1 has button 0.
  attacking.failed = [this] {  // in auto mode these teams would wait for their answers for ever
    for (const Attack& lost : attacksDue)
      BFControlPanel::instance->teamButtons.at(static_cast<size_t>(lost.team - 1))->UpdateAuto(false);
  };
  ask(attacking, StartStrongholdBattle, attack.team);
}

void BattlefieldCommands::TeamRepair(int32_t slotID) {
  // The question for the cost and the repair itself share one wait and one repairDue, so neither
  // can start during the other.
  if (repairing.isWaiting()) return;
  repairDue = slotID;
  ask(repairing, RepairCostQuery, slotID);
}

void BattlefieldCommands::InstantRepair(int32_t team, bool withItem) {
  if (repairing.isWaiting()) return;
  repairDue = team;
  ask(repairing, RepairNow, team, withItem);
}

void BattlefieldCommands::endWaits() {
  // attacksDue is left as it is; the next attack clears it when it finds nothing being waited for.
  for (Asking* asking : {&marching, &repairing, &attacking}) asking->stop();
}

// --- the rules ---

bool BattlefieldCommands::IsTeamCanDeployToStronghold(int32_t teamSlot, const Stronghold& sh) const {
  const BFTeamInfo& team = GetTeamInfo(teamSlot);
  // Off the map, with a leader, and to a stronghold of the player's own country.
  return sh->GetOwner() == NationWarCommon::getMyCountry() && team.regionID < 1 && team.pilotID != 0;
}

// To any neighbour, but not from one stronghold of the enemy to the next.
bool BattlefieldCommands::IsTeamCanMoveToStronghold(int32_t teamSlot, const Stronghold& sh) const {
  const BFTeamInfo& team = GetTeamInfo(teamSlot);
  const Stronghold from = Battlefield::instance->stronghold(team.regionID);
  if (team.clientStatus != ClientTeamStatus::Idle || !from) return false;
  const int32_t owner = from->GetOwner();
  // Owner 0 is nobody. From enemy to enemy is refused, while from enemy to own, from own to enemy
  // or between two unowned strongholds passes on to the test for neighbours.
  if (owner == sh->GetOwner() && owner != 0 && owner != NationWarCommon::getMyCountry()) return false;
  return std::ranges::count(sh->GetNeightbours(), from) > 0;
}

bool BattlefieldCommands::IsTeamCanAttackInStronghold(int32_t teamSlot, const Stronghold& sh) const {
  const BFTeamInfo& team = GetTeamInfo(teamSlot);
  return team.clientStatus == ClientTeamStatus::Idle && team.regionID == sh->GetID();
}

// The lists go through the same rules as the questions about a single team, so the two cannot
// disagree.
std::vector<int32_t> BattlefieldCommands::teamsThat(Rule may, const Stronghold& sh) const {
  std::vector<int32_t> slots;
  for (const auto& [slot, team] : bfTeamInfos)
    if ((this->*may)(slot, sh)) slots.push_back(slot);
  return slots;
}
std::vector<int32_t> BattlefieldCommands::GetStrongholdTeamDeployList(const Stronghold& sh) const {
  return teamsThat(&BattlefieldCommands::IsTeamCanDeployToStronghold, sh);
}
std::vector<int32_t> BattlefieldCommands::GetStrongholdTeamMoveList(const Stronghold& sh) const {
  return teamsThat(&BattlefieldCommands::IsTeamCanMoveToStronghold, sh);
}
std::vector<int32_t> BattlefieldCommands::GetStrongholdTeamAttackList(const Stronghold& sh) const {
  return teamsThat(&BattlefieldCommands::IsTeamCanAttackInStronghold, sh);
}
