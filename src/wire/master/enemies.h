// Design tables of enemy units, of how units think, and of terrain.
#pragma once

#include "wire/record.h"

// An enemy unit.
struct EnemyDSData {
  int32_t ID{};              // enemy id
  Text Name{};               // name of the unit in battle; also the owner name of its skills
  int32_t ActionType{};      // Common::ActionType: with 1 all four parts are needed, else the body alone
  int32_t RobotPlace1_ID{};  // body part; the helper's details take the robot's icon from it
  int32_t RobotPlace2_ID{};  // not read, as the next two: battles take the parts from their unit records
  int32_t RobotPlace3_ID{};  // not read
  int32_t RobotPlace4_ID{};  // not read
  int32_t PilotID{};         // pilot of the unit
  int32_t PilotType{};       // growth type of that pilot (PilotGrowDS.GrowID)
  int32_t Weapon1ID{};       // first weapon (WeaponDSData.ID)
  int32_t Weapon2ID{};       // second weapon, as Weapon1ID
  int32_t Weapon3ID{};       // third weapon, as Weapon1ID
  int64_t update_time{};     // change stamp
  int32_t Type{};            // weight class of the unit (Common::RobotCategory)
  int32_t Country{};         // nation of the unit (Common::Nation)
  int32_t Landform{};        // terrain class and move type of the unit (Common::Landform)
  int32_t HP{};              // at level 1, grows by HPUP; for the helper's details, not for battles
  int32_t HPUP{};            // growth of HP per level
  int32_t HEDEF{};           // armour against blast damage at level 1 (grows by HEDEFUP)
  int32_t HEDEFUP{};         // growth of HEDEF per level
  int32_t CSDEF{};           // armour against cut-off damage at level 1
  int32_t CSDEFUP{};         // growth of CSDEF
  int32_t APDEF{};           // armour against penetration damage at level 1
  int32_t APDEFUP{};         // growth of APDEF
  int32_t Maneuvering{};     // maneuvering at level 1
  int32_t ManeuveringUP{};   // growth of Maneuvering
  int32_t Operation{};       // operation at level 1
  int32_t OperationUP{};     // growth of Operation
  int32_t Move{};            // movement points; no growth
  int32_t Skill01ID{};       // first skill of the unit, 0 for none
  int32_t Skill02ID{};       // second skill, as Skill01ID
  int32_t Skill03ID{};       // third skill
  int32_t Skill04ID{};       // fourth skill
  int32_t Skill05ID{};       // fifth skill
  int32_t Cost{};            // cost of the unit (the cost rules of the AI compare it); no growth
  int32_t MaxDamage{};       // if above 0, the most that one hit can take from this unit
  int32_t BossEffect{};      // not 0: statuses that change HP by percent do nothing to it
};
RECORD(EnemyDSData, ID, Name, ActionType, RobotPlace1_ID, RobotPlace2_ID, RobotPlace3_ID, RobotPlace4_ID,
       PilotID, PilotType, Weapon1ID, Weapon2ID, Weapon3ID, update_time, Type, Country, Landform, HP, HPUP,
       HEDEF, HEDEFUP, CSDEF, CSDEFUP, APDEF, APDEFUP, Maneuvering, ManeuveringUP, Operation, OperationUP,
       Move, Skill01ID, Skill02ID, Skill03ID, Skill04ID, Skill05ID, Cost, MaxDamage, BossEffect)

// How a unit thinks.
struct AiDSData {
  int32_t ID{};           // AI id
  Text Name{};            // owner name under which the battle records the profile's Skill
  int32_t Type{};         // not read
  int32_t target{};       // targeting rule (Common::AIDetail) 1 to 10; others: none of its own
  int32_t maxDetect{};    // how many tiles away the targeting rules look; 0 is unlimited
  int32_t maxMend{};      // allies are healed at or below this percent of their HP; 0: always
  int32_t maxMove{};      // how far it goes for an attack, in tiles; for a path 0 means no limit
  Text description{};     // not read
  int64_t update_time{};  // change stamp
  int32_t Skill{};        // a skill (SkillDSData.ID) that every unit with this profile has
};
RECORD(AiDSData, ID, Name, Type, target, maxDetect, maxMend, maxMove, description, update_time, Skill)

// A kind of terrain.
struct LandformDSData {
  int32_t ID{};    // terrain id, the type of a map's tiles; a tile without a row takes the table's first
  Text Name{};     // shown in the battle's terrain panel
  int32_t Form{};  // not read
  int32_t HitChances{};        // added to the hit rate of attacks from here, move types 1 and 4
  int32_t MissChances{};       // taken off the hit rate of attacks on units here, move types 1 and 4
  float Land{};                // movement cost for move type 1; 0 or less: no way in
  float Air{};                 // movement cost for move type 2, as Land
  float Water{};               // movement cost for move type 3, as Land
  int32_t StatusID{};          // status of a land unit standing here, 0 for none
  int64_t update_time{};       // change stamp
  int64_t StatusIDAir{};       // status given to a unit of terrain class 2 standing here
  int64_t StatusIDWater{};     // status given to a unit of terrain class 3 standing here
  int32_t HitChancesAir{};     // as HitChances, for move type 2
  int32_t HitChancesWater{};   // as HitChances, for move type 3
  int32_t MissChancesAir{};    // as MissChances, for move type 2
  int32_t MissChancesWater{};  // as MissChances, for move type 3
};
RECORD(LandformDSData, ID, Name, Form, HitChances, MissChances, Land, Air, Water, StatusID, update_time,
       StatusIDAir, StatusIDWater, HitChancesAir, HitChancesWater, MissChancesAir, MissChancesWater)
