// A unit that acts by itself: an enemy's, a friend's, or the player's own in auto mode.
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitAI.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"

using State = BattleBase::BattleState;

// Carries out the plan that Prepare made. A goal on its own tile means to attack from there or,
// failing that, to end the action; any other goal means to walk.
void Unit::AIExecuteProject() {
  if (!isActive || !isAI()) return;
  const Ref<TileNode> goal = unitAI->tgtNode;
  if (goal && goal == node) {
    if (!AITryExecuteAttackCmd()) AIBackToIdle();
    return;
  }
  // The way stays empty when there is no goal. Whenever setOut turns the way down, the unit ends
  // its action, so its turn can't hang.
  Walk::Way way;
  if (goal && !UnitAI::FindPath(*this, *curNode, *goal, way, false))
    Debug::LogError("AIExecuteProject:", uid, "| Cannot move to:", goal->gridX, ",", goal->gridY,
                    "from:", curNode->gridX, ",", curNode->gridY);
  if (!setOut(std::move(way))) AIBackToIdle();
}

// False means that no attack was begun, and the caller must end the action some other way.
bool Unit::AITryExecuteAttackCmd() {
  if (!isAI() || unitAI->weaponIndex == -1) return false;
  // The weapon is taken in hand first, because IsInDamageArea judges by the current weapon and
  // tile.
  SelectWeapon(unitAI->weaponIndex, true);
  const Ref<Unit> target = unitAI->tgtUnit;
  if (!target) return false;
  if (!IsInDamageArea(*target)) {
    if (unitAI->tgtNode) Debug::LogError("AITryExecuteAttackCmd:", uid, "| not InDamageArea:", target->uid);
    return false;
  }
  FightManager::instance->UnitPreviewFight(false, *this, *target);
  FightManager::instance->UnitConfirmFight();
  return true;
}

// A shield is raised before the action is confirmed, so the unit waits behind it.
void Unit::AIBackToIdle() {
  if (!isAI()) return;
  AIChangeWeaponToDefence();
  ConfirmAction();
}

// The first weapon with a shield wins; without one the unit keeps what it holds.
void Unit::AIChangeWeaponToDefence() {
  using Group = Common::WeaponGroup;
  for (size_t i = 0; i < armedWeapons.size(); ++i) {
    const int32_t group = armedWeapons[i]->group();
    if (group == Group::Knife_Shield || group == Group::Pistol_Shield || group == Group::Sword_Shield)
      return SelectWeapon(static_cast<int32_t>(i), true);
  }
}

void Unit::MakeDecisionByAI() {
  unitAI->Prepare();
  if (unitAI->tgtNode) {
    displayPath.clear();
    UnitAI::FindPath(*this, *node, *unitAI->tgtNode, displayPath, false);
  } else {
    // No tile in the plan means to stay. Naming its own tile here makes AIExecuteProject attack on
    // the spot.
    unitAI->tgtNode = node;
  }
  targetUnit = unitAI->tgtUnit;
  if (unitAI->weaponIndex != -1) SelectWeapon(unitAI->weaponIndex, true);
}

// Only the path is dropped; the plan in `unitAI` remains.
void Unit::ClearAIDecision() {
  Debug::Log("Unit ClearAIDecision displayPath");
  displayPath.clear();
}

void Unit::OnSwitchAuto(bool isAutoOn) {
  if (!CanControl()) return;
  isOnAI = isAutoOn;
  const auto readState = [] {
    const State state = BattleBase::instance->GetBattleState();
    Debug::Log("Unit OnSwitchAuto:", static_cast<int32_t>(state));
    return state;
  };
  State state = readState();
  // Calling off the fight changes the battle state, so it is read again before it is judged below.
  if (state == State::ConfirmUnitTarget) {
    FightManager::instance->UnitCancelFight();
    state = readState();
  }
  if (!isActive || (state != State::OrderUnit && state != State::UnitSelection)) return;
  CancelAction();
  ShowActionDetail();
  // One that is not selected yet acts as soon as it is: the camera is on its way to it.
  if (isOnAI && !isSyncBattle && isSelected) {
    // A plan made earlier is carried out as it stands.
    if (!unitAI->isPrepared) unitAI->Prepare();
    AIExecuteProject();
  }
}
