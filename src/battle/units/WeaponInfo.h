// The stat sheet of one weapon on a battle unit.
//
// It holds the weapon's row and level, what follows from them (attack, hit, flags, the ids of its action, its
// skills), and what an additional part that it brings adds to the unit. Base values never change after
// `Create`; the live ones follow the bonus, which the battle's weapon binds to its sheet.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"
#include "engine/core/OrderedMap.h"

#include <string>
#include <vector>

struct SkillDSData;
struct StatusBonus;
struct WeaponDSData;

class WeaponInfo {
 public:
  static Ptr<WeaponInfo> Create(int32_t idx, int32_t id, int32_t lv);  // null without such a weapon
  WeaponInfo& addSpSkills(const std::vector<int32_t>& skills);

  void Setup(Ptr<StatusBonus> newBonus);  // shared, not copied
  void UpdateRealValue();                 // without a bonus nothing changes
  int32_t GetInstantBonusedAtk() const;   // by the bonus as it stands now

  Ptr<WeaponDSData> dsData;
  int32_t wLevel = 1;
  int32_t wIndex = 0;  // the slot on its unit
  int32_t wID = 0;

  bool statusHeal = false;     // heals remove statuses too
  bool canCounter = false;     // strikes back
  bool canDefCounter = false;  // its attacks can be answered
  bool isUltimate = false;
  bool isHeal = false;
  bool isCombat = false;

  int32_t attackPower = 0, attackHit = 0;  // live
  int32_t basePower = 0, baseHit = 0;
  // Of the additional part.
  int32_t baseHP = 0, baseMove = 0, baseHEDef = 0, baseCSDef = 0, baseAPDef = 0;
  int32_t baseManeuvering = 0, baseOperation = 0, baseLoad = 0;
  Ptr<StatusBonus> bonus;

  // Of the battle action; empty without one.
  std::string atkActionID, defActionID, idleActionID;
  std::string aEffectID, wEffectID, dEffectID;
  std::string aSoundID, dSoundID;

  std::vector<int32_t> attributeIDs;  // skills whose icons the weapon's details show
  engine::OrderedMap<Common::SkillType, List<SkillDSData>> skillDataMap;

  // The row's columns.
  int32_t rare() const;
  int32_t category() const;  // a Common::WeaponCategory
  int32_t group() const;     // a Common::WeaponGroup
  int32_t energyType() const;
  int32_t type() const;        // a Common::WeaponType
  int32_t damageType() const;  // a Common::DamageType
  int32_t times() const;       // attacks of one action
  int32_t hitNum() const;      // hits of one attack
  int32_t maxAmmo() const;     // uses in one battle; 0 is unlimited
  int32_t coolDown() const;    // turns
  int32_t startCoolDown() const;
  int32_t shieldRate() const;
  int32_t shieldDef() const;
  int32_t minRange() const;
  int32_t maxRange() const;
  int32_t rangeType() const;   // a Common::RangeType
  int32_t rangeValue() const;  // the size of the damage area
  int32_t statusID() const;    // that a hit may inflict, 0 for none
  int32_t statusRate() const;
  const std::string& wName() const;
  const std::string& modelID() const;
  int32_t additionalPartID() const;
  int32_t battleActionID() const;
  int32_t power() const { return basePower; }
  int32_t hit() const { return baseHit; }
};
