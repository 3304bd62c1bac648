// The nations' war as the server runs it.
#include "devserver/Guilds.h"
#include "devserver/refill.h"
#include "devserver/war/War.h"
#include "engine/fields/json.h"
#include "engine/text/deviceTime.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/replays.h"
#include "wire/battle/war.h"
#include "wire/player/session.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace devserver {
namespace {

using Result = BattlefieldCommon::StrongholdActionResult;
using testing::ElementsAre;

// Areas count from 1, while the list of strongholds is indexed from 0, hence the "- 1" where an
// area is looked up there. The way to the enemy leads from 1 over 2 and 4 to 7.
constexpr int32_t base = 1, nextToBase = 2, front = 4, enemyFront = 7, behindIt = 9;

struct WarOfTheServer : testing::Test {
  std::string folder;
  std::unique_ptr<Server> server;
  engine::DateTime now = engine::utcNow();
  std::unique_ptr<TinyClient> client;
  std::string password;
  std::vector<WireRecord> heard;

  WarOfTheServer() { start(); }

  // Also serves as a restart in the middle of a test: clock, folder and password stay, while
  // server and client are made anew. The old client must go before its server does. The fixed seed
  // makes the fights repeatable.
  void start() {
    client.reset();
    server = std::make_unique<Server>(Server::Folders{.world = worldFolder, .data = folder});
    server->utcNow = [this] { return now; };
    server->luck.seed(1);
    logIn();
  }
  void logIn() {
    // A new client in place of the old one is what a player looks like after a cut. The password
    // from the first login brings him back to the same account.
    client = std::make_unique<TinyClient>(*server);
    password =
        client->ask<AccountData>(RequestJPLogin{.password = password, .loginName = "a device"}).password;
    server->war.campaign.book(player().id());
  }
  // However long the time, the server is polled once, so it has to catch up with everything that
  // fell into it.
  void pass(int64_t seconds) {
    now = now + engine::TimeSpan(0, 0, static_cast<int>(seconds));
    server->poll();
  }
  // Orders are held back during the freeze; a move before its end is answered with
  // Freeze_Time_ActionHold.
  void reachBattle() {
    pass(War::freeze);
    send(6);
  }

  void send(int32_t action, int32_t team = 0, int32_t country = 0) {
    client->send(RequestWorldWarAction{.action = action, .teamslot = team, .country = country});
    // Replaces what was heard before, so last() looks at the answer to the latest request and not
    // at older ones.
    heard = client->receive();
  }
  Result order(int32_t action, const char* reply, int32_t team, int32_t country = 0) {
    send(action, team, country);
    // The result field carries either an outcome or, in answers to a cost query, a price. That is
    // why prices are compared as static_cast<Result>(50).
    return static_cast<Result>(last<WorldWarFunctionResult>(reply).result);
  }
  template <class T>
  T last(std::string_view name = engine::recordType<T>().name) const {
    // If several records have the name, the last one counts. Each is decoded into a fresh value,
    // so that nothing of an earlier one shines through. If there is none, the test fails but goes
    // on with an empty value.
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
    // Placing a team takes the same request twice: the first is answered with the price, the
    // second agrees to it.
    EXPECT_EQ(order(5, "CB_TeamPlacementCostQuery", team, area), static_cast<Result>(50));
    return move(team, area);
  }
  // The country field doubles as the choice of payment here: 1 uses a kit, 0 does not.
  Result repair(int32_t team, bool withKit) { return order(11, "CB_InstantRepair", team, withKit); }

  const Wars& wars() const { return *server->accounts.commons().wars; }
  Player& player() const { return client->session->changePlayer(); }
  // Looks the team up anew on each call, so a test sees its present state after every order.
  StrongholdTeamData& team(int32_t slot) const {
    return *row(server->war.enlist(player())->teams, &StrongholdTeamData::teamslot, slot);
  }
};

TEST_F(WarOfTheServer, APlayerDeploysMovesFightsIsBeatenRepairsAndWins) {
  server->isQuiet = true;
  EXPECT_EQ(move(1, base), Result::Freeze_Time_ActionHold);
  reachBattle();
  refill(player(), now);
  // Read right after the refill, so that the difference below is the price of the placement alone.
  const int32_t fuel = player().account->ResourceC, ore = player().account->ResourceS;
  EXPECT_EQ(deploy(1, base), Result::Action_Complete_Success);
  EXPECT_EQ(player().account->ResourceC, fuel - 50);
  EXPECT_EQ(player().account->ResourceS, ore - 50);

  for (const int32_t area : {nextToBase, front, enemyFront}) {
    EXPECT_EQ(move(1, area), Result::Action_Complete_Success);
    EXPECT_EQ(move(1, base), Result::Team_Still_Moving);
    // The arrival is found while polling and sent unasked, so it has to be received separately
    // from the answer to the order.
    pass(War::marchTime);
    heard = client->receive();
    EXPECT_EQ(last<StrongholdTeamDataList>().addStrongholdTeamList[0]->areaID, area) << "he is told";
  }
  // Nobody but the garrison is there. It is no match for him at first, but wears him down.
  int fights = 0;
  // Each won fight costs blood, until one is lost and leaves 0. The pause after each round is
  // needed because a winner counts as fighting until it is over.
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
  // All fights but the last were won, at 10 points each: five fights would make 40.
  EXPECT_EQ(wars().strongholds[enemyFront - 1]->data->PKUPoints, 10 * (fights - 1));

  // Action 9 only asks for the price, 11 does the repair. Once the team is whole, both answer that
  // there is nothing to repair.
  EXPECT_EQ(order(9, "CB_RepairCostQuery", 1), static_cast<Result>(100));
  EXPECT_EQ(repair(1, true), Result::Action_Complete_Success) << "new players have a kit";
  EXPECT_EQ(last<StrongholdTeamDataList>().addStrongholdTeamList[0]->blood, 100);
  EXPECT_EQ(repair(1, true), Result::Repair_Already_Finish);
  EXPECT_EQ(order(9, "CB_InstantRepair", 1), Result::Repair_Already_Finish);

  while (wars().strongholds[enemyFront - 1]->data->status != WarGround::PKU) {
    if (team(1).blood == 0) repair(1, false);
    // Has to be an ASSERT: if attacks were refused, the status would never change and the loop
    // would not end.
    ASSERT_EQ(attack(1), Result::Action_Complete_Success);
    pass(War::fightTime);
  }
  EXPECT_EQ(attack(1), Result::HomeCountry_AlreadyFullPoints);
}

TEST_F(WarOfTheServer, APersonWhoseGuildHasNoNationStaysAtHome) {
  const auto isFree = [this](const Ptr<Player>& person) { return !guildOfMember(*server, person->id()); };
  // Takes somebody without a guild, so that the one founded below is the only one he belongs to.
  const int64_t joining = (*std::ranges::find_if(server->world.people(), isFree))->id();
  TinyClient other(*server);
  const AccountData chairman = other.ask<AccountData>(RequestJPLogin{.loginName = "another device"});
  found(*server, {.guildName = "Undecided"}, chairman.UID)
      ->people.push_back(make<GuildMemberData>({.acctID = joining, .status = GuildProtocol::ENUM_MEMBER}));
  // A whole round goes by, so the warriors checked are those of a war that began after the guild
  // was founded.
  pass(War::freeze + War::battle + War::rest);
  for (const auto& who : wars().warriors) EXPECT_NE(who->info->acctID, joining);
  EXPECT_EQ(wars().warriors.size(), server->world.people().size() - 1);
}

TEST_F(WarOfTheServer, OrdersThatBreakARuleAreRefused) {
  server->isQuiet = true;
  reachBattle();
  EXPECT_EQ(move(5, base), Result::Invalid_TeamNumber);
  EXPECT_EQ(move(3, base), Result::Have_No_BattleUnit);
  EXPECT_EQ(move(1, enemyFront), Result::First_Destination_ls_Not_Home_Country);
  EXPECT_EQ(move(1, 99), Result::Invalid_Route);
  EXPECT_EQ(attack(1), Result::No_Fighting_Team);

  EXPECT_EQ(order(5, "CB_TeamPlacementCostQuery", 1, front), static_cast<Result>(50));
  // The offer has lapsed after 21 seconds, so the same request counts as a new question and is
  // answered with the price again.
  pass(21);
  EXPECT_EQ(order(5, "CB_TeamPlacementCostQuery", 1, front), static_cast<Result>(50)) << "too late to agree";
  player().account->ResourceS = 20;
  // This agrees to the price just named, but 20 is less than the 50 needed. The failure uses up
  // the offer: deploy() below is told the price once more.
  EXPECT_EQ(move(1, front), Result::Not_Enough_Resource_To_TeamPlacement);
  player().account->ResourceS = 2000;
  EXPECT_EQ(deploy(1, front), Result::Action_Complete_Success);

  EXPECT_EQ(attack(1), Result::HomeCountry_AlreadyFullPoints);
  EXPECT_EQ(move(1, base), Result::Invalid_Route) << "no neighbour";
  EXPECT_EQ(move(1, enemyFront), Result::Action_Complete_Success);
  pass(War::marchTime);
  EXPECT_EQ(move(1, behindIt), Result::Cannot_Go_From_EnemyArea_To_EnemyArea);
  EXPECT_EQ(repair(1, false), Result::Repair_Already_Finish);
  EXPECT_EQ(order(7, "CB_Talk", 0), Result::Action_Complete_Success);

  // Longer than what is left of the battle, so the order comes after its end.
  pass(War::battle);
  EXPECT_EQ(move(1, front), Result::Instance_Already_Finish);
}

// The others' luck evens out what they win, but not what he does.
TEST_F(WarOfTheServer, APlayerWhoKeepsFightingTipsTheWar) {
  const auto leadOfPKU = [&](int32_t teams) {
    start();
    reachBattle();
    // The march is not waited for here; the first pause in the loop below comes before the first
    // attack.
    for (int32_t slot = 1; slot <= teams; ++slot) deploy(slot, front), move(slot, enemyFront);
    // Stops short of War::battle, so that the points are read while the same war is still on.
    for (int64_t time = War::fightTime; time < War::battle; time += War::fightTime) {
      pass(War::fightTime);
      for (int32_t slot = 1; slot <= teams; ++slot) {
        // Set anew before each round, so that the player never stops for want of resources.
        player().account->ResourceC = player().account->ResourceS = 1000;
        if (team(slot).blood == 0) repair(slot, false);
        attack(slot);
      }
    }
    return wars().result->PKUAccumPoints - wars().result->USHAccumPoints;
  };
  const int64_t without = leadOfPKU(0);
  EXPECT_LT(std::abs(without), 150);
  // Two teams that keep attacking must add more than 150 points to the lead, which is more than
  // chance alone is allowed above.
  EXPECT_GT(leadOfPKU(2), without + 150);
}

// The client drops what comes in another order.
TEST_F(WarOfTheServer, AtTheEndEverybodyHearsWhoHasWon) {
  reachBattle();
  deploy(1, front);
  pass(War::battle - 1);
  // Empties what has gathered up to the last second, so that what is received next belongs to the
  // end of the battle.
  client->receive();
  pass(1);
  heard = client->receive();
  std::vector<std::string> names;
  for (const WireRecord& record : heard) names.emplace_back(record.name);
  // What comes before the ranking does not matter. If the ranking is missing, everything is erased
  // and resize fills up with empty names, so the comparison fails in an orderly way.
  names.erase(names.begin(), std::ranges::find(names, "ResponseSHCB_Ranking"));
  names.resize(4);  // then the client leaves the map
  EXPECT_THAT(names, ElementsAre("ResponseSHCB_Ranking", "CB_MyScore", "CB_CurrentInstanceResult",
                                 "ResponseSHCB_FinishStronghold"));
  EXPECT_EQ(last<ResponseSHCB_Ranking>().acctIDList.size(), 30u);
  const auto result = last<ResponseSHCB_AddStrongholdBattleResult>("CB_CurrentInstanceResult").curResult;
  // A tie goes to nation 1.
  EXPECT_EQ(result->winner, result->PKUAccumPoints >= result->USHAccumPoints ? 1 : 2);
  EXPECT_GT(result->PKUAccumPoints, 1000);

  pass(War::rest);
  heard = client->receive();
  // The next war begins at the very moment the rest is over: its battle ends one freeze and one
  // battle from now.
  EXPECT_EQ(last<WarStageList>().warStageList[1]->expiredTime,
            now.toUnixSeconds() + War::freeze + War::battle);
  EXPECT_EQ(wars().result->instance, result->instance + 1);
}

// His client still has the map, with his team on it.
TEST_F(WarOfTheServer, WhoeverWasCutOffHearsOfTheEndWhenHeIsBack) {
  // Logs in without logIn(), because the records that come with the login are what is searched.
  const auto hearsOfAnEnd = [&] {
    client = std::make_unique<TinyClient>(*server);
    client->send(RequestJPLogin{.password = password, .loginName = "a device"});
    heard = client->receive();
    return std::ranges::any_of(heard,
                               [](const auto& r) { return r.name == "ResponseSHCB_FinishStronghold"; });
  };
  reachBattle();
  deploy(1, front);
  EXPECT_FALSE(hearsOfAnEnd());
  EXPECT_EQ(last<StrongholdTeamDataList>().addStrongholdTeamList[0]->areaID, front);
  client->session->close();
  // Several wars end in these three days, and he still has to be told when he is back.
  pass(3 * 86400);  // nobody has seen those sessions
  EXPECT_TRUE(hearsOfAnEnd());
  client->session->close();
  // The news is repeated at a login 10 seconds after he first got it, but no longer 10 seconds
  // after that.
  pass(10);
  EXPECT_TRUE(hearsOfAnEnd()) << "it may have been lost";
  pass(10);
  EXPECT_FALSE(hearsOfAnEnd());
}

TEST_F(WarOfTheServer, AnAttackWhoseAnswerWasLostIsNotFoughtTwice) {
  server->isQuiet = true;
  reachBattle();
  deploy(1, front);
  move(1, enemyFront);
  pass(War::marchTime);
  // The server carries out the attack and its answer gets lost, so the client cannot tell whether
  // it was fought.
  server->faults.push_back({.request = "RequestWorldWarAction", .kind = Fault::lose});
  send(3, 1);
  const int32_t blood = team(1).blood;
  logIn();
  EXPECT_EQ(attack(1), Result::Action_Complete_Success);
  // The repeated request gets the outcome of the first fight: the blood is unchanged and there is
  // still one record.
  EXPECT_EQ(last<ResponseSHCB_LocalAreaBattleResult>().report->remainBloodPercent, blood);
  EXPECT_EQ(wars().records.size(), 1u);

  // In auto mode the same request comes again, and after another cut it looks like one that is repeated.
  pass(War::fightTime);
  // The fight is over by now, so the same request after another login is a new attack and adds a
  // second record.
  logIn();
  EXPECT_EQ(attack(1), Result::Action_Complete_Success);
  EXPECT_EQ(wars().records.size(), 2u);
}

// What happens follows from the seed and the orders, however often the server looks and whether it was
// started anew.
TEST_F(WarOfTheServer, AWarGoesOnAfterARestartAsIfNothingHadHappened) {
  const engine::DateTime start = now;
  std::string courses[2];
  // Both runs begin at the same time with an empty folder, the same password and the same seed.
  // The local start hides the method, hence this->start().
  for (const bool isRestarted : {false, true}) {
    folder = testing::TempDir() + "/war" + std::to_string(isRestarted);
    std::filesystem::remove_all(folder);
    now = start;
    password = "known";
    this->start();
    reachBattle();
    deploy(1, front);
    deploy(2, base);
    for (int i = 0; i < 40; ++i) {
      // Both runs cover 40 times 26 seconds, but one looks twice as often, in steps of 13, and is
      // restarted five times, at i = 0, 9, 18, 27 and 36.
      pass(isRestarted ? 13 : 26);
      if (isRestarted) pass(13);
      if (isRestarted && i % 9 == 0) this->start();
    }
    // Compares the wars as whole texts, so a difference in any stored field shows.
    courses[isRestarted] = engine::toJson(*server->accounts.commons().wars);
  }
  EXPECT_EQ(courses[0], courses[1]);
}

}  // namespace
}  // namespace devserver
