// Battles that the server decides, as a client follows them.
#include "battle/sync/dev/testBattles.h"
#include "engine/fields/json.h"
#include "engine/text/deviceTime.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/battle.h"
#include "wire/battle/replays.h"
#include "wire/battle/syncBattle.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/session.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <numeric>

namespace devserver {
namespace {

struct SyncBattles : testing::Test {
  std::string folder = testing::TempDir() + "sync-battles";
  std::optional<Server> server;
  std::optional<TinyClient> client;

  SyncBattles() {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    open();
  }
  std::vector<WireRecord> open() {
    // The client works on the server, so it has to go before emplace destroys the old one. Calling
    // open() again is a restart: the new server finds the same folder, and the password kept from
    // the first login leads back to the same account.
    client.reset();
    server.emplace(Server::Folders{.world = worldFolder, .data = folder});
    client.emplace(*server);
    client->send(RequestJPLogin{.password = password, .loginName = "a device"});
    auto records = client->receive();
    for (const auto& record : records)
      if (record.name == "AccountData") password = read<AccountData>(record).password;
    return records;
  }
  template <class T>
  static T read(const WireRecord& record) {
    T value;
    decode(record.body, value);
    return value;
  }
  BattleResult start(float enemyHP) {
    // A test that wants the battle won passes 1 as enemyHP, and those that need it to go on pass
    // 100.
    const ReqStartStepwiseBattle request{.teamID = 1, .battleID = 1, .hpDiscount = enemyHP};
    return *client
                ->ask<ResponseStartSyncBattle>(JSONPacket{"RequestDStartSyncBattle", engine::toJson(request)})
                .result;
  }
  using Command = RequestSyncBattleSendCommand;
  ResponseSyncBattleSendCommand order(const Command& command) {
    return client->ask<ResponseSyncBattleSendCommand>(command);
  }
  // Expects the command to fail; order() above expects it to succeed. Each asks for one type of
  // reply.
  int32_t refusal(const Command& command) { return client->ask<ErrorCodeData>(command).code; }
  std::string password;
};

TEST_F(SyncBattles, EachAnswerGoesOnWhereTheClientStands) {
  const BattleResult battle = start(1);
  ASSERT_EQ(battle.battleTurnInfos.size(), 1U);
  EXPECT_TRUE(battle.battleTurnInfos[0]->battleStpes.empty());
  // The test keeps its own hit points from the changes it is sent, as a client does, and needs
  // them to know who can still act.
  std::map<int32_t, int32_t> hp;
  for (const auto& unit : battle.unitList) hp[unit->battleUnitID] = unit->robotStartHP;
  const auto take = [&](const List<BattleStatusChange>& changes) {
    for (const auto& change : changes) hp[change->battleUnitID] += change->finalHpChanges;
  };
  std::vector<int16_t> order = battle.battleTurnInfos[0]->battleUnitOrderID;
  // The index acted points into the order of the current turn. The count of turns starts at 1
  // because the first came with the start of the battle.
  size_t acted = 0, steps = 0, turns = 1;
  int32_t result = 0;
  // The limit turns a battle that never ends into a failed test instead of an endless one.
  for (int commands = 0; result == 0 && commands < 200; ++commands) {
    while (hp[order.at(acted)] <= 0) ++acted;
    const auto reply = this->order({.battleUnitID = order[acted], .giveup = -1});
    ASSERT_FALSE(reply.nextTurnInfo.empty());
    EXPECT_EQ(reply.nextTurnInfo[0]->battleUnitOrderID, order);
    // The step is a place in the turn's order, with the fallen counted. For the order 1, 5, 2 with
    // 5 fallen, unit 2 acts at step 2, not 1.
    EXPECT_EQ(reply.currentStep, static_cast<int32_t>(acted));
    for (const auto& turn : reply.nextTurnInfo) {
      // The first entry continues the turn the client is in; further ones are new turns with an
      // order of their own. Their activeStatus is applied before their steps, since it may change
      // who still stands.
      if (turn != reply.nextTurnInfo[0]) {
        order = turn->battleUnitOrderID, acted = 0, ++turns;
        take(turn->activeStatus);
      }
      // A fallen unit gets no step, so it is passed over before each comparison. The changes of a
      // step must therefore be taken before the next step is looked at.
      for (const auto& step : turn->battleStpes) {
        while (hp[order.at(acted)] <= 0) ++acted;
        EXPECT_EQ(step->battleUnitID, order[acted++]);
        ++steps;
        // Target 0 stands for a step without a strike, and such a step has no hits to report.
        EXPECT_EQ(step->status.empty(), step->targetUnitID == 0);
        take(step->status);
        take(step->stepEndStatusChange);
        for (const auto& change : step->status) {
          const bool isAttacker = change->battleUnitID == step->battleUnitID;  // hit by the counter
          const int32_t weapon = (isAttacker ? step->defenersWeapon_ID : step->attackersWeapon_ID).at(0);
          const auto by = row(server->world.tables().WeaponDSDataList, &WeaponDSData::ID, weapon);
          ASSERT_TRUE(by);
          // There is one entry for each hit. A weapon with AttackTime 2 and HitTime 3 gives 6
          // entries, and their sum is the final change.
          EXPECT_EQ(change->hpChanges.size(), static_cast<size_t>(by->AttackTime * by->HitTime));
          EXPECT_EQ(change->hitFlags.size(), change->hpChanges.size());
          EXPECT_EQ(std::accumulate(change->hpChanges.begin(), change->hpChanges.end(), 0),
                    change->finalHpChanges);
        }
      }
    }
    result = reply.battleResult;
  }
  EXPECT_EQ(result, 1);
  const auto stored = client->ask<BattleResult>(RequestBattleReplay{battle.BattleServerResultUID});
  EXPECT_EQ(stored.battleResult, 1);
  EXPECT_EQ(stored.battleTurnInfos.size(), turns);
  // Counting down the steps that were seen leaves 0 if the stored battle holds exactly as many.
  for (const auto& turn : stored.battleTurnInfos) steps -= turn->battleStpes.size();
  EXPECT_EQ(steps, 0U);
}

// Each unit comes closer by itself until it can strike.
TEST_F(SyncBattles, TheServerDecidesForWhomeverItIsAskedTo) {
  const BattleResult battle = start(100);
  const auto reply = order({.battleUnitID = 1, .giveup = -1});
  EXPECT_EQ(reply.battleResult, 0);
  const BattleStepData& step = *reply.nextTurnInfo.at(0)->battleStpes.at(0);
  EXPECT_EQ(step.battleUnitID, 1);
  const BattleUnitData& unit = *battle.unitList.at(0);
  // The unit list dates from the start of the battle, so it still has the position before the
  // move.
  EXPECT_TRUE(step.targetUnitID != 0 || step.moveto_pos_x != unit.pos_x || step.moveto_pos_y != unit.pos_y);
}

TEST_F(SyncBattles, WhatBreaksTheRulesIsRefused) {
  EXPECT_EQ(refusal({.battleUnitID = 1}), ErrorCode::SYNC_BATTLE_FAIL_NO_BATTLE);
  const BattleResult battle = start(100);
  const int32_t enemy = battle.unitList.back()->battleUnitID;
  // The commands run one after another against the same battle, so none of them may change it. The
  // last one names a real enemy, but he is out of reach from where the battle begins.
  const struct {
    Command command;
    int32_t code;
  } cases[]{
      {{.battleUnitID = enemy, .targetUnitID = -1}, ErrorCode::SYNC_BATTLE_FAIL_UNIT_INVAILD},
      {{.battleUnitID = 1, .movePath = {5}, .targetUnitID = -1}, ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD},
      {{.battleUnitID = 1, .movePath = {-7}, .targetUnitID = -1}, ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD},
      {{.battleUnitID = 1, .weaponIndex = 9, .targetUnitID = enemy},
       ErrorCode::SYNC_BATTLE_FAIL_NO_THIS_WEAPON},
      {{.battleUnitID = 1, .targetUnitID = enemy}, ErrorCode::SYNC_BATTLE_FAIL_WEAPON_NOT_IN_RANGE},
  };
  for (const auto& [command, code] : cases) EXPECT_EQ(refusal(command), code);
  order({.battleUnitID = 1, .targetUnitID = -1});  // it is still its turn
}

TEST_F(SyncBattles, NobodyGoesFartherThanHisStatusesMayAllow) {
  // The first robot has five points. It stands on (4, 0), and the row below is plain.
  const int32_t within = 12 + 8, beyond = 12 + 9, acrossTheMap = 8 * 12 + 8;
  const auto move = [&](int32_t tile) {
    // The path names just the start and the destination, so the server has to judge the distance
    // between them itself.
    return Command{.battleUnitID = 1, .movePath = {4, tile}, .targetUnitID = -1};
  };
  const auto go = [&](int32_t tile) {
    const auto step = order(move(tile)).nextTurnInfo.at(0)->battleStpes.at(0);
    EXPECT_EQ(step->moveto_pos_x + 12 * step->moveto_pos_y, tile);
  };
  start(100);
  // Refusals do not use up the turn, which is why the same unit can move right afterwards.
  for (const int32_t tile : {beyond, acrossTheMap})
    EXPECT_EQ(refusal(move(tile)), ErrorCode::SYNC_BATTLE_FAIL_MOVE_INVALD);
  go(within);

  // The unit has made its move, so each further part begins a new battle.
  start(100);
  // Nobody is given this status. That the tables hold one with RobotMove 1 is enough to raise the
  // limit from 5 to 6.
  server->world.change([](DSStuff& tables) {
    tables.StatusDSDataList.push_back(make<StatusDSData>({.ID = 99, .Form = 2, .RobotMove = 1}));
  });
  go(beyond);

  start(100);
  // Overwrites the row instead of adding another. Otherwise the extra point from before would
  // still allow the move, and the cheaper ground would go untested.
  server->world.change([](DSStuff& tables) {
    *tables.StatusDSDataList.back() = {.ID = 99, .Form = 1, .LandID = "1", .LandMoveConsume = "-1"};
  });
  go(beyond);
}

TEST_F(SyncBattles, PilotsFightAsThePlayerHasChosen) {
  Player& player = client->session->changePlayer();
  const int32_t choices[] = {3, 0, 1};
  // The choice goes by teamIndex, not by the order of the list, and team 1 is the one that start()
  // sends out.
  for (const auto& place : player.teams)
    if (place->teamNumber == 1 && place->teamIndex < 3) place->AIType = choices[place->teamIndex];
  const auto units = start(100).unitList;
  const auto& pilots = server->world.tables().PilotDSDataList;
  const auto known = [&](size_t unit) { return row(pilots, &PilotDSData::ID, units.at(unit)->pilot_ID); };
  EXPECT_EQ(units[0]->AI_type, known(0)->AI03Type);
  EXPECT_EQ(units[1]->AI_type, known(1)->AI01Type) << "without a choice the first";
  // The third pilot gets 10 although 1 was chosen for her place.
  EXPECT_EQ(units[2]->AI_type, 10) << "she heals";
}

TEST_F(SyncBattles, ABattleIsOfferedAgainUntilItIsGivenUp) {
  const int64_t number = start(100).BattleServerResultUID;
  order({.battleUnitID = 1, .movePath = {16}, .targetUnitID = -1});
  // What is saved here is all that the next server knows of the battle, including the one step
  // made.
  server->save();
  const auto records = open();
  const auto offer = std::ranges::find(records, "CB_LoginSyncBattle", &WireRecord::name);
  ASSERT_NE(offer, records.end());
  const auto battle = read<ResponseStartSyncBattle>(*offer).result;
  EXPECT_EQ(battle->BattleServerResultUID, number);
  EXPECT_EQ(battle->battleTurnInfos.at(0)->battleStpes.size(), 1U);
  EXPECT_TRUE(client->ask<ResponseStartSyncBattle>(RequestSyncBattleData()).result);

  // Giving up ends the battle with result 2. After that there is none to command, and the next
  // battle gets the following number.
  EXPECT_EQ(order({.giveup = 1}).battleResult, 2);
  EXPECT_EQ(refusal({.battleUnitID = 2}), ErrorCode::SYNC_BATTLE_FAIL_NO_BATTLE);
  EXPECT_EQ(start(100).BattleServerResultUID, number + 1);
}

// Clients keep what they have watched by its number, also beyond the life of a server.
TEST_F(SyncBattles, ANewServerCallsNoBattleLikeAnOldOne) {
  engine::DateTime now = engine::utcNow();
  const auto begin = [&] {
    server->utcNow = [&now] { return now; };
    return start(100).BattleServerResultUID;
  };
  const int64_t former = begin();
  // Without its folder the new server cannot know which numbers were given out. The clock, one
  // second later, is what remains to make the new number larger.
  std::filesystem::remove_all(folder);
  open();
  now = now + engine::TimeSpan(0, 0, 1);
  EXPECT_GT(begin(), former);
}

}  // namespace
}  // namespace devserver
