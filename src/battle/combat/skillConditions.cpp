// What the rows of skills ask of units and weapons, and whom their statuses reach.
#include "battle/combat/BattleYesNoMask.h"
#include "battle/combat/Skill.h"
#include "battle/combat/SkillCache.h"
#include "battle/combat/StartAttackResult.h"
#include "battle/combat/figures.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "wire/master/skills.h"

#include <algorithm>

using Common::SkillAction;
using Common::SkillCompType;

namespace {

// Rows ask for the same traits twice: of whom their condition looks at, and of who gets their statuses. A
// column below 1 asks nothing.
enum Asked { condition, receiver };
using Column = int32_t SkillDSData::*;

// The columns stand in the order of Asked, so the first is read for conditions and the second for
// receivers. Swapping them would make a row check the wrong unit.
struct UnitTrait {
  Column columns[2];
  int32_t (*value)(const UnitInfo&);
  bool isCountry = false;  // the column has a country's code
};
// Both the condition check and the choice of receivers walk this table, so an entry added here
// takes effect in both.
constexpr UnitTrait unitTraits[]{
    {{&SkillDSData::CondRobotType, &SkillDSData::StatusRobotType}, [](auto& unit) { return unit.category; }},
    {{&SkillDSData::CondCountry, &SkillDSData::StatusCountry}, [](auto& unit) { return unit.nation; }, true},
    {{&SkillDSData::CondRobotLandform, &SkillDSData::StatusRobotLandform},
     [](auto& unit) { return unit.landform; }},
    {{&SkillDSData::CondPilotRace, &SkillDSData::StatusPilotRace},
     [](auto& unit) { return unit.pilotRace(); }},
    {{&SkillDSData::PilotCountry, &SkillDSData::StatusPilotCountry},
     [](auto& unit) { return unit.pilotNation(); },
     true},
    {{&SkillDSData::CondPilotKeyID, &SkillDSData::StatusPilotKeyID},
     [](auto& unit) { return unit.pilotGroupID(); }}};

// The same pairing for weapons, with a getter of Weapon in place of a function.
struct WeaponTrait {
  Column columns[2];
  int32_t (Weapon::*value)() const;
};
constexpr WeaponTrait weaponTraits[]{
    {{&SkillDSData::CondWeaponGroup, &SkillDSData::StatusWeaponGroup}, &Weapon::category},
    {{&SkillDSData::CondWeaponType01, &SkillDSData::StatusWeaponType01}, &Weapon::energyType},
    {{&SkillDSData::CondWeaponType02, &SkillDSData::StatusWeaponType02}, &Weapon::type},
    {{&SkillDSData::CondWeaponType03, &SkillDSData::StatusWeaponType03}, &Weapon::damageType}};

// Codes 2 and 3 become 1 and 2. Any other code becomes 0, so a column of 4, for example, matches
// only a unit whose own value is 0.
int32_t nationOf(int32_t countryCode) { return countryCode == 2 || countryCode == 3 ? countryCode - 1 : 0; }

// All traits have to agree at once. A row that leaves every column below 1 fits any unit.
bool fits(const SkillDSData& row, Asked asked, const UnitInfo& unit) {
  return std::ranges::all_of(unitTraits, [&](const UnitTrait& trait) {
    const int32_t wanted = row.*trait.columns[asked];
    return wanted < 1 || (trait.isCountry ? nationOf(wanted) : wanted) == trait.value(unit);
  });
}

// Also decides in GetStatusTarget whether statuses go to weapons or to units.
bool asksForWeapon(const SkillDSData& row, Asked asked) {
  return std::ranges::any_of(weaponTraits,
                             [&](const WeaponTrait& trait) { return row.*trait.columns[asked] > 0; });
}
// Without a weapon, only a row that asks nothing of weapons fits.
bool fits(const SkillDSData& row, Asked asked, const Weapon* weapon) {
  if (!weapon) return !asksForWeapon(row, asked);
  return std::ranges::all_of(weaponTraits, [&](const WeaponTrait& trait) {
    const int32_t wanted = row.*trait.columns[asked];
    return wanted < 1 || wanted == (weapon->*trait.value)();
  });
}

// Once a landform is asked for, a unit that stands on no tile fails.
bool isOnLandform(const SkillDSData& row, const IUnit& u) {
  if (row.CondLandformID < 1) return true;
  const auto tile = u.GetCurentNode();
  return tile && tile->tileType == row.CondLandformID;
}

// A limit below 1 is open: a minimum of 2 with a maximum of 0 accepts every distance from 2 up. If
// either limit is set, a missing owner or a missing tile fails the check.
bool isInRange(const SkillDSData& row, const IUnit* owner, const IUnit& u) {
  if (row.CondMinRange < 1 && row.CondMaxRange < 1) return true;
  const auto from = owner ? owner->GetCurentNode() : nullptr, to = u.GetCurentNode();
  if (!from || !to) return false;
  const int32_t distance = from->GetTileNodeDistance(*to);
  return distance >= row.CondMinRange && (row.CondMaxRange < 1 || distance <= row.CondMaxRange);
}

// At least that share of its HP or, below 0, at most.
bool hasHP(const SkillDSData& row, const IUnit& u) {
  if (row.CondRobotHP == 0) return true;
  const int64_t whole = u.Get_unitInfo()->baseHp;
  // Widened before the multiplication so that large HP cannot overflow, and cut to whole percents.
  // With 299 of 1000 HP this is 29, which fails a column of 30 but meets one of -30. A base of 0
  // counts as 0 percent.
  const int64_t percent = whole == 0 ? 0 : int64_t{u.Get_curHP()} * 100 / whole;
  return row.CondRobotHP > 0 ? percent >= row.CondRobotHP : percent <= -row.CondRobotHP;
}

// A rate of 100, or of 0 and below, launches without a draw, whatever the bonus, and so leaves the
// random sequence untouched. Otherwise the bonus is added first: 30 with a bonus of 10 draws
// against 40.
bool launches(const SkillDSData& row, int32_t bonusRate) {
  return row.ConditionRate <= 0 || row.ConditionRate == 100 || passes(row.ConditionRate + bonusRate);
}

int32_t getUnitVal(IUnit& u, int32_t compType) {
  // The position is the comparison type, so the order must not change: 1 is melee, 12 is heDef.
  // The empty places, 0 and 9, yield 0.
  static constexpr int32_t UnitInfo::*stats[]{
      nullptr,          &UnitInfo::melee, &UnitInfo::shoot,       &UnitInfo::con,       &UnitInfo::dex,
      &UnitInfo::luk,   &UnitInfo::mp,    &UnitInfo::maneuvering, &UnitInfo::operation, nullptr,
      &UnitInfo::csDef, &UnitInfo::apDef, &UnitInfo::heDef};
  if (compType == SkillCompType::Weapon_ATK) {
    if (const auto weapon = u.GetCurWeapon()) return weapon->weaponInfo->GetInstantBonusedAtk();
    Debug::LogError("getUnitVal no curweapon !!!!!!");
    return 0;
  }
  // A type outside the table also yields 0 instead of reading past its end.
  const auto stat = compType >= 0 && compType < std::ssize(stats) ? stats[compType] : nullptr;
  return stat ? (*u.Get_unitInfo()).*stat : 0;
}

// The owner's stat against the other's: above it by so much, below it, or equal.
bool compares(const SkillDSData& row, IUnit* owner, IUnit& u) {
  // With a value of 20, an own stat of 150 beats another's 120, since 150 is at least 140. With
  // -20, an own stat of 90 passes against 120, since it is at most 100. The sum is taken in 64
  // bits so that it cannot overflow.
  if (row.CondCompType == 0) return true;
  if (!owner) return false;
  const int64_t own = getUnitVal(*owner, row.CondCompType);
  const int64_t other =
      int64_t{getUnitVal(u, row.TargetCompType == 0 ? row.CondCompType : row.TargetCompType)} +
      row.CondCompValue;
  if (row.CondCompValue == 0) return own == other;
  return row.CondCompValue > 0 ? own >= other : own <= other;
}

// Looks through the attacker's draws and those of every defender. A draw that lists the unit but
// is not marked as attacked does not count.
bool wasAttacked(const StartAttackResult& attack, int32_t uid) {
  const auto hits = [uid](const BattleRandomEvent& draws) {
    return draws.attacked && std::ranges::find(draws.defUnit, uid) != draws.defUnit.end();
  };
  return hits(attack.AtkRandomResult) || std::ranges::any_of(attack.DefRandomResult, hits);
}

// Stay asks that the unit has not moved, Hide that it was not attacked, and Idle asks both.
// Without an attack result, the part about being attacked holds.
bool behaves(const SkillDSData& row, const IUnit& u, const StartAttackResult* attack) {
  const bool isStay = row.CondAction == SkillAction::Stay, isHide = row.CondAction == SkillAction::Hide,
             isIdle = row.CondAction == SkillAction::Idle;
  if ((isStay || isIdle) && u.Get_isMoved()) return false;
  return !(isHide || isIdle) || !attack || !wasAttacked(*attack, u.Get_ID());
}

// One of the wanted statuses is enough, and an empty list asks for none.
bool hasStatus(const SkillDSData& row, IUnit& u) {
  const auto& wanted = SkillCache::getCondStatusList(row);
  const IUnit* holder = u.GetHolderD();
  return wanted.empty() || std::ranges::any_of(wanted, [&](int32_t id) { return holder->CheckStatus(id); });
}

// How it fared in the attack. A column of 0 matches either way.
bool fought(const SkillDSData& row, const IUnit& u, const StartAttackResult* attack) {
  using Mask = BattleYesNoMask;
  // Critical, hit and kill are looked at only when there is an attack. The attacked column below
  // is checked in any case, and no attack counts as not attacked.
  if (attack && !(Mask::matches(row.CondCri, attack->isTargeCri(u)) &&
                  Mask::matches(row.CondHit, attack->isTargetHit(u)) &&
                  Mask::matches(row.CondKill, attack->isTargetKill(u))))
    return false;
  return Mask::matches(row.CondAttacked, attack && attack->isTargetAttacked(u));
}

}  // namespace

// The launch draw is taken only when all that stands before it holds.
bool Skill::CheckUnitValid(const SkillDSData& row, IUnit& u, const StartAttackResult* attackResult,
                           int32_t bonusRate) {
  // The order of these checks matters beyond speed. A check moved across the launch draw changes
  // how many numbers are taken from the game's generator, and with that every later draw. A check
  // after the draw can still fail once the number is spent.
  const UnitInfo& sheet = *u.Get_unitInfo();
  return isOnLandform(row, u) && fits(row, condition, sheet) && isInRange(row, owner, u) &&
         (row.CondRobotGroup == 0 || row.CondRobotGroup == sheet.RobotGroupID) && hasHP(row, u) &&
         launches(row, bonusRate) && compares(row, owner, u) && behaves(row, u, attackResult) &&
         hasStatus(row, u) && fought(row, u, attackResult);
}

bool Skill::CheckWeaponValid(const SkillDSData& row, const Weapon* w) { return fits(row, condition, w); }

// Every weapon has to fit, so a unit without weapons passes. An empty place among them fails if
// the row asks anything of weapons.
bool Skill::CheckWeaponsValid(const SkillDSData& row, const IUnit& u) {
  return std::ranges::all_of(u.GetWeapons(),
                             [&](const auto& weapon) { return CheckWeaponValid(row, weapon.get()); });
}

// A given unit stands in for the row's own choice of targets, but it still has to show the traits
// asked of receivers.
std::vector<Ref<StatusOwner>> Skill::GetStatusTarget(const SkillDSData& row, IUnit* specificUnit) {
  std::vector<Ref<StatusOwner>> receivers;
  // One column asking for a weapon turns the whole row to weapons: the units then only lead to
  // their weapons and get nothing themselves.
  const bool isForWeapons = asksForWeapon(row, receiver);
  for (IUnit* unit : specificUnit ? std::vector{specificUnit} : GetTargets(row.StatusTarget, nullptr)) {
    if (!fits(row, receiver, *unit->Get_unitInfo())) continue;
    if (!isForWeapons)
      receivers.push_back(unit->Get_StatusOwner());
    else
      for (const auto& weapon : unit->GetWeapons())
        if (weapon && fits(row, receiver, weapon.get())) receivers.push_back(weapon);
  }
  return receivers;
}
