/*
 * Filters the shop table down to what this player can get at the moment, from the clock, his
 * account and his purchase history. `isStackItemVaildToBuy` tests time window, new player's days,
 * group step and status; `isStackItemVaildToShow` builds on it and adds the display condition and
 * the remaining limit. Most finders run one of these two over the table. The limits rest on a
 * single history row for each product, which holds a count and the date of the last purchase.
 */
#include "rules/shop/offers.h"

#include "data/store/DataManager.h"
#include "rules/GiftKinds.h"
#include "rules/shop/payment.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/purchases.h"

#include <algorithm>

using engine::DateTime;

namespace {

DateTime now() { return DataManager::CurrentDateTime(); }
// The table's times are divided down to the seconds that `getToTime` is given; the fraction is
// lost.
DateTime ofMilliseconds(int64_t time) { return DataManager::getToTime(time / 1000); }
DateTime createTime() {
  const auto account = DataManager::instance()->accountData();
  return DataManager::getServerTime(account ? account->CreateTime : 0);
}
// With 7 days, an account aged 6 days and 23 hours is still new, and one aged exactly 7 days is
// not.
bool isNewPlayerFor(int32_t days) { return (now() - createTime()).days() < days; }

Rows<ChargeShopDS> table() { return DataManager::instance()->GetChargeShopDataList(); }

// The rows keep the table's order.
template <class Condition>
List<ChargeShopDS> rowsWhere(Condition condition) {
  List<ChargeShopDS> rows;
  for (const auto& row : table())
    if (condition(*row)) rows.push_back(row);
  return rows;
}

Ptr<ChargeShopDS> firstOnOffer(ChargeShopCommon::ChargeShopItemType type) {
  return table().first([=](const ChargeShopDS& row) {
    return row.ItemType == static_cast<int32_t>(type) && ChargeShopCommon::isStackItemVaildToShow(row);
  });
}

}  // namespace

namespace ChargeShopCommon {

bool isSamePeriod(int32_t limitType, DateTime purchase, DateTime now) {
  switch (limitType) {
    case FOREVER_LIMIT:
      return true;
    case DAILY_LIMIT:
      return purchase.dayNumber() == now.dayNumber();
    case Monthly_Limit:
      // The year must match too, or a purchase made in the same month a year ago would count.
      return purchase.month() == now.month() && purchase.year() == now.year();
    // With `NO_LIMIT` and `Cyclic` no earlier purchase counts.
    default:
      return false;
  }
}

// A 0 in a column switches its test off, and the end is looked at only when the row has a start.
// Both borders of the window still belong to it.
bool isStackItemVaildToBuy(const ChargeShopDS& row) {
  if (row.Starttime != 0) {
    if (now() < ofMilliseconds(row.Starttime)) return false;
    if (row.Endtime != 0 && now() > ofMilliseconds(row.Endtime)) return false;
  }
  if (row.NewPlayerTime != 0 && !isNewPlayerFor(row.NewPlayerTime)) return false;
  if (row.groupID != 0 && !isGroupItemVaildToShow(findChargeShopItemByID(row.ID))) return false;
  // Owning a single one of the banned item takes the row off sale.
  if (row.BanItemID != 0 && GetAllCount(GiftKinds::StackItem, row.BanItemID) >= 1) return false;
  return row.Status == 1;
}

bool isStackItemVaildToShow(const ChargeShopDS& row) {
  if (!isStackItemVaildToBuy(row)) return false;
  const auto needs = static_cast<DisplayStaus>(row.DisplayStatus);
  if (needs == DisplayStaus::AbleToBuy && !isShopItemAbleToBuy(row, false)) return false;
  if (needs == DisplayStaus::HoldOnly && !isShopItemAbleToBuy(row, true)) return false;
  // The remainder can fall below 0, so it is compared with `> 0` and not with `!= 0`.
  return getRemainingLimit(row, false) > 0;
}

// Once a row has a history, its `curActive` alone decides. Without one, only step 1 is shown, and
// only while no step of the group has been bought. So a player who is new to a group of three sees
// just the first.
bool isGroupItemVaildToShow(const Ptr<ChargeShopDS>& row) {
  if (!row) return false;
  if (row->groupID == 0) return true;
  if (const auto history = findHistoryByID(row->ID)) return history->curActive == On;
  const auto group = getShopItemInGroup(row->groupID);
  const bool hasBegun = std::any_of(group.begin(), group.end(),
                                    [](const auto& step) { return findHistoryByID(step->ID) != nullptr; });
  return !hasBegun && row->groupStep == 1;
}

// The two flags are bits that add up to the enum's values: time is 1, amount is 2, and both
// together are 3, `LIMIT_TIME_AMOUNT`.
ChargeItem_Limit_Cat getLimitMode(const ChargeShopDS& row) {
  const int32_t time = row.Starttime != 0 && row.countDownRequire != 0 ? 1 : 0;
  const int32_t amount = row.BuyLimitType != NO_LIMIT ? 2 : 0;
  return static_cast<ChargeItem_Limit_Cat>(time | amount);
}

// The history has one count and one date, so the count is taken whole or not at all: under a daily
// limit, 3 purchases with the last one yesterday give 0.
int64_t getCountByLimit(const ChargeShopDS& row, bool evt) {
  const auto history = findHistoryByID(row.ID);
  if (!history) return 0;
  const DateTime last = DataManager::getServerTime(history->lastPurchaseDate);
  const bool counts =
      evt ? last >= DataManager::getServerTime(row.EVStarttime) : isSamePeriod(row.BuyLimitType, last, now());
  return counts ? history->count : 0;
}

int64_t getRemainingLimit(const ChargeShopDS& row, bool evt) {
  const int64_t limit = evt ? row.EVItem01Limit : row.BuyLimit;
  // A limit of 0 means none, so it must not go into the subtraction. A limit of 5 with 2 bought
  // leaves 3.
  return limit == 0 ? unlimited : limit - getCountByLimit(row, evt);
}

// For a new player the earlier of the row's end and the end of his own days wins: 7 days are 168
// hours from the account's creation. A missing `Endtime` is handled apart, because `std::min`
// would take its 0 for the earlier date.
DateTime getEndingTime(const ChargeShopDS& row) {
  const DateTime end = ofMilliseconds(row.Endtime);
  if (row.NewPlayerTime != 0 && isNewPlayerFor(row.NewPlayerTime)) {
    const DateTime newbieEnd = createTime() + engine::TimeSpan(24 * int64_t{row.NewPlayerTime}, 0, 0);
    return row.Endtime == 0 ? newbieEnd : std::min(end, newbieEnd);
  }
  const bool hasWindow = row.Starttime != 0 && row.Endtime != 0 && ofMilliseconds(row.Starttime) <= end;
  return hasWindow ? end : now();
}

// --- steps, sold one after the other ---

List<ChargeShopDS> getShopItemInGroup(int32_t groupid) {
  return rowsWhere([=](const ChargeShopDS& row) { return row.groupID == groupid; });
}

// A `Cyclic` row counts as many steps as its `BuyLimit`, any other row as one: a cyclic row of 3
// and two plain ones make 5.
int32_t getMaxStep(int32_t groupid) {
  int32_t steps = 0;
  for (const auto& row : getShopItemInGroup(groupid))
    steps += row->BuyLimitType == Cyclic ? row->BuyLimit : 1;
  return steps;
}

// Steps count from 1, and a null row gives 0. Behind an earlier cyclic row with a `BuyLimit` of 3,
// a cyclic row bought 2 times stands at 1 + 3 + 2 = 6.
int32_t getCurrentStep(const Ptr<ChargeShopDS>& row) {
  if (!row) return 0;
  int32_t step = 1;
  for (const auto& other : getShopItemInGroup(row->groupID))
    if (other->BuyLimitType == Cyclic && other->groupStep < row->groupStep) step += other->BuyLimit;
  const auto history = row->BuyLimitType == Cyclic ? findHistoryByID(row->ID) : nullptr;
  return history ? step + history->count : step;
}

// --- finding rows ---

List<ChargeShopDS> getAllVaildChargeShopItem() { return rowsWhere(isStackItemVaildToShow); }

List<ChargeShopDS> findAllChargeShopByUsingStackItem(int64_t stackItemID) {
  auto rows = rowsWhere([=](const ChargeShopDS& row) {
    return row.SwapItemID == stackItemID && row.PriceType != ONLY_TRPICE && isStackItemVaildToShow(row);
  });
  std::stable_sort(rows.begin(), rows.end(), [](const auto& a, const auto& b) { return a->ID > b->ID; });
  return rows;
}

Ptr<ChargeShopDS> findAPRecoverChargeShopItem() { return firstOnOffer(ChargeShopItemType::APRecovery); }
Ptr<ChargeShopDS> findPPRecoverChargeShopItem() { return firstOnOffer(ChargeShopItemType::PPRecovery); }
Ptr<ChargeShopDS> findBPRecoverChargeShopItem() { return firstOnOffer(ChargeShopItemType::BPRecovery); }

Ptr<ChargeShopDS> findExpandChargeShopItem(ChargeShopExpandType type) {
  return table().first([=](const ChargeShopDS& row) {
    return row.ItemType == static_cast<int32_t>(ChargeShopItemType::BagExpansion) &&
           row.Item01GroupID == static_cast<int32_t>(type);
  });
}

Ptr<ChargeShopDS> findChargeShopItemByID(int64_t ID) {
  return table().first([=](const ChargeShopDS& row) { return row.ID == ID; });
}

Ptr<PurchaseHistory> findHistoryByID(int64_t ID) {
  return DataManager::instance()->GetPurchaseHistoryList().first(
      [=](const PurchaseHistory& row) { return row.chargeShopID == ID; });
}

std::vector<std::string> GetAllIapProduct() {
  std::vector<std::string> products;
  // Blank ids and "0" mean that a row has no store product. A product used by several rows is
  // listed once for each.
  for (const auto& row : table())
    if (const std::string product(row->IapProductID); !product.empty() && product != "0")
      products.push_back(product);
  return products;
}

bool isAnyShopSetItem() {
  return table().first([](const ChargeShopDS& row) {
    return row.ShopType == Prize_Pack && isStackItemVaildToShow(row);
  }) != nullptr;
}

// This asks whether something is on sale, not whether it is shown, so a row whose limit is used up
// still marks the tab. The bit test accepts `LIMIT_TIME` and `LIMIT_TIME_AMOUNT` alike.
bool isShopTimeLimit(int32_t shopid) {
  return table().first([=](const ChargeShopDS& row) {
    return row.SubShopType == shopid && (static_cast<int32_t>(getLimitMode(row)) & 1) != 0 &&
           isStackItemVaildToBuy(row);
  }) != nullptr;
}

int32_t ChargeShopItemType2ItemType(ChargeShopItemType type) {
  using Gift = GiftKinds;
  switch (type) {
    case ChargeShopItemType::RobotPart:
      return Gift::Robot_Part;
    case ChargeShopItemType::Pilot:
      return Gift::Pilot;
    case ChargeShopItemType::Weapon:
      return Gift::Weapon;
    case ChargeShopItemType::Cash:
      return Gift::Cash;
    case ChargeShopItemType::FreeMoney:
      return Gift::FreeMoney;
    case ChargeShopItemType::ResourceC:
      return Gift::ResourceC;
    case ChargeShopItemType::ResourceS:
      return Gift::ResourceS;
    case ChargeShopItemType::FriendPoint:
      return Gift::FriendPoint;
    // Types without a case, such as `Item` or `BagExpansion`, count as stack items; a new type
    // with its own gift kind needs a case above.
    default:
      return Gift::StackItem;
  }
}

}  // namespace ChargeShopCommon
