/*
 * Checks what pilots, parts and weapons bring when sold, what feeding costs and how much a team
 * may cost. Each test first stores the master rows and then the player's things that point to
 * them, since a price is found by going from UID to row. Whatever breaks that chain is worth 0.
 */
#include "rules/formulas.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/workshop.h"
#include "wire/player/inventory.h"

namespace {

using PricesTest = StoreTest;
using Common::PilotType;

TEST_F(PricesTest, APilotSellsByItsType) {
  struct Case {
    PilotType type;
    int32_t rare, level, price;
  };
  const Case cases[] = {{PilotType::normal, 0, 1, 220}, {PilotType::normal, 3, 10, 4000},
                        {PilotType::exp, 2, 1, 2250},   {PilotType::overLimit, 0, 1, 4000},
                        {PilotType::GrowWash, 5, 9, 1}, {PilotType::enemy, 5, 9, 0}};
  // Each round replaces the pilot's row and the owned pilots, so UID 1 is priced by the type,
  // rarity and level of that case alone.
  for (const Case& test : cases) {
    auto data = make<DSStuff>();
    auto row = make<PilotDSData>({.ID = 5});
    row->Type = static_cast<int32_t>(test.type);
    row->Rare = test.rare;
    row->SellItemCount = 3;
    data->PilotDSDataList = {row};
    store->UpdateStuffData(data);
    store->UpdatePilotInsList(ownUID, {make<PilotInstance>({.UID = 1, .pilotID = 5, .LV = test.level}),
                                       make<PilotInstance>({.UID = 2, .pilotID = 6})});
    EXPECT_EQ(Common::GetSellPilotPrice(1), test.price);
    EXPECT_EQ(Common::GetSellPilotItemCnt(1), 3);
    // Pilot 2 is owned but its row 6 does not exist, and nobody owns UID 9. Both must come out as
    // 0.
    EXPECT_EQ(Common::GetSellPilotPrice(2) + Common::GetSellPilotPrice(9) + Common::GetSellPilotItemCnt(9),
              0);
  }
}

TEST_F(PricesTest, PartsAndWeaponsReturnResourcesByRarity) {
  auto data = make<DSStuff>();
  // The weapon below has the same UID and cost row, so only the flag tells the two apart. At
  // rarity 5 the part returns twice the row's amounts, 2000 and 110, while the weapon without a
  // rarity returns them once.
  auto part = make<RobotPartsDSData>({.ID = 1});
  part->Rare = 5;
  part->UpLVCostID = 8;
  part->SellItemCount = 2;
  auto weapon = make<WeaponDSData>({.ID = 1});
  weapon->UpLVCostID = 8;
  data->RobotPartsDSDataList = {part};
  data->WeaponDSDataList = {weapon};
  auto cost = make<PartUpLvDS>({.ID = 8});
  cost->ResourceC = 1000;
  cost->ResourceS = 55;
  // The row with ID 0 is there to be found by mistake: a thing that does not exist would lead to
  // it through an ID left at 0 and bring 500.
  data->partUpLvDSList = {make<PartUpLvDS>({.ID = 0, .ResourceC = 500}), cost};
  store->UpdateStuffData(data);
  store->UpdateRobotPartInsList(ownUID, {make<RobotPartsInstance>({.UID = 1, .robotPartsID = 1, .LV = 9})});
  store->UpdateWeaponInsList(ownUID, {make<WeaponInstance>({.UID = 1, .weaponID = 1})});
  EXPECT_EQ(Common::GetSellItemResourceC(1, true), 2000);
  EXPECT_EQ(Common::GetSellItemResourceS(1, true), 110);
  EXPECT_EQ(Common::GetSellItemResourceS(1, false), 55);
  EXPECT_EQ(Common::GetSellItemItemCnt(1, true), 2);
  EXPECT_EQ(Common::GetSellItemResourceC(7, true), 0);  // an unknown one has no cost row, not that of ID 0
}

TEST_F(PricesTest, FeedingAndTeamsHaveTheirCosts) {
  EXPECT_EQ(Common::GetUpgradePilotPrice(0, 1, 1), 144);
  // The limit takes no arguments and reads the account, so level and rating are stored anew before
  // each question.
  auto limit = [&](int32_t level, int64_t rating) {
    store->UpdateAccountData(make<AccountData>({.LV = level, .WarRatings = rating}));
    return Common::GetTeamCostLimited();
  };
  EXPECT_EQ(limit(9, 0), 50);
  EXPECT_EQ(limit(100, 10), 150);
  EXPECT_EQ(limit(25, 3), 75);
}

}  // namespace
