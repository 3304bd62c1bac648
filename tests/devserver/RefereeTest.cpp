// The referee as the server's answers meet it: it may be slow, killed, or missing.
#include "battle/sync/dev/testBattles.h"
#include "devserver/Duel.h"
#include "devserver/arena.h"
#include "engine/fields/json.h"
#include "rules/ArenaCommon.h"
#include "tests/devserver/fixture.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/parts.h"
#include "wire/player/session.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

namespace devserver {
namespace {

using Order = RequestSyncBattleSendCommand;
using News = ResponseSyncBattleSendCommand;

// Of this program. False when there is none.
bool killReferee() {
  // The first four fields of a process's stat are its id, its name in brackets, its state and its
  // parent's id. Where there is no such file, or the process has just ended, the defaults remain
  // and match nothing.
  const auto read = [](const std::filesystem::path& process) {
    struct {
      int32_t id = 0, parent = 0;
      std::string name{}, state{};
    } found;
    std::ifstream(process / "stat") >> found.id >> found.name >> found.state >> found.parent;
    return found;
  };
  for (const auto& entry : std::filesystem::directory_iterator("/proc")) {
    const auto process = read(entry);
    // Only a child of this process counts, so that a referee of another test run is spared. One in
    // state Z is dead already and merely not yet collected.
    if (process.name != "(referee)" || process.parent != getpid() || process.state == "Z") continue;
    // The signal does not work at once. The loop waits for state Z, which lasts until this
    // program, as the parent, collects the child; so the referee is surely dead on return.
    kill(process.id, SIGKILL);
    while (read(entry).state != "Z") std::this_thread::yield();
    return true;
  }
  return false;
}

// Two players on a server with a fixed seed, so that what is drawn repeats from run to run. A test
// begins a battle with start, orders the unit that due names, and takes referee.isAwaited away
// where the server is to go on while the referee works; the answers then come only through the
// polls in await.
struct RefereeOfTheServer : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server}, other{server};

  RefereeOfTheServer() {
    server.luck.seed(7);
    for (const auto& [each, name] : {std::pair{&client, "a device"}, {&other, "another"}}) logIn(*each, name);
  }
  static void logIn(TinyClient& each, const std::string& name) {
    // The password lets a second TinyClient log in to the same account later, as after a lost
    // connection.
    each.send(RequestJPLogin{.password = "known", .loginName = name});
    each.receive();
  }
  void start() {
    const ReqStartStepwiseBattle request{.teamID = 1, .battleID = 1, .hpDiscount = 100};
    client.ask<ResponseStartSyncBattle>(JSONPacket{"RequestDStartSyncBattle", engine::toJson(request)});
  }
  // There must be a battle going on. This is the server's own record, so changes to its units
  // count in the battle.
  const BattleResult& battle() const {
    return *server.battles.running(client.session->player().id())->battle;
  }
  // The first in the turn's order who is still alive and has made no step in it. With the order 1,
  // 4, 2, a step by 1 and 4 fallen, it is 2. Somebody must be left, as the result is dereferenced
  // unchecked; so it is asked only while the battle is undecided.
  int16_t due() const {
    const SyncBattle now(server.world.tables(), battle());
    const BattleTurnInfo& turn = *battle().battleTurnInfos.back();
    return *std::ranges::find_if(turn.battleUnitOrderID, [&](int16_t id) {
      return now.hpOf(id) > 0 && std::ranges::none_of(turn.battleStpes, [=](const auto& step) {
               return step->battleUnitID == id;
             });
    });
  }
  std::vector<std::string> hear(TinyClient& each) {
    std::vector<std::string> names;
    for (const WireRecord& record : each.receive()) names.push_back(record.name);
    return names;
  }
  // Until the referee has spoken.
  std::vector<std::string> await(TinyClient& each) {
    // Never returns if no answer is on its way. The short sleep leaves the referee time to work
    // between two polls.
    for (;;) {
      server.poll();
      if (auto names = hear(each); !names.empty()) return names;
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
};

// All that counts lies in the record: who takes it up goes on as the one would have who has played it.
TEST_F(RefereeOfTheServer, ItMayBeKilledBeforeEachOrder) {
  std::string courses[2];
  for (const bool isKilled : {false, true}) {
    // The same seed before both battles, so that the killing is the only difference between them.
    server.luck.seed(7);
    start();
    for (int orders = 0; orders < 6; ++orders) {
      if (isKilled) killReferee();
      // A result of 0 means undecided, which due needs for the next order.
      ASSERT_EQ(client.ask<News>(Order{.battleUnitID = due(), .giveup = -1}).battleResult, 0);
    }
    for (const auto& turn : battle().battleTurnInfos) courses[isKilled] += engine::toJson(*turn);
  }
  EXPECT_EQ(courses[0], courses[1]);
}

TEST_F(RefereeOfTheServer, WhileItWorksOthersAreAnswered) {
  start();
  server.referee.isAwaited = false;
  killReferee();  // so that it takes its time
  client.send(Order{.battleUnitID = 1, .giveup = -1});
  client.send(RequestSyncBattleData());
  // The second request waits behind the order, and both are answered in the order in which they
  // were sent.
  EXPECT_TRUE(hear(client).empty());
  other.ask<ResponseSyncTime>(RequestSyncTime());

  // He has lost the connection, and is told what came out.
  TinyClient again(server);
  again.send(RequestJPLogin{.password = "known", .loginName = "a device"});
  // The login to the same account has to wait as well, since the battle it offers is just being
  // changed.
  EXPECT_TRUE(hear(again).empty());
  EXPECT_THAT(await(client),
              testing::ElementsAre("ResponseSyncBattleSendCommand", "ResponseStartSyncBattle"));
  ResponseStartSyncBattle offered;
  for (const WireRecord& record : again.receive())
    if (record.name == "CB_LoginSyncBattle") decode(record.body, offered);
  ASSERT_TRUE(offered.result);
  // The one step is that of the order given before the connection was lost.
  EXPECT_EQ(offered.result->battleTurnInfos.at(0)->battleStpes.size(), 1u);
}

TEST_F(RefereeOfTheServer, ItIsStartedAgainWhenItEndsAtWork) {
  start();
  // Makes sure that a referee is running before the next order is sent, so that the kill meets it
  // at work.
  client.ask<News>(Order{.battleUnitID = 1, .giveup = -1});
  server.referee.isAwaited = false;
  client.send(Order{.battleUnitID = 2, .giveup = -1});
  EXPECT_TRUE(killReferee());
  EXPECT_EQ(await(client).front(), "ResponseSyncBattleSendCommand");
}

// A fight whose answer is lost is neither fought nor paid for twice.
TEST_F(RefereeOfTheServer, AFightGoesOnWithoutItsPlayer) {
  server.referee.isAwaited = false;
  Player& player = client.session->changePlayer();
  joinArena(server, player.id());
  const int32_t fights = player.account->PvpAP;
  const RequestPvpFight request{.acctID = ladderOf(server).at(99)};
  client.send(request);
  // The connection ends before the referee has answered, so nobody is there to hear the result.
  client.session->close();
  TinyClient again(server);
  again.send(RequestJPLogin{.password = "known", .loginName = "a device"});
  await(again);
  // The same request once more: it must bring the result of the first fight, with one point paid
  // and one record kept.
  again.send(request);
  const auto names = await(again);
  EXPECT_EQ(std::ranges::count(names, "ResponsePvpFightResult"), 1);
  EXPECT_EQ(player.account->PvpAP, fights - 1);
  EXPECT_EQ(server.accounts.commons().arena->records.size(), 1u);
}

TEST_F(RefereeOfTheServer, WithoutOneNobodyLosesAnything) {
  start();
  server.referee.program = "/bin/false";
  // The whole record as text, so that any trace of the failed order would show.
  const std::string before = engine::toJson(battle());
  EXPECT_EQ(client.ask<ErrorCodeData>(Order{.battleUnitID = 1, .giveup = -1}).description,
            "The referee is not there. Please try again later.");
  EXPECT_EQ(engine::toJson(battle()), before);

  Player& player = client.session->changePlayer();
  joinArena(server, player.id());
  const int32_t fights = player.account->PvpAP;
  client.ask<ErrorCodeData>(RequestPvpFight{.acctID = ladderOf(server).at(99)});
  EXPECT_EQ(player.account->PvpAP, fights);

  // With the referee back, the very order that failed goes through.
  server.referee.program = engine::programFolder() + "/referee";
  client.ask<News>(Order{.battleUnitID = 1, .giveup = -1});
}

// Whoever falls to an attack does not strike back, though that was drawn, too.
TEST_F(RefereeOfTheServer, WhoeverIsDueIsAliveForServerAndReferee) {
  constexpr int32_t strikesBack = 2;  // a weapon
  int orders = 0;
  for (int fights = 0; fights < 6; ++fights) {
    start();
    for (const auto& unit : battle().unitList) {
      // Little strength lets units fall early, also to a blow in return. The change is made before
      // the first order, from which on the referee plays by the record.
      unit->robotStartHP = 500;
      unit->weapon1ID_ID = strikesBack;
    }
    for (int32_t result = 0; result == 0; ++orders) {
      // If server and referee disagreed on who has fallen, due would name a unit that the referee
      // refuses.
      const auto reply = client.ask<News>(Order{.battleUnitID = due(), .giveup = -1});
      ASSERT_FALSE(reply.nextTurnInfo.empty());
      result = reply.battleResult;
    }
  }
  EXPECT_GT(orders, 12);
}

// Shells burst wide: whoever is grazed may stand farther off, but not he for whom they are meant.
TEST_F(RefereeOfTheServer, NobodyHitsBeyondHisReach) {
  constexpr int32_t siegeCannon = 12, bringDownTheStrong = 3;
  const auto weapon = row(server.world.tables().WeaponDSDataList, &WeaponDSData::ID, siegeCannon);
  int attacks = 0;
  for (int fights = 0; fights < 24; ++fights) {
    Duel duel(server);
    // Neighbours on the ladder meet: 0 and 1, then 1 and 2, up to 23 and 24.
    for (const int32_t rank : {fights, fights + 1})
      duel.enter(*server.anybody(ladderOf(server).at(static_cast<size_t>(rank))), ArenaCommon::ARENA_TEAM_NO);
    const Ptr<BattleResult> played = duel.battle();
    std::map<int32_t, std::pair<int, int>> places;
    for (const auto& unit : played->unitList) {
      unit->AI_type = bringDownTheStrong;
      unit->weapon1ID_ID = siegeCannon;
      // With no other weapon, each attack must keep to the range of this one.
      unit->weapon2ID_ID = unit->weapon3ID_ID = 0;
      places[unit->battleUnitID] = {unit->pos_x, unit->pos_y};
    }
    playOut(server, played);
    for (const auto& turn : played->battleTurnInfos)
      for (const auto& step : turn->battleStpes) {
        // A unit moves before it attacks, so its new place is noted first. The target stands where
        // its own last step has left it, which is why the steps are followed in order.
        const auto [x, y] = places[step->battleUnitID] = {step->moveto_pos_x, step->moveto_pos_y};
        if (step->targetUnitID == 0) continue;
        const auto [targetX, targetY] = places.at(step->targetUnitID);
        // Counted in steps along the grid: from (2, 3) to (5, 1) it is 3 + 2 = 5.
        const int distance = std::abs(x - targetX) + std::abs(y - targetY);
        EXPECT_GE(distance, weapon->MinRange);
        EXPECT_LE(distance, weapon->MaxRange);
        ++attacks;
      }
  }
  // Without attacks the checks above would pass without having tested anything.
  EXPECT_GT(attacks, 50);
}

// Some weapons are not ready in the first turns.
TEST_F(RefereeOfTheServer, ItRefusesWhatTheGameWouldNotAllow) {
  server.world.change([](DSStuff& tables) {
    for (const auto& weapon : tables.WeaponDSDataList) {
      // No weapon is ready at the start. The wide range leaves distance out of it, so that this is
      // the only reason to refuse the attack.
      weapon->CDTime = 3;
      weapon->MinRange = 1;
      weapon->MaxRange = 20;
      weapon->AttackRangeType = 0;
    }
  });
  start();
  const Order attack{.battleUnitID = 1, .targetUnitID = battle().unitList.back()->battleUnitID};
  EXPECT_EQ(client.ask<ErrorCodeData>(attack).code, ErrorCode::SYNC_BATTLE_FAIL_WEAPON_CANNOT_USE);
  client.ask<News>(Order{.battleUnitID = 1, .targetUnitID = -1});  // it is still its turn
}

}  // namespace
}  // namespace devserver
