// What the server makes of pilots who are fed to others or sold, and whom it refuses.
#include "devserver/Guilds.h"
#include "devserver/rewards.h"
#include "rules/formulas.h"
#include "tests/devserver/fixture.h"
#include "wire/master/pilots.h"
#include "wire/player/account.h"
#include "wire/player/session.h"
#include "wire/player/workshop.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

constexpr int64_t first = 1001'000'000;  // the ids of the first player's things begin there
// The offsets follow from the order in which a new player is given his things, so a change to
// those gifts moves these ids. The black box lies among the pilots but cannot be trained itself.
constexpr int64_t ilsa = first + 1, tomas = first + 2, recorder = first + 4, otherRecorder = first + 5,
                  grust = first + 105, blackBox = first + 120;
constexpr int32_t sellReward = 501;

struct PilotAnswers : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  double luck = 0.5;  // below 0.1 a result is great

  PilotAnswers() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    // Replaces the server's draws by the field, read anew at each draw, so a test sets luck just
    // before the request it is meant for.
    server.luck.script = [this] { return luck; };
  }
  // Looks the player up through the present session at every call, and so still works after a test
  // has replaced the client.
  Player& player() const { return client.session->changePlayer(); }
  // The pilot must exist, since the result is dereferenced. Tests that expect one to be gone call
  // find() themselves.
  PilotInstance& pilot(int64_t uid) const { return *find(player().pilots, uid); }
  ResponseEnhancePilot feed(const std::vector<int64_t>& fed) {
    return client.ask<ResponseEnhancePilot>(RequestEnhacePilot{.UID = ilsa, .consumeUIDList = fed});
  }
  std::string refusal(const auto& request) { return client.ask<ErrorCodeData>(request).description; }
};

TEST_F(PilotAnswers, GrowByThoseWhoAreFed) {
  const int32_t money = player().account->Money;
  const auto reply = feed({recorder, blackBox});
  EXPECT_EQ(reply.expGain, 500 + 1500);
  EXPECT_EQ(reply.bonusType, 0);
  EXPECT_THAT(reply.usedPilotsUID, testing::ElementsAre(recorder, blackBox));
  // 2000 are 750 from level 5 and 875 from level 6 on, and 375 in the next.
  EXPECT_EQ(reply.result->LV, 7);
  EXPECT_EQ(reply.result->EXP, 375);
  EXPECT_EQ(reply.result->ReinNum, 1);
  // The price is paid for each of the two who are fed, at the level 5 from which the pilot started
  // and not at the 7 that he reaches.
  EXPECT_EQ(player().account->Money, money - 2 * Common::GetUpgradePilotPrice(1, 5, 1));
  EXPECT_FALSE(find(player().pilots, blackBox));

  // A draw of 0 lies below 0.1, so the 500 of a recorder become 750, half as much again.
  luck = 0;
  const auto great = feed({otherRecorder});
  EXPECT_EQ(great.bonusType, 1);
  EXPECT_EQ(great.expGain, 750);
}

TEST_F(PilotAnswers, LearnMoreInAGuild) {
  found(server, {.guildName = "Ash"}, player().id());
  // The guild adds a twentieth: 500 + 25 = 525.
  EXPECT_EQ(feed({recorder}).expGain, 525);
}

TEST_F(PilotAnswers, GrowUpToTheLimitOfTheirNewRank) {
  pilot(ilsa).LV = Common::GetPilotLvLimit(1, 0);
  pilot(ilsa).EXP = Common::PilotExPCal(pilot(ilsa).LV, 1);
  EXPECT_EQ(feed({recorder}).result->LV, Common::GetPilotLvLimit(1, 0));
  // Set again because the first feeding may have changed it; both attempts must start alike. Only
  // the black box raises the rank, and with it the limit, so only the second gains a level.
  pilot(ilsa).EXP = Common::PilotExPCal(pilot(ilsa).LV, 1);
  EXPECT_EQ(feed({blackBox}).result->LV, Common::GetPilotLvLimit(1, 0) + 1);
}

TEST_F(PilotAnswers, LearnToGrowInAnotherWay) {
  // Draws 0.15, 0.35, 0.55, 0.75 and 0.95, spread over the range and all above the 0.1 of a great
  // result. The new way must differ from the present one at each of them.
  for (luck = 0.15; luck < 1; luck += 0.2) {
    // A fresh one is needed in every round because feeding uses it up, which also frees its id for
    // the next.
    player().pilots.push_back(make<PilotInstance>({.UID = 1000, .pilotID = 3003, .LV = 1}));
    const int32_t before = pilot(ilsa).GrowType;
    const auto reply = feed({1000});
    EXPECT_EQ(reply.expGain, 0);
    EXPECT_NE(reply.result->GrowType, before);
    EXPECT_THAT(reply.result->GrowType, testing::AllOf(testing::Ge(1), testing::Le(5)));
  }
}

TEST_F(PilotAnswers, StayWhenThePlayerNeedsThemOrCannotPay) {
  pilot(recorder).lockCard = 1;
  const std::pair<const char*, std::vector<int64_t>> lists[]{{"nobody", {}},
                                                             {"a locked one", {recorder}},
                                                             {"one in a team", {tomas}},
                                                             {"one twice", {grust, grust}},
                                                             {"a stranger", {99999}},
                                                             {"eleven", std::vector<int64_t>(11, grust)}};
  // Each list is tried for feeding and for selling. Nobody may be used up by a refusal, as the
  // later lists and checks need Grust to be there still.
  for (const auto& [what, list] : lists) {
    EXPECT_NE(refusal(RequestEnhacePilot{.UID = ilsa, .consumeUIDList = list}), "") << what;
    EXPECT_NE(refusal(RequestSellPilot{.sellUIDList = list}), "") << what;
  }
  // The black box alone would be accepted, but one wrong entry refuses the whole list.
  EXPECT_NE(refusal(RequestEnhacePilot{.UID = grust, .consumeUIDList = {blackBox, grust}}), "") << "himself";
  EXPECT_NE(refusal(RequestEnhacePilot{.UID = blackBox, .consumeUIDList = {grust}}), "") << "no pilot";
  player().account->Money = 10;
  EXPECT_NE(refusal(RequestEnhacePilot{.UID = ilsa, .consumeUIDList = {grust}}), "") << "poor";
  EXPECT_EQ(player().account->Money, 10);
  EXPECT_TRUE(find(player().pilots, grust));
}

// The client comes back and asks once more when the connection broke before the answer came.
TEST_F(PilotAnswers, AreFedAndSoldOnceThoughTheWishComesTwice) {
  const auto comeBack = [&] {
    // The password must be copied first, because the next line replaces the client and its
    // session. The server stays the same, so the login leads back to the same player.
    const std::string password = client.session->password();
    client = TinyClient(server);
    client.send(RequestJPLogin{.password = password, .loginName = "a device"});
    client.receive();
  };
  const auto reply = feed({recorder, blackBox});
  const int32_t money = player().account->Money;
  comeBack();
  // The two who were fed no longer exist, so the answer can only be the remembered one. Comparing
  // the encoded form covers every field that is sent.
  EXPECT_EQ(encode(feed({recorder, blackBox})), encode(reply));
  EXPECT_EQ(player().account->Money, money);

  const RequestSellPilot sale{.sellUIDList = {otherRecorder}};
  const auto sold = client.ask<ResponseSellPilot>(sale);
  comeBack();
  EXPECT_EQ(encode(client.ask<ResponseSellPilot>(sale)), encode(sold));
  EXPECT_EQ(player().account->Money, money + sold.moneyGain);
}

TEST_F(PilotAnswers, AreSoldForMoneyAndItems) {
  const int32_t money = player().account->Money;
  // Pilots in a team cannot be sold, so the teams are dissolved first.
  player().teams.clear();
  const auto reply = client.ask<ResponseSellPilot>(RequestSellPilot{.sellUIDList = {grust, recorder}});
  // The parts are 150 * 10 = 1500 and 3 * 250 = 750, together 2250.
  EXPECT_EQ(reply.moneyGain, (10 * 5 + 100) * 10 + 3 * 250);
  EXPECT_EQ(player().account->Money, money + reply.moneyGain);
  ASSERT_EQ(reply.ItemGain.size(), 1u);
  EXPECT_EQ(reply.ItemGain[0]->dropItemID, sellReward);
  EXPECT_FALSE(find(player().pilots, grust));
}

}  // namespace
}  // namespace devserver
