// The formulas of a fight. They work in single precision, in the order written.
#include "battle/combat/FightSituation.h"
#include "battle/combat/figures.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "ui/panels/Lessons.h"
#include "wire/master/enemies.h"

namespace {

// Held within 0 to 100 only at the end, so 130 gives 100 and -5 gives 0.
int32_t asRate(float value) { return std::clamp(truncated(value), 0, 100); }

// The bonus comes as a parameter and not from the unit, so that a fight can be worked out on the
// sums of a StatusList.
float dex(const Unit& u, const StatusBonus& s) { return boosted(u.unitInfo->baseDex, s.pilotDEX); }
float luk(const Unit& u, const StatusBonus& s) { return boosted(u.unitInfo->baseLuk, s.pilotLUK); }
float con(const Unit& u, const StatusBonus& s) { return boosted(u.unitInfo->baseCon, s.pilotCON); }

// The pilot's skill with a type of weapon, which special ones mix with his mental power. Null for what asks
// for none.
std::optional<float> mastery(const Unit& u, int32_t wType, const StatusBonus& s) {
  const float melee = boosted(u.unitInfo->baseMelee, s.pilotMelee);
  const float shoot = boosted(u.unitInfo->baseShoot, s.pilotShoot);
  const float mp = boosted(u.unitInfo->baseMp, s.pilotMP);
  switch (static_cast<Common::WeaponType>(wType)) {
    case Common::WeaponType::Combat:
      return melee;
    case Common::WeaponType::Shoot:
      return shoot;
    case Common::WeaponType::Special:
      return mp;
    case Common::WeaponType::Special_Combat:
      // Special_Combat with a melee of 100 and an mp of 60 gives 80.
      return (melee + mp) * 0.5f;
    case Common::WeaponType::Special_Shoot:
      return (shoot + mp) * 0.5f;
    default:
      // Empty rather than 0, so that callers can put in a neutral 1 where the value goes into a
      // product or a ratio.
      return std::nullopt;
  }
}

// How far x is ahead of y, or behind it.
float advantage(float x, float y, float weight) {
  // The larger is always divided by the smaller, so both ways round are equal and opposite: with a
  // weight of 6, 150 against 100 gives 3 and 100 against 150 gives -3. A divisor of 0 or less
  // counts as 1.
  const auto ahead = [](float more, float less) { return more / (less > 0 ? less : 1) - 1; };
  return x >= y ? ahead(x, y) * weight : ahead(y, x) * -weight;
}

using Column = int32_t LandformDSData::*;
// Pointers to members, so the columns can be chosen by move type first and then read from
// whichever tile is needed.
struct TerrainColumns {
  Column hit, miss;
};

TerrainColumns terrainColumns(int32_t moveType) {
  using Row = LandformDSData;
  if (moveType == Common::Landform::Air) return {&Row::HitChancesAir, &Row::MissChancesAir};
  if (moveType == Common::Landform::Water) return {&Row::HitChancesWater, &Row::MissChancesWater};
  // Any other move type takes the plain columns.
  return {&Row::HitChances, &Row::MissChances};
}

// Never negative: with a negative attack two negatives would make damage again.
float powerOf(const Weapon& w, const StatusBonus& s) {
  return std::max(0.0f, boosted(w.power(), s.weaponAttack));
}

}  // namespace

float FightSituation::GetPilotHitModify(const Unit& u, int32_t wType, const StatusBonus& bonus) {
  const auto own = mastery(u, wType, bonus);
  // A mastery of 100 and a dex of 50 give 110.
  return own ? *own + dex(u, bonus) / 5 : 1;
}

float FightSituation::GetPilotDodgeModify(const Unit& u, int32_t wType, const StatusBonus& bonus) {
  const auto own = mastery(u, wType, bonus);
  // The same pilot, 100 and 50, gets only 75 here, since both values are halved.
  return own ? (*own + dex(u, bonus)) * 0.5f : 1;
}

float FightSituation::GetPilotAttackModify(const Unit& u, int32_t wType, const StatusBonus& bonus) {
  return mastery(u, wType, bonus).value_or(1.0f);
}

float FightSituation::GetPilotDefendModify(const Unit& u, int32_t wType, const StatusBonus& bonus) {
  const auto own = mastery(u, wType, bonus);
  if (!own) return 1;
  // With a mastery of 100, a luk of 40 and a con of 60, skill is 60. A mixed type then gives 60 +
  // 30 = 90, and any other (60 + 60) / 2 = 60.
  const float skill = *own * 0.5f + luk(u, bonus) * 0.25f;
  const bool isMixed =
      wType == Common::WeaponType::Special_Combat || wType == Common::WeaponType::Special_Shoot;
  return isMixed ? skill + con(u, bonus) * 0.5f : (con(u, bonus) + skill) * 0.5f;
}

// Only the figure that answers to the damage type counts. Other types give 1, which leaves the
// pilot's factor alone as the defence.
float FightSituation::GetArmorModify(int32_t dType, const Unit& def, const StatusBonus& defBonus) {
  const UnitInfo& info = *def.unitInfo;
  switch (static_cast<Common::DamageType>(dType)) {
    case Common::DamageType::CutOff:
      return boosted(info.baseCSDef, defBonus.robotCSDef);
    case Common::DamageType::Penetration:
      return boosted(info.baseAPDef, defBonus.robotAPDef);
    case Common::DamageType::Blast:
      return boosted(info.baseHEDef, defBonus.robotHEDef);
    default:
      return 1;
  }
}

// A side without a weapon still counts as one shot of one hit, but Strike stops before it uses
// these numbers.
int32_t FightSituation::GetAttackTime(const Weapon* w) { return w ? w->times() : 1; }
int32_t FightSituation::GetHitTime(const Weapon* w) { return w ? w->hitNum() : 1; }

// Only the weapon and the healer's weaponAttack bonus count; neither pilot nor armour plays a
// part.
int32_t FightSituation::CalcHeal(const Weapon& w, const StatusBonus& aBonus) {
  return truncated(powerOf(w, aBonus));
}

int32_t FightSituation::CalcHitRate(const Weapon& w, const Unit& a, const StatusBonus& aBonus, const Unit& b,
                                    const StatusBonus& bBonus) {
  const float operation = boosted(a.unitInfo->baseOperation, aBonus.robotOperation);
  const float maneuvering = boosted(b.unitInfo->baseManeuvering, bBonus.robotManeuvering);
  // A hit of 500 gives 50 + 30 = 80. The weaponHit bonus scales only the first part: 10 percent
  // makes it 55 + 30 = 85.
  float rate = static_cast<float>(w.hit()) / 10 * (static_cast<float>(aBonus.weaponHit) / 100 + 1) + 30;
  // Both pilots are judged by the type of the attacking weapon, whatever the defender holds. The
  // machines' advantage below weighs twice as much as the pilots'.
  rate += advantage(GetPilotHitModify(a, w.type(), aBonus), GetPilotDodgeModify(b, w.type(), bBonus), 6);
  rate += advantage(operation, maneuvering, 12);
  // Each unit must stand on a tile. Its own move type picks the column, so an Air attacker reads
  // HitChancesAir from its tile while a Water defender reads MissChancesWater from his.
  const int32_t terrain = (*a.curNode->dsData).*terrainColumns(a.moveType).hit -
                          (*b.curNode->dsData).*terrainColumns(b.moveType).miss;
  return asRate(rate + static_cast<float>(terrain + aBonus.attackHit + bBonus.defendMiss));
}

// From 1.2 times the power, against no defence, down to 0.6 times where attack and defence are equal.
int32_t FightSituation::CalcDamage(const Weapon& w, const Unit& a, const StatusBonus& aBonus, const Unit& b,
                                   const StatusBonus& bBonus) {
  const float defence = GetArmorModify(w.damageType(), b, bBonus) * GetPilotDefendModify(b, w.type(), bBonus);
  const float power = powerOf(w, aBonus);
  const float attack = power * GetPilotAttackModify(a, w.type(), aBonus);
  // With a power of 100, an attack twice the defence gives 90, an equal one 60 and one half as
  // strong 30. Both branches meet at 0.6, so there is no jump where they change over.
  const int32_t damage = truncated(attack >= defence ? power * (defence / attack * -0.6f + 1.2f)
                                                     : power * 0.6f * (attack / defence));
  // A limit of 0 means none.
  const int32_t limit = b.unitInfo->damageLimit;
  return std::max(0, limit == 0 ? damage : std::min(damage, limit));
}

int32_t FightSituation::CalcCritical(const Unit& a, const StatusBonus& aBonus, const Unit& b,
                                     const StatusBonus& bBonus) {
  // No bonus can bring a critical before the battle tutorial is finished.
  if (!Lessons::now().IsBattleTutorialFinished()) return 0;
  const auto luck = [](const Unit& u, const StatusBonus& s) { return luk(u, s) + dex(u, s) / 5; };
  // The lead in luck counts for a hundredth, the bonus in full: 700 against 200 gives 5, and a
  // bonus of 10 makes it 15.
  return asRate((luck(a, aBonus) - luck(b, bBonus)) / 100 + static_cast<float>(aBonus.attackCriticalRate));
}

// With the weapon in hand, whichever it strikes back with.
FightSituation::Block FightSituation::CalcBlock(const Unit& a, Unit& b, const StatusBonus& aBonus,
                                                const StatusBonus& bBonus) {
  const Ref<Weapon> shield = b.GetCurWeapon();
  // A weapon can't block without a shieldDef of at least 1, nor while its cdTime is 1 or more.
  if (!shield || shield->shieldDef() < 1 || shield->cdTime() >= 1) return {};
  const auto guard = [](const Unit& u, const StatusBonus& s) { return (dex(u, s) + con(u, s)) * 0.5f; };
  // Held between half and double: a shield rate of 30 gives at most 60 however strong the defender
  // is, and at least 15 however weak. The attackShieldRate bonus comes on top and can go past
  // that.
  const float ratio = std::clamp(guard(b, bBonus) / guard(a, aBonus), 0.5f, 2.0f);
  const float rate = static_cast<float>(shield->shieldRate()) * ratio;
  return {asRate(rate + static_cast<float>(bBonus.attackShieldRate)), shield->shieldDef()};
}
