// One attacker and one defender of a fight, and every number that it needs: hit rates, damage, criticals,
// blocks.
//
// It works on copies of both units' statuses, so that skills which fire in the fight change its numbers and
// not the units. Rates are whole percentages, damage is that of one hit.
#pragma once

#include "battle/combat/BattleRandomEvent.h"
#include "battle/combat/StatusList.h"
#include "engine/core/OrderedMap.h"

#include <optional>
#include <vector>

struct BattleStatusChange;

struct FightSituation {
  Ref<Unit> atk, def;
  int32_t atkWeapon = 0, defWeapon = 0;  // indexes
  StatusList atkStatus, defStatus;       // as the fight changes them
  StatusList orgAtkStatus, orgDefStatus;
  std::vector<int32_t> atkActiveSkillIDs, defActiveSkillIDs;  // skills that fired

  int32_t atkHit = 0, atkTimes = 0, atkHitTimes = 0, atkDamage = 0, atkCri = 0;
  int32_t atkBlock = 0, atkBlockValue = 0;  // of the attacker, against the counter
  int32_t atkFinalDamage = 0, atkPreditHit = 0, atkPreditDamage = 0;
  bool defCounter = false;
  int32_t defHit = 0, defTimes = 0, defHitTimes = 0, defDamage = 0, defCri = 0;
  int32_t defBlock = 0, defBlockValue = 0;
  int32_t defFinalDamage = 0, defPreditHit = 0, defPreditDamage = 0;
  std::optional<BattleRandomEvent> AtkRandomResult, DefRandomResult;

  void Process();
  void RecordDamage();
  void BackupPredit();
  int32_t getRealHPChange(bool isAtk) const;
  List<BattleStatusChange> generateStatusChange() const;

  // The formulas. `a` acts with weapon `w`, `b` receives.
  struct Block {
    int32_t rate = 0, value = 0;  // percent of the damage that it takes off
  };
  static int32_t GetAttackTime(const Weapon* w);
  static int32_t GetHitTime(const Weapon* w);
  static int32_t CalcHeal(const Weapon& w, const StatusBonus& aBonus);  // of one hit
  static int32_t CalcHitRate(const Weapon& w, const Unit& a, const StatusBonus& aBonus, const Unit& b,
                             const StatusBonus& bBonus);
  static int32_t CalcDamage(const Weapon& w, const Unit& a, const StatusBonus& aBonus, const Unit& b,
                            const StatusBonus& bBonus);  // of one hit
  static int32_t CalcCritical(const Unit& a, const StatusBonus& aBonus, const Unit& b,
                              const StatusBonus& bBonus);
  static Block CalcBlock(const Unit& a, Unit& b, const StatusBonus& aBonus, const StatusBonus& bBonus);
  // What pilots and armour bring in, by the weapon's type and its kind of damage.
  static float GetPilotHitModify(const Unit& u, int32_t wType, const StatusBonus& bonus);
  static float GetPilotDodgeModify(const Unit& u, int32_t wType, const StatusBonus& bonus);
  static float GetPilotAttackModify(const Unit& u, int32_t wType, const StatusBonus& bonus);
  static float GetPilotDefendModify(const Unit& u, int32_t wType, const StatusBonus& bonus);
  static float GetArmorModify(int32_t dType, const Unit& def, const StatusBonus& defBonus);
};

// For each defender, by its uid, in the order of the attack.
using FightSituations = engine::OrderedMap<int32_t, Ptr<FightSituation>>;
