// The stat sheet of one battle unit: a robot with its pilot, or an enemy that its own row defines.
//
// Base values are worked out once, when the sheet is made. The live ones are the base values with the status
// bonus applied; the battle unit binds its bonus to the sheet and has them refreshed whenever it changes.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"
#include "engine/core/OrderedMap.h"

#include <string>
#include <vector>

struct AiDSData;
struct BattleUnitData;
struct DropItem;
struct EnemyDSData;
struct PilotDSData;
struct RobotPartsDSData;
struct SkillDSData;
struct SkillInfo;
struct StatusBonus;
class Unit;
class Weapon;
class WeaponInfo;

class UnitInfo {
 public:
  // The player form for units of both player teams, the enemy form for all others. Null when a row is
  // missing.
  static Ptr<UnitInfo> Create(const BattleUnitData& unit);

  void Setup(Ptr<StatusBonus> newBonus);  // shared, not copied
  void UpdateRealValue();                 // without a bonus nothing changes

  // A copy, weapon sheets included, to try another bonus on:
  //   unit.unitInfo->Clone()->SetupBoundsAsWeapon(unit, weapon).melee
  Ptr<UnitInfo> Clone() const;
  UnitInfo& SetupBoundsAsWeapon(Unit& u, Weapon& w);  // with the statuses of the unit and that weapon

  void RecordSkill(int32_t skillID, Common::SkillOwnerType skillOwner, const std::string& ownerName);
  // The series that all parts share, or 0.
  static int32_t GetRobotGroupID(const std::vector<Ptr<RobotPartsDSData>>& parts);

  // Rows. A sheet with an enemy row is an enemy's; unless it is a humanoid it has the body part alone.
  Ptr<EnemyDSData> enemyDSData;
  Ptr<PilotDSData> pilotData;
  Ptr<AiDSData> AIData;
  Ptr<RobotPartsDSData> uppearData, handData, lowerData, backpackData;

  int32_t category = 0;  // a Common::RobotCategory
  int32_t nation = 0;    // a Common::Nation
  int32_t landform = 0;  // a Common::Landform; the unit's move type
  int32_t RobotGroupID = 0;

  int32_t baseWeigth = 0, baseMove = 0;
  int32_t baseMelee = 0, baseShoot = 0, baseCon = 0, baseDex = 0, baseLuk = 0, baseMp = 0;
  int32_t baseHp = 0;  // the most that it can have
  int32_t baseHEDef = 0, baseCSDef = 0, baseAPDef = 0, baseManeuvering = 0, baseOperation = 0;
  // What the weapons' additional parts bring.
  int32_t weaponHP = 0, weaponMove = 0, weaponHEDef = 0, weaponCSDef = 0, weaponAPDef = 0;
  int32_t weaponManeuvering = 0, weaponOperation = 0;
  Ptr<StatusBonus> bonus;

  int32_t actionNum = 1;  // in each turn
  int64_t pilotUID = 0;
  int32_t pilotGrownType = 0, pilotReinNum = 0;
  std::string uName;
  int32_t uid = 0;  // the unit's id in the battle
  int32_t hp = 0;   // with which it began the battle
  int32_t cost = 0;

  // Live values.
  int32_t melee = 0, shoot = 0, con = 0, dex = 0, luk = 0, mp = 0;
  int32_t heDef = 0, csDef = 0, apDef = 0, maneuvering = 0, operation = 0;
  int32_t move = 0;

  int32_t actionType = 0;  // a Common::ActionType
  Ptr<DropItem> item;      // left behind by an enemy
  int32_t pilotLevel = 0, uppearLevel = 0, handLevel = 0, lowerLevel = 0, backpackLevel = 0;
  int32_t damageLimit = 0;  // for each hit; 0 is none
  int32_t bossLimit = 0;    // not 0: statuses do not touch its HP
  std::string groupName;

  engine::OrderedMap<Common::SkillType, List<SkillDSData>> skillDataMap;
  engine::OrderedMap<int32_t, Ptr<SkillInfo>> robotSkillMap;
  List<SkillDSData> pilotSkillList;
  List<WeaponInfo> weaponInfos;  // by position, the unit's weapons

  // Of the pilot's row; 0 and empty without one.
  int32_t pilotID() const;
  int32_t pilotGroupID() const;
  const std::string& pilotName() const;
  int32_t pilotRace() const;
  int32_t pilotNation() const;
  int32_t pilotSex() const;
  int32_t pilotRare() const;
  const std::string& battleVoice() const;
  const std::string& CVID() const;
};
