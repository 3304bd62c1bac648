// What the server does in the workshop: what it charges, and what it refuses.
#include "devserver/Guilds.h"
#include "devserver/equipment.h"
#include "devserver/rewards.h"
#include "rules/enhancing.h"
#include "tests/devserver/fixture.h"
#include "wire/master/parts.h"
#include "wire/master/workshop.h"
#include "wire/player/account.h"
#include "wire/player/session.h"
#include "wire/player/workshop.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

// Item ids. The two plans serve as blueprint ids too, so one number finds the recipe in
// partCreateList and the item that building uses up.
enum { plates = 101, gears = 103, kestrelPlans = 401, bladePlans = 403 };
// Each test starts with a server of its own and a newcomer who has logged in, and changes the
// player's records directly to set up a case. server has to stand before client, whose constructor
// connects to it.
struct Crafting : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  Crafting() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    // The script reads luck at each call, so a test can change it between two requests.
    server.luck.script = [this] { return luck; };
    // The UIDs in play are those of the file moved by one distance, which the first part, 6 in the
    // file, gives away: if it now has 1006, jackalBody goes from 111 to 1111.
    for (int64_t* uid : {&kestrelBody, &jackalBody, &spareKnife, &sidearm, &sidearmAtCap, &core})
      *uid += player().parts.front()->UID - 6;  // as they stand in the newcomer's file
  }
  int64_t kestrelBody = 6, jackalBody = 111, spareKnife = 24, sidearm = 25, sidearmAtCap = 27, core = 114;
  double luck = 0;  // 0 is the best, 1 the worst

  Player& player() const { return client.session->changePlayer(); }
  int64_t owned(int32_t item) const {
    const auto held = row(player().items, &ItemInstance::ItemID, item);
    return held ? held->Count : 0;
  }
  // All that an enhancement can cost.
  std::vector<int64_t> purse() const {
    // The tests pick amounts by their place here, so the order is fixed: 1 is ResourceC, 3 the sum
    // of both kinds of diamonds, 4 and 5 are plates and gears.
    return {player().account->Money,
            player().account->ResourceC,
            player().account->ResourceS,
            player().crystals->TFreeMoney + player().crystals->TMoney,
            owned(plates),
            owned(gears)};
  }
  std::vector<int64_t> spentBy(const std::function<void()>& action) const {
    auto spent = purse();
    action();
    const auto now = purse();
    for (size_t i = 0; i < spent.size(); ++i) spent[i] -= now[i];
    return spent;
  }
  ResponseEnhacePartsOrWeapon enhance(const RequestEnhacePartsOrWeapon& request) {
    return client.ask<ResponseEnhacePartsOrWeapon>(request);
  }
  // If the server grants the request, no ErrorCodeData comes and ask itself fails the test.
  std::string refusal(const auto& request) { return client.ask<ErrorCodeData>(request).description; }
};

// The first pass takes the body from level 4 to 5; the second starts at 5 and fails, so both end
// at 5. One cost is expected for both, which holds while levels 4 and 5 have the same price.
TEST_F(Crafting, AnAttemptCostsTheSameWhetherItSucceedsOrNot) {
  player().parts.front()->LV = 4;
  const auto prices = row(server.world.tables().partUpLvDSList, &PartUpLvDS::ID, 1);
  const EnhanceCost cost = enhanceCost(*prices, 4);
  // The price has to rise right before level 4, or charging for the level below would go
  // unnoticed.
  EXPECT_GT(cost.Reform, enhanceCost(*prices, 3).Reform);
  for (const bool succeeds : {true, false}) {
    // The 0.99 stays set after the loop, so the last attempt succeeds by its mode and not by luck.
    luck = succeeds ? 0 : 0.99;
    ResponseEnhacePartsOrWeapon reply;
    EXPECT_THAT(spentBy([&] { reply = enhance({.uid = kestrelBody}); }),
                testing::ElementsAre(0, cost.ResourceC, cost.ResourceS, 0, cost.Reform, cost.Reform2));
    EXPECT_EQ(reply.success, succeeds);
    EXPECT_EQ(reply.resultPart->LV, 5);
  }
  // Certain success takes diamonds on top.
  EXPECT_EQ(spentBy([&] { EXPECT_TRUE(enhance({.uid = kestrelBody, .enhacneMode = 1}).success); })[3], 5);
}

TEST_F(Crafting, AGuildHelpsAsMuchAsThePreviewSays) {
  player().parts.front()->LV = 8;
  const auto prices = row(server.world.tables().partUpLvDSList, &PartUpLvDS::ID, 1);
  // rate is a percentage and luck a fraction: a rate of 40 gives 0.415, which misses by 1.5
  // points. The failed attempt leaves the level at 8, so the second one differs by the guild
  // alone.
  luck = (enhanceCost(*prices, 8).rate + 1.5) / 100;
  EXPECT_FALSE(enhance({.uid = kestrelBody}).success);
  found(server, {.guildName = "Ash"}, player().id());
  EXPECT_TRUE(enhance({.uid = kestrelBody}).success);
}

// With the connection an answer is lost, and the client repeats its request. A player may have left the box
// that says so open for an hour.
TEST_F(Crafting, ALostAnswerCostsNothing) {
  const RequestEnhacePartsOrWeapon wish{.uid = kestrelBody};
  const auto comeBack = [this](TinyClient& again) {
    again.send(RequestJPLogin{.password = client.session->password(), .loginName = "a device"});
    again.receive();
  };
  enhance(wish);
  const ResponseEnhacePartsOrWeapon lost = enhance(wish);
  // The capture takes the time once, before the assignment. Asked inside the lambda, server.utcNow
  // would call itself without end.
  server.utcNow = [later = server.utcNow() + engine::TimeSpan(1, 0, 0)] { return later; };
  TinyClient again{server};
  comeBack(again);
  const auto repeat = [&] { return encode(again.ask<ResponseEnhacePartsOrWeapon>(wish)); };
  EXPECT_THAT(spentBy([&] { EXPECT_EQ(repeat(), encode(lost)); }), testing::Each(0));
  EXPECT_EQ(player().parts.front()->LV, 3);
  repeat();
  EXPECT_EQ(player().parts.front()->LV, 4) << "the next one is another wish";

  TinyClient anew{server};  // the game was closed, and started again
  comeBack(anew);
  // Asking for the assets is what sets a fresh start apart from the client before, which only
  // logged in: after it the same wish is a new attempt.
  anew.send(RequestMyAssets());
  anew.receive();
  anew.ask<ResponseEnhacePartsOrWeapon>(wish);
  EXPECT_EQ(player().parts.front()->LV, 5) << "it knows of no answer that was lost";
}

TEST_F(Crafting, AtTheCapAWeaponBecomesAnother) {
  const RequestEnhacePartsOrWeapon wish{
      .uid = sidearmAtCap, .type = 1, .materialUIDList = {core}, .upRankChoice = 2};
  const auto with = [&](int64_t material, uint8_t choice) {
    auto other = wish;
    other.materialUIDList = {material};
    other.upRankChoice = choice;
    return other;
  };
  player().weapons.back()->locking = 1;
  EXPECT_NE(refusal(with(core, 1)), "") << "it is locked";
  player().weapons.back()->locking = 0;
  EXPECT_NE(refusal(with(spareKnife, 1)), "") << "of another kind";
  EXPECT_NE(refusal(with(sidearmAtCap, 1)), "") << "the weapon itself";
  EXPECT_NE(refusal(with(core, 3)), "") << "there are two choices";
  player().robots.front()->weaponPlace3UID = sidearm;
  EXPECT_NE(refusal(with(sidearm, 1)), "") << "a robot carries it";

  // Choice 2 stands for UpRankID2 of the weapon at the cap, which is row 7.
  const int32_t second = row(server.world.tables().WeaponDSDataList, &WeaponDSData::ID, 7)->UpRankID2;
  const auto spent = spentBy([&] {
    const auto reply = enhance(wish);
    EXPECT_TRUE(reply.success);
    // The weapon keeps its UID while its weaponID changes and its level restarts at 1, so what
    // refers to it by UID still finds it.
    EXPECT_EQ(reply.resultWeapon->UID, sidearmAtCap);
    EXPECT_EQ(reply.resultWeapon->weaponID, second);
    EXPECT_EQ(reply.resultWeapon->LV, 1);
    EXPECT_THAT(reply.usedMaterialsUIDList, testing::ElementsAre(core));
  });
  EXPECT_GT(spent[1], 0);
  EXPECT_EQ(spent[4] + spent[5], 0) << "the material takes the place of the items";
  EXPECT_FALSE(find(player().weapons, core));
}

// A saved team would put the robot together again.
TEST_F(Crafting, WhatIsUsedUpLeavesRobotsThatWereTakenApart) {
  // A robot taken apart does not hold back its weapons as one in use does: sidearm is accepted as
  // material, and its place falls to 0 while the knife's stays.
  player().dismantled = {
      make<RobotInstance>({.UID = 900, .weaponPlace1UID = sidearm, .weaponPlace2UID = spareKnife})};
  enhance({.uid = sidearmAtCap, .type = 1, .materialUIDList = {sidearm}, .upRankChoice = 1});
  EXPECT_EQ(player().dismantled.front()->weaponPlace1UID, 0);
  EXPECT_EQ(player().dismantled.front()->weaponPlace2UID, spareKnife);
}

TEST_F(Crafting, BuildsWhatTheBlueprintSays) {
  const auto build = [&](const RequestCreatePartsOrWeapon& request) {
    return client.ask<ResponseCreatePartsOrWeapon>(request);
  };
  // The newcomer has two of these plans, so one is left after this. The 103 is the id of a part
  // here and has nothing to do with gears.
  const auto one = build({.bluePrintID = kestrelPlans, .boxID = 3, .count = 1});
  EXPECT_EQ(one.resultPart->robotPartsID, 103);
  EXPECT_EQ(one.resultPartList.size(), 1u);
  EXPECT_EQ(one.usedResultItemInstance->Count, 1);
  EXPECT_NE(refusal(RequestCreatePartsOrWeapon{.bluePrintID = kestrelPlans, .count = 2}), "")
      << "one is left";

  Changes changes;
  give(player(), changes, {.dropItemID = bladePlans, .dropItemType = 4, .dropCount = 3});
  const auto recipe = row(server.world.tables().partCreateList, &PartCreateDS::ID, int32_t{bladePlans});
  const auto spent = spentBy([&] {
    const auto three = build({.bluePrintID = bladePlans, .count = 3});
    EXPECT_EQ(three.resultWeaponList.size(), 3u);
    EXPECT_EQ(three.usedResultItemInstance->Count, 0);
  });
  EXPECT_EQ(spent[0], 3 * recipe->Money);
  EXPECT_EQ(owned(bladePlans), 0);
}

TEST_F(Crafting, RefusesWhatThePlayerCannotPayOrHasNoRoomFor) {
  const std::vector<std::pair<const char*, std::function<void(Player&)>>> cases{
      {"no gears", [](Player& own) { row(own.items, &ItemInstance::ItemID, int32_t{gears})->Count = 0; }},
      {"no resource",
       [](Player& own) {
         own.account->ResourceS = 0;
         // With the largest time there is, none has passed since the update, so the zero is not
         // topped up before the price is checked.
         own.account->ResourceSUpdateTime = INT32_MAX;
       }},
      {"no diamonds", [](Player& own) { own.crystals->TFreeMoney = own.crystals->TMoney = 0; }}};
  for (const auto& [lack, cause] : cases) {
    // Read back at the end of the pass, so that each case lacks one thing only. Mode 1 asks for
    // diamonds besides the rest, which lets one request serve all three cases.
    const auto before = encode(player());
    cause(player());
    const auto left = purse();
    EXPECT_NE(refusal(RequestEnhacePartsOrWeapon{.uid = jackalBody, .enhacneMode = 1}), "") << lack;
    EXPECT_EQ(purse(), left) << lack << ": nothing is taken";
    decode(before, player());
  }
  // The bag is exactly full, so there is no room for one more part, and the refusal must leave
  // both plans.
  player().account->robotPartsBagSize = static_cast<int32_t>(player().parts.size());
  EXPECT_NE(refusal(RequestCreatePartsOrWeapon{.bluePrintID = kestrelPlans, .count = 1}), "");
  EXPECT_EQ(owned(kestrelPlans), 2);
}

// Whoever ranks something up does not step back.
TEST(RankUps, BeatWhatTheyComeFrom) {
  const Server server{{.world = worldFolder}};
  const auto& tables = server.world.tables();
  // Counted so that the test cannot pass by finding nothing to compare; the minimums stand at the
  // end.
  size_t parts = 0, weapons = 0, withChoice = 0;
  for (const auto& part : tables.RobotPartsDSDataList) {
    for (const int32_t id : Equipment(*part).rankUps) {
      if (!id) continue;
      const auto next = row(tables.RobotPartsDSDataList, &RobotPartsDSData::ID, id);
      ASSERT_TRUE(next) << part->Name;
      // Compares the next rank as it starts with this one after ten steps of growth: 1000 HP with
      // 50 a step asks for at least 1500.
      EXPECT_GE(next->HP, part->HP + 10 * part->HPUP) << next->Name;
      EXPECT_GE(next->Maneuvering, part->Maneuvering + 10 * part->ManeuveringUP) << next->Name;
      EXPECT_GE(next->CSDEF, part->CSDEF + 10 * part->CSDEFUP) << next->Name;
      EXPECT_GE(next->WeaponLoad, part->WeaponLoad) << next->Name;
      EXPECT_EQ(next->Place, part->Place) << next->Name;
      ++parts;
    }
  }
  for (const auto& weapon : tables.WeaponDSDataList) {
    withChoice += weapon->UpRankID2 != 0;
    for (const int32_t id : Equipment(*weapon).rankUps) {
      if (!id) continue;
      const auto next = row(tables.WeaponDSDataList, &WeaponDSData::ID, id);
      ASSERT_TRUE(next) << weapon->Name;
      EXPECT_GE(next->Attack, weapon->Attack + 10 * weapon->AttackUP) << next->Name;
      EXPECT_GE(next->Hit, weapon->Hit + 10 * weapon->HitUP) << next->Name;
      EXPECT_GE(next->MaxRange, weapon->MaxRange) << next->Name;
      ++weapons;
    }
  }
  EXPECT_GE(parts, 8u);
  EXPECT_GE(weapons, 4u);
  EXPECT_GE(withChoice, 2u);
}

}  // namespace
}  // namespace devserver
