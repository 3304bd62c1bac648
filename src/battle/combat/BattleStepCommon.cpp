/*
 * Rebuilds the fight from a recorded step. getAllBattleStatusChangeWithAtkDefInStep pairs each
 * unit that was hit with the one that hit it, and the pair and random event lists are both made
 * from its result, in the same order. Weapons are found through a unit's place among the attackers
 * or defenders. getChangesBySkillExecResult goes the other way and writes changes for a record.
 */
#include "battle/combat/BattleStepCommon.h"

#include "battle/combat/IStatusHolder.h"
#include "battle/combat/StatusOwner.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "wire/battle/battle.h"
#include "wire/master/parts.h"

#include <algorithm>

namespace {

int32_t indexOf(const std::vector<uint8_t>& ids, int32_t id) {
  const auto found = std::ranges::find(ids, id);
  return found == ids.end() ? -1 : static_cast<int32_t>(found - ids.begin());
}

// Takes -1 as well, so a failed search can be passed straight in and gives null.
const int32_t* entryAt(const std::vector<int32_t>& list, int32_t index) {
  return index >= 0 && index < std::ssize(list) ? &list[static_cast<size_t>(index)] : nullptr;
}

}  // namespace

bool BattleStepCommon::isChangeAtked(const BattleStatusChange& change) { return !change.hpChanges.empty(); }

int32_t BattleStepCommon::findAtkIndex(const BattleStepData& stepData, int32_t uid) {
  return indexOf(stepData.attackers, uid);
}
int32_t BattleStepCommon::findDefIndex(const BattleStepData& stepData, int32_t uid) {
  return indexOf(stepData.defeners, uid);
}

// Weapon lists run parallel to the unit lists. With attackers {3, 5} and attackersWeapon_ID {101,
// 102}, unit 5 has index 1 and so weapon 102. The defenders are asked when the unit is no attacker
// or the attackers' weapon list is too short.
int32_t BattleStepCommon::getWeaponIDInStep(const BattleStepData& stepData, int32_t unitIdx) {
  const int32_t* id = entryAt(stepData.attackersWeapon_ID, findAtkIndex(stepData, unitIdx));
  if (!id) id = entryAt(stepData.defenersWeapon_ID, findDefIndex(stepData, unitIdx));
  return id ? *id : 0;
}

Ptr<WeaponDSData> BattleStepCommon::getWeaponDSInStep(const BattleStepData& stepData, int32_t unitIdx) {
  const int32_t id = getWeaponIDInStep(stepData, unitIdx);
  return id == 0 ? nullptr : DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, id);
}

// The first defender alone strikes back, and only at the first attacker.
std::vector<BattleStatusChangeWithAtkDef> BattleStepCommon::getAllBattleStatusChangeWithAtkDefInStep(
    const BattleStepData& stepData) {
  std::vector<BattleStatusChangeWithAtkDef> hits;
  for (const auto& change : stepData.status) {
    // Changes without hits, such as a mere status, have no attacker to tell of.
    if (!change || !isChangeAtked(*change)) continue;
    const int32_t unit = change->battleUnitID;
    // The unit in the change is the one that was hit, so its opponent is the front of the other
    // list. With attackers {1, 2} and defenders {7, 8}, changes of 7, 8 and 1 give the pairs 1-7,
    // 1-8 and 7-1.
    if (findAtkIndex(stepData, unit) >= 0 && !stepData.defeners.empty())
      hits.push_back({stepData.defeners.front(), unit, change});
    if (findDefIndex(stepData, unit) >= 0 && !stepData.attackers.empty())
      hits.push_back({stepData.attackers.front(), unit, change});
  }
  return hits;
}

// One pair for each change, so the same pair can occur more than once.
std::vector<Pair<int32_t, int32_t>> BattleStepCommon::getAllAtkDefPairInStep(const BattleStepData& stepData) {
  std::vector<Pair<int32_t, int32_t>> pairs;
  for (const auto& hit : getAllBattleStatusChangeWithAtkDefInStep(stepData))
    pairs.push_back({hit.atk, hit.def});
  return pairs;
}

std::vector<BattleRandomEvent> BattleStepCommon::getAllBattleRandomEvent(const BattleStepData& stepData) {
  std::vector<BattleRandomEvent> events;
  for (const auto& [atk, def, change] : getAllBattleStatusChangeWithAtkDefInStep(stepData)) {
    BattleRandomEvent& event = events.emplace_back();
    event.attacked = true;
    event.setAtkDef(atk, def);
    // The event stays in the list, with both units but no draws and a hit rate of 0.
    if (change->hitFlags.empty()) continue;
    for (const uint8_t flags : change->hitFlags) {
      // Only hits that landed are counted, but the lists get an entry for every flag byte, so
      // their indexes match. A byte with the hit and block bits adds 1 to hitCount, true to
      // ShieldList and false to the other two.
      event.hitCount += Common::IsBitSet(flags, hitFlag);
      event.CriList.push_back(Common::IsBitSet(flags, criFlag));
      event.ShieldList.push_back(Common::IsBitSet(flags, blockFlag));
      event.StatusList.push_back(Common::IsBitSet(flags, statusFlag));
    }
    event.hitRate = change->finalHitRate;
  }
  return events;
}

List<BattleStatusChange> BattleStepCommon::getChangesBySkillExecResult(const std::vector<SkillResult>& res) {
  List<BattleStatusChange> changes;
  // Each receiver gets its own change, with the id of the client's own records: uid 4 is written
  // as 5. Receivers that are gone or have no holder are left out.
  for (const SkillResult& result : res)
    for (const Ref<StatusOwner>& owner : result.effectTarget)
      if (const IStatusHolder* holder = owner ? owner->GetHolder() : nullptr)
        changes.push_back(make<BattleStatusChange>({.active_Skill_ID = {result.skillID},
                                                    .status_ID = result.effectValue,
                                                    .battleUnitID = ownRecordID(holder->Get_ID())}));
  return changes;
}
