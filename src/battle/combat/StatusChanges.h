// What a fight does to each unit, in the order in which it first touches them: the main part of the step that
// the fight leaves. All that comes in for one unit is merged into one change.
#pragma once

#include "battle/combat/FightResult.h"
#include "battle/combat/SkillResult.h"
#include "engine/core/OrderedMap.h"

struct BattleStatusChange;
struct FightSituation;

class StatusChanges {
 public:
  void clear() { changes.clear(); }
  void mergeSkills(const std::vector<SkillResult>& results);  // adds to what skills did before
  void mergeFigures(const FightSituation& situation);         // the latest count
  void mergeResults(const List<FightResult>& results);
  void take(const List<BattleStatusChange>& recorded);  // by the server, which names units by their uid
  List<BattleStatusChange> list() const;

 private:
  using Merge = void (*)(BattleStatusChange& stored, const BattleStatusChange& change);
  void merge(const List<BattleStatusChange>& more, Merge onChange);

  engine::OrderedMap<int32_t, Ptr<BattleStatusChange>> changes;  // by the unit's id in the step
};
