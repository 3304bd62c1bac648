/*
 * Works out one side's blow in two stages. A factory picks that side's figures from the situation,
 * with the other side's block and bonus. The first stage draws which hits land and turn critical,
 * and whether the shield and the weapon's status come in; the second turns that event into damage
 * for each hit. The second draws no rates again, but it shuffles where the hits fall, so one event
 * can give different orders.
 */
#include "battle/combat/Strike.h"

#include "battle/combat/figures.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "core/async/IListExtend.h"

#include <algorithm>
#include <utility>

namespace {

// Draws in any case, but a rate of 0 never comes true.
bool comesTrue(int32_t rate) { return passes(rate) && rate != 0; }

// Points of a whole attack in even shares; what remains goes to the first hits.
struct Shares {
  int32_t each = 0, rest = 0;
  // With 7 points over 3 hits, each is 2 and rest is 1, so the hits get 3, 2 and 2. Without hits
  // both stay 0, which also avoids a division by zero.
  Shares(int32_t points, int32_t hits) {
    if (hits > 0) {
      each = points / hits;
      rest = points - each * hits;
    }
  }
  // Uses up the rest as it goes, so call it exactly once for each hit that takes a share.
  int32_t next() { return rest-- > 0 ? each + 1 : each; }
};

}  // namespace

// The numbers are copied, but the units and bonuses are references: the situation's bonuses must
// outlive the Strike, and a later change to them shows in it while a later change to the rates
// does not.
Strike Strike::ofAttacker(const FightSituation& s) {
  return {.by = *s.atk,
          .on = *s.def,
          .weaponIndex = s.atkWeapon,
          .times = s.atkTimes,
          .hitNum = s.atkHitTimes,
          .hit = s.atkHit,
          .damage = s.atkDamage,
          .cri = s.atkCri,
          .block = {s.defBlock, s.defBlockValue},
          .bonus = *s.atkStatus.statusBonus,
          .onBonus = *s.defStatus.statusBonus};
}

Strike Strike::ofDefender(const FightSituation& s) {
  return {.by = *s.def,
          .on = *s.atk,
          .weaponIndex = s.defWeapon,
          .times = s.defTimes,
          .hitNum = s.defHitTimes,
          .hit = s.defHit,
          .damage = s.defDamage,
          .cri = s.defCri,
          .block = {s.atkBlock, s.atkBlockValue},
          .bonus = *s.defStatus.statusBonus,
          .onBonus = *s.atkStatus.statusBonus};
}

// Negative counts become 0 first; the cast to size_t would turn a negative product into a huge
// number.
size_t Strike::hitsDue() const { return static_cast<size_t>(std::max(0, times) * std::max(0, hitNum)); }

BattleRandomEvent Strike::GenerateAttackRandomResult() const {
  BattleRandomEvent event{.atkUnit = by.uid, .defUnit = {on.uid}};
  const Ref<Weapon> weapon = by.GetWeapon(weaponIndex);
  if (!weapon) return event;
  event.attacked = true;
  event.hitRate = hit;
  // A heal draws nothing: all its hits count, and no critical, shield or status comes with them.
  if (weapon->isHeal()) {
    event.hitCount = static_cast<int32_t>(hitsDue());
    event.CriList = event.ShieldList = event.StatusList = std::vector<bool>(hitsDue());
    return event;
  }
  // Only a hit that lands adds an entry, so the list's length is the number of hits: 6 due with 4
  // landing gives 4 entries.
  for (size_t i = 0; i < hitsDue(); ++i)
    if (comesTrue(hit)) event.CriList.push_back(comesTrue(cri));
  event.hitCount = static_cast<int32_t>(event.CriList.size());
  // One draw covers the whole attack, and it is made even when nothing landed.
  event.ShieldList.push_back(comesTrue(block.rate));
  if (event.hitCount > 0 && weapon->statusID() != 0)
    event.StatusList.push_back(
        passes(std::clamp(weapon->statusRate() + bonus.weaponRobotEffectRate, 0, 100)));
  return event;
}

Ptr<AttackResult> Strike::GenerateAttackResult(const BattleRandomEvent& randomResult) const {
  const Ref<Weapon> weapon = by.GetWeapon(weaponIndex);
  if (!weapon) return nullptr;
  auto result = make<AttackResult>({.srcUnitName = by.unitInfo->uName,
                                    .srcWeaponName = weapon->wName(),
                                    .weaponIndex = weaponIndex,
                                    .isCombat = weapon->isCombat(),
                                    .isUltimate = weapon->isUltimate(),
                                    .hurtActionID = weapon->defActionID(),
                                    .hurtEffectID = weapon->dEffectID(),
                                    .hurtSoundID = weapon->dSoundID()});
  // One entry for each shot, made before hurt runs, since hurt finds its shot by index.
  result->hits.resize(static_cast<size_t>(std::max(0, times)));
  if (weapon->isHeal()) {
    result->isHeal = true;
    result->statusHeal = weapon->statusHeal();
    heal(*result);
    return result;
  }
  hurt(*result, randomResult);
  const auto& inflicts = randomResult.StatusList;
  if (randomResult.hitCount > 0 && weapon->statusID() != 0 && !inflicts.empty() && inflicts.front())
    result->abnormalStatus.push_back(weapon->statusID());
  return result;
}

void Strike::heal(AttackResult& result) const {
  Shares extra(bonus.attackTotal, static_cast<int32_t>(hitsDue()));
  extra.rest = std::abs(extra.rest);
  for (auto& shot : result.hits)
    for (int32_t i = 0; i < hitNum; ++i) {
      // Held at 0 so that negative points can't turn a heal into harm. With a damage of 100, 5
      // points and two hits, the amounts are 103 and 102.
      const int32_t amount = std::max(0, damage + extra.next());
      shot.push_back({.damage = amount, .realDamage = amount});
      result.totalDamage += amount;
    }
  result.preditDamage = result.realDamage = result.totalDamage;
}

void Strike::hurt(AttackResult& result, const BattleRandomEvent& randomResult) const {
  enum class Slot { missed, landed, critical };
  // New slots start as missed because that is the first enumerator, so those not filled below
  // count as misses. Keep it first.
  std::vector<Slot> slots(hitsDue());
  for (size_t i = 0; i < randomResult.CriList.size() && i < slots.size(); ++i)
    slots[i] = randomResult.CriList[i] ? Slot::critical : Slot::landed;
  // Without this the landed hits would all come first and the misses last.
  IListExtend::Shuffle(slots);

  const int32_t points = bonus.attackTotal - onBonus.defendTotal;
  // Shared over the hits that landed, not over all slots, so a miss takes no points away.
  Shares extra(points, randomResult.hitCount);
  result.isBlocked = !randomResult.ShieldList.empty() && randomResult.ShieldList.front();
  // A block value of 30 lets 70 percent through, and one above 100 lets nothing through.
  const int64_t share = result.isBlocked ? std::max(0, 100 - block.value) : 100;
  // 120 percent without a bonus; an attackCriticalValue of 50 makes it 180.
  const float critical = (static_cast<float>(bonus.attackCriticalValue) + 100) / 100 * 120;
  const auto limited = [limit = on.unitInfo->damageLimit](int32_t amount) {
    return limit >= 1 ? std::clamp(amount, 0, limit) : amount;
  };
  for (size_t i = 0; i < slots.size(); ++i) {
    // With a hitNum of 3, slot 4 belongs to shot 1. A hitNum of 0 gives no slots, so the division
    // is never reached.
    HitResult& hitResult = result.hits[i / static_cast<size_t>(hitNum)].emplace_back();
    hitResult.isCri = slots[i] == Slot::critical;
    hitResult.isMiss = slots[i] == Slot::missed;
    // The foreseen damage counts misses too, each as a plain hit, and gets the shared points once
    // at the end.
    result.preditDamage += damage;
    if (hitResult.isMiss) continue;
    result.isMiss = false;
    result.isCri = result.isCri || hitResult.isCri;
    const float percent = hitResult.isCri ? critical : 100;
    hitResult.damage = limited(truncated(static_cast<float>(damage) * percent / 100));
    // Points come in after the critical and before the shield: 100 damage as a critical is 120, 5
    // points make 125, and a share of 70 leaves 87. The limit holds both before and after this
    // step. The wide type keeps the product from overflowing.
    const int64_t left = share * (int64_t{extra.next()} + hitResult.damage) / 100;
    hitResult.realDamage = limited(static_cast<int32_t>(std::max<int64_t>(0, left)));
    result.totalDamage += hitResult.damage;
    result.realDamage += hitResult.realDamage;
  }
  result.preditDamage = std::max(0, result.preditDamage + points);
}
