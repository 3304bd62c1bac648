// One side's attack: what is drawn for it, and what it then does.
#include "battle/combat/Strike.h"
#include "tests/battle/combat/FightTest.h"

namespace {

using testing::ElementsAre;

struct StrikeTest : FightTest {
  // Members are initialised from top to bottom, so both units, the weapon and the two bonuses
  // exist before strike is put together from them.
  Unit& a = bench.add(Common::Side::Player, 0, 0, robot());
  Unit& b = bench.add(Common::Side::Enemy, 1, 0, robot());
  WeaponInfo& weapon = *a.unitInfo->weaponInfos.front();
  StatusBonus atk, def;
  // The tests change atk, def, the weapon and b's sheet after this point and expect the next
  // result to follow, so strike has to refer to them and hold no copies.
  Strike strike{.by = a,
                .on = b,
                .weaponIndex = 0,
                .times = 1,
                .hitNum = 3,
                .hit = 80,
                .damage = 100,
                .cri = 20,
                .block = {.rate = 30, .value = 40},
                .bonus = atk,
                .onBonus = def};

  static std::vector<int32_t> taken(const AttackResult& result) {
    std::vector<int32_t> amounts;
    for (const auto& shot : result.hits)
      for (const auto& hit : shot) amounts.push_back(hit.realDamage);
    std::sort(amounts.begin(), amounts.end());  // which hits land is shuffled
    return amounts;
  }
};

TEST_F(StrikeTest, EachLandedHitDrawsForItsCritical) {
  weapon.dsData->StatusID = 9;
  weapon.dsData->StatusRate = 50;
  // Draws count as whole percents, and one equal to the rate still succeeds: 0.805 gives 80 and
  // lands at a hit rate of 80, while 0.815 gives 81 and misses. In the same way 0.205 is critical
  // at 20 and 0.215 is not. A miss takes no second draw, and the block and the status are drawn
  // once, after the hits.
  bench.draws({0.805f, 0.205f,  // lands, critical
               0.815f,          // misses
               0.005f, 0.215f,  // lands
               0.305f,          // blocked
               0.515f});        // no status
  const auto event = strike.GenerateAttackRandomResult();
  EXPECT_EQ(event.hitCount, 2);
  EXPECT_THAT(event.CriList, ElementsAre(true, false));
  EXPECT_THAT(event.ShieldList, ElementsAre(true));
  EXPECT_THAT(event.StatusList, ElementsAre(false));
  EXPECT_THROW(engine::Random::game().value(), std::logic_error);  // all are used
}

TEST_F(StrikeTest, ARateOfNoneDrawsAllTheSame) {
  strike.hit = strike.cri = strike.block.rate = 0;
  weapon.dsData->StatusID = 9;
  // A draw of 0 would pass any other rate, so a rate of 0 has to fail by itself. With nothing
  // landed there is no status to decide, and StatusList stays empty.
  bench.draws({0, 0, 0, 0});
  const auto event = strike.GenerateAttackRandomResult();
  EXPECT_EQ(event.hitCount, 0);
  EXPECT_THAT(event.ShieldList, ElementsAre(false));
  EXPECT_THAT(event.StatusList, ElementsAre());
  const auto result = strike.GenerateAttackResult(event);
  EXPECT_TRUE(result->isMiss);
  EXPECT_EQ(result->realDamage, 0);
  // The prediction takes all three hits of 100 as landed, whatever was drawn.
  EXPECT_EQ(result->preditDamage, 300);
}

TEST_F(StrikeTest, CriticalsBlocksAndPointsMakeTheDamage) {
  // CriList has an entry for each landed hit, ShieldList one for the whole strike. The third hit
  // misses and shows up as the 0 in each row below.
  const BattleRandomEvent twoHits{.CriList = {true, false}, .hitCount = 2, .ShieldList = {false}};
  struct Case {
    const char* what;
    int32_t attackTotal, criticalValue, damageLimit;
    bool isBlocked;
    std::vector<int32_t> taken;
  };
  // A critical makes 120 of 100, and a criticalValue of 50 makes that 180. The limit cuts each hit
  // by itself, so only the 120 falls to 110. Points come after the critical: -7 over two landed
  // hits is -3 each, rounded towards zero, which leaves 97 and 117.
  for (const auto& c : {Case{"plain", 0, 0, 0, false, {0, 100, 120}},
                        {"harder criticals", 0, 50, 0, false, {0, 100, 180}},
                        {"blocked by 40 percent", 0, 0, 0, true, {0, 60, 72}},
                        {"limited", 0, 0, 110, false, {0, 100, 110}},
                        {"weakened", -7, 0, 0, false, {0, 97, 117}}}) {
    atk.attackTotal = c.attackTotal;
    atk.attackCriticalValue = c.criticalValue;
    b.unitInfo->damageLimit = c.damageLimit;
    auto draws = twoHits;
    draws.ShieldList = {c.isBlocked};
    const auto result = strike.GenerateAttackResult(draws);
    EXPECT_EQ(taken(*result), c.taken) << c.what;
    EXPECT_TRUE(result->isCri);
    EXPECT_EQ(result->isBlocked, c.isBlocked);
  }
}

TEST_F(StrikeTest, ExtraPointsAreSharedOut) {
  atk.attackTotal = 10;
  def.defendTotal = 3;
  const BattleRandomEvent event{.CriList = {false, false, false}, .hitCount = 3, .ShieldList = {false}};
  // 10 - 3 leaves 7 points for three hits: 2 for each, and the 1 left over goes to a single hit.
  EXPECT_THAT(taken(*strike.GenerateAttackResult(event)), ElementsAre(102, 102, 103));
}

TEST_F(StrikeTest, HealingDrawsNothingAndNeverWounds) {
  weapon.isHeal = true;
  atk.attackTotal = 7;
  // The script is empty, so a draw made for healing would throw.
  bench.draws({});
  const auto event = strike.GenerateAttackRandomResult();
  EXPECT_EQ(event.hitCount, 3);
  EXPECT_THAT(taken(*strike.GenerateAttackResult(event)), ElementsAre(102, 102, 103));
  // -300 for each hit outweighs its 100, and the amount stops at 0 where it would turn into
  // damage.
  atk.attackTotal = -900;
  EXPECT_EQ(strike.GenerateAttackResult(event)->realDamage, 0);
}

TEST_F(StrikeTest, ABossTakesWhatABlockLeaves) {
  strike.damage = 50'000'000;  // times 60 is more than 32 bits hold
  const BattleRandomEvent event{.CriList = {false}, .hitCount = 1, .ShieldList = {true}};
  // 100 - 40 leaves 60 percent. The product on the way is 3,000,000,000, above the 2,147,483,647
  // of an int32_t, though the result fits again.
  EXPECT_EQ(strike.GenerateAttackResult(event)->realDamage, 30'000'000);
}

}  // namespace
