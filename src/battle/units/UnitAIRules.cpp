/*
 * Ranks candidate units for a unit that acts by itself. The criteria for distance, HP and cost all
 * feed one search for the lowest value, and a wish for the highest is met by negating what is
 * compared. The leader and weapon criteria work before that search: they pick a unit outright,
 * give another point to measure from, or narrow the list. The rules take their range from the AI
 * row and keep nothing between calls, except that healing may change the planned weapon.
 */
#include "battle/units/UnitAIRules.h"

#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "wire/master/enemies.h"

#include <algorithm>
#include <optional>

namespace {

constexpr int32_t longRange = 3;  // from this least range on

// Both units need a current tile. The search skips candidates without one, but the start unit must
// have one whenever it is measured from.
int32_t distanceBetween(const Unit& a, const Unit& b) { return a.curNode->GetTileNodeDistance(*b.curNode); }

}  // namespace

template <class F>
Ref<Unit> AIClosest::findLowest(int32_t range, const Unit& startUnit, const Units& units,
                                const char* criterion, F value) const {
  // An empty result marks that nothing is accepted yet, so the first unit that counts is taken
  // whatever its value, even a negative one.
  Ref<Unit> best;
  int64_t lowest = 0;
  for (const auto& unit : units) {
    // The tile is checked before the distance, which reads through it. A range of 0 skips the
    // measuring altogether.
    if (unit->IsDead() || !unit->curNode || (range != 0 && distanceBetween(*unit, startUnit) > range))
      continue;
    const std::optional<int64_t> its = value(*unit);
    if (!its) continue;
    // The criteria for the highest pass negated values; the log gets the plain figure.
    report(unit, criterion, std::abs(*its));
    // Equal values don't replace the best, so of the values 5, 3, 3 the second unit wins.
    if (best && *its >= lowest) continue;
    best = unit;
    lowest = *its;
  }
  return best;
}

Ref<Unit> AIClosest::FindTargetByClosestDistCriteria(int32_t range, const Unit& startUnit,
                                                     const Units& units) const {
  return findLowest(range, startUnit, units, "distance ",
                    [&](const Unit& unit) { return distanceBetween(unit, startUnit); });
}

Ref<Unit> AIClosest::FindTargetByHPCriteria(int32_t range, const Unit& startUnit, bool tgtHighestHP,
                                            int32_t highestHpThreaholdPercentage, const Units& units) const {
  const int64_t threshold = highestHpThreaholdPercentage;
  // Without a threshold the raw HP is compared. With a threshold of 50 for the lowest, 300 of 800
  // HP gives 37 and counts, while 500 of 800 gives 62 and is left out. The 64-bit HP keeps the
  // multiplication by 100 from overflowing, and a base HP of 0 is divided by as 1.
  return findLowest(range, startUnit, units, "HP ", [&](const Unit& unit) -> std::optional<int64_t> {
    int64_t hp = unit.curHP;
    if (threshold != 0) {
      hp = hp * 100 / std::max(unit.unitInfo->baseHp, 1);
      if (tgtHighestHP ? hp < threshold : hp > threshold) return std::nullopt;
    }
    return tgtHighestHP ? -hp : hp;
  });
}

Ref<Unit> AIClosest::FindTargetByCostCriteria(int32_t range, const Unit& startUnit, bool highestCost,
                                              const Units& units) const {
  // The cost is widened before it is negated, so the negation can't overflow.
  return findLowest(range, startUnit, units, "cost ", [&](const Unit& unit) {
    return highestCost ? -int64_t{unit.unitInfo->cost} : int64_t{unit.unitInfo->cost};
  });
}

// Neither range nor tile is looked at, so a leader is found at any distance.
Ref<Unit> AIClosest::FindTargetByLeaderCriteria(const Units& units) const {
  const auto found = std::find_if(units.begin(), units.end(),
                                  [](const auto& unit) { return unit->isLeader && !unit->IsDead(); });
  if (found == units.end()) return nullptr;
  report(*found, "leader");
  return *found;
}

AIClosest::Units AIClosest::FindTargetByWeaponCriteria(bool tgtLongRange, const Units& units) const {
  // One matching weapon is enough, and whether it is ready isn't asked.
  const auto isWanted = [&](const Ref<Weapon>& weapon) {
    return tgtLongRange ? weapon->minRange() >= longRange
                        : weapon->category() == Common::WeaponCategory::Special;
  };
  // The order of the list is kept, so ties in a later search fall as they would have in the full
  // list.
  Units armed;
  for (const auto& unit : units) {
    const auto& weapons = unit->GetWeapons();
    if (unit->IsDead() || std::none_of(weapons.begin(), weapons.end(), isWanted)) continue;
    report(unit, tgtLongRange ? "long-range weapon" : "support weapon");
    armed.push_back(unit);
  }
  return armed;
}

Ref<Unit> AIClosest::FindTarget(const Units& tgts) {
  return FindTargetByClosestDistCriteria(dsData->maxDetect, *linkedUnit, tgts);
}

Ref<Unit> AILowestHP::FindTarget(const Units& tgts) {
  return FindTargetByHPCriteria(dsData->maxDetect, *linkedUnit, false, 0, tgts);
}
Ref<Unit> AIHighestHP::FindTarget(const Units& tgts) {
  return FindTargetByHPCriteria(dsData->maxDetect, *linkedUnit, true, 0, tgts);
}
Ref<Unit> AILowestCost::FindTarget(const Units& tgts) {
  return FindTargetByCostCriteria(dsData->maxDetect, *linkedUnit, false, tgts);
}
Ref<Unit> AIHighestCost::FindTarget(const Units& tgts) {
  return FindTargetByCostCriteria(dsData->maxDetect, *linkedUnit, true, tgts);
}

// The fallback to all units depends on the weapons alone, before range is applied. If the one
// armed unit is 9 tiles away and the detection range is 5, nobody is chosen, even with an unarmed
// unit 2 tiles away.
Ref<Unit> AIClosestLongRange::FindTarget(const Units& tgts) {
  const Units armed = FindTargetByWeaponCriteria(true, tgts);
  return AIClosest::FindTarget(armed.empty() ? tgts : armed);
}
Ref<Unit> AIClosestSupport::FindTarget(const Units& tgts) {
  const Units armed = FindTargetByWeaponCriteria(false, tgts);
  return AIClosest::FindTarget(armed.empty() ? tgts : armed);
}

// The detection range is then measured from the leader too, not from the unit. With no other
// living leader on its side, which includes being the leader itself, the unit measures from its
// own tile.
Ref<Unit> AISelfLeader::FindTarget(const Units& tgts) {
  const Ref<Unit> leader = FindTargetByLeaderCriteria(GetUnits(false, 0));
  return FindTargetByClosestDistCriteria(dsData->maxDetect, leader ? *leader : *linkedUnit, tgts);
}
Ref<Unit> AIEnemyLeader::FindPrimaryTarget() {
  const Ref<Unit> leader = FindTargetByLeaderCriteria(GetUnits(true, 0));
  return leader ? leader : AIClosest::FindPrimaryTarget();
}

Ref<Unit> AIHealing::FindPrimaryTarget() {
  Ref<Unit> patient;
  // Friends above `maxMend` percent of their HP are passed over, so a healer with nobody hurt
  // enough goes for an enemy. A `maxMend` of 0 sets no such limit.
  if (canHeal())
    patient = FindTargetByHPCriteria(dsData->maxDetect, *linkedUnit, false, dsData->maxMend,
                                     GetUnits(false, dsData->maxDetect));
  return patient ? patient : AIClosest::FindPrimaryTarget();
}

// Needs a planned tile, since it asks whom the healing weapon reaches from there. The weapon is
// switched only once a patient is found; otherwise the base rule chooses both target and weapon.
Ref<Unit> AIHealing::FindSecondaryTarget() {
  if (canHeal()) {
    const Units friends = linkedUnit->GetWeapon(healWeapon)->GetTargetUnits(*tgtNode);
    if (const Ref<Unit> patient =
            FindTargetByHPCriteria(dsData->maxDetect, *linkedUnit, false, dsData->maxMend, friends)) {
      weaponIndex = healWeapon;
      return patient;
    }
  }
  return AIClosest::FindSecondaryTarget();
}
