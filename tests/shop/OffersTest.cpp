// What the shop offers a player, by the clock, by his purchases and by what he holds; and how it tells the
// price.
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "shop/screens/StackItemShopPanel.h"
#include "shop/screens/priceDisplay.h"
#include "shop/store/StorePrices.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/shop.h"
#include "wire/player/items.h"
#include "wire/player/purchases.h"

namespace {

using namespace ChargeShopCommon;
using Gift = GiftRelatedStaticFunc;

// A player with 100 in cash, 40 friend points, 500 bought and 120 given diamonds, whose account is
// three days and a minute old. The cases below lie just on either side of these amounts.
class Offers : public StoreTest {
 protected:
  static constexpr int64_t day = 24 * 3600, coupon = 77;

  Offers() {
    store->UpdateAccountData(make<AccountData>(
        {.UID = ownUID, .Money = 100, .CreateTime = now - 3 * day - 60, .friendPoint = 40}));
    store->UpdateStuffData(make<DSStuff>());
    store->OnRequestDataReply(0);
    store->UpdateTMoneyData(make<TMoneyData>({.TMoney = 500, .TFreeMoney = 120}));
  }
  // Each call builds new tables with just these rows.
  void offer(std::vector<ChargeShopDS> rows) {
    const auto data = make<DSStuff>();
    for (auto& row : rows) data->chargeShopList.push_back(make(std::move(row)));
    store->UpdateStuffData(data);
  }
  // The record's UID comes from the row, so buying the same row again overwrites its record
  // instead of adding to it.
  void bought(int32_t row, int32_t count, int64_t when = now, int32_t active = 0) {
    const auto list = make<PurchaseHistoryList>({.ownerUID = ownUID});
    list->purchaseHistoryList = {make<PurchaseHistory>({.UID = 1000 + row,
                                                        .chargeShopID = row,
                                                        .count = count,
                                                        .lastPurchaseDate = when,
                                                        .curActive = active})};
    store->UpdatePurchaseHistory(list);
  }
  // The same UID each time, so the count is set, not added to.
  void hold(int64_t count) {
    store->UpdateItemInsList(ownUID, {make<ItemInstance>({.UID = 5, .ItemID = coupon, .Count = count})});
  }
};

TEST_F(Offers, HaveTheirTime) {
  struct Case {
    const char* what;
    ChargeShopDS row;
    bool isOnSale;
    int64_t end;
  };
  // Rows give their times in milliseconds, the clock in seconds. Without a start the end is
  // ignored, and an offer with no end of its own answers with the present. The last second still
  // counts. The account began 3 days and 60 seconds ago, so four days for newcomers end in a day
  // less 60 seconds, and three are already over. Where both a window and newcomer days apply, the
  // earlier end holds.
  for (const Case& each : std::vector<Case>{
           {"no window, whatever its end", {.Status = 1, .Endtime = (now - 9) * 1000}, true, now},
           {"its last second",
            {.Status = 1, .Starttime = (now - 9) * 1000, .Endtime = now * 1000},
            true,
            now},
           {"over",
            {.Status = 1, .Starttime = (now - 9) * 1000, .Endtime = (now - 1) * 1000},
            false,
            now - 1},
           {"not yet", {.Status = 1, .Starttime = (now + 1) * 1000}, false, now},
           {"closed", {.Status = 0}, false, now},
           {"for newcomers", {.NewPlayerTime = 4, .Status = 1}, true, now + day - 60},
           {"no longer one", {.NewPlayerTime = 3, .Status = 1}, false, now},
           {"the earlier end",
            {.NewPlayerTime = 4, .Status = 1, .Starttime = 1000, .Endtime = (now + 5) * 1000},
            true,
            now + 5}}) {
    EXPECT_EQ(isStackItemVaildToBuy(each.row), each.isOnSale) << each.what;
    EXPECT_EQ(getEndingTime(each.row), DataManager::getToTime(each.end)) << each.what;
  }
}

TEST_F(Offers, CountPurchasesOfTheirPeriod) {
  // Rounded down to the start of the day, so that one second less is the day before.
  const int64_t today = now - now % day;
  bought(1, 3, today);
  const auto left = [](int32_t type) {
    return getRemainingLimit({.ID = 1, .BuyLimitType = type, .BuyLimit = 5}, false);
  };
  EXPECT_EQ(left(FOREVER_LIMIT), 2);
  EXPECT_EQ(left(DAILY_LIMIT), 2);
  EXPECT_EQ(left(Monthly_Limit), 2);
  // The same record takes nothing from a Cyclic limit.
  EXPECT_EQ(left(Cyclic), 5);
  bought(1, 3, today - 1);
  EXPECT_EQ(left(DAILY_LIMIT), 5);
  // Needs that second to lie in the same month as now, so the test's date must not be the first of
  // a month.
  EXPECT_EQ(left(Monthly_Limit), 2);
  // A year earlier the month has the same name, so the year has to be compared too.
  bought(1, 3, today - 365 * day);
  EXPECT_EQ(left(Monthly_Limit), 5);
  EXPECT_EQ(left(FOREVER_LIMIT), 2);
  EXPECT_EQ(getRemainingLimit({.ID = 1}, false), unlimited);
  // The purchase is older than the event's start and takes nothing from the event's own limit of
  // 2.
  EXPECT_EQ(getRemainingLimit({.ID = 1, .EVStarttime = today, .EVItem01Limit = 2}, true), 2);
}

TEST_F(Offers, FollowEachOtherInSteps) {
  const auto step = [](int32_t id, int32_t number, int32_t type, int32_t limit) {
    return ChargeShopDS{
        .ID = id, .BuyLimitType = type, .BuyLimit = limit, .Status = 1, .groupID = 1, .groupStep = number};
  };
  // Three steps of one group, to be bought 5, 3 and 1 times: together the 9 that the group has at
  // most.
  offer({step(1, 1, Cyclic, 5), step(2, 2, Cyclic, 3), step(3, 3, FOREVER_LIMIT, 1)});
  const auto listed = [] {
    std::vector<int32_t> ids;
    for (const auto& row : getAllVaildChargeShopItem()) ids.push_back(row->ID);
    return ids;
  };
  EXPECT_THAT(listed(), ElementsAre(1));
  EXPECT_EQ(getMaxStep(1), 9);
  bought(1, 5, now, off);
  // The first step is used up, and the second does not show until its own record is On.
  EXPECT_THAT(listed(), IsEmpty());
  bought(2, 1, now, On);
  EXPECT_THAT(listed(), ElementsAre(2));
  // Counted through the whole group: 5 from the first step, 1 bought of the second, and the next
  // one makes 7.
  EXPECT_EQ(getCurrentStep(findChargeShopItemByID(2)), 7);
}

TEST_F(Offers, MayAskForWhatThePlayerHolds) {
  // A banned item hides the offer from those who hold it. DisplayStatus 1 shows an offer only to
  // those who can pay its 2 coupons, 2 to anyone with at least one.
  const ChargeShopDS banned{.Status = 1, .BanItemID = coupon},
      forCoupons{
          .PriceType = SWAPITEMID, .SwapItemID = coupon, .SwapItemCount = 2, .Status = 1, .DisplayStatus = 1};
  ChargeShopDS forHolders = forCoupons;
  forHolders.DisplayStatus = 2;
  struct Case {
    int64_t held;
    bool banned, payable, forHolders;
  };
  for (const Case& each :
       {Case{0, true, false, false}, Case{1, false, false, true}, Case{2, false, true, true}}) {
    // A stack with a count of 0 is the same as holding none.
    hold(each.held);
    EXPECT_EQ(isStackItemVaildToShow(banned), each.banned) << each.held;
    EXPECT_EQ(isStackItemVaildToShow(forCoupons), each.payable) << each.held;
    EXPECT_EQ(isStackItemVaildToShow(forHolders), each.forHolders) << each.held;
  }
}

// --- how they look ---

class Prices : public Offers {
 protected:
  template <class T>
  Ref<T> widget(const std::string& name) {
    return Object::make(name, nullptr)->add<T>();
  }
  // One display serves all cases in turn, so each update must also undo what the last one left,
  // such as a barred button.
  OfferDisplay shown{.Price = {widget<engine::Label>("Price"), widget<engine::Sprite>("Icon"),
                               widget<engine::Picture>("Picture")},
                     .GachaCaption = widget<engine::Label>("Caption"),
                     .btnBG = widget<engine::Sprite>("Ground"),
                     .btn = widget<engine::Button>("Button"),
                     .blocker = Object::make("Blocker", nullptr),
                     .orgBtnSpr = GachaBtnBg("ONE"),
                     .setCaption = true};
};

TEST_F(Prices, ShowTheirCurrencyAndBarWhatCannotBePaid) {
  hold(3);
  struct Case {
    ChargeShopDS row;
    const char *price, *icon, *button;
    bool isPayable;
  };
  // Here bought is a sprite's name and hides the fixture's method.
  const char *plain = "UI_shops_btn01b", *bought = "UI_shops_btn05";
  // Diamonds are never barred, even at 9,000 with 620 held. Other prices are barred from the first
  // unit too many: 41 friend points of 40, 101 cash of 100, 4 coupons of 3. Real money cannot be
  // checked here, and its caption shows neither 5 nor 800.
  for (const Case& each : std::vector<Case>{
           {{.PriceType = TPRICE, .price = 9000}, "9,000", "UI005", plain, true},  // the store helps
           {{.PriceType = ONLY_TRPICE, .price = 9000}, "9,000", "UI005", bought, true},
           {{.PriceType = F_PRICE, .price = 40}, "40", "UI004", plain, true},
           {{.PriceType = F_PRICE, .price = 41}, "41", "UI004", plain, false},
           {{.PriceType = CASH, .price = 101}, "101", "UI003", plain, false},
           {{.PriceType = SWAPITEMID, .SwapItemID = coupon, .SwapItemCount = 3}, "3", "", plain, true},
           {{.PriceType = SWAPITEMID, .SwapItemID = coupon, .SwapItemCount = 4}, "4", "", plain, false},
           {{.PriceType = HKD, .price = 5, .HKDprice = 800}, "[20072C]", "", plain, true}}) {
    sub_updateGachaPrice(each.row, shown);
    EXPECT_EQ(*shown.Price.Caption->text, each.price);
    EXPECT_EQ(*shown.Price.Icon->sprite, each.icon) << each.price;
    EXPECT_EQ(*shown.btnBG->sprite, each.button) << each.price;
    EXPECT_EQ(shown.btn->isEnabled(), each.isPayable) << each.price;
    EXPECT_EQ(shown.blocker->isActiveSelf(), !each.isPayable) << each.price;
  }
}

TEST_F(Prices, AreThoseOfTheEditionsStore) {
  // Opens the lookup to the test and gives the callback an empty body, as no screen is there to
  // refresh.
  struct : StorePrices {
    using StorePrices::recordOf;
    void onPrices() override {}
  } prices;
  prices.updatePriceWithRealData({make<TMInventory>({"one", "HK$ 8"})});
  prices.updatePriceWithRealData({make<KOVAInventory>({.productID = "two"})});
  prices.updatePriceWithRealData({make<JPInventory>({"three", "800"})});
  // The three updates add up, so the first product is still known after the third. Each record
  // fills only the pointer of its own store's type and leaves the others null.
  EXPECT_EQ(prices.recordOf({.IapProductID = "one"}).ginv->productPrice, "HK$ 8");
  EXPECT_TRUE(prices.recordOf({.IapProductID = "two"}).winv);
  EXPECT_TRUE(prices.recordOf({.IapProductID = "three"}).jpinv);
  EXPECT_FALSE(prices.recordOf({.IapProductID = "three"}).ginv);
}

TEST_F(Prices, AreListedOnceForEachKind) {
  const List<ChargeShopDS> rows = {make<ChargeShopDS>({.PriceType = CASH, .price = 5}),
                                   make<ChargeShopDS>({.PriceType = CASH, .price = 9}),
                                   make<ChargeShopDS>({.PriceType = ONLY_TRPICE, .price = 9})};
  // Two cash prices give one entry, in the order in which the kinds first appear. The amount is 1
  // whatever the rows cost.
  EXPECT_THAT(getPricesFromShopItems(rows),
              ElementsAre(TICU(Gift::Cash, 1, 0, 0), TICU(Gift::PaidMoney, 1, 0, 0)));
}

// --- a whole shop of them ---

TEST_F(Offers, AreChosenFromAList) {
  // Gears come second here but have the lower DisplayOrder, so they are selected at first. The
  // third row belongs to another shop and is not a choice.
  offer({{.ID = 5,
          .name = "Plates",
          .ShopType = Item_Shop,
          .ItemType = 2,
          .PriceType = CASH,
          .price = 99,
          .DisplayOrder = 2,
          .Status = 1,
          .countDownRequire = 1},
         {.ID = 6,
          .name = "Gears",
          .ShopType = Item_Shop,
          .ItemType = 2,
          .BuyLimitType = FOREVER_LIMIT,
          .BuyLimit = 3,
          .PriceType = CASH,
          .price = 101,
          .DisplayOrder = 1,
          .Status = 1},
         {.ID = 7, .name = "Elsewhere", .ShopType = War_Shop, .Status = 1}});
  const auto root = engine.templates.instantiate("ui/Root");
  const auto shop = StackItemShopPanel::Create(*root, Item_Shop);
  // A few frames for the panel to start and fill itself before it is read.
  for (int i = 0; i < 3; ++i) engine.step(0.02f);
  EXPECT_EQ(*shop->titleLabel->text, "Gears");
  EXPECT_FALSE(shop->BuyButton->isEnabled()) << "it costs more than there is";
  EXPECT_TRUE(shop->limitedBg->isActiveSelf());
  // 99 against the 100 in cash, so this one can be bought.
  shop->onItemSelected(5);
  EXPECT_EQ(*shop->titleLabel->text, "Plates");
  EXPECT_TRUE(shop->BuyButton->isEnabled());
  // The row asks for a countdown itself, and that is enough to show the time.
  EXPECT_TRUE(shop->TimeLimitPar->isActiveSelf()) << "although it has no beginning";
  shop->onItemSelected(6);
  // This reaches the limit of 3, so the selected offer is gone. The panel hears of it from the
  // store and moves on to the one left, without another frame.
  bought(6, 3);  // the last one
  EXPECT_EQ(shop->selectedUID, 5);
}

}  // namespace
