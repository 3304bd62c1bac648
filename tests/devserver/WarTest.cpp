// The nations' war as the server runs it.
#include "devserver/war/War.h"

#include "tests/devserver/fixture.h"
#include "wire/battle/replays.h"
#include "wire/battle/war.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using Result = BattlefieldCommon::StrongholdActionResult;
using testing::ElementsAre;

constexpr int32_t base = 1, nextToBase = 2, front = 4, enemyFront = 7, behindIt = 9, enemyBase = 12;

struct WarOfTheServer : testing::Test {
  std::string folder;
  std::unique_ptr<Server> server;
  engine::DateTime now = engine::utcNow();
  std::unique_ptr<TinyClient> client;
  std::string password;
  std::vector<WireRecord> heard;

  WarOfTheServer() { start(); }

  void start() {
    client.reset();
    server = std::make_unique<Server>(Server::Folders{.world = worldFolder, .data = folder});
    server->utcNow = [this] { return now; };
    server->luck.seed(1);
    logIn();
  }
  void logIn() {
    client = std::make_unique<TinyClient>(*server);
    password = client->ask<AccountData>(RequestJPLogin{.password = password, .loginName = "a device"}).password;
  }
  void pass(int64_t seconds) {
    now = now + engine::TimeSpan(0, 0, static_cast<int>(seconds));
    server->poll();
  }
  void reachBattle() {
    pass(War::freeze);
    send(6);
  }

  // Without an answer.
  void send(int32_t action, int32_t team = 0, int32_t country = 0) {
    client->send(RequestWorldWarAction{.action = action, .teamslot = team, .country = country});
    heard = client->receive();
  }
  Result order(int32_t action, const char* reply, int32_t team, int32_t country = 0) {
    return static_cast<Result>(read<WorldWarFunctionResult>(reply, action, team, country).result);
  }
  template <class T>
  T read(std::string_view name, int32_t action, int32_t team = 0, int32_t country = 0) {
    send(action, team, country);
    return last<T>(name);
  }
  template <class T>
  T last(std::string_view name = engine::recordType<T>().name) const {
    T found;
    bool isThere = false;
    for (const WireRecord& record : heard)
      if (record.name == name) decode(record.body, found = {}), isThere = true;
    EXPECT_TRUE(isThere) << name;
    return found;
  }

  Result attack(int32_t team) { return order(3, "CB_StartStrongHoldBattle", team); }
  Result move(int32_t team, int32_t area) { return order(5, "CB_StartMoving", team, area); }
  Result deploy(int32_t team, int32_t area) {
    EXPECT_EQ(order(5, "CB_TeamPlacementCostQuery", team, area), static_cast<Result>(50));
    return move(team, area);
  }
  Result repair(int32_t team, bool withKit) { return order(11, "CB_InstantRepair", team, withKit); }

  const Wars& wars() const { return *server->accounts.commons().wars; }
  Player& player() const { return client->session->changePlayer(); }
  StrongholdTeamData& team(int32_t slot) const {
    return *row(server->war.enlist(player())->teams, &StrongholdTeamData::teamslot, slot);
  }
};

TEST_F(WarOfTheServer, APlayerDeploysMovesFightsIsBeatenAndRepairs) {
  server->isQuiet = true;
  EXPECT_EQ(move(1, base), Result::Freeze_Time_ActionHold);
  reachBattle();
  const int32_t fuel = player().account->ResourceC, ore = player().account->ResourceS;
  EXPECT_EQ(deploy(1, base), Result::Action_Complete_Success);
  EXPECT_EQ(player().account->ResourceC, fuel - 50);
  EXPECT_EQ(player().account->ResourceS, ore - 50);

  for (const int32_t area : {nextToBase, front, enemyFront}) {
    EXPECT_EQ(move(1, area), Result::Action_Complete_Success);
    EXPECT_EQ(move(1, base), Result::Team_Still_Moving);
    pass(War::marchTime);
    heard = client->receive();
    EXPECT_EQ(last<StrongholdTeamDataList>().addStrongholdTeamList[0]->areaID, area) << "he is told";
  }
  // Nobody but the garrison is there. It is no match for him at first, but wears him down.
  int fights = 0;
  for (; team(1).blood > 0; pass(War::fightTime)) {
    EXPECT_EQ(attack(1), Result::Action_Complete_Success);
    const auto result = last<ResponseSHCB_LocalAreaBattleResult>();
    EXPECT_TRUE(result.bAttacker && result.report->bIsDefenderNPC);
    EXPECT_EQ(result.bWin, team(1).blood > 0);
    EXPECT_EQ(result.pointAdded, result.bWin ? 10 : 0);
    EXPECT_EQ(result.report->remainBloodPercent, team(1).blood);
    const auto record = last<BattleRecordList>().list[0];
    EXPECT_EQ(record->type, 3);
    EXPECT_EQ(record->result, result.bWin ? 1 : 2);
    EXPECT_EQ(client->ask<BattleResult>(RequestBattleReplay{record->UID}).team1AcctID, player().id());
    EXPECT_EQ(attack(1), result.bWin ? Result::Team_Still_Fighting : Result::Team_Still_Repairing);
    ++fights;
  }
  EXPECT_GT(fights, 3);
  EXPECT_EQ(wars().strongholds[enemyFront - 1]->data->PKUPoints, 10 * (fights - 1));

  EXPECT_EQ(order(9, "CB_RepairCostQuery", 1), static_cast<Result>(100));
  EXPECT_EQ(repair(1, true), Result::Action_Complete_Success) << "new players have a kit";
  EXPECT_EQ(last<StrongholdTeamDataList>().addStrongholdTeamList[0]->blood, 100);
  EXPECT_EQ(repair(1, true), Result::Repair_Already_Finish);
  EXPECT_EQ(order(9, "CB_InstantRepair", 1), Result::Repair_Already_Finish);
  EXPECT_EQ(attack(1), Result::Action_Complete_Success);
}

}  // namespace
}  // namespace devserver
