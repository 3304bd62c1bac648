// Nations, bookings and weeks of the war, as the server keeps them.
#include "devserver/Guilds.h"
#include "devserver/war/War.h"
#include "engine/text/deviceTime.h"
#include "home/HomeMenu.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/rankings.h"
#include "wire/battle/war.h"
#include "wire/player/guild.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using Rules = NationWarCommon;

// Drives the campaign directly, and uses clients where it matters what a player is told. Time
// stands still unless a test moves it.
struct CampaignOfTheServer : testing::Test {
  Server server{{.world = worldFolder}};
  engine::DateTime now = engine::utcNow();
  Campaign& campaign = server.war.campaign;
  // Made in the constructor's body, after the server has got the fixture's clock.
  std::unique_ptr<TinyClient> client;

  CampaignOfTheServer() {
    server.utcNow = [this] { return now; };
    server.isQuiet = true;
    client = logIn("a device");
  }
  std::unique_ptr<TinyClient> logIn(const char* name) {
    auto made = std::make_unique<TinyClient>(server);
    made->ask<AccountData>(RequestJPLogin{.loginName = name});
    return made;
  }
  static int64_t id(const TinyClient& who) { return who.session->player().id(); }
  // Moves on minute by minute until the war itself changes the session, so a test needs no
  // knowledge of how long one lasts. The number is copied first, because the war changes it in
  // place or with its result.
  void nextSession() {
    const int32_t current = wars().result->instance;
    while (wars().result->instance == current) {
      now = now + engine::TimeSpan(0, 1, 0);
      server.war.advance(now);
    }
  }
  // Gives access for changes, so a test can write a state of the war that would take days to
  // reach.
  Wars& wars() { return *server.accounts.changeCommons().wars; }
};

TEST_F(CampaignOfTheServer, WhoeverHasBookedFightsInThatSession) {
  using Booking = Campaign::Booking;
  EXPECT_EQ(campaign.book(id(*client), 2), Booking::Country_Not_Chosen);
  EXPECT_EQ(campaign.choose(id(*client), Rules::USH), Campaign::Choice::Success);
  EXPECT_EQ(campaign.choose(id(*client), Rules::PKU), Campaign::Choice::CountryAlreadyChosen);
  // The sessions of a day are 1 to 3.
  EXPECT_EQ(campaign.book(id(*client), 4), Booking::Invalid_Session);
  EXPECT_EQ(campaign.book(id(*client), 2), Booking::Success);
  EXPECT_EQ(campaign.book(id(*client), 2), Booking::SessionAlreadyChosen);
  EXPECT_EQ(campaign.book(id(*client), 3), Booking::Success) << "he may change his mind";
  EXPECT_EQ(campaign.book(id(*client), 2), Booking::Success);
  // The booking is for the second session, and the first is still running.
  EXPECT_FALSE(campaign.isBooked(id(*client)));
  nextSession();
  EXPECT_TRUE(campaign.isBooked(id(*client)));
  EXPECT_EQ(campaign.book(id(*client), 3), Booking::SessionAlreadyChosen) << "but not in the middle of it";
  EXPECT_EQ(server.war.enlist(client->session->player())->info->country, Rules::USH);
  // The third session begins. The booking was for the second one and is used up.
  nextSession();
  EXPECT_FALSE(campaign.isBooked(id(*client)));
  // Today's second session is over, so the same number can be booked anew.
  EXPECT_EQ(campaign.book(id(*client), 2), Booking::Success) << "of the next day";
}

TEST_F(CampaignOfTheServer, AGuildFollowsItsChairman) {
  const auto member = logIn("another device");
  const auto guild = found(server, {.guildName = "Ours"}, id(*client));
  // The guild has no nation yet. An ordinary member can neither choose one for it nor book a
  // session.
  setPerson(server, *guild, id(*member), GuildProtocol::ENUM_MEMBER, GuildProtocol::ENUM_ORDINARY_MEMBER);
  EXPECT_EQ(campaign.choose(id(*member), Rules::PKU), Campaign::Choice::Not_Chairman);
  campaign.choose(id(*client), Rules::USH);
  EXPECT_EQ(campaign.book(id(*member), 1), Campaign::Booking::Not_Chairman);
  // The session that is running right now can be booked too, and the booking holds at once for the
  // whole guild.
  campaign.book(id(*client), campaign.sessionOfDay());
  EXPECT_EQ(campaign.nationOf(id(*member)), Rules::USH);
  EXPECT_TRUE(campaign.isBooked(id(*member)));

  const auto late = logIn("a late device");
  // Empties the queue, so that what is heard below comes from joining the guild.
  late->receive();
  setPerson(server, *guild, id(*late), GuildProtocol::ENUM_MEMBER);
  int32_t heard = 0;
  for (const WireRecord& record : late->receive())
    if (WarParticipantList news; record.name == "WarParticipantList")
      decode(record.body, news), heard = news.country;
  EXPECT_EQ(heard, Rules::USH) << "from the day on which he joins";

  // For an appointment, the field version carries the new post. The client gives up the chair to
  // the member with it.
  const RequestGuildAction step{.actionType = GuildProtocol::Appointment,
                                .acctID = id(*member),
                                .version = GuildProtocol::ENUM_CHAIRMAN};
  EXPECT_EQ(client->ask<GuildDataSync>(step, "CB_AssignNewPost").result, 0);
  EXPECT_EQ(campaign.nationOf(id(*late)), Rules::USH) << "under the next chairman, too";
  // The former chairman is an ordinary member now, and keeps the booking he made for all.
  EXPECT_TRUE(campaign.isBooked(id(*client)));
}

// The front moves with each session, and the week's winner keeps it. Then rank prizes lie in the mail.
TEST_F(CampaignOfTheServer, AWeekEndsWithANewFrontAndPrizes) {
  campaign.choose(id(*client), Rules::PKU);
  // Both are read in advance, because the end of the week moves the front.
  const int32_t front = campaign.front(), back = campaign.back();
  wars().result->winner = Rules::PKU;
  campaign.endSession();
  EXPECT_EQ(wars().cells, 3);
  campaign.score(id(*client), 100'000);
  // Sessions count from 0, so this is the last one of the week, and ending it ends the week as
  // well.
  wars().result->instance = Campaign::sessionsOfWeek - 1;
  campaign.endSession();
  EXPECT_EQ(wars().week->currentWeek, 2);
  EXPECT_NE(campaign.front(), front);
  EXPECT_EQ(wars().formerWeek->frontierWinner, Rules::PKU);
  // The land at the front goes to the winner of the week.
  EXPECT_THAT(wars().lands->PKULandList, testing::Contains(front));
  EXPECT_THAT(wars().lands->PKULandList, testing::Contains(back)) << "expeditions take no land";
  const Player& player = client->session->player();
  // Stops the test here if there is no letter, since the next line reads the last one.
  ASSERT_FALSE(player.mail.empty());
  EXPECT_EQ(player.mail.back()->title, "Rank 1 in the week's war");
}

TEST_F(CampaignOfTheServer, RankingsHaveTheWorldsPeopleAndThePlayer) {
  campaign.choose(id(*client), Rules::PKU);
  // Far enough ahead of the world's people to come first.
  campaign.score(id(*client), 100'000);
  const auto all = client->ask<ResponseRanking>(RequestRanking());
  const auto own = all.personalRanking;
  ASSERT_EQ(own.size(), 2u) << "in the week and in the month";
  EXPECT_EQ(own[0]->Ranking, 1);
  // The places are counted by kind; comparing the whole map also shows that no other kind is sent.
  std::map<int32_t, int> byKind;
  for (const auto& place : all.topPlayerRankList) ++byKind[place->rankType];
  EXPECT_EQ(byKind, (std::map<int32_t, int>{{1, 60}, {2, 60}, {3, 30}}));
  EXPECT_EQ(all.topGuildRankList.size(), 4u);
}

}  // namespace
// Who chooses a nation wants to know how the last week ended.
TEST_F(CampaignOfTheServer, TheLastWeekIsToldFromTheLevelOfTheChoiceOn) {
  // Takes all news out of the queue, so each call answers for the time since the last one.
  const auto isTold = [&] {
    return std::ranges::any_of(
        client->receive(), [](const WireRecord& each) { return each.name == "CB_LastWeekWorldWarResult"; });
  };
  AccountData& account = *client->session->player().account;
  // One level below the limit and the limit itself: the result is told from the limit on, and not
  // just above it.
  for (const int32_t level : {HomeMenu::LIMIT_LV - 1, HomeMenu::LIMIT_LV}) {
    account.LV = level;
    campaign.bring(*client->session);
    EXPECT_EQ(isTold(), level == HomeMenu::LIMIT_LV);
  }
  // Back below the limit, so that it is the rise which brings the news, without a call of bring.
  account.LV = 1;
  server.raisePlayers(HomeMenu::LIMIT_LV);
  EXPECT_TRUE(isTold());
}

}  // namespace devserver
