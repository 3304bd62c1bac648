// Purchases and the items that refill something.
#include "shop/rules/purchase.h"
#include "tests/devserver/fixture.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/items.h"
#include "wire/player/purchases.h"
#include "wire/player/session.h"

namespace devserver {
namespace {

using namespace ChargeShopCommon;

struct Shop : testing::Test {
  static constexpr int32_t actionPoints = 311, partsBag = 301, ration = 201;
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  Shop() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    player().account->AP = 3;
  }
  Player& player() { return client.session->changePlayer(); }
  int32_t buy(int32_t row, int32_t count = 0) {
    return client.ask<ResponsePurchase>(RequestPurchase{row, count}, "CB_Purchase").result;
  }
  int32_t use(int32_t item, int32_t count = 1) {
    return client.ask<ResponseItemUse>(RequestItemUse{item, count}).result;
  }
  int64_t rations() { return row(player().items, &ItemInstance::ItemID, ration)->Count; }
};

// Whoever hears the answer counts on the new points.
TEST_F(Shop, RefillsForDiamondsBeforeItAnswers) {
  client.send(RequestPurchase{actionPoints});
  std::vector<std::string> heard;
  for (const WireRecord& reply : client.receive()) heard.push_back(reply.name);
  ASSERT_FALSE(heard.empty());
  EXPECT_EQ(heard.back(), "CB_Purchase");
  EXPECT_EQ(std::ranges::count(heard, "AccountData"), 1);
  EXPECT_EQ(player().account->AP, 20);
  EXPECT_EQ(player().crystals->TFreeMoney, 90);
}

TEST_F(Shop, TakesNothingForWhatItDoesNotSell) {
  EXPECT_EQ(buy(999), Invalid_ShopItem);
  EXPECT_EQ(buy(actionPoints, -1), Exceed_UpperLimit);
  EXPECT_EQ(buy(actionPoints, 5), Exceed_UpperLimit);
  player().account->AP = 20;
  EXPECT_EQ(buy(actionPoints), AP_Already_full);
  EXPECT_EQ(player().crystals->TFreeMoney, 100);

  player().account->AP = 3;
  player().crystals->TFreeMoney = 9;
  EXPECT_EQ(buy(actionPoints), Not_Enough_TotalMoney);
  server.world.change([](DSStuff& tables) {
    const auto offer = row(tables.chargeShopList, &ChargeShopDS::ID, actionPoints);
    offer->PriceType = 2;  // only bought ones
    offer->price = 5;
  });
  EXPECT_EQ(buy(actionPoints), Not_Enough_PaidMoney);
  EXPECT_EQ(player().crystals->TFreeMoney, 9);
  EXPECT_EQ(player().account->AP, 3);
}

TEST_F(Shop, ItemsRefillUpToTheMaximum) {
  EXPECT_EQ(use(ration, 0), Invalid_ItemUseCount);
  EXPECT_EQ(use(ration, 4), Not_Enough_StackItem);
  EXPECT_EQ(use(101), Invalid_ItemIndex) << "a material";
  EXPECT_EQ(rations(), 3);
  EXPECT_EQ(use(ration), ItemUse_Sucess);
  EXPECT_EQ(player().account->AP, 20);
  EXPECT_EQ(use(ration), ResourceAlreadyMax);
  EXPECT_EQ(rations(), 2);
}

}  // namespace
}  // namespace devserver
