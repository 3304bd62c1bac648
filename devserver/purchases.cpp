/*
 * Decides whether a player may buy an offer and keeps count of what he bought. mayBuy goes through
 * status, time and step before the limit, and reads the purchase records that notePurchase writes.
 * notePurchase checks nothing itself, so mayBuy has to be asked first.
 */
#include "devserver/purchases.h"

#include "devserver/Server.h"
#include "engine/text/deviceTime.h"
#include "rules/shop/offers.h"
#include "wire/master/shop.h"

namespace devserver {
namespace {

using namespace ChargeShopCommon;

Ptr<PurchaseHistory> recordOf(const Player& player, int32_t offer) {
  return row(player.purchases, &PurchaseHistory::chargeShopID, offer);
}

engine::DateTime localTime(int64_t seconds) {
  return engine::toLocal(engine::DateTime::fromUnixSeconds(seconds));
}

// The count of a record that is from another day, month or event no longer matters.
bool isStale(const Server& server, const PurchaseHistory& record, const ChargeShopDS& offer) {
  if (record.lastPurchaseDate < offer.EVStarttime) return true;
  // Only daily and monthly counts run out by the calendar, in local time. Others last until the
  // event starts anew.
  const bool isLimitedByTime = offer.BuyLimitType == DAILY_LIMIT || offer.BuyLimitType == Monthly_Limit;
  return isLimitedByTime && !isSamePeriod(offer.BuyLimitType, localTime(record.lastPurchaseDate),
                                          engine::toLocal(server.utcNow()));
}

// Of offers that follow each other, one is open at a time; at first that is step 1.
PurchaseResult isNextStep(const Server& server, const Player& player, const ChargeShopDS& offer) {
  if (offer.groupID == 0) return Purchase_Success;
  // Once an offer has a record, its curActive alone decides. Without one, only step 1 is open, and
  // only while no offer of the group has a record.
  if (const auto record = recordOf(player, offer.ID))
    return record->curActive == On ? Purchase_Success : Invalid_Group_Step_2;
  const auto& table = server.world.tables().chargeShopList;
  const bool hasBegun = std::ranges::any_of(table, [&](const auto& other) {
    return other->groupID == offer.groupID && recordOf(player, other->ID);
  });
  return offer.groupStep == 1 && !hasBegun ? Purchase_Success : Invalid_Group_Step_1;
}

PurchaseResult isOnSale(const Server& server, const Player& player, const ChargeShopDS& offer) {
  if (offer.Status != 1) return ShopItemClosed;
  const int64_t now = server.utcNow().toUnixSeconds();
  // The offer's times are in milliseconds, now in seconds. A start of 0 means no window at all,
  // even with an end set; an end of 0 leaves it open.
  if (offer.Starttime != 0 &&
      (now < offer.Starttime / 1000 || (offer.Endtime != 0 && now > offer.Endtime / 1000)))
    return Beyond_EffectivePeriod;
  constexpr int64_t day = 24 * 3600;
  // Counted in full days from the account's creation: with 7, the offer closes after exactly
  // 604,800 seconds.
  if (offer.NewPlayerTime != 0 && now - player.account->CreateTime >= offer.NewPlayerTime * day)
    return Exceed_NewbiePeriod;
  if (offer.BanItemID != 0 && row(player.items, &ItemInstance::ItemID, offer.BanItemID))
    return ShopItemClosed;
  return isNextStep(server, player, offer);
}

Ptr<PurchaseHistory> openRecord(Player& player, int32_t offer) {
  if (const auto record = recordOf(player, offer)) return record;
  return player.purchases.emplace_back(
      make<PurchaseHistory>({.UID = player.newUID(), .acctID = player.id(), .chargeShopID = offer}));
}

}  // namespace

int32_t timesBought(const Server& server, const Player& player, const ChargeShopDS& offer) {
  const auto record = recordOf(player, offer.ID);
  return record && !isStale(server, *record, offer) ? record->count : 0;
}

PurchaseResult mayBuy(const Server& server, const Player& player, const ChargeShopDS& offer, int64_t times) {
  if (const PurchaseResult sale = isOnSale(server, player, offer); sale != Purchase_Success) return sale;
  // With a limit of 3 and 2 bought, one more passes, but two make 4 and are refused.
  const bool isLimited = offer.BuyLimit != 0 && offer.BuyLimitType != NO_LIMIT;
  return isLimited && timesBought(server, player, offer) + times > offer.BuyLimit ? Exceed_UpperLimit
                                                                                  : Purchase_Success;
}

void notePurchase(const Server& server, Player& player, Changes& changes, const ChargeShopDS& offer,
                  int32_t times) {
  const auto record = openRecord(player, offer.ID);
  // The count is taken before the date below changes, because the old date tells whether the old
  // count still holds.
  record->count = timesBought(server, player, offer) + times;
  record->lastPurchaseDate = server.utcNow().toUnixSeconds();
  changes.purchases.push_back(record);
  if (offer.groupID == 0) return;

  // A cyclic offer stays open until its limit: with 3, the third purchase closes it. Any other
  // type closes after one purchase.
  record->curActive = offer.BuyLimitType == Cyclic && record->count < offer.BuyLimit ? On : off;
  if (record->curActive == On) return;
  // The next step gets its record now, since isNextStep opens later steps only through a record
  // that is On. After the last step nothing matches.
  for (const auto& next : server.world.tables().chargeShopList)
    if (next->groupID == offer.groupID && next->groupStep == offer.groupStep + 1)
      changes.purchases.emplace_back(openRecord(player, next->ID))->curActive = On;
}

}  // namespace devserver
