// Teams that are away, as the server keeps them.
#include "devserver/Guilds.h"
#include "devserver/rewards.h"
#include "devserver/war/War.h"
#include "devserver/war/WarExpeditions.h"
#include "engine/text/deviceTime.h"
#include "rules/formulas.h"
#include "rules/war/ExpeditionCommon.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/war.h"
#include "wire/master/pilots.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using engine::Json;
using Start = ExpeditionCommon::ResponseStartExpedition;
using Stop = ExpeditionCommon::ResponseStopExpedition;
using Action = NationWarCommon::Action_type;

// One player whose teams go out on ordinary expeditions, asked for by JSON packets, and on those
// of the war, asked for by actions. The clock is made before the server and stands still until a
// test moves it on.
struct ExpeditionsOfTheServer : testing::Test {
  engine::ManualClock clock{engine::DateTime(2024, 6, 1, 12, 0, 0), "UTC"};
  Server server{{.world = worldFolder}};
  TinyClient client{server};

  ExpeditionsOfTheServer() {
    server.isQuiet = true;
    client.ask<AccountData>(RequestJPLogin{.loginName = "a device"});
    call("RequestRefreshExpedition");
  }
  Player& player() { return client.session->changePlayer(); }
  void wait(int32_t minutes) { clock.advance(engine::TimeSpan(0, minutes, 0)); }

  // Wraps a function's name and its arguments into a packet and unpacks the answer, which comes
  // back as JSON in the same kind of packet.
  Json call(const char* function, const Json& body = Json::object()) {
    const auto reply = client.ask<JSONPacket>(JSONPacket{Text(function), Text(body.write())});
    return Json::parse(std::string(reply.JSONString));
  }
  // An answer without a result becomes -1, so that it isn't taken for one of the results expected.
  Start start(int32_t expedition, int32_t team) {
    return Start(
        call("RequestStartExpedition", Json::object({{"expeditionID", expedition}, {"TeamID", team}}))
            .get("result", -1));
  }
  // Different actions share one type of answer, so the name of the reply tells which record is
  // meant.
  int32_t act(Action action, const char* reply, int64_t expedition, int32_t team = 0) {
    return client
        .ask<WorldWarFunctionResult>(
            RequestWorldWarAction{
                .action = static_cast<int32_t>(action), .teamslot = team, .expeditionID = expedition},
            reply)
        .result;
  }
};

TEST_F(ExpeditionsOfTheServer, TeamsGoWhereTheyMay) {
  // The orders build on each other. The sixth sends team 2 to expedition 1; the last two are
  // refused because of it, one for the team and one for the place.
  const struct {
    int32_t expedition, team;
    Start result;
  } orders[]{{1, 0, Start::EmptyTeam},
             {1, 3, Start::NoCanBattleUnit},
             {99, 2, Start::Expedition_Non_Available},
             {4, 2, Start::ChapterCloseTime2},
             {3, 2, Start::Cond2NoEnough},
             {1, 2, Start::Success},
             {2, 2, Start::In_Expedition},
             {1, 1, Start::Expedition_Running_By_SomeTeam}};
  for (const auto& order : orders)
    EXPECT_EQ(start(order.expedition, order.team), order.result) << order.expedition << " " << order.team;

  const int64_t uid = row(player().expeditions, &NormalExpeditionData::ExpeditionID, 1)->UID;
  const auto stop = [&] {
    return Stop(call("RequestStopExpedition", Json::object({{"uid", uid}})).get("result", -1));
  };
  EXPECT_EQ(stop(), Stop::Success);
  EXPECT_EQ(stop(), Stop::NotRunning);
  EXPECT_EQ(start(1, 2), Start::Success);
  // Expedition 1 takes two minutes. After that the team is back and can no longer be called off,
  // which is a different answer from that for a team that isn't away.
  wait(2);
  EXPECT_EQ(stop(), Stop::Finished);
}

TEST_F(ExpeditionsOfTheServer, WhatATeamBringsIsPaidOnce) {
  const int32_t money = player().account->Money;
  const auto reports = [&] { return call("RequestFinishExpedition")["allReport"].size(); };
  start(1, 2);
  // Half of the time is not enough for a report.
  wait(1);
  EXPECT_EQ(reports(), 0);
  wait(1);
  EXPECT_EQ(reports(), 1);
  // The report before has settled the expedition, so asking again finds nothing and the money
  // below has grown by 500 once.
  EXPECT_EQ(reports(), 0);
  EXPECT_EQ(player().account->Money, money + 500);
  EXPECT_EQ(start(1, 2), Start::Success) << "it can go there again";
}

// Otherwise each report would celebrate the highest level again.
TEST_F(ExpeditionsOfTheServer, ExperienceThatIsLostIsNoGain) {
  constexpr size_t leaderOfTeam2 = 4;
  const auto leader = find(player().pilots, player().teams[leaderOfTeam2]->pilotUID);
  // Sends the team out, waits for it and reads what the report says about the leader. A leader
  // missing from the report gives -1, and so differs from one who gained 0.
  const auto gain = [&] {
    start(1, 2);
    wait(2);
    return call("RequestFinishExpedition")["allReport"].items()[0]["PilotEXP"].get(
        std::to_string(leader->UID), -1);
  };
  EXPECT_EQ(gain(), 50);
  const int32_t rare = row(server.world.tables().PilotDSDataList, &PilotDSData::ID, leader->pilotID)->Rare;
  // The pilot is at his highest level and one point short of the next, which is as far as he can
  // get. The 50 points are lost, and the report has to say 0.
  leader->LV = Common::GetPilotLvLimit(rare, leader->ReinNum);
  leader->EXP = Common::GetPilotNextExp(leader->LV, rare) - 1;
  EXPECT_EQ(gain(), 0);

  Changes changes;
  player().account->LV = Common::MAX_PLAYER_LV - 1;
  // The player lacks 10 points to the highest level: of the first 50, 10 count and 40 are lost,
  // and of the next 50 none count.
  player().account->EXP = Common::GetPlayerNextExp(player().account->LV) - 10;
  EXPECT_EQ(train(player(), changes, 50), 10);
  EXPECT_EQ(train(player(), changes, 50), 0);
}

// A client that has missed an answer would take its team for away.
TEST_F(ExpeditionsOfTheServer, WhatIsOverIsToldAgain) {
  start(1, 2);
  wait(2);
  call("RequestFinishExpedition");
  // The same request as before, now with nothing to settle. The answer still lists the expedition,
  // with status 0 for a team that is at home.
  const auto now = client.ask<NormalExpeditionDataList>(JSONPacket{"RequestFinishExpedition", "{}"});
  EXPECT_EQ(now.InsList[0]->Status, 0);
  // There is no such expedition. The server names it as deleted, so that the client drops what it
  // still holds.
  const RequestWorldWarAction prize{.action = static_cast<int32_t>(Action::TakeWarExpeditionPrize),
                                    .expeditionID = 5};
  EXPECT_THAT(client.ask<ExpeditionDataList>(prize).deletedList, testing::ElementsAre(5));
}

TEST_F(ExpeditionsOfTheServer, AGuildsBuildingsHelp) {
  const auto guild = found(server, {.guildName = "Ours"}, player().id());
  // Buildings are kept as text, their numbers in one list and their levels in another.
  guild->data->mainbuildingIndexList = "3";  // 20 % less time
  guild->data->mainbuildingLvList = "3";
  guild->data->guildWarbuildingIndexList = "8";  // and as much less fuel
  guild->data->guildWarbuildingLvList = "3";
  start(2, 1);
  const auto away = row(player().expeditions, &NormalExpeditionData::ExpeditionID, 2);
  // Expedition 2 takes 120 minutes, which are 7200 seconds; 80 % of them are 5760.
  EXPECT_EQ(away->FinishTime - server.utcNow().toUnixSeconds(), 120 * 60 * 80 / 100);
  // Without the building it costs 50, as the last test shows; 80 % of that are 40.
  EXPECT_EQ(act(Action::ExpeditionCostQuery, "CB_ExpeditionCostQuery", 1, 2), 40);
}

TEST_F(ExpeditionsOfTheServer, BattlesOfTheWarAreNamedAfterWhoHoldsTheZone) {
  server.war.campaign.choose(player().id(), NationWarCommon::USH);
  act(Action::StartExpedition, "CB_StartExpedition", 1, 2);
  Wars& wars = *server.accounts.changeCommons().wars;
  // First the player's nation holds some other land and has to raid the zone, then it holds the
  // zone itself and guards it.
  for (const auto& [own, name] : {std::pair{0, "Raid the Depot"}, {Campaign::firstBack, "Guard the Depot"}}) {
    wars.lands->USHLandList = {own};
    // Ten minutes bring the next battle of the same expedition, so both names come from one team.
    wait(10);
    WarExpeditions::fightOn(server, player());
    EXPECT_EQ(wars.records.back()->BattleName, name);
  }
}

// One battle after the other, until all are fought or too many are lost.
TEST_F(ExpeditionsOfTheServer, BattlesOfTheWarComeInTime) {
  const auto begin = [&](int32_t team) {
    return WarExpeditions::Start(act(Action::StartExpedition, "CB_StartExpedition", 1, team));
  };
  const auto take = [&](int64_t uid) {
    return WarExpeditions::Prize(act(Action::TakeWarExpeditionPrize, "CB_TakeWarExpeditionPrize", uid));
  };
  EXPECT_EQ(begin(2), WarExpeditions::Start::Not_Warrior);
  server.war.campaign.choose(player().id(), NationWarCommon::USH);
  // Read after the refusal and before the start, so the difference is the price of one expedition.
  const int32_t fuel = player().account->ResourceC;
  EXPECT_EQ(begin(2), WarExpeditions::Start::Success);
  EXPECT_EQ(player().account->ResourceC, fuel - 50);
  // Team 1 is at home, but a second expedition of the war is not allowed beside the first.
  EXPECT_EQ(begin(1), WarExpeditions::Start::Max_Expedition_Count);
  player().account->LV = 10;
  EXPECT_EQ(client
                .ask<GuildDataSync>(
                    RequestGuildAction{.actionType = GuildProtocol::CreateNewGuild, .guildName = "Ours"},
                    "CB_CreateNewGuild")
                .result,
            static_cast<int32_t>(GuildProtocol::CreateGuildResultEnum::ENUM_PENDING_WAR_EXPEDITION))
      << "which might fight for the other nation";
  // A team that is away for the war cannot go on an ordinary expedition at the same time.
  EXPECT_EQ(start(1, 2), Start::In_Expedition);

  const auto away = player().warExpeditions.front();
  // Three battles, ten minutes apart. As long as one is pending, the prize is refused.
  for (int32_t left = 3; left > 0; --left) {
    EXPECT_EQ(away->pendingPVPCount, left);
    EXPECT_EQ(take(away->UID), WarExpeditions::Prize::Not_Valid_Expedition);
    wait(10);
    WarExpeditions::fightOn(server, player());
    // Too many defeats end the expedition early, with battles still pending, so the loop may stop
    // before the count reaches 0.
    if (away->finish == 1) break;
  }
  EXPECT_EQ(away->finish, 1);
  server.war.advance(server.utcNow());
  const auto& week = *server.accounts.commons().wars->week;
  // Copied before the prize is taken, since week refers to the server's own data and changes with
  // it.
  const int32_t points = week.baseUSHTotalVPoint;
  // The battles may go either way, so the test follows their outcome: two wins of three earn the
  // nation 10 points, fewer earn none. The prize can be taken in both cases, but once.
  const bool isWon = away->winCount >= 2;
  EXPECT_EQ(take(away->UID), WarExpeditions::Prize::Success);
  EXPECT_EQ(week.baseUSHTotalVPoint, points + (isWon ? 10 : 0));
  EXPECT_EQ(take(away->UID), WarExpeditions::Prize::Not_Valid_Expedition);
  EXPECT_EQ(start(1, 2), Start::Success) << "the team is free again";
}

}  // namespace
}  // namespace devserver
