/*
 * Turns one recorded step into a chain of delayed actions and events. A unit that is to be
 * activated is looked at first; when the camera arrives it is selected, and after a short delay it
 * walks, fights or confirms its action. A walk leads back to the selection, and the second pass
 * finds the unit on its tile and carries on. Two flags make sure that a camera or move signal
 * counts once, and only if this step has asked for it.
 */
#include "battle/sync/StepPlayer.h"

#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/UnitInfoPanel.h"
#include "core/Debug.h"
#include "wire/battle/battle.h"

using State = BattleBase::BattleState;

void StepPlayer::begin(Ptr<BattleStepData> next) {
  step = std::move(next);
  // A copy, so that changes can be struck off while the record stays whole. The attacker's own end
  // change goes last.
  endChanges = step->stepEndStatusChange;
  if (step->attackerActionEndStatusChange) endChanges.push_back(step->attackerActionEndStatusChange);
  isCameraDue = isWalking = false;
}

bool StepPlayer::isFight() const { return step->targetUnitID != 0 && !step->defeners.empty(); }

void StepPlayer::playAtOnce(Ptr<BattleStepData> next, Unit& unit) {
  begin(std::move(next));
  if (const Ref<TileNode> goal = MapNav::instance->GetTileNode(step->moveto_pos_x, step->moveto_pos_y))
    unit.goAtOnce(*goal);
  // The fallback applies the step's status changes directly, so a step without a playable fight
  // still takes effect and completes.
  if (!isFight() || !FightManager::instance->SyncBattleFightAtOnce(*step)) {
    for (const auto& change : step->status) apply(*change);  // of a fight that nobody can make out
    unit.commitTile();
    unit.ActionComplete(nullptr);
  }
  applyEndChanges([](const BattleStatusChange&) { return true; });
}

void StepPlayer::play(Ptr<BattleStepData> next, bool activate) {
  begin(std::move(next));
  if (activate)
    after(ACTIVATION_DELAY, &StepPlayer::activateUnit);
  else
    select();
}

void StepPlayer::after(float seconds, void (StepPlayer::*act)()) {
  battle.DelayCall(seconds, [this, act, due = step] {
    // Drops a call that was set up for an earlier step, as its action would otherwise hit the new
    // one.
    if (step != due || !battle.activeUnit) return;
    if (battle.GetBattleState() == State::BattleEnd) return Debug::Log("the battle ends before the step");
    (this->*act)();
  });
}

void StepPlayer::activateUnit() {
  Unit& unit = *battle.activeUnit;
  unit.Activity();
  BattleEvent::FireActiveActionEvent();
  isCameraDue = true;
  battle.LookAtUnit(unit, true, false);
  UnitInfoPanel::instance->SetupInfo(&unit);
}

void StepPlayer::cameraArrived() {
  if (std::exchange(isCameraDue, false)) select();
}
void StepPlayer::unitMoved(Unit& unit) {
  if (battle.activeUnit == &unit && std::exchange(isWalking, false)) select();
}

void StepPlayer::select() {
  if (battle.selectedUnit != battle.activeUnit) battle.DeselectUnit();
  battle.selectedUnit = battle.activeUnit;
  battle.activeUnit->Selected();
  after(ACTION_DELAY, &StepPlayer::carryOut);
}

void StepPlayer::carryOut() {
  Unit& unit = *battle.activeUnit;
  if (walk(unit)) return;
  if (!isFight()) return unit.ConfirmAction();
  battle.ChangeBattleState(State::UnitFight, false);
  ((*FightManager::instance).*fight)(*step);
}

// False when it is there. A move that finds no way tells nobody of its end.
bool StepPlayer::walk(Unit& unit) {
  const Ref<TileNode> goal = MapNav::instance->GetTileNode(step->moveto_pos_x, step->moveto_pos_y);
  if (!goal) Debug::LogError("unit ", unit.uid, " is sent off the map");
  // A unit that is still moving is not taken as arrived, even if its current node is the goal.
  if (!goal || (goal == unit.curNode && !unit.IsMoving())) return false;
  unit.MoveToTarget(goal, true);
  isWalking = unit.IsMoving();
  // No move has begun, so no end of one would be reported; the unit is put on the tile and the
  // step goes on at once.
  if (!isWalking) unit.goAtOnce(*goal);
  return isWalking;
}

void StepPlayer::applyEndChanges(const std::function<bool(const BattleStatusChange&)>& due) {
  List<BattleStatusChange> left, now;
  for (const auto& change : endChanges) (due(*change) ? now : left).push_back(change);
  // The list is cut down before anything is applied, so a nested call from apply would not find
  // the same changes again.
  endChanges = std::move(left);
  for (const auto& change : now) apply(*change);
}
