// What the shop sells, and the items that refill something.
#include "wire/master/shop.h"

#include "devserver/Server.h"
#include "devserver/draws.h"
#include "devserver/lessons.h"
#include "devserver/purchases.h"
#include "devserver/refill.h"
#include "rewards/items/StackItemCommon.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/shop/offers.h"
#include "rules/shop/price.h"
#include "wire/player/purchases.h"

namespace devserver {
namespace {

using namespace ChargeShopCommon;
using Gift = GiftRelatedStaticFunc;

// Rows that fill one of these at once.
const std::map<ChargeShopItemType, Gauge> refilled{{ChargeShopItemType::APRecovery, Gauge::actionPoints},
                                                   {ChargeShopItemType::PPRecovery, Gauge::arenaPoints},
                                                   {ChargeShopItemType::BPRecovery, Gauge::battlePoints}};

// Takes the price, or says why it can't be paid and takes nothing.
PurchaseResult pay(Player& player, Changes& changes, const ChargeShopDS& offer, int64_t times) {
  // The price comes in one of three forms: an item, another currency, or crystals split into a
  // free and a paid part.
  TMoneyData& purse = *player.crystals;
  const auto coupons = row(player.items, &ItemInstance::ItemID, offer.SwapItemID);
  // priceOf() is told what the player has of free crystals and coupons, since the split depends on
  // it.
  const Price price = priceOf(offer, times, purse.TFreeMoney, coupons ? coupons->Count : 0);
  // An offer that would cost nothing is refused. Free lessons never get here, as sell() skips the
  // payment for them.
  if (price.paid + price.free + price.count <= 0) return Price_Zero;
  if (price.item > 0)
    return take(player, changes, offer.SwapItemID, price.count) ? Purchase_Success : Not_Enough_Coupon;
  // A negative item is no item but a currency with its sign turned: -7 would mean currency 7.
  if (price.item < 0) {
    const auto currency = static_cast<int32_t>(-price.item);
    if (spend(player, changes, currency, price.count)) return Purchase_Success;
    return currency == Gift::FriendPoint ? Not_Enough_FriendPoints : Not_Enough_Coupon;
  }
  // Tested before either part is spent, so a lack of paid crystals doesn't cost him the free ones.
  // The answer depends on whether the offer takes paid crystals only.
  if (purse.TMoney < price.paid)
    return offer.PriceType == ONLY_TRPICE ? Not_Enough_PaidMoney : Not_Enough_TotalMoney;
  spend(player, changes, Gift::FreeMoney, price.free);
  spend(player, changes, Gift::PaidMoney, price.paid);
  return Purchase_Success;
}

// Turns the kind of goods that finds no room into the matching answer. Success means that
// everything fits.
PurchaseResult fullBag(const Player& player, const List<DropItem>& goods) {
  switch (lacksRoomFor(player, goods)) {
    case Gift::Pilot:
      return PilotBag_Full;
    case Gift::Robot_Part:
      return RobotPartBag_Full;
    case Gift::Weapon:
      return WeaponBag_Full;
    default:
      return Purchase_Success;
  }
}

// What comes into the player's hands. Rows that do something at once bring nothing.
Drawn goodsOf(Server& server, const ChargeShopDS& offer, int32_t times) {
  const auto kind = static_cast<ChargeShopItemType>(offer.ItemType);
  Drawn goods;
  // Each draw is made separately and the results are collected, with specials kept apart because
  // the reply lists them separately.
  if (kind == ChargeShopItemType::GachaDraw) {
    for (int32_t i = 0; i < times; ++i) {
      const Drawn drawn = draw(server, offer);
      goods.items.insert(goods.items.end(), drawn.items.begin(), drawn.items.end());
      goods.specials.insert(goods.specials.end(), drawn.specials.begin(), drawn.specials.end());
    }
  } else if (kind == ChargeShopItemType::Item || ChargeShopItemType2ItemType(kind) != Gift::StackItem) {
    // One entry holds the whole amount: 3 purchases of 10 pieces make a single drop of 30. Item is
    // named in the condition by itself, because the second test turns away whatever maps to
    // StackItem.
    goods.items.push_back(
        make<DropItem>({.dropItemID = offer.Item01GroupID,
                        .dropItemType = static_cast<int16_t>(ChargeShopItemType2ItemType(kind)),
                        .dropCount = offer.Item01Count * times}));
  }
  return goods;
}

void extendBag(Player& player, const ChargeShopDS& offer, int32_t times) {
  // For this kind of row the group ID tells which bag grows. Any value other than PILOT enlarges
  // the bags for parts and weapons, both by the same number.
  const bool isForPilots = offer.Item01GroupID == static_cast<int32_t>(ChargeShopExpandType::PILOT);
  AccountData& account = *player.account;
  (isForPilots ? account.pilotBagSize : account.robotPartsBagSize) += offer.Item01Count * times;
  if (!isForPilots) account.weaponBagSize += offer.Item01Count * times;  // which nothing else enlarges
}

// Tests everything before it takes anything.
PurchaseResult sell(Server& server, Player& player, Changes& changes, const RequestPurchase& request,
                    ResponsePurchase& reply) {
  const auto offer = row(server.world.tables().chargeShopList, &ChargeShopDS::ID, request.shopItemID);
  // Must come first, as everything below reads the offer.
  if (!offer || offer->ItemType == static_cast<int32_t>(ChargeShopItemType::none)) return Invalid_ShopItem;
  if (offer->PriceType == HKD) return Invalid_Payment_Method;  // the store sells it
  // A count of 0 is taken as one. Negative counts are refused below, before they could turn a
  // price or an amount around.
  const int32_t times = request.buyCount == 0 ? 1 : request.buyCount;
  const auto kind = static_cast<ChargeShopItemType>(offer->ItemType);
  // Draws are limited more tightly because goodsOf() makes them one by one, while other goods are
  // merely multiplied.
  const int32_t mostAtOnce = kind == ChargeShopItemType::GachaDraw ? 100 : 100'000;
  if (times < 0 || times > mostAtOnce) return Exceed_UpperLimit;
  // An offer that belongs to the player's lesson skips both the buying limits and the payment, but
  // not the tests for room.
  const bool isFree = isLesson(server.world, player, *offer);
  const auto may = isFree ? Purchase_Success : mayBuy(server, player, *offer, times);
  if (may != Purchase_Success) return may;

  const auto gauge = refilled.find(kind);
  if (gauge != refilled.end()) {
    // One purchase fills the gauge completely, so a second would bring nothing. A gauge that is
    // full already is refused before anything is paid.
    if (times > 1) return Exceed_UpperLimit;
    if (isFull(player, gauge->second, server.utcNow())) return AP_Already_full;
  }
  // Drawn before the payment, because only then is it known whether the goods fit. They are not
  // handed out before the price has been paid.
  const Drawn goods = goodsOf(server, *offer, times);
  if (kind == ChargeShopItemType::GachaDraw && goods.items.empty()) return Invalid_Gacha;
  if (const auto room = fullBag(player, goods.all()); room != Purchase_Success) return room;
  refill(player, server.utcNow());  // resources may pay
  // The last step that can refuse. What follows gives the goods and has no way back.
  const auto paid = isFree ? Purchase_Success : pay(player, changes, *offer, times);
  if (paid != Purchase_Success) return paid;

  for (const Ptr<DropItem>& one : goods.all()) give(player, changes, *one);
  if (gauge != refilled.end()) fill(player, gauge->second, wholeGauge, server.utcNow());
  changes.isRicher = true;
  if (kind == ChargeShopItemType::BagExpansion) extendBag(player, *offer, times);
  notePurchase(server, player, changes, *offer, times);
  reply.boughtItemsList = Gift::dropItem2GiftData(goods.items, false);
  reply.specialBoughtItems = Gift::dropItem2GiftData(goods.specials, false);
  return Purchase_Success;
}

// The client counts on the new values when it hears how the purchase ended.
void purchase(Session& session, Player& player, const RequestPurchase& request) {
  Changes changes;
  ResponsePurchase reply;
  reply.result = sell(session.server, player, changes, request, reply);
  // Sent whatever the result was.
  changes.send(session);
  session.send(reply, "CB_Purchase");
}

// With isWhole the item fills the gauge completely and its FunctionValue is not read.
struct Refill {
  Gauge gauge;
  bool isWhole = false;
};
const std::map<int32_t, Refill> refills{{StackItemCommon::PPRecover, {Gauge::arenaPoints}},
                                        {StackItemCommon::APRecover, {Gauge::actionPoints}},
                                        {StackItemCommon::APRecoverAll, {Gauge::actionPoints, true}},
                                        {StackItemCommon::ResourceC, {Gauge::resourceC}},
                                        {StackItemCommon::ResourceS, {Gauge::resourceS}},
                                        {StackItemCommon::BPRecover, {Gauge::battlePoints}},
                                        {StackItemCommon::BPRecoverAll, {Gauge::battlePoints, true}}};

ItemUseResult use(const Server& server, Player& player, Changes& changes, const RequestItemUse& request) {
  const auto item = row(server.world.tables().itemDSList, &ItemDSData::ID, request.itemIndex);
  // An unknown item, one that is no FunctionItem and one whose function refills nothing all end up
  // without a refill and get the same answer.
  const auto refill =
      item && item->Type == StackItemCommon::FunctionItem ? refills.find(item->FunctionType) : refills.end();
  if (refill == refills.end()) return Invalid_ItemIndex;
  if (request.useCount < 1) return Invalid_ItemUseCount;
  const auto [gauge, isWhole] = refill->second;
  // Asked before the item is taken, so nobody uses one up on a full gauge.
  if (isFull(player, gauge, server.utcNow())) return ResourceAlreadyMax;
  if (!take(player, changes, item->ID, request.useCount)) return Not_Enough_StackItem;
  // Two items with a FunctionValue of 30 add 60. The product is taken in 64 bits, so a large count
  // does not overflow.
  const int64_t each = isWhole ? wholeGauge : item->FunctionValue;
  fill(player, gauge, each * request.useCount, server.utcNow());
  changes.isRicher = true;
  return ItemUse_Sucess;
}

void useItem(Session& session, Player& player, const RequestItemUse& request) {
  Changes changes;
  const ItemUseResult result = use(session.server, player, changes, request);
  changes.send(session);
  // Reports 0 as used when the attempt failed, since nothing was taken then.
  session.send(ResponseItemUse{result, result == ItemUse_Sucess ? request.useCount : 0});
}

}  // namespace

// Both spend something, so a repeated request must not be carried out a second time.
Answers shopAnswers() { return {once(on(purchase)), once(on(useItem))}; }

}  // namespace devserver
