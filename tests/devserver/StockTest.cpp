// What the server buys back of parts and weapons, and what it refuses.
#include "tests/devserver/fixture.h"
#include "wire/player/account.h"
#include "wire/player/session.h"
#include "wire/player/workshop.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

struct Sales : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  Sales() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    // The numbers below are those of the newcomer's file, where the first part is 6. The account's
    // own numbers are shifted by a constant: if its first part is 1006, spareBody becomes 1111.
    // The initialisers below have already run at this point.
    for (int64_t* uid : {&mountedBody, &spareBody, &spareArms, &spareKnife})
      *uid += player().parts.front()->UID - 6;  // as they stand in the newcomer's file
  }
  Player& player() const { return client.session->changePlayer(); }

  int64_t mountedBody = 6, spareBody = 111, spareArms = 112, spareKnife = 24;
};

TEST_F(Sales, PaysForWhatNobodyNeeds) {
  constexpr int32_t rewardOfSales = 501;
  player().account->ResourceC = player().account->ResourceS = 100;
  // With the update times this far ahead, growth over time should not mix with the gains compared
  // below.
  player().account->ResourceCUpdateTime = player().account->ResourceSUpdateTime = INT32_MAX;
  const int64_t rewards = row(player().items, &ItemInstance::ItemID, rewardOfSales)->Count;
  // A dismantled robot still refers to the body that is about to be sold.
  player().dismantled = {make<RobotInstance>({.UID = 900, .robotPartsBodyUID = spareBody})};
  const auto reply = client.ask<ResponseSellPartsOrWeapon>(
      RequestSellPartsOrWeapon{.sellPartUIDList = {spareBody, spareArms}});
  EXPECT_THAT(reply.sellPartUIDList, testing::ElementsAre(spareBody, spareArms));
  EXPECT_GT(reply.ResourcesCGain, 0);
  EXPECT_EQ(player().account->ResourceC, 100 + reply.ResourcesCGain);
  EXPECT_EQ(player().account->ResourceS, 100 + reply.ResourcesSGain);
  // A sale may bring no item at all; then the count has to stay as it was.
  EXPECT_EQ(row(player().items, &ItemInstance::ItemID, rewardOfSales)->Count,
            rewards + (reply.ItemGain.empty() ? 0 : reply.ItemGain.front()->dropCount));
  EXPECT_FALSE(find(player().parts, spareBody));
  EXPECT_EQ(player().dismantled.front()->robotPartsBodyUID, 0) << "a saved team would bring it back";
}

TEST_F(Sales, RefusesWhatIsNotForSale) {
  find(player().parts, spareArms)->lockCard = 1;
  // Four of these requests begin with a body that could be sold alone. A server that sold while
  // still checking would lose it, and the counts below would show that: a request is carried out
  // whole or not at all.
  const std::pair<const char*, RequestSellPartsOrWeapon> cases[]{
      {"mounted", {.sellPartUIDList = {spareBody, mountedBody}}},
      {"locked", {.sellPartUIDList = {spareBody, spareArms}}},
      {"gone", {.sellPartUIDList = {spareBody, 999}}},
      {"twice", {.sellPartUIDList = {spareBody, spareBody}}},
      {"a weapon as a part", {.sellPartUIDList = {spareKnife}}},
      {"nothing", {}}};
  const size_t parts = player().parts.size(), weapons = player().weapons.size();
  const int32_t before = player().account->ResourceC;
  for (const auto& [what, request] : cases)
    EXPECT_NE(client.ask<ErrorCodeData>(request).description, "") << what;
  EXPECT_EQ(player().parts.size(), parts);
  EXPECT_EQ(player().weapons.size(), weapons);
  EXPECT_EQ(player().account->ResourceC, before);
}

}  // namespace
}  // namespace devserver
