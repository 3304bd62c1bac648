// Design tables of robot parts and weapons. A field named with UP grows its stem with each level above 1.
#pragma once

#include "wire/record.h"

// A robot part.
struct RobotPartsDSData {
  int32_t ID{};
  int32_t GroupID{};  // robot group; a robot has one if its four parts share it
  Text Name{};        // also the owner's name of the part's skills
  Text GroupName{};   // id of the robot's icon, and the folder of the part's garage model
  int32_t Place{};    // Common::RobotPart: 1 body, 2 lower body, 3 arms, 4 backpack
  int32_t Type{};
  int32_t Country{};        // Common::Nation: 1 PKU, 2 USH; a robot has one if its four parts share it
  int32_t Landform{};       // Common::Landform; four equal ones make the robot's move type, else it is 1
  int32_t Rare{};           // rarity grade 0 to 5 (D to SS): index into Common::RareFrame and RareText
  int32_t Cost{};           // deployment cost; a robot's is the sum with its pilot's, less his reinforcements
  int32_t HP{};             // at level 1 (grows by HPUP); a robot's is the sum of all its parts'
  int32_t HEDEF{};          // armour against damage type 3 Blast at level 1 (grows by HEDEFUP)
  int32_t CSDEF{};          // armour against damage type 1 CutOff at level 1 (grows by CSDEFUP)
  int32_t APDEF{};          // armour against damage type 2 Penetration at level 1; summed like HP
  int32_t Maneuvering{};    // maneuvering at level 1 (grows by ManeuveringUP); summed like HP
  int32_t Operation{};      // operation at level 1 (grows by OperationUP); summed like HP
  int32_t Move{};           // movement points, summed like HP but without growth
  int32_t WeaponLoad{};     // carrying capacity; the sum of the four parts gives the weight class
  int32_t Skill01ID{};      // skills that the robot gets from the part, 0 for none
  int32_t Skill02ID{};      // second skill, as Skill01ID
  int32_t Skill03ID{};      // third skill, as Skill01ID
  int32_t Ban{};            // what all four parts must share: 1 nation, 2 group, 3 terrain; 0 nothing
  Text Model3DID{};         // the model: with "_lp" in battle, "_hp" in the garage
  Text Description{};       // not read
  int64_t update_time{};    // change stamp
  int32_t UpRankID{};       // first rank-up target, a part id, above level 10; 0 for none
  int32_t HPUP{};           // growth of HP per level
  int32_t HEDEFUP{};        // growth of HEDEF per level
  int32_t CSDEFUP{};        // growth of CSDEF per level
  int32_t APDEFUP{};        // growth of APDEF per level
  int32_t ManeuveringUP{};  // growth of Maneuvering per level
  int32_t OperationUP{};    // growth of Operation per level
  int32_t Adom{};  // Common::RobotAdom; OverLimit is a rank-up material, which can't be mounted or enhanced
  int32_t UpLVCostID{};  // costs, success rate and sale refund of enhancing it (PartUpLvDS.ID)
  int32_t UpRankID2{};   // second rank-up target, as UpRankID
  int32_t UpRankID3{};   // third rank-up target, as UpRankID
  Text PINID{};          // id of the icon
  int32_t Reform{};  // reform grade 0 to 3, index into Common::Reform; rank-up materials must have the same
  Text BoostID{};    // id of the engine-boost effect
  int32_t SellItemCount{};  // how many of the item "PilotPartsWeaponSellItemID" a sale gives
};
RECORD(RobotPartsDSData, ID, GroupID, Name, GroupName, Place, Type, Country, Landform, Rare, Cost, HP, HEDEF,
       CSDEF, APDEF, Maneuvering, Operation, Move, WeaponLoad, Skill01ID, Skill02ID, Skill03ID, Ban,
       Model3DID, Description, update_time, UpRankID, HPUP, HEDEFUP, CSDEFUP, APDEFUP, ManeuveringUP,
       OperationUP, Adom, UpLVCostID, UpRankID2, UpRankID3, PINID, Reform, BoostID, SellItemCount)

// A weapon.
struct WeaponDSData {
  int32_t ID{};            // weapon id
  Text Name{};             // display name
  int32_t RobotType{};     // weight class that its robot must have: 0 any, 1 light, 2 medium, 3 heavy
  int32_t RobotCountry{};  // nation that a robot must have to carry the weapon: 0 any
  int32_t Rare{};          // rarity grade 0 to 5, as RobotPartsDSData.Rare
  int32_t Loading{};       // weight; those of a robot's weapons together must not exceed its capacity
  int32_t WGroup{};        // Common::WeaponGroup; 4, 5 and 9 carry a shield
  int32_t Type01{};        // Common::EnergyType, shown as "[ET{0:0000}]" with the icon Common::WeaponType01
  int32_t Type02{};        // Common::WeaponType, shown as "[WT{0:0000}]"; 1 and 4 are close combat
  int32_t Type03{};        // Common::DamageType: 1 to 3 meet an armour of their own, 5 heals one's own side
  int32_t Attack{};        // attack power at level 1 (grows by AttackUP)
  int32_t AttackTime{};    // number of attacks per use of the weapon
  int32_t Hit{};           // hit value at level 1 (grows by HitUP)
  int32_t Time{};          // uses in one battle; 0 is unlimited, shown as "[10220]"
  int32_t CDTime{};        // turns until it is ready again, 0 shown as "[10219]"; meanwhile it can't block
  int32_t Squelch{};       // 1 strikes back when attacked, 2 cannot be countered, others neither
  int32_t ShieldRate{};    // base chance in percent that it blocks a hit; the pilots' DEX and CON change it
  int32_t ShieldDEF{};     // damage that a block takes off; below 1 the weapon never blocks
  int32_t MinRange{};      // shortest attack distance in tiles
  int32_t MaxRange{};      // longest attack distance in tiles
  int32_t AttackRangeType{};    // Common::RangeType; above 0 it strikes an area and can't be countered
  int32_t AttackRangeValue1{};  // size of the hit area in tiles: radius, length of the lines or depth
  int32_t StatusID{};           // status that a hit may inflict, 0 for none; shown as "[WSTUS{0:0000}]"
  int32_t StatusRate{};         // chance of that in percent; the attacker's bonus is added
  int32_t BattleActionID{};     // its motions, effects and sounds; an ultimate if that row's Type is 13
  int32_t MaxLV{};              // not read
  Text Model3DID{};             // the model, and after "|" that of the other hand; "0" is none
  Text Description{};           // not read
  int64_t update_time{};        // change stamp
  int32_t AttackUP{};           // growth of Attack per level
  int32_t HitUP{};              // growth of Hit per level
  int32_t UpRankID{};           // first rank-up target, a weapon id, above level 10; 0 for none
  int32_t HitTime{};            // number of hits of each attack
  int32_t BigGroup{};    // category 0 to 10, shown as "[WC{0:0000}]" with the sprite Common::WeaponBigGroup
  int32_t List{};        // 2 a rank-up material: never mounted, never enhanced; the collection lists 1 and 2
  int32_t DELStatus{};   // 1: its heal also removes statuses
  int32_t UpLVCostID{};  // cost row of enhancement, as RobotPartsDSData.UpLVCostID
  int32_t UpRankID2{};   // second rank-up target, as UpRankID
  int32_t UpRankID3{};   // third rank-up target, as UpRankID
  Text PINID{};          // icon id of the weapon
  int32_t DisplayID{};   // order key of the lists' sorting by display id
  int32_t IconID{};      // first attribute: shown as a skill's icon, without effect
  int32_t IconID2{};     // second attribute, as IconID
  int32_t IconID3{};     // third attribute, as IconID
  int32_t Reform{};      // reform grade 0 to 3, as RobotPartsDSData.Reform
  int32_t Skill01ID{};   // first skill, 0 for none; with an AdditionalPartID that part's skills count instead
  int32_t Skill02ID{};   // second skill, as Skill01ID
  int32_t Skill03ID{};   // third skill, as Skill01ID
  int32_t AdditionalPartID{};  // part that the weapon adds to its robot, 0 for none
  int32_t SellItemCount{};     // how many of the item "PilotPartsWeaponSellItemID" a sale gives
  int32_t StartCDTime{};       // cool-down in turns at the start of a battle; below 1 the full CDTime
};
RECORD(WeaponDSData, ID, Name, RobotType, RobotCountry, Rare, Loading, WGroup, Type01, Type02, Type03, Attack,
       AttackTime, Hit, Time, CDTime, Squelch, ShieldRate, ShieldDEF, MinRange, MaxRange, AttackRangeType,
       AttackRangeValue1, StatusID, StatusRate, BattleActionID, MaxLV, Model3DID, Description, update_time,
       AttackUP, HitUP, UpRankID, HitTime, BigGroup, List, DELStatus, UpLVCostID, UpRankID2, UpRankID3, PINID,
       DisplayID, IconID, IconID2, IconID3, Reform, Skill01ID, Skill02ID, Skill03ID, AdditionalPartID,
       SellItemCount, StartCDTime)
