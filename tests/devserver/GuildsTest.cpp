// What the server tells players about guilds, and what it lets them do there.
#include "devserver/Guilds.h"
#include "rules/GuildCommon.h"
#include "tests/devserver/fixture.h"
#include "wire/master/places.h"
#include "wire/player/session.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace devserver {
namespace {

using GuildAction = GuildProtocol::GuildAction;

// Two players of level 12 meet the guilds of the world and those that they found themselves.
// Requests go out through act and its shorter forms found and apply, which return the number of
// the result, and tests then look at the guild as the server holds it. The server's clock reads
// now, which tests move directly or through pass. The clients are pointers because they may log in
// only after the clock and the greeting have been set.
struct GuildsOnServer : testing::Test {
  engine::DateTime now{2026, 5, 4, 12};
  Server server{{.world = worldFolder}};
  std::unique_ptr<TinyClient> anna, boris;

  GuildsOnServer() {
    server.utcNow = [this] { return now; };
    // Has to be set before the logins below, as it is what gives a new account its level. Founding
    // a guild takes 10.
    server.accounts.greet = [](Player& player) { player.account->LV = 12; };
    anna = logIn("anna");
    boris = logIn("boris");
  }
  // The same name opens the same account again, thanks to the fixed password. What the login
  // brings is left unread, so a test can look at it or has to receive it first.
  std::unique_ptr<TinyClient> logIn(const std::string& name) {
    auto client = std::make_unique<TinyClient>(server);
    client->send(RequestJPLogin{.password = "secret", .loginName = name});
    client->session->changePlayer().account->nickName = name;
    return client;
  }
  static int32_t act(TinyClient& client, std::string_view reply, const RequestGuildAction& request) {
    return client.ask<GuildDataSync>(request, reply).result;
  }
  // The default of 0 lets applicants in at once. ENUM_APPROVAL_REQUIRE makes them wait.
  int32_t found(TinyClient& client, const std::string& name, int32_t approval = 0) {
    return act(
        client, "CB_CreateNewGuild",
        {.actionType = GuildAction::CreateNewGuild, .guildName = name, .memberRecruitmentPolicy = approval});
  }
  int32_t apply(TinyClient& client, const std::string& guild) {
    return act(client, "CB_ApplyForGuild", {.actionType = GuildAction::ApplyForGuild, .guildName = guild});
  }
  // Polls after each second, unlike one long jump, so that what one poll sets going can fall due
  // in a later one.
  void pass(int seconds) {
    for (; seconds > 0; --seconds) {
      now = now + engine::TimeSpan(0, 0, 1);
      server.poll();
    }
  }
  static int64_t idOf(TinyClient& client) { return client.session->player().id(); }
};

TEST_F(GuildsOnServer, WhoeverFitsFoundsOne) {
  using Result = GuildProtocol::CreateGuildResultEnum;
  anna->session->changePlayer().account->LV = 9;
  EXPECT_EQ(found(*anna, "Ash"), int32_t(Result::ENUM_FAILED_TO_MEET_MIN_LV));
  anna->session->changePlayer().account->LV = 10;
  // The order matters: the refused names must leave anna without a guild, and "Second" fails only
  // because the name before it succeeded. The spaces around that one are cut off, as the lookup by
  // "Ärmel" below shows.
  const std::pair<const char*, Result> cases[]{{" ", Result::ENUM_INVALID_NAME},
                                               {"Seven77", Result::ENUM_INVALID_NAME},
                                               {"gatewatch", Result::ENUM_INVALID_NAME},
                                               {"Two\n2", Result::ENUM_INVALID_NAME},
                                               {"[Ash]", Result::ENUM_INVALID_NAME},
                                               {"  Ärmel ", Result::ENUM_CREATE_SUCCESS},
                                               {"Second", Result::ENUM_ALREADY_GUILD_MEMBER}};
  for (const auto& [name, result] : cases) EXPECT_EQ(found(*anna, name), int32_t(result)) << name;
  // Capitals and outer spaces make no difference, not even for the letter outside ASCII.
  EXPECT_EQ(found(*boris, " ÄRMEL"), int32_t(Result::ENUM_GUILD_NAME_DUPLICATED));
  EXPECT_EQ(personIn(*guildNamed(server, "Ärmel"), idOf(*anna))->position, GuildProtocol::ENUM_CHAIRMAN);
}

TEST_F(GuildsOnServer, AnApplicantWaitsAndMayThinkAgain) {
  // Keeps the people from answering or applying, so that only the two players act.
  server.isQuiet = true;
  found(*anna, "Ash", GuildProtocol::ENUM_APPROVAL_REQUIRE);
  // Empties what founding brought, so the CB_AddGuild found further down tells of the application.
  anna->receive();
  EXPECT_EQ(apply(*boris, "ash"), 0);
  const Ptr<Guild> guild = guildNamed(server, "Ash");
  ASSERT_TRUE(personIn(*guild, idOf(*boris)));
  EXPECT_EQ(personIn(*guild, idOf(*boris))->status, GuildProtocol::ENUM_PENDING);
  EXPECT_THAT(anna->receive(), testing::Contains(testing::Field(&WireRecord::name, "CB_AddGuild")));
  // Whoever waits at one guild cannot apply to another until he has taken the application back or
  // it has lapsed.
  EXPECT_EQ(apply(*boris, "Emberline"),
            int32_t(GuildProtocol::AddPendingMemberResultEnum::ENUM_ALREADY_IN_PENDING_LIST));
  EXPECT_EQ(act(*boris, "CB_RetreiveApplication", {.actionType = GuildAction::RetreiveApplication}), 0);
  EXPECT_FALSE(guildOf(server, idOf(*boris)));

  EXPECT_EQ(apply(*boris, "Ash"), 0);  // and nobody answers
  // Moved directly, since pass would poll 691,200 times for these eight days. By then the old
  // application no longer stands in his way, and Emberline takes him without a wait.
  now = now + engine::TimeSpan::fromDays(8);
  EXPECT_EQ(apply(*boris, "Emberline"), 0);
  EXPECT_EQ(boris->session->player().account->GuildID, guildNamed(server, "Emberline")->data->UID);
}

TEST_F(GuildsOnServer, ThePeopleLetOneInAndGreetHim) {
  EXPECT_EQ(apply(*boris, "Gatewatch"), 0);
  EXPECT_EQ(boris->session->player().account->GuildID, 0);
  // Until then he is only an applicant and his account names no guild.
  pass(6);
  EXPECT_NE(boris->session->player().account->GuildID, 0);
  // Clears the news of his admission, so the one record that follows is the greeting.
  boris->receive();
  pass(4);
  const auto news = boris->receive();
  ASSERT_EQ(news.size(), 1u);
  GuildDataSync chat;
  decode(news[0].body, chat);
  EXPECT_THAT(std::string(chat.channelMsgList.at(0)->msg), testing::HasSubstr("boris"));

  // And they come to a new guild by themselves, as its founder wished.
  found(*anna, "Ash", GuildProtocol::ENUM_APPROVAL_REQUIRE);
  // Ash requires approval, so those who come stay applicants and can be counted as such.
  pass(60);
  EXPECT_EQ(applicantsOf(*guildNamed(server, "Ash")).size(), 3u);
}

TEST_F(GuildsOnServer, GiftsRaiseBuildings) {
  using Donation = GuildProtocol::GuildDonationResult;
  using Building = GuildProtocol::GuildBuildingResult;
  server.isQuiet = true;
  found(*anna, "Ash");
  apply(*boris, "Ash");
  // The request has no fields of its own for a donation: guildID carries the money,
  // memberRecruitmentPolicy the first resource and publicRecruitMember the second. In the same
  // way, version carries the number of the building below.
  const auto donate = [&](TinyClient& client, int32_t money, int32_t c, int32_t s) {
    return client.ask<GuildDataSync>(RequestGuildAction{.actionType = GuildAction::Donate,
                                                        .guildID = money,
                                                        .memberRecruitmentPolicy = c,
                                                        .publicRecruitMember = s},
                                     "CB_Donate");
  };
  const auto raise = [&](TinyClient& client, int32_t building) {
    return Building(
        act(client, "CB_UpgradeBuilding", {.actionType = GuildAction::BuildingUpgrade, .version = building}));
  };
  Player& own = boris->session->changePlayer();
  own.account->Money = 80000;
  own.account->ResourceC = own.account->ResourceS = 2000;
  EXPECT_EQ(raise(*anna, 1), Building::Not_Enough_Resource);
  // The first asks for 2001 where he has 2000. The second he could pay out of 80,000, but it is
  // above the limit for donations. After the three refusals his money is untouched.
  EXPECT_EQ(Donation(donate(*boris, 1, 1, 2001).result), Donation::ENUM_Not_Enough_Resource);
  EXPECT_EQ(Donation(donate(*boris, 70001, 0, 0).result), Donation::ENUM_Exceed_Max_Donation);
  EXPECT_EQ(Donation(donate(*boris, -5, 0, 0).result), Donation::ENUM_Unknown_Error1);
  EXPECT_EQ(own.account->Money, 80000);
  const GuildDataSync thanks = donate(*boris, 2000, 1000, 1500);
  EXPECT_EQ(thanks.result, 0);
  // This field holds the sum of what was given: 2000 + 1000 + 1500 = 4500.
  EXPECT_EQ(thanks.targetAcctID, 4500);
  EXPECT_EQ(own.account->Money, 78000);
  EXPECT_EQ(own.account->ResourceS, 500);

  // A member may give but not build. Buildings 2 and 7 need the first one to stand before them.
  EXPECT_EQ(raise(*boris, 1), Building::Invalid_Approver);
  EXPECT_EQ(raise(*anna, 2), Building::No_Required_building);
  EXPECT_EQ(raise(*anna, 7), Building::No_Required_building);
  EXPECT_EQ(raise(*anna, 1), Building::Enum_Success);
  const Ptr<Guild> guild = guildNamed(server, "Ash");
  EXPECT_EQ(GuildCommon::getBuildingLvByID(guild->data, 1), 1);
  // Of the 1500 given, the building has used 1000.
  EXPECT_EQ(guild->data->resourceS, 500);
  // The wait after a building is tested before the cost: an hour and a second later the same
  // request fails for lack of resources instead.
  EXPECT_EQ(raise(*anna, 2), Building::CD_Time);
  now = now + engine::TimeSpan(1, 0, 1);
  EXPECT_EQ(raise(*anna, 2), Building::Not_Enough_Resource);

  // The front line, while the nations fight.
  guild->data->money = guild->data->resourceC = guild->data->resourceS = 5000;
  server.war.campaign.stage = Campaign::Stage::None;
  EXPECT_EQ(raise(*anna, 7), Building::Not_WorldWar_Stage);
  server.war.campaign.stage = Campaign::Stage::WarPeriod;
  EXPECT_EQ(raise(*anna, 7), Building::Enum_Success);
  EXPECT_EQ(GuildCommon::getBuildingLvByID(guild->data, 7), 1);
  EXPECT_EQ(GuildCommon::getBuildingLvByID(guild->data, 1), 1);
}

TEST_F(GuildsOnServer, FightForTheNationOfTheirChairman) {
  found(*anna, "Ash");
  anna->receive();
  // She chooses after founding, so the country in the list has to follow her choice and cannot be
  // one fixed at the start.
  server.war.campaign.choose(anna->session->player().id(), NationWarCommon::USH);
  const auto list = boris->ask<GuildDataSync>(
      RequestGuildAction{.actionType = GuildAction::SearchGuildByName, .guildName = "Ash"},
      "CB_RequestGuildsList");
  EXPECT_EQ(list.guildInfoList.at(0)->country, NationWarCommon::USH);
}

// Nobody had looked at his application when the server was killed.
TEST_F(GuildsOnServer, OutliveTheServerWithAllThatIsGoingOn) {
  const std::string folder = testing::TempDir() + "guilds";
  // Removes what an earlier run may have saved; otherwise the first server would start with his
  // application already in place.
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  // Two servers use the folder one after the other. The first is destroyed at continue, before the
  // second one reads what it saved.
  for (const bool isFirst : {true, false}) {
    Server again({.world = worldFolder, .data = folder});
    again.utcNow = [this] { return now; };
    again.startAt(12);
    TinyClient client(again);
    client.send(RequestJPLogin{.password = "secret", .loginName = "boris"});
    if (isFirst) {
      EXPECT_EQ(apply(client, "Gatewatch"), 0);
      again.save();
      continue;
    }
    // The world's own guilds must not be added a second time to those that were loaded.
    EXPECT_EQ(again.accounts.commons().guilds->guilds.size(), 2u);
    // Nothing is sent any more: the answer that was due before the restart comes with a single
    // poll.
    now = now + engine::TimeSpan(0, 0, 6);
    again.poll();
    EXPECT_EQ(guildOf(again, idOf(client))->data->guildName, "Gatewatch");
    EXPECT_NE(client.session->player().account->GuildID, 0);
  }
}

// His client may still hold a guild that is no more, or that he has been removed from.
TEST_F(GuildsOnServer, ALoginBringsWhatIsTrueNow) {
  server.isQuiet = true;
  found(*anna, "Ash");
  apply(*boris, "Ash");
  const Ptr<Guild> guild = guildNamed(server, "Ash");
  say(server, *guild, "anna", "hello");
  // Logs in anew and keeps the guild and the chat it is told of. Both stay empty if no such record
  // comes.
  const auto newsOf = [&] {
    GuildDataSync rows, chat;
    const auto client = logIn("boris");
    for (const WireRecord& record : client->receive()) {
      if (record.name == "CB_AddGuild") decode(record.body, rows);
      if (record.name == "CB_GuildChannelMsg") decode(record.body, chat);
    }
    return std::pair(rows, chat.channelMsgList.size());
  };
  auto [rows, lines] = newsOf();
  ASSERT_EQ(rows.guildInfoList.size(), 1u);
  // His own row comes first, ahead of the chairman's.
  EXPECT_EQ(rows.guildMemberInfoList.at(0)->acctID, idOf(*boris));
  EXPECT_EQ(lines, 1u);
  dissolve(server, guild);
  std::tie(rows, lines) = newsOf();
  EXPECT_TRUE(rows.guildInfoList.empty());
  // The login names the dissolved guild by its UID, without a row for it, so that a client that
  // still holds it can tell it is gone.
  EXPECT_THAT(rows.guildUIDList, testing::Contains(guild->data->UID));
  EXPECT_EQ(lines, 0u);
}

}  // namespace
}  // namespace devserver
