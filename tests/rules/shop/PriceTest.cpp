// What purchases cost.
#include "rules/shop/price.h"
#include "wire/master/shop.h"

#include <gtest/gtest.h>

namespace {

using namespace ChargeShopCommon;

// The inputs are the pieces bought, the given diamonds held and the number held of the row's swap
// item. Fields left out of the expected price keep their defaults.
struct Case {
  const char* name;
  ChargeShopDS row;
  int64_t times, freeMoney, swapItems;
  Price price;
};

TEST(Price, FollowsTheKindAndWhatThePlayerHas) {
  // Bought diamonds fill what the given ones leave: 5 pieces at 10 cost 50, so 12 are given and 38
  // paid. A swap item replaces diamonds only if it covers all pieces: two pieces need 4, so with 3
  // the price is 2 * 9 = 18 diamonds. The large sum is 6,000,000,003 - 16,777,217, too big for 32
  // bits, and 16,777,217 is the first whole number a float cannot hold.
  for (const Case& each : std::vector<Case>{
           {"given diamonds first", {.PriceType = TPRICE, .price = 300}, 1, 120, 0, {180, 120}},
           {"enough given ones", {.PriceType = TPRICE, .price = 300}, 1, 400, 0, {0, 300}},
           {"split once for all pieces", {.PriceType = TPRICE, .price = 10}, 5, 12, 0, {38, 12}},
           {"bought diamonds alone", {.PriceType = ONLY_TRPICE, .price = 300}, 1, 1000, 0, {300, 0}},
           {"friend points", {.PriceType = F_PRICE, .price = 50}, 2, 0, 0, {0, 0, -9, 100}},
           {"an item, held or not",
            {.PriceType = SWAPITEMID, .SwapItemID = 7, .SwapItemCount = 2},
            1,
            0,
            0,
            {0, 0, 7, 2}},
           {"an item before diamonds",
            {.PriceType = TPRICE, .price = 9, .SwapItemID = 7, .SwapItemCount = 2},
            2,
            50,
            4,
            {0, 0, 7, 4}},
           {"too few of that item",
            {.PriceType = TPRICE, .price = 9, .SwapItemID = 7, .SwapItemCount = 2},
            2,
            50,
            3,
            {0, 18}},
           {"real money", {.PriceType = HKD, .price = 9}, 1, 50, 0, {}},
           {"large sums",
            {.PriceType = TPRICE, .price = 2'000'000'001},
            3,
            16'777'217,
            0,
            {5'983'222'786, 16'777'217}},
       }) {
    const Price price = priceOf(each.row, each.times, each.freeMoney, each.swapItems);
    // Compared field by field, so a failure shows which part of which case is off.
    EXPECT_EQ(price.paid, each.price.paid) << each.name;
    EXPECT_EQ(price.free, each.price.free) << each.name;
    EXPECT_EQ(price.item, each.price.item) << each.name;
    EXPECT_EQ(price.count, each.price.count) << each.name;
  }
}

}  // namespace
