// The values of a status: where its row has each one, and which bonus it adds to.
#pragma once

#include "battle/combat/Status.h"
#include "battle/combat/StatusBonus.h"
#include "wire/master/skills.h"

#include <limits>

// Ties one column of a status row to the member of Status that holds it and the member of
// StatusBonus that sums it. Code can then walk the table instead of naming each value.
struct StatusField {
  // Names differ in places between the two sides: DefenseTotal goes to DefenceTotal, CritBouns to
  // AttackCriticalValue and EffectValue2 to EffectValue. The pairing in the table counts, not the
  // spelling.
  int32_t StatusDSData::*column;
  int32_t Status::*value;
  int32_t StatusBonus::*sum;                            // null when it is not summed up
  // The default is the lowest number there is, which means no floor. A floor on the running sum
  // makes the order count: with -100, the steps -80, -50 and +30 end at -70, while a floor applied
  // only to the total would give -100.
  int32_t floor = std::numeric_limits<int32_t>::min();  // of the running sum
};

// A value that is to be read and summed needs its line here, with a member in each of the
// structures. RobotHP and EffectValue2 have no sum, so the pointer has to be checked before it is
// used. The three robot defences and the critical value stop at -100, the total defence at 0, and
// the others have no floor.
inline constexpr StatusField statusFields[]{
    {&StatusDSData::WeaponAttack, &Status::WeaponAttack, &StatusBonus::weaponAttack},
    {&StatusDSData::WeaponHit, &Status::WeaponHit, &StatusBonus::weaponHit},
    {&StatusDSData::PilotMelee, &Status::PilotMelee, &StatusBonus::pilotMelee},
    {&StatusDSData::PilotShoot, &Status::PilotShoot, &StatusBonus::pilotShoot},
    {&StatusDSData::PilotCON, &Status::PilotCON, &StatusBonus::pilotCON},
    {&StatusDSData::PilotDEX, &Status::PilotDEX, &StatusBonus::pilotDEX},
    {&StatusDSData::PilotLUK, &Status::PilotLUK, &StatusBonus::pilotLUK},
    {&StatusDSData::PilotMP, &Status::PilotMP, &StatusBonus::pilotMP},
    {&StatusDSData::RobotHEDEF, &Status::RobotHEDEF, &StatusBonus::robotHEDef, -100},
    {&StatusDSData::RobotCSDEF, &Status::RobotCSDEF, &StatusBonus::robotCSDef, -100},
    {&StatusDSData::RobotAPDEF, &Status::RobotAPDEF, &StatusBonus::robotAPDef, -100},
    {&StatusDSData::RobotManeuvering, &Status::RobotManeuvering, &StatusBonus::robotManeuvering},
    {&StatusDSData::RobotOperation, &Status::RobotOperation, &StatusBonus::robotOperation},
    {&StatusDSData::RobotMove, &Status::RobotMove, &StatusBonus::robotMove},
    {&StatusDSData::AttackTotal, &Status::AttackTotal, &StatusBonus::attackTotal},
    {&StatusDSData::DefenseTotal, &Status::DefenceTotal, &StatusBonus::defendTotal, 0},
    {&StatusDSData::AttackHit, &Status::AttackHit, &StatusBonus::attackHit},
    {&StatusDSData::DefenseMiss, &Status::DefenseMiss, &StatusBonus::defendMiss},
    {&StatusDSData::WeaponRobotEffecRate, &Status::WeaponRobotEffectRate,
     &StatusBonus::weaponRobotEffectRate},
    {&StatusDSData::PilotSkillRate, &Status::PilotSkillRate, &StatusBonus::pilotSkillRate},
    {&StatusDSData::AttackShieldRate, &Status::AttackShieldRate, &StatusBonus::attackShieldRate},
    {&StatusDSData::AttackCriticalRate, &Status::AttackCriticalRate, &StatusBonus::attackCriticalRate},
    {&StatusDSData::CritBouns, &Status::AttackCriticalValue, &StatusBonus::attackCriticalValue, -100},
    {&StatusDSData::RobotHP, &Status::RobotHP, nullptr},
    {&StatusDSData::EffectValue2, &Status::EffectValue, nullptr},
    {&StatusDSData::BasicMoneyBouns, &Status::BasicMoneyBouns, &StatusBonus::BasicMoneyBouns},
    {&StatusDSData::PilotEXPBounds, &Status::PilotEXPBouns, &StatusBonus::PilotEXPBouns},
    {&StatusDSData::RewardReCBouns, &Status::RewardReCBouns, &StatusBonus::RewardReCBouns},
    {&StatusDSData::RewardReSBouns, &Status::RewardReSBouns, &StatusBonus::RewardReSBouns},
    {&StatusDSData::RewardRateBouns, &Status::RewardRateBouns, &StatusBonus::RewardRateBouns},
};
