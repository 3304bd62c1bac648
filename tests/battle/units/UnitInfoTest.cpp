/*
 * Checks how the wire data of a unit and the master tables become a UnitInfo: its values, origins,
 * weapons and skills, and what the log says when a row is missing. A test first changes `unit` and
 * the rows, and then calls create(), which publishes the tables and builds the sheet. Values that
 * change in battle are a second step: a StatusBonus is bound with Setup, and UpdateRealValue works
 * them out again. By default the unit is a robot with a pilot and four parts, and becomeEnemy()
 * turns it into one that is read from an enemy row.
 */
#include "battle/combat/StatusBonus.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/WeaponInfo.h"
#include "pilots/SkillInfo.h"
#include "tests/core/DebugLines.h"
#include "tests/robots/rules/RobotsTest.h"
#include "wire/battle/battle.h"
#include "wire/master/enemies.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/master/stories.h"

using Common::SkillOwnerType;
using testing::Contains;

namespace {

// Starts with everything a robot needs to get a sheet, so that a test changes only what it is
// about.
class UnitInfoTest : public RobotsTest {
 protected:
  BattleUnitData unit{};

  UnitInfoTest() {
    unit.battleUnitID = 9;
    unit.nickName = "Vera";
    unit.enemyType = static_cast<int32_t>(Common::UnitType::Team1);
    unit.pilot_ID = unit.pilot_LV = 1;
    unit.robotPlace1_ID = 1;
    unit.robotPlace2_ID = 2;
    unit.robotPlace3_ID = 3;
    unit.robotPlace4_ID = 4;
    unit.robotPlace1_LV = unit.robotPlace2_LV = unit.robotPlace3_LV = unit.robotPlace4_LV = 1;
    unit.robotMaxHP = 500;
    unit.robotStartHP = 400;
    data->PilotDSDataList = {make<PilotDSData>({.ID = 1, .Name = "Ada", .Cost = 10})};
    // The tables have this weapon, but the unit carries none. It is the one that a unit without a
    // real weapon is given.
    addWeapon(1);
  }
  PilotDSData& pilot() { return *data->PilotDSDataList[0]; }
  // Hands out the row itself, so that a test can go on changing it until create(). Calling this
  // again replaces the list and the row.
  EnemyDSData& becomeEnemy() {
    unit.enemyType = static_cast<int32_t>(Common::UnitType::Enemy);
    unit.enemyID = 1;
    data->EnemyDSDataList = {make<EnemyDSData>({.ID = 1, .Name = "Drone", .ActionType = 1})};
    return *data->EnemyDSDataList[0];
  }
  void addSkill(int32_t id, Common::SkillType type) {
    data->SkillDSDataList.push_back(make<SkillDSData>({.ID = id, .Type = static_cast<int32_t>(type)}));
  }
  // Publishes first, so that Create finds the rows as the test has just left them. The result is
  // empty when a row that the unit needs is missing.
  Ptr<UnitInfo> create() {
    publish();
    return UnitInfo::Create(unit);
  }
  static std::vector<int32_t> ids(const List<SkillDSData>& skills) {
    std::vector<int32_t> found;
    for (const auto& skill : skills) found.push_back(skill->ID);
    return found;
  }
};

TEST_F(UnitInfoTest, ARobotIsTheSumOfItsPartsAndOfWhatItsWeaponsBring) {
  for (int32_t id = 1; id <= 4; ++id) {
    part(id).HEDEF = 100;
    part(id).HEDEFUP = 10;
    part(id).Cost = id;
  }
  unit.robotPlace2_LV = 2;
  unit.robotPlace3_LV = 3;
  unit.robotPlace4_LV = 4;
  unit.pilotReinNum = 3;
  // Comes in with weapon 2 and takes the level of that weapon, 3.
  RobotPartsDSData& additional = addPart(20, 0);
  additional.HEDEF = 50;
  additional.HEDEFUP = 5;
  additional.Move = 2;
  additional.WeaponLoad = 100;
  addWeapon(2).AdditionalPartID = 20;
  unit.weapon2ID_ID = 2;
  unit.weapon2ID_LV = 3;

  const auto sheet = create();
  // Each level above the first adds one UP value: 100 + 110 + 120 + 130 = 460 for the parts at
  // levels 1 to 4, and 50 + 2 * 5 = 60 for the additional one.
  EXPECT_EQ(sheet->baseHEDef, 460 + 60);
  EXPECT_EQ(sheet->baseMove, 2);
  // The parts and the pilot add up to 20, and the pilot's pilotReinNum takes 3 off.
  EXPECT_EQ(sheet->cost, 1 + 2 + 3 + 4 + 10 - 3);
  EXPECT_EQ(sheet->baseWeigth, 4);  // what weapons carry does not count here
  EXPECT_EQ(sheet->category, 1);
  EXPECT_EQ(sheet->baseHp, 500);
  EXPECT_EQ(sheet->hp, 400);
  EXPECT_EQ(sheet->uName, "Vera");
}

TEST_F(UnitInfoTest, OriginsCountOnlyWhenAllPartsShareThem) {
  auto sheet = create();
  EXPECT_EQ(sheet->nation, 1);
  EXPECT_EQ(sheet->RobotGroupID, 1);
  for (int32_t id = 1; id <= 4; ++id) part(id).Landform = 2;
  // One part that differs is enough to lose both origins.
  part(4).Country = part(4).GroupID = 2;
  sheet = create();
  EXPECT_EQ(sheet->nation, 0);
  EXPECT_EQ(sheet->RobotGroupID, 0);
  EXPECT_EQ(sheet->landform, 2);
  part(4).Landform = 3;
  // Mixed landforms fall back to 1, and not to 0 as the origins do.
  EXPECT_EQ(create()->landform, 1);
}

TEST_F(UnitInfoTest, AnEnemyIsWhatItsOwnRowSays) {
  EnemyDSData& enemy = becomeEnemy();
  enemy.ActionType = 3;
  enemy.Type = 3;
  enemy.CSDEF = 1000;
  enemy.CSDEFUP = 50;
  enemy.Cost = 4;
  enemy.MaxDamage = 77;
  // An enemy takes its level from the first place: 1000 + 4 * 50 = 1200. The pilot's cost of 10 is
  // not added to that of the row.
  unit.robotPlace1_LV = 5;
  unit.robotPlace2_ID = unit.robotPlace3_ID = unit.robotPlace4_ID = 999;  // only humanoids need them
  const auto sheet = create();
  EXPECT_EQ(sheet->baseCSDef, 1200);
  EXPECT_EQ(sheet->cost, 4);
  EXPECT_EQ(sheet->baseWeigth, 0);
  EXPECT_EQ(sheet->category, 3);
  EXPECT_EQ(sheet->actionType, 3);
  EXPECT_EQ(sheet->damageLimit, 77);
  EXPECT_EQ(sheet->uName, "Drone");
}

TEST_F(UnitInfoTest, WhoseRowsAreMissingGetsNoSheetAndTheLogSaysWhy) {
  DebugLines log;
  unit.robotPlace3_ID = 999;
  EXPECT_FALSE(create());
  EXPECT_THAT(log.errors, ElementsAre("Cannot find robot part ds data! ID = 999", "no parts Data:1|999|2|4|",
                                      " 111UnitInfo Create null 9"));
  // The part that is missing no longer matters for an enemy with this ActionType, so the log
  // speaks only of the pilot.
  becomeEnemy();
  unit.pilot_ID = 8;
  log.errors.clear();
  EXPECT_FALSE(create());
  EXPECT_THAT(log.errors, ElementsAre("pilotData == null : pilotID = 8", " UnitInfo Create null 9"));
}

TEST_F(UnitInfoTest, WhoBringsOnlyAdditionalPartsGetsTheDefaultWeapon) {
  addWeapon(2).AdditionalPartID = 20;
  addWeapon(3);
  addSkill(5, Common::SkillType::In_Fight);
  unit.weapon2ID_ID = 2;
  unit.weapon2ID_LV = 1;
  // The lists go by wIndex: the second one reaches the default weapon, which has 1 there.
  unit.weaponsSpecialSkills = {nullptr, make<ListOfInteger>({.Items = {5}})};
  auto sheet = create();
  ASSERT_EQ(sheet->weaponInfos.size(), 2u);
  EXPECT_EQ(sheet->weaponInfos[0]->wIndex, 1);  // its slot
  EXPECT_EQ(sheet->weaponInfos[1]->wID, 1);
  EXPECT_EQ(sheet->weaponInfos[1]->wIndex, 1);  // how many there were
  EXPECT_THAT(sheet->weaponInfos[1]->attributeIDs, ElementsAre(5));

  // A real weapon takes the place of the default one, so there are still two.
  unit.weapon3ID_ID = 3;
  sheet = create();
  EXPECT_EQ(sheet->weaponInfos.size(), 2u);
  EXPECT_EQ(sheet->weaponInfos[1]->wID, 3);
}

TEST_F(UnitInfoTest, LiveValuesFollowTheBonusAndTruncate) {
  pilot().Melee = 99;
  part(1).Move = 1;
  const auto sheet = create();
  sheet->UpdateRealValue();
  EXPECT_EQ(sheet->melee, 0);  // nothing is bound yet
  const auto bonus = make<StatusBonus>();
  // Works as a percentage: 99 less half is 49.5, cut to 49. The bonus on the move is simply added,
  // and 1 - 2 may go below zero.
  bonus->pilotMelee = -50;
  bonus->robotMove = -2;
  sheet->Setup(bonus);
  EXPECT_EQ(sheet->melee, 49);
  EXPECT_EQ(sheet->move, -1);
  // A change to the bonus shows only after UpdateRealValue: 99 doubled is 198.
  bonus->pilotMelee = 100;
  sheet->UpdateRealValue();
  EXPECT_EQ(sheet->melee, 198);
}

TEST_F(UnitInfoTest, ACopyKnowsItsPilotAndLeavesTheSheetAlone) {
  unit.weapon1ID_ID = 1;
  data->WeaponDSDataList[0]->Attack = 100;
  const auto sheet = create();
  const auto copy = sheet->Clone();
  EXPECT_EQ(copy->pilotName(), "Ada");
  const auto bonus = make<StatusBonus>();
  bonus->weaponAttack = 20;
  // The copy has weapons of its own. Binding a bonus to one of them leaves that of the sheet at 0,
  // where it stays until it is set up itself.
  copy->weaponInfos[0]->Setup(bonus);
  EXPECT_EQ(copy->weaponInfos[0]->attackPower, 120);
  EXPECT_EQ(sheet->weaponInfos[0]->attackPower, 0);
}

TEST_F(UnitInfoTest, SkillsComeFromAllThatMakesTheRobot) {
  for (int32_t id = 1; id <= 9; ++id) addSkill(id, Common::SkillType::Passive);
  pilot().Skill01ID = 1;
  pilot().Skill02ID = 2;
  pilot().Skill03ID = 3;
  unit.skillUnlockFlag = 0x105;  // the first and the third; what lies above the byte is nothing
  unit.pilotSpecialSkills = {4};
  part(1).Skill01ID = part(3).Skill02ID = 5;
  // The third list belongs to the third part, whose owner is Arms. 404 has no row and is left out.
  unit.partsSpecialSkills = {nullptr, nullptr, make<ListOfInteger>({.Items = {6, 404}})};
  addPart(20, 0).Skill01ID = 7;
  addWeapon(2).AdditionalPartID = 20;
  unit.weapon1ID_ID = 1;
  unit.weapon2ID_ID = 2;
  data->globalVarList = {make<GVariable>({.varType = "RobotLightSkillID", .value = 8})};
  data->AIDSList = {make<AiDSData>({.ID = 3, .Name = "Brave", .Skill = 9})};
  unit.AI_type = 3;

  const auto sheet = create();
  // The order is that of the sources: the AI's skill, the pilot's, the parts' own, their special
  // ones, that of the weapon's additional part, and last the one from the global variable.
  EXPECT_THAT(ids(sheet->skillDataMap.at(Common::SkillType::Passive)),
              ElementsAre(9, 1, 3, 4, 5, 5, 6, 7, 8));
  EXPECT_THAT(ids(sheet->pilotSkillList), ElementsAre(1, 3, 4));
  // The list by kind has skill 5 twice, once for each part that brings it. The map has it once and
  // keeps both owners and both names.
  const SkillInfo& twice = *sheet->robotSkillMap.at(5);
  EXPECT_THAT(twice.ownerList, ElementsAre(SkillOwnerType::Uppear, SkillOwnerType::Arms));
  EXPECT_THAT(twice.nameList, ElementsAre("part1", "part3"));
  EXPECT_THAT(sheet->robotSkillMap.at(6)->ownerList, ElementsAre(SkillOwnerType::Arms));
  EXPECT_THAT(sheet->robotSkillMap.at(7)->ownerList, ElementsAre(SkillOwnerType::Weapon2));
  // The pilot's skills stay out of the robot's map.
  EXPECT_FALSE(sheet->robotSkillMap.contains(1));
}

TEST_F(UnitInfoTest, AnEnemysSkillsAreOnlyListedByKind) {
  for (int32_t id = 1; id <= 2; ++id) addSkill(id, Common::SkillType::Leader);
  // Skill 1 comes from the enemy's own row and is found by its kind, while the map that tells
  // which part brought a skill stays empty.
  becomeEnemy().Skill05ID = 1;
  part(1).Skill01ID = 2;  // an enemy's parts bring none
  const auto sheet = create();
  EXPECT_THAT(ids(sheet->skillDataMap.at(Common::SkillType::Leader)), ElementsAre(1));
  EXPECT_TRUE(sheet->robotSkillMap.empty());
}

}  // namespace
