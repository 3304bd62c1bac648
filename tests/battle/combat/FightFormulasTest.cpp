// The numbers of a fight.
#include "tests/battle/combat/FightTest.h"
#include "wire/master/enemies.h"

namespace {

// The references lead into the two units' live data, so what a test changes counts at the next
// call of damage(), hitRate() or critical(). Changes add up within a test, as nothing is reset
// between two checks.
struct FightFormulas : FightTest {
  Unit& a = bench.add(Common::Side::Player, 0, 0, robot());
  Unit& b = bench.add(Common::Side::Enemy, 1, 0, robot());
  Weapon& weapon = *a.GetWeapon(0);
  WeaponDSData& row = *weapon.weaponInfo->dsData;
  UnitInfo &attacker = *a.unitInfo, &target = *b.unitInfo;
  StatusBonus atk, def;

  int32_t damage() const { return FightSituation::CalcDamage(weapon, a, atk, b, def); }
  int32_t hitRate() const { return FightSituation::CalcHitRate(weapon, a, atk, b, def); }
  int32_t critical() const { return FightSituation::CalcCritical(a, atk, b, def); }
};

TEST_F(FightFormulas, DamageFollowsAttackAgainstDefence) {
  row.Type02 = static_cast<int32_t>(Common::WeaponType::Unknown);  // no pilot's skill counts
  weapon.weaponInfo->basePower = 200;
  struct Case {
    int32_t armour, damage;
  };
  // Armour as high as the power of 200 halves the 240 of a bare target, and twice as high leaves a
  // quarter.
  for (const auto& [armour, expected] : {Case{0, 240}, {100, 180}, {200, 120}, {400, 60}}) {
    target.baseCSDef = armour;
    EXPECT_EQ(damage(), expected) << armour;
  }
  // The armour is still 400 from the last case, so 60 would get through and the limit cuts it to
  // 50.
  target.damageLimit = 50;
  EXPECT_EQ(damage(), 50);
}

TEST_F(FightFormulas, ADrainedWeaponDoesNothing) {
  atk.weaponAttack = -150;
  atk.pilotMelee = -150;
  EXPECT_EQ(damage(), 0);
  EXPECT_EQ(FightSituation::CalcHeal(weapon, atk), 0);
}

TEST_F(FightFormulas, EachKindOfDamageMeetsItsArmour) {
  target.baseCSDef = 1000;
  EXPECT_EQ(damage(), 6);
  // The armour of 1000 stays, but it does not count against a blast, so the damage rises from 6 to
  // 67.
  row.Type03 = static_cast<int32_t>(Common::DamageType::Blast);
  EXPECT_EQ(damage(), 67);
}

TEST_F(FightFormulas, HitRateComparesPilotsRobotsAndGround) {
  weapon.weaponInfo->baseHit = 400;
  EXPECT_EQ(hitRate(), 71);  // 70, and a little since hitting is easier than dodging
  target.baseManeuvering = 200;
  EXPECT_EQ(hitRate(), 59);
  // Both stand on this ground: 59 and 5 for hitting, less 20 for dodging, make 44.
  const auto ground = make<LandformDSData>({.HitChances = 5, .MissChances = 20});
  a.curNode->dsData = b.curNode->dsData = ground;
  EXPECT_EQ(hitRate(), 44);
  def.defendMiss = 10;  // which helps the attacker
  EXPECT_EQ(hitRate(), 54);
  // 54 less 90 would be -36; the rate stops at 0.
  atk.attackHit = -90;
  EXPECT_EQ(hitRate(), 0);
}

TEST_F(FightFormulas, LuckMakesCriticals) {
  EXPECT_EQ(critical(), 0);
  atk.attackCriticalRate = 10;
  EXPECT_EQ(critical(), 10);
  // The better luck adds 5 to the bonus of 10.
  attacker.baseLuk = 600;
  EXPECT_EQ(critical(), 15);
}

TEST_F(FightFormulas, AShieldBlocksByTheWitsBehindIt) {
  WeaponDSData& shield = *b.GetWeapon(0)->weaponInfo->dsData;
  const auto rate = [&] { return FightSituation::CalcBlock(a, b, atk, def).rate; };
  EXPECT_EQ(rate(), 0);
  shield.ShieldRate = 40;
  shield.ShieldDEF = 50;
  EXPECT_EQ(rate(), 40);
  // Wits move the shield's own 40 both ways: high ones double it to 80, none at all halve it to
  // 20.
  target.baseDex = target.baseCon = 1000;
  EXPECT_EQ(rate(), 80);
  target.baseDex = target.baseCon = 0;
  EXPECT_EQ(rate(), 20);
}

}  // namespace
