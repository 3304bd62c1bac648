// Whom a unit that acts by itself goes for, by the `target` of its AI row.
//
// Each rule chooses among the units that it is given: among all enemies before the unit moves, and among
// those in reach when it cannot get at the one that it wanted. The first of equals is taken, and nobody
// beyond the row's detection range.
#pragma once

#include "battle/units/UnitAI.h"

class AIClosest : public UnitAI {
 public:
  using UnitAI::UnitAI;

 protected:
  Ref<Unit> FindPrimaryTarget() override { return FindTarget(GetUnits(true, 0)); }
  Ref<Unit> FindTarget(const Units& tgts) override;

  // What they choose by. A range of 0 has no limit.
  Ref<Unit> FindTargetByClosestDistCriteria(int32_t range, const Unit& startUnit, const Units& units) const;
  // With a threshold it compares percentages, and leaves out who lies beyond it.
  Ref<Unit> FindTargetByHPCriteria(int32_t range, const Unit& startUnit, bool tgtHighestHP,
                                   int32_t highestHpThreaholdPercentage, const Units& units) const;
  Ref<Unit> FindTargetByCostCriteria(int32_t range, const Unit& startUnit, bool highestCost,
                                     const Units& units) const;
  Ref<Unit> FindTargetByLeaderCriteria(const Units& units) const;
  Units FindTargetByWeaponCriteria(bool tgtLongRange, const Units& units) const;  // else support weapons

 private:
  // The living unit within range of which `value` is the lowest; it has none for those that don't count.
  template <class F>
  Ref<Unit> findLowest(int32_t range, const Unit& startUnit, const Units& units, const char* criterion,
                       F value) const;
};

struct AILowestHP : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindTarget(const Units& tgts) override;
};
struct AIHighestHP : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindTarget(const Units& tgts) override;
};
struct AILowestCost : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindTarget(const Units& tgts) override;
};
struct AIHighestCost : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindTarget(const Units& tgts) override;
};

// The nearest of those with such a weapon, or of all when nobody has one.
struct AIClosestLongRange : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindTarget(const Units& tgts) override;
};
struct AIClosestSupport : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindTarget(const Units& tgts) override;
};

// Who comes nearest to its own leader.
struct AISelfLeader : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindTarget(const Units& tgts) override;
};
struct AIEnemyLeader : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindPrimaryTarget() override;
};

// Looks after its friends first.
struct AIHealing : AIClosest {
  using AIClosest::AIClosest;
  Ref<Unit> FindPrimaryTarget() override;
  Ref<Unit> FindSecondaryTarget() override;
};
