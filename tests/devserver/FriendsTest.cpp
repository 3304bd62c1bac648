// How players become friends on the server, and what they do for each other.
#include "devserver/friends.h"
#include "engine/text/deviceTime.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/raids.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using Friends = FriendRelatedStaticFunc;
using testing::ElementsAre;

// Two players, ada and ben, act on one server through their own clients. A test moves them with
// ask, lets time go by with pass, and reads with news what reached a client unasked. The members
// are built in the order they stand: the logins that fill ada and ben need the clients, and the
// clients need the server.
class FriendsOnServer : public testing::Test {
 protected:
  static constexpr int64_t person = 550;
  engine::ManualClock clock{engine::DateTime(2024, 6, 1, 12, 0, 0)};
  Server server{{.world = worldFolder}};
  TinyClient one{server}, other{server};
  int64_t ada = logIn(one, "ada"), ben = logIn(other, "ben");

  // The player's number is read once the login has been answered. Receiving here also takes the
  // login's own records out of the way, so that news later tells only of what came after it.
  static int64_t logIn(TinyClient& client, const char* name, const std::string& password = "") {
    client.send(RequestJPLogin{.password = password, .loginName = name});
    client.receive();
    return client.session->player().id();
  }
  static int32_t ask(TinyClient& client, int32_t action, int64_t whom) {
    // The number of the action is the index into this table, so the names have to stand in the
    // order of those numbers. Slot 0 only fills the place before the first.
    constexpr const char* replies[]{"", "CB_FriendSendRequest", "CB_FriendAcceptRequest",
                                    "CB_FriendRefuseRequest", "CB_FriendRemove"};
    return client
        .ask<FriendDataSync>(RequestFriendAction{.action = action, .targetFriendAcctID = whom},
                             replies[action])
        .result;
  }
  // Time jumps in one step and the server is polled once after it, so whatever fell due in between
  // is dealt with in that single poll.
  void pass(int seconds) {
    clock.advance(engine::TimeSpan(0, 0, seconds));
    server.poll();
  }
  // What somebody hears of his relations, without having asked.
  static std::vector<std::string> news(TinyClient& client) {
    std::vector<std::string> names;
    // Answers such as CB_FriendRemove do not contain FriendRecord and are passed over.
    for (const WireRecord& record : client.receive())
      if (record.name.find("FriendRecord") != std::string::npos) names.push_back(record.name);
    return names;
  }
  // The account has to exist, because the result of find is dereferenced without a test.
  Player& player(int64_t id) { return *server.accounts.find(id); }
};

TEST_F(FriendsOnServer, BothSidesHearOfEachStep) {
  EXPECT_EQ(ask(one, Friends::FriendSendRequest, ben), 0);
  EXPECT_THAT(news(other), ElementsAre("CB_AddFriendRecord"));
  EXPECT_EQ(ask(one, Friends::FriendAcceptRequest, ben), 3) << "it is not for her to accept";
  EXPECT_EQ(ask(other, Friends::FriendAcceptRequest, ada), 0);
  EXPECT_THAT(news(one), ElementsAre("CB_ChangFriendRecord"));
  EXPECT_THAT(friendsOf(player(ada)), testing::Contains(ben));
  EXPECT_THAT(friendsOf(player(ben)), testing::Contains(ada));
  EXPECT_EQ(ask(one, Friends::FriendRemove, ben), 0);
  EXPECT_THAT(news(other), ElementsAre("CB_RemoveFriendRecord"));
  EXPECT_FALSE(relation(player(ben), ada));
  // Her removal has taken the relation from his side too, so his own finds nothing and gives 1.
  EXPECT_EQ(ask(other, Friends::FriendRemove, ada), 1);

  // A former friend may be asked again. A refusal clears both sides as well: repeating it gives 1,
  // and ben keeps no trace of his request.
  EXPECT_EQ(ask(other, Friends::FriendSendRequest, ada), 0);
  EXPECT_EQ(ask(one, Friends::FriendRefuseRequest, ben), 0);
  EXPECT_EQ(ask(one, Friends::FriendRefuseRequest, ben), 1);
  EXPECT_FALSE(relation(player(ben), ada));
}

TEST_F(FriendsOnServer, EachReasonAgainstARequestHasItsNumber) {
  EXPECT_EQ(ask(one, Friends::FriendSendRequest, ada), 7);
  EXPECT_EQ(ask(one, Friends::FriendSendRequest, ben), 0);
  EXPECT_EQ(ask(one, Friends::FriendSendRequest, ben), 5);
  EXPECT_EQ(ask(other, Friends::FriendSendRequest, ada), 6);
  // Clearing first makes the count exact and drops requests left by earlier steps. The friends are
  // numbered from 510, so ten of them end at 519 and person, 550, stays a stranger.
  const auto befriend = [&](int64_t id, int64_t count) {
    player(id).friends.clear();
    for (int64_t i = 0; i < count; ++i)
      relate(server, {.UID = i, .ownerID = id, .target_id = 510 + i, .relationType = Friends::Friend});
  };
  befriend(ada, 10);
  befriend(ben, 9);
  // Ada's list is full with ten, yet asking 510 gives 4 and not 1: an existing friendship is
  // reported before the lack of room.
  EXPECT_EQ(ask(one, Friends::FriendSendRequest, 510), 4);
  EXPECT_EQ(ask(one, Friends::FriendSendRequest, person), 1);
  // Ben has nine friends and room for one more, so the 2 is about ada's full list. Once she has
  // nine herself, the same request passes.
  EXPECT_EQ(ask(other, Friends::FriendSendRequest, ada), 2);
  befriend(ada, 9);
  EXPECT_EQ(ask(other, Friends::FriendSendRequest, ada), 0);
  befriend(ada, 0);
  // Thirty requests wait for ada, from 510 to 539, while she has no friends, so the 3 comes from
  // the number waiting. Ben's list is emptied too, as it would still hold the request that has
  // just passed.
  for (int64_t i = 0; i < 30; ++i)
    relate(server, {.UID = i, .ownerID = 510 + i, .target_id = ada, .relationType = Friends::Invited});
  befriend(ben, 0);
  EXPECT_EQ(ask(other, Friends::FriendSendRequest, ada), 3);
}

TEST_F(FriendsOnServer, ThePeopleAnswerAndAskAWhileLater) {
  EXPECT_EQ(ask(one, Friends::FriendSendRequest, person), 0);
  // The answer falls due after more than 4 and at most 6 seconds, so the relation is looked at on
  // both sides of that moment.
  pass(4);
  EXPECT_EQ(relation(player(ada), person)->relationType, Friends::Invited);
  pass(2);
  EXPECT_EQ(relation(player(ada), person)->relationType, Friends::Friend);
  EXPECT_THAT(news(one), ElementsAre("CB_ChangFriendRecord"));
  pass(20);
  EXPECT_THAT(news(one), ElementsAre("CB_AddFriendRecord"));
  // The newest relation stands at the back, and its owner is the one who asked.
  const int64_t asker = player(ada).friends.back()->ownerID;
  EXPECT_EQ(ask(one, Friends::FriendRefuseRequest, asker), 0);

  // The refusal has to outlast a new login to the same account, which needs the password kept by
  // the first session, and another minute.
  TinyClient again{server};
  logIn(again, "ada", one.session->password());
  pass(60);
  EXPECT_FALSE(relation(player(ada), asker)) << "who was refused does not ask again";
}

TEST_F(FriendsOnServer, ManyRequestsAtOnceBringNoMoreFriendsThanALevelHasRoomFor) {
  // Waiting requests take no room, so twelve pass, to 550 through 561. The room has to be tested
  // again when the answers come, and two of them find it gone.
  for (int64_t i = 0; i < 12; ++i) EXPECT_EQ(ask(one, Friends::FriendSendRequest, person + i), 0);
  pass(6);
  EXPECT_EQ(friendsOf(player(ada)).size(), 10u);
}

TEST_F(FriendsOnServer, ProfilesAreFoundByFriendID) {
  // A miss comes back under the same reply name with an empty list, so this serves for both cases.
  const auto find = [this](const Text& id) {
    return one
        .ask<FriendDataSync>(RequestFriendAction{.action = Friends::FriendSearch, .friendID = id},
                             "CB_AddFriendDetails")
        .fdDetailsList;
  };
  const auto found = find(player(ben).account->friendID);
  ASSERT_EQ(found.size(), 1u);
  EXPECT_EQ(found[0]->acctUID, ben);
  EXPECT_GT(found[0]->pilotLV, 0);
  EXPECT_EQ(find("550").size(), 1u);
  // Since 550 exists, "550x" shows that the whole text has to match and not just its leading
  // digits.
  for (const char* nobody : {"", "0", "9999", "550x", "' OR 1"}) EXPECT_TRUE(find(nobody).empty()) << nobody;
}

TEST_F(FriendsOnServer, ALoanPaysBothOnceADayAmongFriends) {
  ask(one, Friends::FriendSendRequest, ben);
  ask(other, Friends::FriendAcceptRequest, ada);
  // Her points are the baseline for both players, which works as long as new accounts begin with
  // the same number.
  const int32_t before = player(ada).account->friendPoint;
  const auto gained = [&] {
    return std::pair(player(ada).account->friendPoint - before, player(ben).account->friendPoint - before);
  };
  thank(server, player(ada), ben);
  EXPECT_EQ(gained(), std::pair(10, 10));
  thank(server, player(ada), ben);
  EXPECT_EQ(gained(), std::pair(10, 10));
  // The borrower is named first, then the owner, and each direction counts by itself: 10 + 10 = 20
  // for both.
  thank(server, player(ben), ada);  // her robot was not lent today
  EXPECT_EQ(gained(), std::pair(20, 20));
  // A stranger's robot brings the borrower 5, so ada has 20 + 5 = 25 and ben gains nothing.
  thank(server, player(ada), person);
  EXPECT_EQ(gained(), std::pair(25, 20));
}

// The people borrow his leader meanwhile, and the news of it come with his next login, once.
TEST_F(FriendsOnServer, WhoeverWasAwayHearsWhomHisLeaderHelped) {
  // Each call logs ada in on a new client, which is gone again when the lambda returns.
  const auto assets = [this] {
    TinyClient again{server};
    logIn(again, "ada", one.session->password());
    again.send(RequestMyAssets{ada});
    std::vector<HelpingFriendGainReport> reports;
    for (const WireRecord& record : again.receive())
      if (record.name == "HelpingFriendGainReport") decode(record.body, reports.emplace_back());
    return reports;
  };
  EXPECT_TRUE(assets().empty());
  clock.advance(engine::TimeSpan(10, 0, 0));
  // Read after the ten hours but before the login, so the difference is what the login pays out,
  // and it has to agree with the report.
  const int32_t before = player(ada).account->friendPoint;
  const auto reports = assets();
  ASSERT_EQ(reports.size(), 1u);
  EXPECT_EQ(reports[0].helpingFriendCount + reports[0].helpingStrangerCount, 3);
  EXPECT_EQ(player(ada).account->friendPoint - before, reports[0].totalFriendsPointGain);
  EXPECT_TRUE(assets().empty());
  // The two jumps lead from 12:00 to 22:00 and on to 8:00 the next day. On a quiet server even
  // that brings no report.
  server.isQuiet = true;
  clock.advance(engine::TimeSpan(10, 0, 0));
  EXPECT_TRUE(assets().empty());
}

TEST_F(FriendsOnServer, AnInviterIsNamedOnceAndIsSomebodyElse) {
  const auto inviter = [&] { return std::string(player(ada).account->inviterFriendID); };
  for (const std::string& code : {std::to_string(ada), std::string("77"), std::string()}) {
    one.send(RequestInputInviteCode{code});
    EXPECT_EQ(inviter(), "") << code;
  }
  one.send(RequestInputInviteCode{std::to_string(ben)});
  EXPECT_EQ(inviter(), std::to_string(ben));
  // This account must exist under the expected number. Otherwise the last code would be turned
  // down for naming nobody, and not because an inviter is already set.
  const int64_t third = ben + 1;
  TinyClient late{server};
  EXPECT_EQ(logIn(late, "cy"), third);
  one.send(RequestInputInviteCode{std::to_string(third)});
  EXPECT_EQ(inviter(), std::to_string(ben));
}

}  // namespace
}  // namespace devserver
