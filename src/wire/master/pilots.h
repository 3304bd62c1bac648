// Design tables of pilots: who they are, how they grow, and their own quests.
#pragma once

#include "wire/record.h"

// A pilot.
struct PilotDSData {
  int32_t ID{};       // pilot id; with PinName it names the portraits and icons
  int32_t KeyID{};    // character id shared by all variants of one character
  Text DisplayID{};   // display number, a text holding a decimal integer
  Text Name{};        // display name
  int32_t Rare{};     // 0 to 5
  int32_t Cost{};     // deployment cost, less one for each reinforcement
  int32_t Sex{};      // Common::PilotSex, shown as "[PS{0:0000}]"
  int32_t Race{};     // Common::PilotRace, shown as "[PR{0:0000}]"
  int32_t Country{};  // Common::Nation of the pilot, shown as "[N{0:0000}]"
  int32_t Melee{};    // melee stat at level 1
  int32_t MeleeUP{};  // growth of Melee with each level
  int32_t Shoot{};    // shooting stat at level 1
  int32_t ShootUP{};  // growth of Shoot
  int32_t CON{};      // constitution stat at level 1
  int32_t CONUP{};    // growth of CON
  int32_t DEX{};      // dexterity stat at level 1
  int32_t DEXUP{};    // growth of DEX
  int32_t LUK{};      // luck stat at level 1
  int32_t LUKUP{};    // growth of LUK
  int32_t MP{};       // MP stat at level 1
  int32_t MPUP{};
  int32_t Skill01ID{};        // first pilot skill: a SkillDSData id, 0 for none
  int32_t Skill01ConLV{};     // pilot level from which the first skill is unlocked; 0 for any
  int32_t Skill01ConQuest{};  // the PilotQuestDSData that must be cleared to unlock it; 0 for none
  int32_t Skill02ID{};        // second skill, as the first
  int32_t Skill02ConLV{};     // second skill, as the first
  int32_t Skill02ConQuest{};  // second skill, as the first
  int32_t Skill03ID{};        // third skill, as the first
  int32_t Skill03ConLV{};     // third skill, as the first
  int32_t Skill03ConQuest{};  // third skill, as the first
  int32_t Skill04ID{};        // fourth skill, as the first
  int32_t Skill04ConLV{};     // fourth skill, as the first
  int32_t Skill04ConQuest{};  // fourth skill, as the first
  int32_t Skill05ID{};        // fifth skill, as the first
  int32_t Skill05ConLV{};     // fifth skill, as the first
  int32_t Skill05ConQuest{};  // fifth skill, as the first
  int32_t AI01Type{};     // AI choice 1, shown as "[AI00", two digits and "]"; it stores 1 in TeamSlot.AIType
  int32_t AI02Type{};     // AI choice 2, as AI01Type; offered from pilot level 15
  int32_t AI03Type{};     // AI choice 3; offered from pilot level 30
  int32_t AI04Type{};     // AI choice 4; offered from pilot level 45
  int32_t AI05Type{};     // AI choice 5; offered from pilot level 60
  Text Description{};     // profile text of the pilot detail screen
  Text CharacterVoice{};  // credit line of the voice
  Text Illustrator{};     // credit line of the artist
  int64_t update_time{};  // change stamp
  Text PinName{};         // resource name of the pilot's portrait and icon art
  int32_t XaxisSet{};     // the portrait stands at x = -XaxisSet
  int32_t YaxisSet{};     // vertical placement: y = YaxisSet
  int32_t ScalingRatio{};  // scale of the portrait in ten-thousandths (10000 = 1.0), both axes
  Text Talk02Des{};        // spoken when the pilot is drawn, with the voice CVID + "_002"
  Text Talk07Des{};        // not read
  Text CVID{};             // base name of the voices, "_001" to "_010" follow; empty or "0" for none
  int32_t Type{};          // Common::PilotType: 1 can fight; 3, 4 and 5 are fed to others, 4 reinforces
  int32_t ExpOutput{};     // experience that feeding this pilot gives when its Type is 3 or 4
  Text Talk08Des{};
  Text BattleVoice{};           // one more voice clip for battles, if CVID is set
  int32_t XaxisSet2{};          // further to the side in the battle's view of a fight
  int32_t YaxisSet2{};          // extra vertical offset in the combatant view
  int32_t ScalingRatio2{};      // extra scale in the combatant view, in ten-thousandths
  Text PinName02{};             // second portrait, for the cut-in; empty for none
  int32_t Pin02XaxisSet{};      // horizontal placement of the second portrait in the cut-in
  int32_t Pin02YaxisSet{};      // vertical placement of the second portrait in the cut-in
  int32_t Pin02ScalingRatio{};  // not read: ScalingRatio counts for both
  int32_t SellItemCount{};      // how many of the item "PilotPartsWeaponSellItemID" a sale gives
};
RECORD(PilotDSData, ID, KeyID, DisplayID, Name, Rare, Cost, Sex, Race, Country, Melee, MeleeUP, Shoot,
       ShootUP, CON, CONUP, DEX, DEXUP, LUK, LUKUP, MP, MPUP, Skill01ID, Skill01ConLV, Skill01ConQuest,
       Skill02ID, Skill02ConLV, Skill02ConQuest, Skill03ID, Skill03ConLV, Skill03ConQuest, Skill04ID,
       Skill04ConLV, Skill04ConQuest, Skill05ID, Skill05ConLV, Skill05ConQuest, AI01Type, AI02Type, AI03Type,
       AI04Type, AI05Type, Description, CharacterVoice, Illustrator, update_time, PinName, XaxisSet, YaxisSet,
       ScalingRatio, Talk02Des, Talk07Des, CVID, Type, ExpOutput, Talk08Des, BattleVoice, XaxisSet2,
       YaxisSet2, ScalingRatio2, PinName02, Pin02XaxisSet, Pin02YaxisSet, Pin02ScalingRatio, SellItemCount)

// A way in which pilots grow.
struct PilotGrowDS {
  int32_t GrowID{};       // growth type, as in PilotInstance.GrowType
  int32_t MeleeUpPer{};   // percentage applied to MeleeUP (100 = as the pilot row says)
  int32_t ShootUpPer{};   // percentage applied to ShootUP
  int32_t CONUpPer{};     // percentage applied to CONUP
  int32_t DEXUpPer{};     // percentage applied to DEXUP
  int32_t LUKUpPer{};     // percentage applied to LUKUP
  int32_t MPUpPer{};      // percentage applied to MPUP
  int64_t update_time{};  // change stamp
  Text Name{};            // not read
  Text DisplayName{};     // not read
};
RECORD(PilotGrowDS, GrowID, MeleeUpPer, ShootUpPer, CONUpPer, DEXUpPer, LUKUpPer, MPUpPer, update_time, Name,
       DisplayName)

// A quest of one pilot's own.
struct PilotQuestDSData {
  int32_t ID{};       // pilot-quest id
  int32_t PilotID{};  // the pilot whose quest this is (PilotDSData.ID); his list shows the newest ID first
  Text Name{};        // title, also the hint on a skill that this quest unlocks
  int32_t CostAP{};   // action points that a start costs
  int32_t RobotENCost{};         // not read
  int32_t PlayerEXP{};           // not read
  int32_t BasicMoney{};          // not read
  int32_t PilotEXP{};            // not read
  int32_t CondType01{};          // not read
  int32_t CondValue1{};          // not read
  int32_t CondValue2{};          // not read
  int32_t NPCID{};               // helper: -1 none may join, 0 the player chooses, above it an EnemyDSData id
  int32_t RewardType{};          // kind of the quest's reward, Common::RewardType
  int32_t RewardID{};            // id of the reward within its kind
  int32_t RewardValue{};         // amount of the reward
  Text StartStoryID{};           // not read
  Text EndStoryID{};             // not read
  int32_t BattleID01{};          // BattleDetailDS: conditions, and the levels of the quest's own helper
  int32_t OpenCondition1Type{};  // first open condition, Common::PilotQuestConditionType
  int32_t OpenCondition1Value{};  // its value: a pilot level for type 1, a quest id for type 2
  int32_t OpenCondition2Type{};   // second open condition, as the first
  int32_t OpenCondition2Value{};  // its value, as for the first
  int32_t OpenCondition3Type{};   // third open condition, as the first
  int32_t OpenCondition3Value{};  // its value, as for the first
  Text CondDescription{};         // restriction text shown on the quest's condition page
  Text Description{};             // not read
  int64_t update_time{};          // change stamp
};
RECORD(PilotQuestDSData, ID, PilotID, Name, CostAP, RobotENCost, PlayerEXP, BasicMoney, PilotEXP, CondType01,
       CondValue1, CondValue2, NPCID, RewardType, RewardID, RewardValue, StartStoryID, EndStoryID, BattleID01,
       OpenCondition1Type, OpenCondition1Value, OpenCondition2Type, OpenCondition2Value, OpenCondition3Type,
       OpenCondition3Value, CondDescription, Description, update_time)
