// How a battle comes up from the server's start data, and what happens when they are not sound.
#include "battle/combat/FightManager.h"
#include "battle/flow/land/BattleLand.h"
#include "battle/sync/BattleRecord.h"
#include "battle/sync/BattleRecordManager.h"
#include "engine/core/rehearsal.h"
#include "engine/fields/json.h"
#include "engine/view/SkinView.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/smallQuest.h"
#include "tests/engine/sockets/eventually.h"
#include "wire/master/battles.h"
#include "wire/player/session.h"

namespace {

using MainState = BattleBase::MainState;

struct Start : testing::Test {
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  BattleBench<> bench{8, 7};
  BattleMain& battle = *bench.battle;

  Start() {
    // The login comes first, since smallQuest() asks the server for a battle on behalf of this
    // client.
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
  }
  // The flag is static and would outlast the test, so it is reset here also for Resume, which sets
  // it.
  ~Start() override { BattleBase::isLoadGame = false; }

  void startAndPrepare(Ptr<ResponseStartQuest> data) {
    bench.start(std::move(data));
    // Preparation takes several frames. The limit matters for a battle that is refused, which
    // stays in Init for good.
    for (int i = 0; i < 50 && battle.mainState == MainState::Init; ++i) bench.run(0);
  }
  // Gives the map more rows, or fewer if the number is negative, while the scene keeps its size.
  void startWithRows(int more) {  // than the map's scene has
    const auto data = smallQuest(client);
    MapDefine map;
    engine::fromJson(data->battleBg->LandformDetail, map);
    map.height += more;
    // The list of tiles has to fit the new height, or the map would be refused for lacking tiles
    // and not for lack of room.
    map.tiles.resize(static_cast<size_t>(map.width * map.height), 1);
    data->battleBg = make<BattleBGDS>({.LandformDetail = engine::toJson(map)});
    startAndPrepare(data);
  }
};

TEST_F(Start, UnitsOfBothSidesStandOnTheirTiles) {
  const auto data = smallQuest(client);
  startAndPrepare(data);
  ASSERT_EQ(battle.mainState, MainState::Running);
  ASSERT_EQ(battle.unitMap.size(), data->unitList.size());
  for (const auto& row : data->unitList) {
    const Ref<Unit> unit = battle.GetUnit(row->battleUnitID);
    // The tile and the battle must agree on the same unit, and its HP is the server's
    // robotStartHP.
    EXPECT_EQ(bench.tile(row->pos_x, row->pos_y).unit, unit);
    EXPECT_EQ(unit->curHP, row->robotStartHP);
  }
  EXPECT_EQ(battle.getUnitCount(Common::BattlePfeCountKey::playerCount), 2);
  EXPECT_TRUE(battle.playerLeader && battle.playerLeader->isLeader);
  EXPECT_TRUE(battle.enemyLeader);
}

// As players have it: other threads make the ground and the pictures, and each frame does its share.
TEST_F(Start, PreparedOverManyFramesTheBattleIsWhole) {
  // Outside a rehearsal the work goes to other threads, so the number of frames it needs is not
  // fixed and the test waits with eventually().
  engine::isRehearsal = false;
  const auto data = smallQuest(client);
  bench.start(data);
  EXPECT_EQ(battle.mainState, MainState::Init);
  const bool isReady = eventually([&] {
    bench.run(0);
    return battle.mainState == MainState::Running;
  });
  // This is reset before the assertion below, because a failed ASSERT leaves the test at once and
  // the tests after it would run without rehearsal.
  engine::isRehearsal = true;
  ASSERT_TRUE(isReady);
  ASSERT_EQ(battle.unitMap.size(), data->unitList.size());
  const auto land = engine::Engine::get().world.find("GameMap")->componentInChildren<BattleLand>(true);
  ASSERT_TRUE(land);
  EXPECT_TRUE(land->isBaked());
  const engine::MaterialPtr& look = ModelCombiner::instance->robotMat();
  ASSERT_TRUE(look);
  for (const auto& unit : battle.units()) {
    const auto body = unit->component<engine::SkinView>();
    ASSERT_TRUE(body) << unit->uid;
    EXPECT_FALSE(body->mesh->points().empty());
    // The units share the texture of the combined robot material, so a body with another one was
    // finished without it.
    EXPECT_EQ(body->materials.at(0)->texture, look->texture);
  }
}

// With a map that lacks tiles, the battle would lack units, and be won without enemies.
TEST_F(Start, AMapThatCannotBeReadOrLacksTilesEndsTheBattleBeforeItBegins) {
  const auto data = smallQuest(client);
  // The first text breaks off and is no JSON; the second is sound JSON but has 3 tiles where 8 * 7
  // = 56 are needed. Both are found out in start() itself, before any frame has run.
  for (const char* broken : {"{\"width\": ", R"({"width": 8, "height": 7, "tiles": [1, 1, 1]})"}) {
    data->battleBg = make<BattleBGDS>({.LandformDetail = broken});
    bench.start(data);
    EXPECT_EQ(battle.mainState, MainState::NotReady);
    EXPECT_TRUE(battle.unitMap.empty());
  }
}

TEST_F(Start, ASceneWithLessRoomThanItsMapIsRefused) {
  startWithRows(7);
  // Unlike a broken map, this shows only during preparation, when the scene is at hand. The battle
  // then never leaves Init, and no grid is left behind.
  EXPECT_EQ(battle.mainState, MainState::Init);
  EXPECT_FALSE(MapNav::instance);
}

TEST_F(Start, ASceneMayHaveMoreRoomThanItsMap) {
  startWithRows(-1);
  EXPECT_EQ(battle.mainState, MainState::Running);
}

// Left out, they would have lost the battle in its first turn.
TEST_F(Start, WhoStandsOffTheMapOrOnSomebodyElseGetsATileOfItsOwn) {
  const auto data = smallQuest(client);
  for (const auto& row : data->unitList)
    if (row->enemyType == static_cast<int32_t>(Common::UnitType::Enemy)) row->pos_x = row->pos_y = 99;
  // Three troubles at once: all enemies are off the map, they share one place there, and the
  // second unit starts on the tile of the first.
  data->unitList[1]->pos_x = data->unitList[0]->pos_x;
  data->unitList[1]->pos_y = data->unitList[0]->pos_y;
  startAndPrepare(data);
  ASSERT_EQ(battle.mainState, MainState::Running);
  ASSERT_EQ(battle.unitMap.size(), data->unitList.size());
  // A tile holds one unit, so if each unit's tile points back at it, no two of them share one.
  for (const auto& unit : battle.units()) EXPECT_EQ(unit->node->unit, unit) << unit->uid;
  EXPECT_FALSE(battle.EndGame());
}

TEST_F(Start, AReinforcementWaitsForItsTurnAndTakesAFreeTile) {
  const auto data = smallQuest(client);
  // A unit with a later turn is held back as a reinforcement, so the battle starts with one unit
  // fewer.
  data->unitList.back()->appear_turn = 3;
  startAndPrepare(data);
  ASSERT_EQ(battle.unitMap.size(), data->unitList.size() - 1);
  // Moves the battle to a turn and returns whether anybody joined. The callback checks the tile
  // before the unit is put there, as it would be taken afterwards.
  const auto joins = [&](int32_t turn) {
    battle.turnNum = turn;
    return battle.SetupReinforcement([&](Unit& unit, TileNode& tile, int32_t direction) {
      EXPECT_FALSE(tile.unit);
      EXPECT_TRUE(tile.CanStandOn(unit.moveType));
      battle.ReinforceUnit(unit, tile, direction);
    });
  };
  battle.unitArrivedList.clear();
  EXPECT_FALSE(joins(2));
  const auto& row = *data->unitList.back();
  // The place that the server chose is now taken, so a free tile has to be found instead.
  bench.tile(row.pos_x, row.pos_y).unit = battle.playerLeader;  // somebody stands there by now
  EXPECT_TRUE(joins(3));
  EXPECT_TRUE(battle.GetUnit(row.battleUnitID));
  // Whoever has joined is off the waiting list, so the same turn brings nobody twice.
  EXPECT_FALSE(joins(3));
}

// A battle taken up from the journal.
struct Resume : Start {
  // This can ask the server already, because the constructor of Start has logged the client in by
  // now.
  Ptr<BattleRecord> journal = make<BattleRecord>({.questData = smallQuest(client), .roundNum = 2});

  // One record for each unit, in the order of unitList, so units[i] and uidOf(i) mean the same
  // unit. A test changes the records before it starts the battle.
  Resume() {
    for (const auto& row : journal->questData->unitList)
      journal->units.push_back(make<BattleUnitRecord>(
          {.UID = row->battleUnitID, .curHP = 50, .gridX = row->pos_x, .gridY = row->pos_y}));
    BattleRecordManager::Instance()->saveData = journal;
    BattleBase::isLoadGame = true;
  }
  // Only the journal is dropped here; ~Start runs next and resets isLoadGame.
  ~Resume() override { BattleRecordManager::Instance()->saveData = nullptr; }
  int32_t uidOf(size_t unit) const { return journal->questData->unitList[unit]->battleUnitID; }
};

TEST_F(Resume, UnitsGoOnWhereTheyStood) {
  // The recorded place differs from the one in the start data, and the record has to win.
  journal->units[0]->gridX = 3;
  journal->units[0]->gridY = 3;
  startAndPrepare(journal->questData);
  ASSERT_EQ(battle.mainState, MainState::Running);
  EXPECT_EQ(battle.turnNum, 2);
  const Ref<Unit> unit = battle.GetUnit(uidOf(0));
  EXPECT_EQ(bench.tile(3, 3).unit, unit);
  EXPECT_EQ(unit->curHP, 50);
}

TEST_F(Resume, WhoHasFallenLeavesItsTileToOthers) {
  // The dead unit and the living one now have the same tile on record, and the living one must get
  // it whichever is set up first.
  journal->units[0]->isDead = true;
  journal->units[0]->curHP = 0;
  journal->units[1]->gridX = journal->units[0]->gridX;  // somebody has moved there since
  journal->units[1]->gridY = journal->units[0]->gridY;
  startAndPrepare(journal->questData);
  const TileNode& tile = bench.tile(journal->units[0]->gridX, journal->units[0]->gridY);
  EXPECT_EQ(tile.unit, battle.GetUnit(uidOf(1)));
  EXPECT_FALSE(battle.GetUnit(uidOf(0)));
  const Ref<Unit>* fallen = battle.retreatUnits.find(uidOf(0));
  ASSERT_TRUE(fallen);
  // The fallen unit is kept in retreatUnits and still knows where it fell, though the tile no
  // longer points to it.
  EXPECT_EQ((*fallen)->curNode, &tile);
}

TEST_F(Resume, AReinforcementStaysOneAtItsRecordedTurn) {
  const auto last = journal->units.back();
  // The unit moves from the records of those present to the reinforcements, so that it is not
  // found in both.
  journal->units.pop_back();
  journal->reinforcements.push_back(
      make<BattleReinforcementRecord>({.UID = last->UID, .turn = 4, .gridX = 1, .gridY = 1}));
  startAndPrepare(journal->questData);  // which has it on the map from the first turn on
  EXPECT_FALSE(battle.GetUnit(last->UID));
  // The map is keyed by turn, so the recorded turn 4 has to replace the one in the start data.
  const auto* due = battle.turnReinforceMap.find(4);
  ASSERT_TRUE(due);
  EXPECT_EQ(due->front().unit->uid, last->UID);
  EXPECT_EQ(due->front().gridX, 1);
}

}  // namespace
