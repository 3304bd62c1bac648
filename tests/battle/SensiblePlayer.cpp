/*
 * Plays the units of one side by weighing what each possible move is worth. `act` does at most one
 * step per call and nothing while the battle is not waiting for an order: it makes a plan, walks
 * to the planned tile, and in a later call attacks or ends the action. Between calls the plan
 * stays in `current`, and `isAtPlace` tells whether the walk was ordered. `plan` compares every
 * free tile in reach, with and without an attack, by expected damage, danger and distance to the
 * foes.
 */
#include "tests/battle/SensiblePlayer.h"

#include "battle/combat/FightSituation.h"
#include "battle/flow/BattleMain.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"

#include <algorithm>

namespace {

using State = BattleBase::BattleState;

// What one attack takes away on average, as the preview tells it.
float averageDamage(const Weapon& weapon, Unit& from, Unit& to) {
  const StatusBonus &own = *from.Get_bonus(), &other = *to.Get_bonus();
  const auto hits =
      static_cast<float>(FightSituation::GetAttackTime(&weapon) * FightSituation::GetHitTime(&weapon));
  const auto damage = static_cast<float>(FightSituation::CalcDamage(weapon, from, own, to, other));
  // 50 damage with 2 attacks of 3 hits at a rate of 80 gives 50 * 6 * 80 / 100 = 240.
  return damage * hits * static_cast<float>(FightSituation::CalcHitRate(weapon, from, own, to, other)) / 100;
}

bool isFoe(const Ref<Unit>& other, const Unit& unit) {
  return other && !other->IsDead() && other->isAvailable && other->node && other->side != unit.side;
}

}  // namespace

void SensiblePlayer::act() {
  const Ref<Unit> unit = battle.activeUnit;
  if (!unit || !unit->CanControl() || unit->IsMoving() || battle.selectedUnit != unit || !battle.allowInput ||
      battle.GetBattleState() != State::OrderUnit)
    return;
  if (current.unit != unit.get()) current = plan(*unit), isAtPlace = false;
  // The walk is ordered once, and the next call that gets past the checks above finds the unit at
  // its place.
  if (!std::exchange(isAtPlace, true) && current.tile != unit->curNode) return battle.clickNode(current.tile);
  // Taking the plan out makes a unit that may act again think anew.
  const Plan order = std::exchange(current, {});
  if (order.weapon >= 0 && order.target && !order.target->IsDead()) {
    unit->SelectWeapon(order.weapon, true);
    battle.clickNode(order.target->node);
    // If the click did not lead to the question for confirmation, the action is ended below, so
    // the unit does not stand there for ever.
    if (battle.GetBattleState() == State::ConfirmUnitTarget) return battle.FightConfirm();
  }
  battle.UnitActionConfirm(*unit);
}

SensiblePlayer::Plan SensiblePlayer::plan(Unit& unit) const {
  constexpr int patience = 2;                                     // turns in which he lets them come
  const float haste = battle.turnNum <= patience ? 30.f : 200.f;  // for each tile on the way to them
  // The unit is put on each tile in thought, because the distances below are measured from its
  // `curNode`. The real one must be restored before returning.
  const Ref<TileNode> start = unit.curNode;
  Plan best{&unit, start, -1, nullptr, -1e9f};
  for (TileNode* tile : unit.moveArea()) {
    // Its own tile stays allowed, though a unit stands on it.
    if (tile->unit && tile->unit != &unit) continue;
    unit.curNode = tile;
    const float risk = 0.5f * danger(unit);
    const auto consider = [&](float worth, int32_t weapon, Ref<Unit> target) {
      if (worth > best.worth) best = {&unit, tile, weapon, target, worth};
    };
    // Moving without an attack: 5 tiles from the nearest foe cost 150 in the first two turns and
    // 1000 later. Attacks do not pay for distance, so they win easily once a target is in reach.
    consider(-risk - haste * distanceToFoes(unit), -1, nullptr);
    for (size_t i = 0; i < unit.GetWeapons().size(); ++i) {
      const Weapon& weapon = *unit.GetWeapons()[i];
      if (!weapon.isReady()) continue;
      for (const Ref<Unit>& target : weapon.GetTargetUnits(*tile))
        consider(worthOfAttack(unit, weapon, *target) - risk, static_cast<int32_t>(i), target);
    }
  }
  unit.curNode = start;
  return best;
}

float SensiblePlayer::worthOfAttack(Unit& unit, const Weapon& weapon, Unit& target) const {
  const auto left = static_cast<float>(target.curHP);
  if (weapon.isHeal()) {
    const auto missing = static_cast<float>(target.unitInfo->baseHp) - left;
    // Healing beyond what is missing is worth nothing.
    return std::min(missing, static_cast<float>(FightSituation::CalcHeal(weapon, *unit.Get_bonus())));
  }
  const float damage = averageDamage(weapon, unit, target);
  // Against 400 HP, 300 damage is worth 300 + 1000 * 0.75 * 0.75 = 862.5, and 500 damage is worth
  // 400 + 1000 = 1400.
  const float share = std::min(1.0f, damage / left);
  // Half of a foe still hits like a whole one: whoever is nearly down comes first.
  float worth = std::min(damage, left) + 1000 * share * share;
  const Ref<Weapon> counter = target.GetCurWeapon();
  const int32_t way = unit.curNode->GetTileNodeDistance(*target.node);
  // A counterattack is subtracted only if the target is expected to survive and its weapon reaches
  // the tile that is being considered.
  if (share < 1 && counter && counter->isReady() && counter->canCounter() && weapon.canDefCounter() &&
      !weapon.isArea() && way >= counter->minRange() && way <= counter->maxRange())
    worth -= averageDamage(*counter, target, unit);
  return worth;
}

// Adds up the strongest average attack of each foe that could get here. One who moves 4 and shoots
// 2 far counts up to 6 tiles away, with no regard to obstacles.
float SensiblePlayer::danger(Unit& unit) const {
  float sum = 0;
  for (const Ref<Unit>& foe : battle.units()) {
    if (!isFoe(foe, unit)) continue;
    float worst = 0;
    for (const Ref<Weapon>& weapon : foe->GetWeapons())
      if (!weapon->isHeal() &&
          unit.curNode->GetTileNodeDistance(*foe->node) <= foe->unitInfo->move + weapon->maxRange())
        worst = std::max(worst, averageDamage(*weapon, *foe, unit));
    sum += worst;
  }
  // It counts more for whoever may not survive it.
  return sum > static_cast<float>(unit.curHP) ? 2 * sum : sum;
}

float SensiblePlayer::distanceToFoes(const Unit& unit) const {
  // Without any foe each tile gets the same 1000, so the distance no longer decides between them.
  int32_t nearest = 1000;
  for (const Ref<Unit>& foe : battle.units())
    if (isFoe(foe, unit)) nearest = std::min(nearest, unit.curNode->GetTileNodeDistance(*foe->node));
  return static_cast<float>(nearest);
}
