// Design tables of skills, status effects, and how attacks are acted out.
#pragma once

#include "wire/record.h"

// A skill: when it fires, on whom, and what it does. A condition that is 0 asks nothing.
struct SkillDSData {
  int32_t ID{};                   // skill id
  Text Name{};                    // skill name
  int32_t Form{};                 // Common::SkillForm: where the skill comes from
  int32_t Type{};                 // Common::SkillType: when and how the battle runs the skill
  int32_t Speedy{};               // not read
  int32_t ConditionTime{};        // a Common::SkillTime; 99: ConditionBattleTime and ConditionHealTime decide
  int32_t ConditionTarget{};      // Common::SkillTarget: whose state the conditions test
  int32_t CondRobotType{};        // weight class: 1 light, 2 medium, 3 heavy
  int32_t CondCountry{};          // the tested unit's nation must match this skill country code
  int32_t CondRobotLandform{};    // the tested unit's terrain class (Common::Landform) must equal it
  int32_t CondWeaponGroup{};      // the tested weapon's BigGroup must equal it; no weapon fails
  int32_t CondWeaponType01{};     // the tested weapon's Type01 must equal it; no weapon fails
  int32_t CondWeaponType02{};     // the tested weapon's Type02 must equal it; no weapon fails
  int32_t CondWeaponType03{};     // a Common::DamageType; without weapon it fails
  int32_t CondMinRange{};         // least distance between the two units
  int32_t CondMaxRange{};         // greatest distance between them; of an enchantment its radius
  int32_t CondLandformID{};       // terrain under the tested unit
  int32_t CondRobotHP{};          // percent of base HP: at least this, or at most -N if negative
  int32_t ConditionRate{};        // launch chance in percent; 0 or less and 100 always pass
  int32_t EffectType{};           // Common::SkillEffect: what the skill does; 6 and 7 lead on to another row
  int32_t EffectValue1{};         // a status id for effects 1 and 5, the next row's id for 6 and 7
  int32_t StatusTarget{};         // Common::SkillTarget: which units get the statuses that the skill makes
  Text Description{};             // text of the skill detail view
  int64_t update_time{};          // change stamp
  int32_t StatusRobotType{};      // receiver filter: a receiving unit's weight class must equal it
  int32_t StatusCountry{};        // receiver filter: the unit's nation must match this skill country code
  int32_t StatusRobotLandform{};  // receiver filter: the unit's terrain class must equal it
  int32_t StatusWeaponGroup{};    // as CondWeaponGroup; with one of these four set the weapons get the status
  int32_t StatusWeaponType01{};   // receiver filter on weapons, as CondWeaponType01
  int32_t StatusWeaponType02{};   // receiver filter on weapons, as CondWeaponType02
  int32_t StatusWeaponType03{};   // receiver filter on weapons, as CondWeaponType03
  int32_t StatusPilotKeyID{};     // receiver filter: the unit's pilot KeyID must equal it
  int32_t StatusPilotRace{};      // receiver filter: the unit's pilot Race must equal it
  int32_t CondPilotKeyID{};       // the tested unit's pilot KeyID must equal it
  int32_t CondPilotRace{};        // the tested unit's pilot Race must equal it
  Text IconID{};                  // top layer of the skill icon
  Text IconID2{};                 // second layer of the skill icon (a sprite of the same atlas)
  int32_t CondCompType{};         // Common::SkillCompType: a stat of the owner against one of the tested unit
  int32_t CondCompValue{};        // margin of that comparison
  int32_t CondAction{};           // Common::SkillAction: has not moved, was not attacked, both
  int32_t CondStatus{};           // first of the required statuses (a StatusDSData id)
  int32_t CondRobotGroup{};       // the tested unit's robot group must equal it (enemies have group 0)
  int32_t TargetCompType{};       // stat of the tested unit in the comparison; 0 the same as CondCompType
  int32_t ConditionBattleTime{};  // 1 attacking, 2 attacked, 3 both
  int32_t ConditionHealTime{};    // 1 healing, 2 healed, 3 both
  int32_t PilotCountry{};         // the tested unit's pilot Country must match this skill country code
  int32_t StatusPilotCountry{};   // receiver filter: the pilot's nation must match this skill country code
  Text EffectValueList{};         // further effect values, separated by "|"
  Text CondStatusList{};          // more statuses, separated by "|": one of all is needed
  int32_t CondHit{};              // these four: Common::BattlYesNoType, on the attack just made
  int32_t CondCri{};              // on a critical hit of the tested unit
  int32_t CondKill{};             // on the tested unit being destroyed
  int32_t CondAttacked{};         // on it having acted itself; without an attack it has not
  int32_t Invert{};               // 1 inverts the outcome of the row's condition test
  int32_t CondNonBattle{};        // situation code of non-battle skills (type 9)
};
RECORD(SkillDSData, ID, Name, Form, Type, Speedy, ConditionTime, ConditionTarget, CondRobotType, CondCountry,
       CondRobotLandform, CondWeaponGroup, CondWeaponType01, CondWeaponType02, CondWeaponType03, CondMinRange,
       CondMaxRange, CondLandformID, CondRobotHP, ConditionRate, EffectType, EffectValue1, StatusTarget,
       Description, update_time, StatusRobotType, StatusCountry, StatusRobotLandform, StatusWeaponGroup,
       StatusWeaponType01, StatusWeaponType02, StatusWeaponType03, StatusPilotKeyID, StatusPilotRace,
       CondPilotKeyID, CondPilotRace, IconID, IconID2, CondCompType, CondCompValue, CondAction, CondStatus,
       CondRobotGroup, TargetCompType, ConditionBattleTime, ConditionHealTime, PilotCountry,
       StatusPilotCountry, EffectValueList, CondStatusList, CondHit, CondCri, CondKill, CondAttacked, Invert,
       CondNonBattle)

// A status effect. The bonuses of all that a unit has are added up.
struct StatusDSData {
  int32_t ID{};  // status id
  Text Name{};
  int32_t Form{};          // Common::StatusForm: stacking rule
  int32_t Type{};          // Common::StatusType: 1 buff, 2 debuff, which alone can be kept off by protection
  int32_t Time{};          // Common::StatusTime: what counts the status's duration down
  int32_t TimeValue{};     // duration: the count that the status starts with
  int32_t EffectType{};    // not read
  int32_t WeaponAttack{};  // percent added to the attack power of the holder's weapon
  int32_t WeaponHit{};     // percent added to the hit value of the holder's weapon
  int32_t PilotMelee{};    // percent added to the pilot's melee stat
  int32_t PilotShoot{};    // percent added to the pilot's shooting stat
  int32_t PilotCON{};      // percent added to the pilot's constitution
  int32_t PilotDEX{};      // percent added to the pilot's dexterity
  int32_t PilotLUK{};      // percent added to the pilot's luck
  int32_t PilotMP{};       // percent added to the pilot's MP stat
  int32_t RobotHEDEF{};    // percent added to the robot's armour against blast damage
  int32_t RobotCSDEF{};    // percent added to the armour against cut-off damage
  int32_t RobotAPDEF{};    // percent added to the armour against penetration damage
  int32_t RobotManeuvering{};      // percent added to maneuvering
  int32_t RobotOperation{};        // percent added to operation
  int32_t AttackTotal{};           // flat amount added to each attack, spread over its hits
  int32_t AttackHit{};             // percentage points added to the hit rate of the holder's attacks
  int32_t WeaponRobotEffecRate{};  // percentage points added to the chance of the weapon's own status
  int32_t PilotSkillRate{};        // percentage points added to the launch rolls of the holder's skills
  int32_t AttackShieldRate{};      // added to the holder's chance to block
  int32_t AttackCriticalRate{};    // added to the critical rate of his attacks
  int32_t RobotHP{};          // percent of base HP gained, or lost if negative, at each effect (Form 2 and 3)
  int32_t EffectValue2{};     // not read
  int32_t DisplayEffect{};    // not read
  Text Description{};         // text of the status detail view
  int64_t update_time{};      // change stamp
  int32_t DefenseTotal{};     // flat amount taken off attacks against the holder
  Text IconID{};              // top layer of the status icon (skill and status icon atlas)
  Text IconID2{};             // second layer of the status icon
  int32_t RobotMove{};        // movement points added to the holder (not a percentage)
  Text LandID{};              // terrains whose cost it changes, separated by "|"
  Text LandMoveConsume{};     // the move-cost changes for those terrains
  int32_t DefenseMiss{};      // added to the hit rate of attacks on the holder
  int32_t TimeType{};         // for Time 6: the moment that counts down, as a skill's ConditionTime
  int32_t TimeTypeBattle{};   // with TimeType 99: 1 attacking, 2 attacked, 3 both
  int32_t TimeTypeHeal{};     // with TimeType 99: 1 healing, 2 healed, 3 both
  int32_t BasicMoneyBouns{};  // summed for the holder, without effect
  int32_t PilotEXPBounds{};
  int32_t RewardReCBouns{};
  int32_t RewardReSBouns{};
  int32_t RewardRateBouns{};
  int32_t CritBouns{};  // percent added to critical damage, which is 120 percent without
};
RECORD(StatusDSData, ID, Name, Form, Type, Time, TimeValue, EffectType, WeaponAttack, WeaponHit, PilotMelee,
       PilotShoot, PilotCON, PilotDEX, PilotLUK, PilotMP, RobotHEDEF, RobotCSDEF, RobotAPDEF,
       RobotManeuvering, RobotOperation, AttackTotal, AttackHit, WeaponRobotEffecRate, PilotSkillRate,
       AttackShieldRate, AttackCriticalRate, RobotHP, EffectValue2, DisplayEffect, Description, update_time,
       DefenseTotal, IconID, IconID2, RobotMove, LandID, LandMoveConsume, DefenseMiss, TimeType,
       TimeTypeBattle, TimeTypeHeal, BasicMoneyBouns, PilotEXPBounds, RewardReCBouns, RewardReSBouns,
       RewardRateBouns, CritBouns)

// How an attack is acted out. Empty or "0" is none.
struct BattleActionDSData {
  int32_t ID{};           // id of the set
  Text AmotionID{};       // attack motion of the attacker
  Text DmotionID{};       // motion of the defender
  Text AeffectID{};       // effect at the attacker; loaded before the battle
  Text WeffectID{};       // effect of the weapon's projectile, which missiles fly to the target
  Text DeffectID{};       // effect on the defender as the attack ends
  Text AsoundID{};        // sound of the attack; loaded before the battle
  Text DsoundID{};        // sound of the hit, played with DeffectID; loaded before the battle
  Text FscreenID{};       // not read
  int64_t update_time{};  // change stamp
  int64_t Type{};         // Common::BattleActionType: the kind of attack; 13 is an ultimate
  Text IdlemotionID{};    // idle motion of a unit holding the weapon (battle and garage view)
  Text DeffectID2{};      // second defender effect; loaded before the battle with the others
};
RECORD(BattleActionDSData, ID, AmotionID, DmotionID, AeffectID, WeffectID, DeffectID, AsoundID, DsoundID,
       FscreenID, update_time, Type, IdlemotionID, DeffectID2)
