// The vocabulary that master data, battle and screens share. Rows and messages hold plain numbers, which
// compare with a member directly: `pilot->Type == Common::PilotType::exp`. Each count starts at 0.
#pragma once

#include <cstdint>
#include <type_traits>

namespace Common {

// Touch input state of the battle screen.
enum class TouchState : int32_t { WaitingForTouch, TouchBegan, TouchMoved, TouchEnded, WaitingForNoFinger };

// Landform of a robot, its move type.
enum class Landform : int32_t { None, Normal, Air, Water, Special };

// Unit kind in quest start data.
enum class UnitType : int32_t { None, Team1, Team2, Friend, Enemy, EnemyBoss, Total };

// Owner of a battle unit.
enum class Owner : int32_t { None, Self, Friend, Enemy, EnemyFriend };

// Side of a battle unit.
enum class Side : int32_t { None, Player, Enemy };

// Weight class of a robot.
enum class RobotCategory : int32_t { None, Light, Medium, Heavy };

// Part slot of a robot.
enum class RobotPart : int32_t { None, Uppear, Lower, Arms, Backpack };

// Sex of a pilot.
enum class PilotSex : int32_t { Unknown, Male, Female };

// Race of a pilot.
enum class PilotRace : int32_t { Unknown, Human, Demi_Human, Orc, Elf };

// Kind of pilot row (PilotDSData.Type).
enum class PilotType : int32_t { unknown, normal, enemy, exp, overLimit, GrowWash };

// Country.
enum class Nation : int32_t { None, PKU, USH };

// Model kind of a unit.
enum class ActionType : int32_t { Unknown, Humanoid, Turret, Vehicle, Aircraft, Building };

// Visibility class of a weapon row (WeaponDSData.List).
enum class WeaponList : int32_t { Unseen, seen, OverLimit, AdditionalParts };

// Attack presentation of a weapon action.
enum class BattleActionType : int32_t {
  None,
  Melee,
  Gun_Volley,
  Gun_Rapid_Fire,
  Cannon,
  Howitzer,
  Missile,
  Shuriken,
  Grenade,
  Magic,
  Backpack_Cannon,
  Backpack_Howitzer,
  Backpack_Missile,
  Ultimate,
  Bow,
  Sword_Gun,
  Melee_Stab,
  Rocket,
  Backpack_Rocket,
  Area_Rocket,
  Backpack_Area_Rocket
};

// Weapon group (WeaponDSData.WGroup).
enum class WeaponGroup : int32_t {
  None,
  Fist,
  Knife,
  Sword,
  Knife_Shield,
  Sword_Shield,
  Dual_Sword,
  Polearm,
  Pistol,
  Pistol_Shield,
  Dual_Pistol,
  Rifle,
  Assault_Rifle,
  Sniper_Rifle,
  Cannon,
  Throwing_Weapon,
  Sword_Pistol,
  Backpack_Weapon,
  Bow,
  Magic,
  Repair,
  Building,
  Unknown,
  AddPart,
  Wand
};

// Weapon category (WeaponDSData.BigGroup).
enum class WeaponCategory : int32_t {
  None,
  Melee,
  One_Handed,
  Two_Handed,
  Bow,
  pistol,
  rifle,
  Sniper_Rifle,
  Throwing_Weapon,
  Cannon,
  Special,
  AdditionalPart,
  Wand,
  Sound
};

// Energy type (WeaponDSData.Type01).
enum class EnergyType : int32_t { Unknown, Physical, Psionic, AdditionalPart };

// Weapon type (WeaponDSData.Type02).
enum class WeaponType : int32_t {
  Unknown,
  Combat,
  Shoot,
  Special,
  Special_Combat,
  Special_Shoot,
  AdditionalPart
};

// Damage type of a weapon.
enum class DamageType : int32_t { Unknown, CutOff, Penetration, Blast, Special, Heal, Build, AdditionalPart };

// Attack range type: None is a single target, the others are areas.
enum class RangeType : int32_t { None, Target, Self, Line, Map, SelfLine, Sector };

// Where a unit's skill comes from.
enum class SkillOwnerType : int32_t {
  Unknown,
  Pilot,
  Robot,
  Uppear,
  Lower,
  Arms,
  Backpack,
  Weapon1,
  Weapon2,
  Weapon3,
  AI
};

// Source of a skill in a skill result.
enum class SkillForm : int32_t { None, Pilot, Robot, Leader, WeaponIcon, Weapon, Environment };

// Stat compared by a skill condition.
enum class SkillCompType : int32_t {
  None,
  PilotMelee,
  PilotShoot,
  PilotCON,
  PilotDEX,
  PilotLUK,
  PilotMP,
  RobotManeuvering,
  RobotOperation,
  Weapon_ATK,
  CS_DEF,
  AP_DEF,
  HE_DEF
};

// Action condition of a skill.
enum class SkillAction : int32_t { None, Stay, Hide, Idle };

// When a skill or status condition applies.
enum class SkillTime : int32_t { Any, Attack, Defend, Heal, Healed };

// Battle/heal time type.
enum class TimeTypeBattleHeal : int32_t { None, Active, Passive, All };

// Kind of skill.
enum class SkillType : int32_t {
  None,
  Passive,
  Leader,
  Landform,
  Pre_Fight,
  In_Fight,
  Protection,
  Post_Action,
  Balance,
  Non_Battle,
  Enchantment,
  Environment,
  PostFightRandom,
  CommonPostFight
};

// Effect type of a skill row.
enum class SkillEffect : int32_t {
  None,
  Status_Create,
  Strengthen_Exp,
  Battle_Exp,
  Battle_Money,
  Status_Protect,
  Other_Skill_And,
  Other_Skill_Or
};

// Target of a skill condition or of its statuses.
enum class SkillTarget : int32_t { None, Self, Target, Near_Friend, Near_Enemy, All_Friend, All_Enemy, All };

// Category of a status.
enum class StatusCategory : int32_t { None, Passive, Landform, Abnormal, Enchantment, Environment };

// Buff or debuff.
enum class StatusType : int32_t { None, Buff, Debuff };

// How a status stacks.
enum class StatusForm : int32_t { None, Skill, Continue, AddWithStack_DeduceTime };

// How a status's time counts down.
enum class StatusTime : int32_t {
  None,
  Turn_Base,
  Fight_Base,
  Action_Base,
  Battle_Once,
  Battle_Base,
  Fight_Many_Base
};

// What caused a status.
enum class StatusCauserType : int32_t { None, Landform, Pilot, Robot, Weapon, Leader, Battle, Special };

// AI target rule.
enum class AIDetail : int32_t {
  None,
  ClosestEnemy,
  LowestHpEnemy,
  HighestHpEnemy,
  LowestCostEnemy,
  HighestCostEnemy,
  LongRangeWeaponClosetEnemy,
  TeamLeaderCloserEnemy,
  TeamLeaderEnemy,
  ClosestEquipmentSupportEnemy,
  Healing
};

// Quest kind of a start request.
enum class QuestType : int32_t { Normal, Pilot };

// Checkable win/lose condition.
enum class UWinLoseCondition : int32_t {
  TurnOver,
  AllEnemyBossDestroyed,
  AllEnemyDestroyed,
  SomePlayerDestroyed,
  AllUnitDestroyed,
  SomeFriendDestroyed,
  AllFriendDestroyed,
  SomeEnemyAtGivenPosition,
  BIG_TURN_OVER
};

// Quest win condition.
enum class WinCondition : int32_t { AllEnemyDestroyed, AllEnemyBossDestroyed, AllEnemyDestroyed_Or_TurnOver };

// Quest lose condition.
enum class LoseCondition : int32_t {
  AllUnitDestroyed_Or_TurnOver,
  SomeFriendDestroyed_Or_TurnOver,
  SomeEnemyAtGivenPosition_Or_TurnOver,
  SomePlayerDestroyed_Or_TurnOver,
  AllFriendDestroyed_Or_TurnOver
};

// Goal type of a battle bonus.
enum class BattleBonusType : int32_t {
  None,
  TurnNum,
  DestroyNum,
  RetreatNum,
  TargetAlive,
  TargetDestroy,
  MaxDamage,
  DamageRecevice,
  WithTargetWeapon,
  WithoutTargetWeapon,
  WithTargetRobot,
  WithoutTargetRobot,
  SpecificPilotRace,
  SpecificPilotNation,
  TotalCost
};

// Unlock condition of a pilot quest.
enum class PilotQuestConditionType : int32_t { None, PilotLevel, ConditionlQuest };

// Action of a friend request.
enum class FriendActionEnum : int32_t {
  None,
  FriendSendRequest,
  FriendAcceptRequest,
  FriendRefuseRequest,
  FriendRemove,
  RequestFriendReinforcement
};

// Kind of a reward.
enum class RewardType : int32_t {
  None,
  RobotPart,
  Pilot,
  Weapon,
  Item,
  Money,
  TMMoney,
  ResourceC,
  ResourceS,
  FriendPoint
};

// Stored notification switch.
enum class NotificationOnOff : int32_t { None, On, Off };

// Picture quality setting.
enum class PictureQuaType : int32_t { None, LowQuality, HighQuality };

// Result of a robot build check.
enum class RobotError : int32_t {
  None,
  Robot_Not_Found,
  OVER_LIMIT_ITEM,
  PART_NOT_CORRECT_PLACE,
  PARTS_NOT_FOUND,
  PARTS_NOTSAME_COUNTRY,
  PARTS_NOTSAME_GRP,
  PARTS_NOTSAME_LANDSCAPE,
  WEAPON_NOT_FOUND,
  OVER_LIMIT_ITEM_WEAPON,
  WEAPON_ROBOT_TYPE_MISMATCH,
  WEAPON_ROBOT_COUNTRY_MISMATCH,
  WEAPON_OVERLOADING
};

// Whether a part can be mounted (RobotPartsDSData.Adom).
enum class RobotAdom : int32_t { Equipable, Nonequipable, OverLimit };

// Yes/no value of skill condition masks.
enum class BattlYesNoType : int32_t { All, Yes, No, None };

// Kind of the last synchronous battle.
enum class LastSynBattleType : int32_t { None, StrongEnemy };

template <class E>
requires std::is_enum_v<E>
constexpr bool operator==(int32_t number, E member) { return number == static_cast<int32_t>(member); }

}  // namespace Common
