// What the server does with gifts, and with the achievements that pay by them.
#include "devserver/rewards.h"
#include "tests/devserver/fixture.h"
#include "wire/master/DSStuff.h"
#include "wire/master/home.h"
#include "wire/master/stories.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using testing::ElementsAre;

// A server with one player whose mailbox starts out empty. Tests put gifts in with add, the way
// the server itself sends them, and get them out with take; claim asks for the reward of an
// achievement, which arrives as mail too. Most tests then compare the answer's number with what
// the player really has, and some replace the tables or the clock first.
struct GiftMail : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  GiftMail() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.send(RequestSyncTime());  // his first day begins
    client.receive();
    // The login and the first day may have brought mail, which would spoil the counts and the
    // positions that tests rely on.
    player().mail.clear();
  }

  Player& player() const { return client.session->changePlayer(); }
  // Ids and counts are parallel lists, here of one entry each. The UID is read from the back,
  // where a new mail is put. With days left at 0 the mail is not overdue at once.
  int64_t add(int32_t type, int32_t id, int32_t count, int days = 0) {
    const auto gift = make<GiftData>({.giftType = type, .giftIDList = {id}, .giftCountList = {count}});
    sendGift(*client.session, player(), "For you", {gift}, days);
    return player().mail.back()->UID;
  }
  MailDataSync take(std::vector<int64_t> mails) {
    return client.ask<MailDataSync>(RequestMailAction{.actionType = 3, .mailList = std::move(mails)},
                                    "CB_GiftBox");
  }
  int32_t claim(int32_t mission) {
    return client.ask<ResponseMissionGift>(RequestMissionGift{.ID = mission}).resultCode;
  }
};

TEST_F(GiftMail, AreTakenOnce) {
  const int32_t money = player().account->Money;
  const int64_t mail = add(5, 0, 300);
  // The same mail is named twice in one request. It has to pay once, so money grows by 300 and not
  // by 600.
  const MailDataSync reply = take({mail, mail});
  EXPECT_EQ(reply.result, 3);
  ASSERT_EQ(reply.giftList.size(), 1u);
  EXPECT_THAT(reply.giftList[0]->giftCountList, ElementsAre(300));
  EXPECT_EQ(player().account->Money, money + 300);
  EXPECT_TRUE(player().mail.empty());
}

TEST_F(GiftMail, StayWhenTheyCannotBeTaken) {
  const AccountData& account = *player().account;
  // Leaves room for exactly one part and for no weapon or pilot.
  player().account->robotPartsBagSize = static_cast<int32_t>(player().parts.size()) + 1;
  player().account->weaponBagSize = static_cast<int32_t>(player().weapons.size());
  player().account->pilotBagSize = static_cast<int32_t>(player().pilots.size());
  const int64_t pilot = add(2, 1005, 1), weapon = add(3, 15, 1), twoParts = add(1, 201, 2),
                part = add(1, 201, 1);
  // Nothing fits in either call, and the number tells of the mail named first: 2 for the pilot, 8
  // for the weapon.
  EXPECT_EQ(take({pilot, weapon}).result, 2);
  EXPECT_EQ(take({weapon, pilot}).result, 8);
  EXPECT_EQ(take({twoParts}).result, 8);
  // Two parts do not fit into the one free place, but the single part after them does. The bag is
  // then full, and three of the four mails remain.
  EXPECT_EQ(take({twoParts, part}).giftList.size(), 1u);  // what fits is given
  EXPECT_EQ(static_cast<int32_t>(player().parts.size()), account.robotPartsBagSize);
  EXPECT_EQ(player().mail.size(), 3u);

  const int64_t limited = add(5, 0, 1, 2);
  // The length of the list is what counts: eleven entries are too many even though they name one
  // mail.
  EXPECT_EQ(take(std::vector<int64_t>(11, limited)).result, 4);
  // The time is taken beforehand and kept by value, because a clock that asked server.utcNow would
  // call itself. 2.1 days is just past the 2 that the mail was given.
  const auto now = server.utcNow();
  server.utcNow = [now] { return now + engine::TimeSpan::fromDays(2.1); };
  EXPECT_EQ(take({limited}).result, 6);
}

TEST_F(GiftMail, PayForAchievementsThatAreDone) {
  // Missions 1 and 2 depend on the level and 3 on quests won. KeyMission = 1 makes the second wait
  // for the first.
  server.world.change([](DSStuff& tables) {
    tables.missionList = {
        make<MissionDS>({.ID = 1,
                         .Name = "Second",
                         .Type = 1,
                         .CondType = 10,
                         .CondValue = 2,
                         .RewardType = 5,
                         .RewardValue = 7}),
        make<MissionDS>({.ID = 2,
                         .Type = 1,
                         .KeyMission = 1,
                         .CondType = 10,
                         .CondValue = 1,
                         .RewardType = 5,
                         .RewardValue = 1}),
        make<MissionDS>(
            {.ID = 3, .Type = 1, .CondType = 6, .CondValue = 2, .RewardType = 5, .RewardValue = 1})};
  });
  EXPECT_EQ(claim(1), 1);
  player().account->LV = 2;
  // Level 2 would satisfy its condition of 1, so only the missing first mission holds it back.
  EXPECT_EQ(claim(2), 1);  // comes after the first
  EXPECT_EQ(claim(1), 0);
  EXPECT_EQ(claim(1), 2);
  EXPECT_EQ(claim(2), 0);
  // The mailbox was empty, so the reward claimed first is at the front. Its count is kept as text.
  EXPECT_EQ(player().mail.front()->title, "Second");
  EXPECT_EQ(player().mail.front()->giftCount, "7");

  count(*client.session, player(), questsWon);
  EXPECT_EQ(claim(3), 1);
  count(*client.session, player(), questsWon);
  EXPECT_EQ(claim(3), 0);
  // A mission that does not exist gives the same 1 as one that is not done yet.
  EXPECT_EQ(claim(99), 1);
}

TEST_F(GiftMail, DailyMissionsBeginAnewEachDayAndWeeklyOnesOnMondays) {
  const auto monday = engine::DateTime(2026, 3, 2) + engine::TimeSpan::fromDays(0.5);
  // Moves the clock to that day, lets the server notice, and writes the counters as
  // "mission:count", followed by the daily and weekly rewards already claimed.
  const auto missionsAt = [&](double day) {
    server.utcNow = [=] { return monday + engine::TimeSpan::fromDays(day); };
    client.send(RequestSyncTime());
    std::string known;
    for (const auto& record : player().missions)
      known += std::to_string(record->missionID) + ":" + std::to_string(record->count) + " ";
    for (const auto& entry : player().collection)
      if (entry->Type == 5) known += "claimed " + std::to_string(entry->ID) + " ";
    return known;
  };
  server.world.change([](DSStuff& tables) {
    tables.missionList = {
        make<MissionDS>({.ID = 1, .Type = 2, .CondType = 6, .CondValue = 1, .RewardType = 5}),
        make<MissionDS>({.ID = 2, .Type = 3, .CondType = 6, .CondValue = 1, .RewardType = 5})};
  });
  // Makes the next call begin a new day at the chosen Monday. The counters are cleared once more
  // after it, so that only the quest won below is on record.
  player().missions.clear();
  player().lastDay = 0;
  missionsAt(0);
  player().missions.clear();
  count(*client.session, player(), questsWon);
  EXPECT_EQ(claim(1) + claim(2), 0);
  EXPECT_EQ(missionsAt(0.1), "0:1 1:1 2:1 claimed 1 claimed 2 ");
  // Mission 1 has lost its count and its claim, while the weekly mission 2 keeps both. The new 0:1
  // at the end belongs to no mission and grows with each new day the player is seen: days 1, 6 and
  // 7 bring it to 3. The 0:1 in front is the quest and stays.
  EXPECT_EQ(missionsAt(1), "0:1 2:1 0:1 claimed 2 ");
  EXPECT_EQ(missionsAt(6), "0:1 2:1 0:2 claimed 2 ");  // Sunday
  EXPECT_EQ(missionsAt(7), "0:1 0:3 ");
}

TEST_F(GiftMail, BringsThePrizeOfEachDay) {
  server.world.change([](DSStuff& tables) {
    tables.loginBonusDSList = {make<LoginBonusDS>({.ID = 1, .Type = 5, .Count = 10}),
                               make<LoginBonusDS>({.ID = 3, .Type = 4, .RewardID = 101, .Count = 2})};
  });
  const auto start = server.utcNow();
  std::string days;
  for (int day = 1; day < 4; ++day) {
    server.utcNow = [=] { return start + engine::TimeSpan::fromDays(day); };
    // The answer carries the ID of the bonus in giftType. The login took the first row, so the
    // days bring 3, then 1 again, then 3: the next row counts and not the next number, and after
    // the last row it starts over.
    const auto told = client.ask<GiftData>(RequestMyAssets(), "CB_GotLoginBonuse");
    days += std::to_string(told.giftType) + ":" + player().mail.back()->giftID + " ";
  }
  EXPECT_EQ(days, "3:101 1:0 3:101 ");  // the first one came with the login
  EXPECT_EQ(player().mail.size(), 3u);
}

TEST_F(GiftMail, IsNotAllThatPays) {
  const auto plates = row(player().items, &ItemInstance::ItemID, 101);
  // Copied, because the sale changes the row itself. Three plates for 60 make 20 each.
  const int64_t owned = plates->Count;
  const int32_t money = player().account->Money;
  const auto sold = client.ask<ResponseSellItem>(RequestSellItem{.itemID = 101, .count = 3});
  EXPECT_EQ(sold.moneyGain, 60);
  EXPECT_EQ(sold.itemIns->Count, owned - 3);
  EXPECT_EQ(player().account->Money, money + 60);
  // Three are already gone, so asking for the old count is refused as a whole and money stays
  // where it was.
  client.send(RequestSellItem{.itemID = 101, .count = static_cast<int32_t>(owned)});  // more than are left
  client.send(RequestSellItem{.itemID = 201, .count = 1});                            // worth nothing
  EXPECT_EQ(player().account->Money, money + 60);

  const auto checkIn = [&](float latitude, float longitude) {
    return client.ask<ResponseGPSGift>(RequestGPSGift{.Latitude = latitude, .Longitude = longitude});
  };
  EXPECT_EQ(checkIn(47, 15).resultCode, 0);
  EXPECT_EQ(checkIn(47, 15).resultCode, 2);
  // A place that has already paid is still named in the answer.
  EXPECT_EQ(checkIn(47, 15).resultLocationID, 2);
  EXPECT_EQ(checkIn(0, 0).resultCode, 1);
}

}  // namespace
}  // namespace devserver
