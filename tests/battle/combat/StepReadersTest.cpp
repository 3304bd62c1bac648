// Recorded steps read back as fights.
#include "battle/combat/AttackResult.h"
#include "battle/combat/BattleStepCommon.h"
#include "battle/combat/StartAttackResult.h"
#include "battle/units/Unit.h"
#include "wire/battle/battle.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// There is one change of hit points for each flag, so the lists stay equally long, and no flags
// means no hits.
Ptr<BattleStatusChange> hit(uint8_t unit, std::vector<uint8_t> flags, int32_t hitRate) {
  return make<BattleStatusChange>({.battleUnitID = unit,
                                   .hpChanges = std::vector<int32_t>(flags.size(), -10),
                                   .hitFlags = flags,
                                   .finalHitRate = hitRate});
}

// Unit 1 hits 2 and 3; 2 strikes back.
struct StepReaders : testing::Test {
  // The lowest bit of a flag means a hit and the next one a critical, so {1, 3, 0} is a hit, a
  // critical hit and a miss.
  BattleStepData step{.attackers = {1},
                      .defeners = {2, 3},
                      .status = {hit(2, {1, 3, 0}, 80), hit(3, {0b1101}, 61), hit(1, {0}, 50), hit(4, {}, 0)},
                      .attackersWeapon_ID = {},
                      .defenersWeapon_ID = {7}};
};

// Unit 4 has no hits and gives no event, but a single miss does, with a hitCount of 0.
TEST_F(StepReaders, EventsTellWhoHitWhomAndHow) {
  const auto events = BattleStepCommon::getAllBattleRandomEvent(step);
  ASSERT_EQ(events.size(), 3U);
  EXPECT_EQ(events[0].atkUnit, 1);
  EXPECT_THAT(events[0].defUnit, ElementsAre(2));
  EXPECT_EQ(events[0].hitCount, 2);
  EXPECT_THAT(events[0].CriList, ElementsAre(false, true, false));
  EXPECT_THAT(events[1].ShieldList, ElementsAre(true));
  EXPECT_THAT(events[1].StatusList, ElementsAre(true));
  EXPECT_EQ(events[2].atkUnit, 2);
  EXPECT_EQ(events[2].hitCount, 0);
}

// The target list keeps its leading -1. The rate is a running average that starts from 0 and is
// cut to whole numbers, so order counts: with 61 before 80 it would be 55.
TEST_F(StepReaders, AnAttackIsSummedUpOverAllItsTargets) {
  StartAttackResult result;
  result.InitWithBattleStepNoDieInfo(step);
  EXPECT_EQ(result.AtkRandomResult.atkUnit, 1);
  EXPECT_THAT(result.AtkRandomResult.defUnit, ElementsAre(-1, 2, 3));
  EXPECT_EQ(result.AtkRandomResult.hitCount, 3);
  EXPECT_EQ(result.AtkRandomResult.hitRate, 50);  // (0 + 80) / 2, then (40 + 61) / 2
  ASSERT_EQ(result.DefRandomResult.size(), 1U);
  EXPECT_EQ(result.DefRandomResult[0].atkUnit, 2);
}

// A unit whose place has no entry in the weapon list gets 0.
TEST_F(StepReaders, WeaponsGoByTheirPlace) {
  EXPECT_EQ(BattleStepCommon::getWeaponIDInStep(step, 2), 7);
  EXPECT_EQ(BattleStepCommon::getWeaponIDInStep(step, 3), 0);
  EXPECT_EQ(BattleStepCommon::getWeaponIDInStep(step, 1), 0);
  EXPECT_EQ(BattleStepCommon::getWeaponIDInStep(step, 257), 0);  // no 8 bits are cut off
  // Unit 1 is now a defender too, and as the attackers' list is empty, the third defender's weapon
  // answers.
  step.defeners.push_back(1);
  step.defenersWeapon_ID = {7, 8, 9};
  EXPECT_EQ(BattleStepCommon::getWeaponIDInStep(step, 1), 9);
}

// The nested hits come out as one flat list in their order, with flag 1 only for the critical one.
// Healing turns the sign of the total.
TEST(AttackResult, TellsWhatItDoesToTheUnitThatItHits) {
  AttackResult result{.hits = {{{.realDamage = 20}, {.isCri = true, .realDamage = 20}}, {{.realDamage = 20}}},
                      .realDamage = 60};
  // 255 is not passed on as a unit's ID but becomes 0.
  auto change = result.generateStatusChange(255);
  EXPECT_EQ(change->battleUnitID, 0);
  EXPECT_THAT(change->hpChanges, ElementsAre(-20, -20, -20));
  EXPECT_THAT(change->hitFlags, ElementsAre(0, 1, 0));
  EXPECT_EQ(change->finalHpChanges, -60);
  result.isHeal = true;
  EXPECT_EQ(result.generateStatusChange(1)->finalHpChanges, 60);
}

}  // namespace
