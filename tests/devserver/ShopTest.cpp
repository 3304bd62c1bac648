// Purchases and the items that refill something.
#include "engine/crypto/encoding.h"
#include "rewards/purchase/purchase.h"
#include "rules/shop/price.h"
#include "tests/devserver/fixture.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/items.h"
#include "wire/player/mail.h"
#include "wire/player/purchases.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>

namespace devserver {
namespace {

using namespace ChargeShopCommon;

// Each test starts with a player who is logged in, has 3 action points and owns 100 free diamonds.
struct Shop : testing::Test {
  // These are rows of the shop, except ration, which is the number of an item. That it equals
  // handfulOfDiamonds means nothing, as the two are looked up in different lists.
  static constexpr int32_t actionPoints = 311, partsBag = 301, ration = 201, handfulOfDiamonds = 201;
  static constexpr int32_t plates = 21, fuel = 12, rifle = 32, recruiting = 601, tenRecruits = 602,
                           step1 = 605, step2 = 606;
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  // The login's replies are taken here, so tests see only the answers to their own requests. The
  // action points are lowered to leave room for a refill, which ends at 20.
  Shop() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    player().account->AP = 3;
  }
  // Looks up the player of the session anew with each call, so after another login it gives the
  // next account. A reference kept from before would not follow.
  Player& player() { return client.session->changePlayer(); }
  // A count of 0 buys one, as the tests with a rifle and a single recruit show.
  int32_t buy(int32_t row, int32_t count = 0) {
    return client.ask<ResponsePurchase>(RequestPurchase{row, count}, "CB_Purchase").result;
  }
  int32_t use(int32_t item, int32_t count = 1) {
    return client.ask<ResponseItemUse>(RequestItemUse{item, count}).result;
  }
  // Needs the row to exist, so it suits only players who hold rations.
  int64_t rations() { return row(player().items, &ItemInstance::ItemID, ration)->Count; }
  // Edits the offer in the running server's tables. The number must be one that is there.
  void change(int32_t offer, const std::function<void(ChargeShopDS&)>& edit) {
    server.world.change(
        [&](DSStuff& tables) { edit(*row(tables.chargeShopList, &ChargeShopDS::ID, offer)); });
  }
  // Empty until the offer has a history, so a test must check it before using it if that is in
  // doubt.
  Ptr<PurchaseHistory> bought(int32_t offer) {
    return row(player().purchases, &PurchaseHistory::chargeShopID, offer);
  }
  // Posts a receipt to the billing page for the player logged in at the moment and returns the
  // status code. In "HTTP/1.1 200" the version and the space take nine characters, so the three
  // digits start at 9.
  std::string pay(const std::string& product, const std::string& transaction) {
    const std::string receipt =
        R"({"productID":")" + product + R"(","transaction":")" + transaction + R"("})";
    // The receipt is JSON inside a form, so its quotes and other special characters have to be
    // percent-encoded.
    const std::string form = "acctId=" + std::to_string(player().id()) + "&productID=" + product +
                             "&receiptData=" + engine::percentEncode(receipt);
    const auto answer = server.pages.answer("POST /Billing/purchaseVerify.php HTTP/1.1\r\nContent-Length: " +
                                            std::to_string(form.size()) + "\r\n\r\n" + form);
    return answer.value().substr(9, 3);
  }
};

// Whoever hears the answer counts on the new points.
TEST_F(Shop, RefillsForDiamondsBeforeItAnswers) {
  client.send(RequestPurchase{actionPoints});
  std::vector<std::string> heard;
  for (const WireRecord& reply : client.receive()) heard.push_back(reply.name);
  ASSERT_FALSE(heard.empty());
  EXPECT_EQ(heard.back(), "CB_Purchase");
  // The new points must be sent before the purchase is confirmed, and only once. The refill goes
  // from 3 to 20 and costs 10 of the 100 diamonds.
  EXPECT_EQ(std::ranges::count(heard, "AccountData"), 1);
  EXPECT_EQ(player().account->AP, 20);
  EXPECT_EQ(player().crystals->TFreeMoney, 90);
}

TEST_F(Shop, TakesNothingForWhatItDoesNotSell) {
  EXPECT_EQ(buy(999), Invalid_ShopItem);
  EXPECT_EQ(buy(handfulOfDiamonds), Invalid_Payment_Method) << "the store sells them";
  EXPECT_EQ(buy(actionPoints, -1), Exceed_UpperLimit);
  EXPECT_EQ(buy(actionPoints, 5), Exceed_UpperLimit);
  // With the points at their maximum a refill would be paid for nothing, so it is refused and the
  // diamonds stay at 100.
  player().account->AP = 20;
  EXPECT_EQ(buy(actionPoints), AP_Already_full);
  EXPECT_EQ(player().crystals->TFreeMoney, 100);

  // Makes room again, so that now the price decides: 9 diamonds do not pay for 10.
  player().account->AP = 3;
  player().crystals->TFreeMoney = 9;
  EXPECT_EQ(buy(actionPoints), Not_Enough_TotalMoney);
  server.world.change([](DSStuff& tables) {
    const auto offer = row(tables.chargeShopList, &ChargeShopDS::ID, actionPoints);
    // The nine free diamonds would cover the price of 5 but do not count for this type.
    offer->PriceType = 2;  // only bought ones
    offer->price = 5;
  });
  EXPECT_EQ(buy(actionPoints), Not_Enough_PaidMoney);
  // The price is an item with no number of them given. That must not make the offer free.
  change(plates, [](ChargeShopDS& offer) {
    offer.PriceType = SWAPITEMID;  // but none of them
    offer.SwapItemID = ration;
  });
  EXPECT_EQ(buy(plates), Price_Zero);
  EXPECT_EQ(player().crystals->TFreeMoney, 9);
  EXPECT_EQ(player().account->AP, 3);
}

TEST_F(Shop, SellsInAnyCurrencyAndNumber) {
  const int64_t before = row(player().items, &ItemInstance::ItemID, 101)->Count;
  client.send(RequestPurchase{plates, 3});
  ResponsePurchase reply;
  for (const WireRecord& record : client.receive())
    if (record.name == "CB_Purchase") decode(record.body, reply = {});
  ASSERT_EQ(reply.result, Purchase_Success);
  ASSERT_EQ(reply.boughtItemsList.size(), 1u);
  // Three packs of ten: the reply tells the total, and the player's stock has grown by the same
  // 30.
  EXPECT_THAT(reply.boughtItemsList[0]->giftCountList, testing::ElementsAre(30));
  EXPECT_EQ(player().account->Money, 3500);
  EXPECT_EQ(row(player().items, &ItemInstance::ItemID, 101)->Count, before + 30);

  // 2000 packs at 500 each take exactly 1,000,000 and leave the 3500 checked below.
  player().account->Money = 1'003'500;
  EXPECT_EQ(buy(plates, 2000), Purchase_Success) << "the client offers as many as he can pay";
  const size_t weapons = player().weapons.size();
  EXPECT_EQ(buy(rifle, 3), Not_Enough_Coupon);
  EXPECT_EQ(player().account->Money, 3500);
  // Leaves room for one weapon. Two are refused as a whole, not cut down to one, and a single one
  // then fits.
  player().account->weaponBagSize = static_cast<int32_t>(weapons) + 1;
  EXPECT_EQ(buy(rifle, 2), WeaponBag_Full);
  EXPECT_EQ(buy(rifle), Purchase_Success);
  EXPECT_EQ(player().weapons.size(), weapons + 1);
  EXPECT_EQ(buy(partsBag), Purchase_Success);
  EXPECT_EQ(player().account->robotPartsBagSize, 110);
}

TEST_F(Shop, CountsPurchasesByTheDay) {
  auto now = engine::DateTime(2026, 5, 4, 12, 0, 0);
  server.utcNow = [&] { return now; };
  player().account->Money = 1'000'000;
  // The limit is five a day: after four, two more would make six and are refused without being
  // counted, while one more fits.
  EXPECT_EQ(buy(fuel, 4), Purchase_Success);
  EXPECT_EQ(buy(fuel, 2), Exceed_UpperLimit);
  EXPECT_EQ(buy(fuel, 1), Purchase_Success);
  EXPECT_EQ(bought(fuel)->count, 5);
  // The next day the history starts again, so the count is 2 and not 7.
  now = now + engine::TimeSpan::fromDays(1);
  EXPECT_EQ(buy(fuel, 2), Purchase_Success);
  EXPECT_EQ(bought(fuel)->count, 2);
}

TEST_F(Shop, KeepsToTheTimesOfAnOffer) {
  const auto now = engine::DateTime(2026, 5, 4, 12, 0, 0);
  const int64_t second = now.toUnixSeconds();
  server.utcNow = [=] { return now; };
  player().account->Money = 1'000'000;
  struct Case {
    int64_t start, end;
    int32_t status, newcomers, result;
  };
  // The account is three days old. An offer for newcomers of 3 days is therefore just over, and
  // one of 4 days is still open.
  player().account->CreateTime = second - 3 * 24 * 3600;
  // Times are given in seconds around the fixed moment and turned into milliseconds for the table.
  // An end of 0 leaves an offer open, and a status of 0 closes it whatever its times.
  for (const Case& each : {Case{second + 9, second + 99, 1, 0, Beyond_EffectivePeriod},
                           Case{second - 99, second - 9, 1, 0, Beyond_EffectivePeriod},
                           Case{second - 99, 0, 1, 0, Purchase_Success},
                           Case{0, second - 9, 1, 0, Purchase_Success},  // without a start there is no end
                           Case{0, 0, 0, 0, ShopItemClosed}, Case{0, 0, 1, 3, Exceed_NewbiePeriod},
                           Case{0, 0, 1, 4, Purchase_Success}}) {
    change(plates, [&](ChargeShopDS& offer) {
      offer.Starttime = each.start * 1000;
      offer.Endtime = each.end * 1000;
      offer.Status = each.status;
      offer.NewPlayerTime = each.newcomers;
    });
    EXPECT_EQ(buy(plates), each.result) << each.start - second << " " << each.end - second;
  }
}

TEST_F(Shop, OpensTheNextStepOnceOneIsUsedUp) {
  // The two refusals differ: Step_1 means that an earlier step is still to be bought, Step_2 that
  // this one is used up.
  EXPECT_EQ(buy(step2), Invalid_Group_Step_1);
  EXPECT_EQ(buy(step1), Purchase_Success);
  EXPECT_EQ(bought(step1)->curActive, 0);
  // Using up the first step already makes a history for the second, active but with nothing
  // bought, so the client can show it as open.
  ASSERT_TRUE(bought(step2));
  EXPECT_EQ(bought(step2)->count, 0);
  EXPECT_EQ(bought(step2)->curActive, 1);
  EXPECT_EQ(buy(step1), Invalid_Group_Step_2);
  EXPECT_EQ(buy(step2), Purchase_Success);
  EXPECT_EQ(buy(step2), Invalid_Group_Step_2);
}

TEST_F(Shop, DrawsForALetterBeforeDiamonds) {
  server.luck.seed(1);
  const size_t pilots = player().pilots.size();
  const auto letters = row(player().items, &ItemInstance::ItemID, 301);
  const int64_t held = letters ? letters->Count : 0;
  ASSERT_GT(held, 0);
  // The diamonds stay at 100, so the letter has paid for this recruit.
  EXPECT_EQ(buy(recruiting), Purchase_Success);
  EXPECT_EQ(player().pilots.size(), pilots + 1);
  EXPECT_EQ(player().crystals->TFreeMoney, 100);
  // With the 100 free ones this makes 280 diamonds, all of which the ten recruits cost, so both
  // kinds are spent together.
  player().crystals->TMoney = 180;
  // One recruit has already come, so this leaves room for nine and ten are refused. One place more
  // is exactly enough.
  player().account->pilotBagSize = static_cast<int32_t>(pilots) + 10;
  EXPECT_EQ(buy(tenRecruits), PilotBag_Full);
  player().account->pilotBagSize += 1;
  EXPECT_EQ(buy(tenRecruits), Purchase_Success);
  EXPECT_EQ(player().pilots.size(), pilots + 11);
  EXPECT_EQ(player().crystals->TMoney + player().crystals->TFreeMoney, 0);
}

// A receipt is good for one purchase, however often the client sends it.
TEST_F(Shop, CreditsWhatAStoreHasSold) {
  const std::string box = "cindergate.diamonds.300";
  EXPECT_EQ(pay(box, "a"), "200");
  // The first box brings 300 bought diamonds and 30 free ones on top of the 100.
  EXPECT_EQ(player().crystals->TMoney, 300);
  EXPECT_EQ(player().crystals->TFreeMoney, 130);
  const auto letters = [&] {
    const auto held = row(player().items, &ItemInstance::ItemID, 302);
    return held ? held->Count : 0;
  };
  const int64_t withBonus = letters();
  EXPECT_GT(withBonus, 0);
  // The same transaction again is answered with success but credits nothing. A client that missed
  // the first answer hears that all is well, and only "b" adds the next 300.
  EXPECT_EQ(pay(box, "a"), "200");
  EXPECT_EQ(player().crystals->TMoney, 300);
  EXPECT_EQ(pay(box, "b"), "200");
  EXPECT_EQ(player().crystals->TMoney, 600);
  EXPECT_EQ(letters(), withBonus) << "which comes with the first box alone";
  // An unknown product, an empty transaction and a product named "0" are all turned away.
  EXPECT_EQ(pay("no such thing", "c"), "403");
  EXPECT_EQ(pay(box, ""), "403");
  EXPECT_EQ(pay("0", "d"), "403");
}

// Its answer was lost, and somebody else plays on the device when the store brings the purchase again.
TEST_F(Shop, AReceiptIsGoodForOneAccountAlone) {
  EXPECT_EQ(pay("cindergate.diamonds.060", "a"), "200");
  client.send(RequestJPLogin{.loginName = "the next player"});
  client.receive();
  // Read after the second login, so this is the new player's balance. The receipt was credited to
  // the first account and must not raise it.
  const int32_t before = player().crystals->TMoney;
  EXPECT_EQ(pay("cindergate.diamonds.060", "a"), "200");
  EXPECT_EQ(player().crystals->TMoney, before);
}

TEST_F(Shop, APassBringsSuppliesForAMonth) {
  const engine::DateTime bought = server.utcNow();
  // Moves the clock to the given day, empties the mailbox and asks for the time, which is what
  // makes the server deliver. The result is the number of supply letters that this request alone
  // has brought.
  const auto suppliesOn = [&](int day) {
    server.utcNow = [=] { return bought + engine::TimeSpan::fromDays(day); };
    player().mail.clear();
    client.send(RequestSyncTime());
    return std::ranges::count(player().mail, "Commander's supplies",
                              [](const auto& mail) { return std::string(mail->title); });
  };
  EXPECT_EQ(suppliesOn(0), 0);
  EXPECT_EQ(pay("cindergate.pass.030", "a"), "200");
  EXPECT_EQ(player().mail.back()->title, "Commander's supplies") << "the first ones come at once";
  // The first supplies came with the payment, so the same day brings no second letter.
  EXPECT_EQ(suppliesOn(0), 0);
  EXPECT_EQ(suppliesOn(1), 1);
  // Days 2 to 28 were skipped, yet only one letter arrives: missed days are not made up for.
  EXPECT_EQ(suppliesOn(29), 1);
  EXPECT_EQ(suppliesOn(31), 0);
}

TEST_F(Shop, ItemsRefillUpToTheMaximum) {
  // None of the three refusals uses anything up. Three rations are held, so a fourth cannot be
  // used.
  EXPECT_EQ(use(ration, 0), Invalid_ItemUseCount);
  EXPECT_EQ(use(ration, 4), Not_Enough_StackItem);
  EXPECT_EQ(use(101), Invalid_ItemIndex) << "a material";
  EXPECT_EQ(rations(), 3);
  EXPECT_EQ(use(ration), ItemUse_Sucess);
  EXPECT_EQ(player().account->AP, 20);
  // The points are already full, so the ration is refused and kept: only the first one is gone.
  EXPECT_EQ(use(ration), ResourceAlreadyMax);
  EXPECT_EQ(rations(), 2);
}

}  // namespace
}  // namespace devserver
