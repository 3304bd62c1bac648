// What a unit that nobody steers decides to do.
#include "battle/sync/dev/BattleTracer.h"
#include "battle/units/UnitAI.h"
#include "battle/units/Weapon.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"
#include "wire/master/enemies.h"

namespace {

using Common::AIDetail;
using Common::Side;
using testing::ElementsAre;

constexpr int32_t heal = static_cast<int32_t>(Common::DamageType::Heal);

// Lays out a board, gives a unit a rule and reads its plan as text. The units' uids count up from
// 1 in the order in which they are added, and some tests rely on that. The AI stays in `ai` after
// a plan, so that a test can look at it or plan again with the same rule.
struct Planner : testing::Test {
  BattleBench<> bench{12, 8};
  Ptr<UnitAI> ai;

  Unit& add(Side side, int x, int y, std::vector<WeaponDSData> weapons = {{.MinRange = 1, .MaxRange = 1}},
            int32_t move = 3) {
    return bench.add(side, x, y, armedSheet(weapons, move));
  }
  // What `unit` would do: "weapon x,y target", or just the tile.
  std::string plan(Unit& unit, AiDSData row) {
    // The row gets a fixed ID and becomes the only one in the tables, and the AI is then created
    // by that ID. What the caller wrote into row.ID does not matter.
    const auto copy = make(row);
    static constexpr int32_t id = 77000;
    copy->ID = id;
    auto tables = make<DSStuff>();
    tables->AIDSList.push_back(copy);
    DataManager::instance()->UpdateStuffData(tables);
    ai = UnitAI::Create(unit, id);
    return plan(unit);
  }
  // Plans again with the AI that is there, so one has to be created first. The areas and targets
  // are worked out anew before Prepare, because tests change tiles, units and HP between two
  // plans. "0 3,2 2" means weapon 0, fired from tile 3,2 at unit 2.
  std::string plan(Unit& unit) {
    unit.CalcMovementArea();
    unit.CalcAttackArea(false);
    unit.CalcValidTarget(false);
    ai->Prepare();
    if (!ai->tgtNode) return "nothing";
    const std::string tile = std::to_string(ai->tgtNode->gridX) + "," + std::to_string(ai->tgtNode->gridY);
    if (!ai->tgtUnit) return tile;
    return std::to_string(ai->weaponIndex) + " " + tile + " " + std::to_string(ai->tgtUnit->uid);
  }
  // The default of 9 lies above the three steps that add() gives a unit, so there the unit's own
  // move is the limit.
  static AiDSData rule(AIDetail target, int32_t maxMove = 9) {
    return {.target = static_cast<int32_t>(target), .maxMove = maxMove};
  }
};

TEST_F(Planner, PathsTakeTheCheapestWay) {
  Unit& unit = add(Side::Player, 0, 1, {}, 9);
  for (int y : {0, 1, 2}) bench.tile(1, y).UpdateType(2);  // woods cost two
  bench.tile(1, 1).UpdateType(3);                          // rock
  unit.CalcMovementArea();
  std::vector<TileNode*> path;
  const auto find = [&](int x, int y, bool ignoreMove) {
    if (!UnitAI::FindPath(unit, bench.tile(0, 1), bench.tile(x, y), path, ignoreMove))
      return std::string("none");
    std::string all;
    for (const TileNode* n : path) all += std::to_string(n->gridX) + "," + std::to_string(n->gridY) + " ";
    return all;
  };
  // Over the woods at 1,0 this costs 1 + 2 + 1 + 1 = 5. The way around all the woods, through row
  // 3, would take six plain tiles. The way through 1,2 also costs 5, so the expected text also
  // fixes which of two equal ways is taken.
  EXPECT_EQ(find(2, 1, false), "0,0 1,0 2,0 2,1 ");
  EXPECT_EQ(find(0, 1, false), "");  // where it is
  EXPECT_EQ(find(1, 1, false), "none");
  EXPECT_EQ(find(11, 7, false), "none");  // too far for one action
  // A search that fails leaves no remains of an earlier path behind.
  EXPECT_EQ(path.size(), 0u);
  EXPECT_NE(find(11, 7, true), "none");
  // The enemy closes the upper way. The lower one costs the same 5 and leads through the friend.
  add(Side::Enemy, 1, 0);
  add(Side::Player, 1, 2);
  EXPECT_EQ(find(2, 1, false), "0,2 1,2 2,2 2,1 ");  // friends let it pass, enemies don't
}

TEST_F(Planner, AttacksFromAsFarAwayAsItsWeaponAllows) {
  Unit& unit = add(Side::Enemy, 2, 2, {{.MinRange = 1, .MaxRange = 3}});
  const Unit& target = add(Side::Player, 6, 2);
  const std::string uid = std::to_string(target.uid);
  // The target is four tiles away and the weapon reaches three, so a single step to 3,2 is enough.
  EXPECT_EQ(plan(unit, rule(AIDetail::ClosestEnemy)), "0 3,2 " + uid);
  // With 3,2 taken by a friend, 4,1 is the next tile at distance three: two across and one down.
  // It is just within the three steps that the unit has.
  add(Side::Enemy, 3, 2);
  EXPECT_EQ(plan(unit), "0 4,1 " + uid);
  // One that may fire only from where it stands comes closer first, and then has somebody in reach.
  EXPECT_EQ(plan(unit, rule(AIDetail::ClosestEnemy, 0)), "0 4,2 " + uid);
}

TEST_F(Planner, ComesCloserWhenItReachesNobody) {
  Unit& unit = add(Side::Enemy, 0, 0);
  const Unit& target = add(Side::Player, 9, 0);
  EXPECT_EQ(plan(unit, rule(AIDetail::ClosestEnemy)), "3,0");
  EXPECT_EQ(ai->weaponIndex, -1);
  // The rule's maxMove holds the unit to one step, though it could take three.
  EXPECT_EQ(plan(unit, rule(AIDetail::ClosestEnemy, 1)), "1,0");
  unit.unitInfo->move = 0;
  // A unit that cannot move still gets a tile, its own, so the plan is not "nothing".
  EXPECT_EQ(plan(unit, rule(AIDetail::ClosestEnemy)), "0,0");
  unit.unitInfo->move = 3;

  const Unit& near = add(Side::Player, 4, 0);  // on its way, though it is after somebody else
  auto leader = rule(AIDetail::TeamLeaderEnemy);
  bench.battle->GetUnit(target.uid)->isLeader = true;
  EXPECT_EQ(plan(unit, leader), "0 3,0 " + std::to_string(near.uid));
}

TEST_F(Planner, DevelopersSeeWhatItWeighs) {
  Unit& unit = add(Side::Player, 0, 0);
  const Unit &near = add(Side::Enemy, 1, 0), &far = add(Side::Enemy, 5, 0);
  std::vector<std::string> told;
  // The listener hears about other units as well, so it keeps only what concerns this one. The
  // messages begin with the uid of the unit that was weighed, and the distances come before the
  // choice.
  BattleTracer::Instance()->OnLogUpdate.add(bench.battle.get(), [&](const BattleTracer::Entry& entry) {
    if (entry->unitID == unit.uid) told.push_back(entry->msg);
  });
  plan(unit, rule(AIDetail::ClosestEnemy));
  EXPECT_THAT(told,
              ElementsAre(std::to_string(near.uid) + "|distance 1", std::to_string(far.uid) + "|distance 5",
                          std::to_string(near.uid) + "|PrimaryTarget is found"));
  EXPECT_EQ(BattleTracer::Instance()->AILog.begin()->second.size(), told.size());
}

TEST_F(Planner, WithoutARowItGoesForTheNearest) {
  Unit& unit = add(Side::Enemy, 0, 0);
  const Unit& near = add(Side::Player, 4, 0);
  // The weaker unit is bait: distance has to win over HP. That differs from a row with
  // AIDetail::None, which picks the weakest in EachRuleHasItsFavourite.
  setHP(add(Side::Player, 6, 0), 1);
  ai = UnitAI::Create(unit, -5);
  EXPECT_EQ(plan(unit), "0 3,0 " + std::to_string(near.uid));
}

// Its area holds tiles to which it finds no path.
TEST_F(Planner, OneThatTeleportsPlansOnlyWhereItCanGo) {
  auto sheet = armedSheet({{.MinRange = 1, .MaxRange = 1}});
  sheet->landform = static_cast<int32_t>(Common::Landform::Special);
  Unit& unit = bench.add(Side::Enemy, 0, 0, sheet);
  const Unit& target = add(Side::Player, 3, 0);
  // The whole column x = 1 is closed, so there is no way to the target at 3,0, and the unit stays
  // where it is.
  for (int y = 0; y < 8; ++y) bench.tile(1, y).UpdateType(5);  // deep water, which it cannot stand on
  // A dead unit nearby must not draw the plan to itself.
  add(Side::Player, 0, 3).isDead = true;
  EXPECT_EQ(plan(unit, rule(AIDetail::ClosestEnemy)), "0,0");
  // One open tile makes a path through 1,0 to 2,0, right beside the target.
  bench.tile(1, 0).UpdateType(1);
  EXPECT_EQ(plan(unit), "0 2,0 " + std::to_string(target.uid));
}

TEST_F(Planner, EachRuleHasItsFavourite) {
  Unit& unit = add(Side::Enemy, 5, 3);
  // The unit itself has uid 1, so the players get 2 to 6, at distances 1 to 5. The values are
  // spread so that a rule that looks at the wrong one finds somebody else: the lowest HP is at 3,
  // the highest HP and the leader at 4, the highest cost at 5 and the lowest at 6.
  struct {
    int32_t hp, cost;
    bool isLeader;
    std::vector<WeaponDSData> weapons;
  } const players[]{{500, 50, false, {}},  // the nearest, then farther and farther
                    {100, 60, false, {}},
                    {900, 40, true, {}},
                    {500, 90, false, {{.MinRange = 3, .MaxRange = 5}}},
                    {500, 20, false, {{.BigGroup = 10}}}};
  int x = 5;
  for (const auto& player : players) {
    Unit& made = add(Side::Player, ++x, 3, player.weapons);
    setHP(made, player.hp);
    made.unitInfo->cost = player.cost;
    made.isLeader = player.isLeader;
  }
  // Two rules end at the nearest unit, 2, for want of something better to go by: Healing, as there
  // is no friend to mend, and TeamLeaderCloserEnemy, though the leader is 4.
  const std::pair<AIDetail, int32_t> favourites[]{{AIDetail::None, 3},
                                                  {AIDetail::ClosestEnemy, 2},
                                                  {AIDetail::LowestHpEnemy, 3},
                                                  {AIDetail::HighestHpEnemy, 4},
                                                  {AIDetail::LowestCostEnemy, 6},
                                                  {AIDetail::HighestCostEnemy, 5},
                                                  {AIDetail::LongRangeWeaponClosetEnemy, 5},
                                                  {AIDetail::TeamLeaderCloserEnemy, 2},
                                                  {AIDetail::TeamLeaderEnemy, 4},
                                                  {AIDetail::ClosestEquipmentSupportEnemy, 6},
                                                  {AIDetail::Healing, 2}};
  // From anywhere, so that the plan's target is the one that it wants.
  unit.GetWeapon(0)->weaponInfo->dsData->MaxRange = 20;
  for (const auto& [target, uid] : favourites) {
    plan(unit, rule(target));
    ASSERT_TRUE(ai->tgtUnit) << static_cast<int>(target);
    EXPECT_EQ(ai->tgtUnit->uid, uid) << static_cast<int>(target);
  }
  auto shortSighted = rule(AIDetail::LowestCostEnemy);
  // Unit 6 is the cheapest but stands five tiles away. Within three tiles are 2, 3 and 4 with
  // costs of 50, 60 and 40, so 4 is taken.
  shortSighted.maxDetect = 3;
  plan(unit, shortSighted);
  EXPECT_EQ(ai->tgtUnit->uid, 4);
}

TEST_F(Planner, HealersLookAfterFriendsBelowTheThreshold) {
  Unit& medic = add(Side::Enemy, 2, 2,
                    {{.MinRange = 1, .MaxRange = 1}, {.Type03 = heal, .MinRange = 1, .MaxRange = 2}});
  Unit& a = add(Side::Enemy, 3, 3);
  Unit& b = add(Side::Enemy, 1, 1);
  const Unit& enemy = add(Side::Player, 2, 6);
  auto row = rule(AIDetail::Healing);
  // A percentage of the full HP, which is 1000 here: a friend with 600 is left alone, one with 450
  // is mended.
  row.maxMend = 50;
  setHP(a, 600);
  setHP(b, 450);
  plan(medic, row);
  EXPECT_EQ(ai->tgtUnit, &b);
  EXPECT_EQ(ai->weaponIndex, 1);
  // Now both are below the threshold, and the one with less goes first: 400 before 450.
  setHP(a, 400);
  plan(medic);
  EXPECT_EQ(ai->tgtUnit, &a);
  // With nobody left to mend, the medic turns to the enemy and to its other weapon.
  setHP(a, 1000);
  setHP(b, 1000);
  plan(medic);
  EXPECT_EQ(ai->tgtUnit, &enemy);
  EXPECT_EQ(ai->weaponIndex, 0);
}

}  // namespace
