/*
 * Checks what a weapon's sheet makes of its rows in the master tables: attack power, counters,
 * skills and motions. Each test writes rows, publishes them and then lets WeaponInfo::Create build
 * a sheet from a weapon's ID and a level. Values that depend on a bonus are read from the sheet
 * afterwards, either as stored by Setup or as worked out on the spot.
 */
#include "battle/combat/StatusBonus.h"
#include "battle/units/WeaponInfo.h"
#include "tests/robots/rules/RobotsTest.h"
#include "wire/master/skills.h"

namespace {

using WeaponInfoTest = RobotsTest;

TEST_F(WeaponInfoTest, AttackGrowsWithTheLevelAndTheBonus) {
  WeaponDSData& row = addWeapon(1);
  row.Attack = 200;
  row.AttackUP = 15;
  publish();
  const auto sheet = WeaponInfo::Create(0, 1, 10);
  // Level 10 is nine steps above the first: 200 + 9 * 15 = 335.
  EXPECT_EQ(sheet->basePower, 335);
  EXPECT_EQ(sheet->GetInstantBonusedAtk(), 335);
  const auto bonus = make<StatusBonus>();
  bonus->weaponAttack = 20;
  sheet->Setup(bonus);
  EXPECT_EQ(sheet->attackPower, 402);
  bonus->weaponAttack = -30;
  // 335 * 0.7 = 234.5, cut to 234. This call reads the bonus as it is now, while attackPower keeps
  // the 402 (335 * 1.2) that Setup stored.
  EXPECT_EQ(sheet->GetInstantBonusedAtk(), 234);
  EXPECT_EQ(sheet->attackPower, 402);
  EXPECT_FALSE(WeaponInfo::Create(0, 2, 1));
}

TEST_F(WeaponInfoTest, CountersFollowOneCode) {
  struct Case {
    int32_t code;
    bool strikesBack, canBeAnswered;
  };
  for (auto [code, strikesBack, canBeAnswered] :
       {Case{0, false, true}, Case{1, true, true}, Case{2, false, false}}) {
    addWeapon(code + 1).Squelch = code;
    publish();
    const auto sheet = WeaponInfo::Create(0, code + 1, 1);
    EXPECT_EQ(sheet->canCounter, strikesBack) << code;
    EXPECT_EQ(sheet->canDefCounter, canBeAnswered) << code;
  }
}

TEST_F(WeaponInfoTest, AnAdditionalPartsSkillsTakeThePlaceOfTheWeaponsOwn) {
  for (int32_t id : {5, 6, 7}) data->SkillDSDataList.push_back(make<SkillDSData>({.ID = id}));
  for (int32_t id : {1, 2}) {
    addWeapon(id).IconID2 = 9;
    data->WeaponDSDataList.back()->Skill01ID = 5;
  }
  data->WeaponDSDataList.back()->AdditionalPartID = 20;
  addPart(20, 0).Skill03ID = 6;
  publish();
  // 404 has no skill row and is dropped; 7 is added behind the weapon's own 9 and 5.
  EXPECT_THAT(WeaponInfo::Create(0, 1, 1)->addSpSkills({404, 7}).attributeIDs, ElementsAre(9, 5, 7));
  EXPECT_THAT(WeaponInfo::Create(0, 2, 1)->attributeIDs, ElementsAre(6));
}

TEST_F(WeaponInfoTest, TheActionRowNamesItsMotionsAndTellsUltimates) {
  addWeapon(1).BattleActionID = 3;
  addWeapon(2).BattleActionID = 4;
  data->BattleActionDSDataList = {make<BattleActionDSData>(
      {.ID = 3, .AmotionID = "a", .DmotionID = "d", .Type = 13, .IdlemotionID = "i"})};
  publish();
  const auto sheet = WeaponInfo::Create(0, 1, 1);
  EXPECT_TRUE(sheet->isUltimate);
  EXPECT_EQ(sheet->atkActionID + sheet->defActionID + sheet->idleActionID, "adi");
  EXPECT_FALSE(WeaponInfo::Create(0, 2, 1)->isUltimate);
}

}  // namespace
