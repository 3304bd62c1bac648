/*
 * Gathers what happens to units in one ordered map, where each source but the server's record goes
 * through merge with its own rule for a unit already present. Skills append to the stored lists,
 * while figures and results overwrite numbers. Those two share the final damage and HP fields, so
 * whichever is merged later wins.
 */
#include "battle/combat/StatusChanges.h"

#include "battle/combat/BattleStepCommon.h"
#include "battle/combat/FightSituation.h"
#include "battle/units/Unit.h"
#include "wire/battle/battle.h"

// The first change for a unit is stored by pointer, not copied, so later merges write into the
// very object that the caller passed in.
void StatusChanges::merge(const List<BattleStatusChange>& more, Merge onChange) {
  for (const auto& change : more)
    if (const auto* stored = changes.find(change->battleUnitID))
      onChange(**stored, *change);
    else
      changes.set(change->battleUnitID, change);
}

void StatusChanges::mergeSkills(const std::vector<SkillResult>& results) {
  merge(BattleStepCommon::getChangesBySkillExecResult(results),
        [](BattleStatusChange& stored, const BattleStatusChange& change) {
          const auto append = [](auto& list, const auto& more) {
            list.insert(list.end(), more.begin(), more.end());
          };
          append(stored.active_Skill_ID, change.active_Skill_ID);
          append(stored.status_ID, change.status_ID);
        });
}

void StatusChanges::mergeFigures(const FightSituation& situation) {
  // The skill and status lists are left out on purpose of the overwrite: what mergeSkills gathered
  // has to survive each new count.
  merge(situation.generateStatusChange(), [](BattleStatusChange& stored, const BattleStatusChange& change) {
    stored.finalDamge = change.finalDamge;
    stored.finalHitRate = change.finalHitRate;
    stored.finalHpChanges = change.finalHpChanges;
    stored.hpChanges = change.hpChanges;
    stored.preDamage = change.preDamage;
    stored.preHitRate = change.preHitRate;
  });
}

void StatusChanges::mergeResults(const List<FightResult>& results) {
  List<BattleStatusChange> hits;
  for (const auto& result : results) {
    // A result is filed under the unit that was struck: the attacker's under the defender, and the
    // other way round.
    if (result->atkResult) hits.push_back(result->atkResult->generateStatusChange(result->def->uid));
    if (result->defResult) hits.push_back(result->defResult->generateStatusChange(result->atk->uid));
  }
  merge(hits, [](BattleStatusChange& stored, const BattleStatusChange& change) {
    stored.finalDamge = change.finalDamge;
    stored.hitFlags = change.hitFlags;
    stored.finalHpChanges = change.finalHpChanges;
    stored.hpChanges = change.hpChanges;
  });
}

void StatusChanges::take(const List<BattleStatusChange>& recorded) {
  for (const auto& change : recorded) {
    if (!change) continue;
    // Copied first, because the id is rewritten and the recorded change must keep its own. A later
    // record for the same unit takes the place of the earlier one instead of being merged.
    auto own = engine::copyOf(change);
    own->battleUnitID = BattleStepCommon::ownRecordID(change->battleUnitID);
    changes.set(own->battleUnitID, own);
  }
}

List<BattleStatusChange> StatusChanges::list() const {
  List<BattleStatusChange> all;
  // The list shares the stored changes, so a merge after this call shows in it too.
  for (const auto& [id, change] : changes) all.push_back(change);
  return all;
}
