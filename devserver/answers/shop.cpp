// What the shop sells, and the items that refill something.
#include "wire/master/shop.h"

#include "devserver/Server.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "rewards/items/StackItemCommon.h"
#include "shop/rules/offers.h"
#include "shop/rules/price.h"
#include "shop/rules/purchase.h"
#include "wire/player/purchases.h"

namespace devserver {
namespace {

using namespace ChargeShopCommon;

// By what the row sells. What lets a lost battle go on fills nothing: the client raises its units itself.
const std::map<ChargeShopItemType, std::optional<Gauge>> usedAtOnce{
    {ChargeShopItemType::GameContinue, std::nullopt},
    {ChargeShopItemType::APRecovery, Gauge::actionPoints},
    {ChargeShopItemType::PPRecovery, Gauge::arenaPoints},
    {ChargeShopItemType::BPRecovery, Gauge::battlePoints}};

// Takes the price of one purchase, or says why it can't be paid and takes nothing.
PurchaseResult pay(Player& player, Changes& changes, const ChargeShopDS& offer) {
  TMoneyData& purse = *player.crystals;
  const auto coupons = row(player.items, &ItemInstance::ItemID, offer.SwapItemID);
  const Price price = priceOf(offer, 1, purse.TFreeMoney, coupons ? coupons->Count : 0);
  if (price.item < 0) return Invalid_Payment_Method;
  if (price.item > 0)
    return take(player, changes, offer.SwapItemID, price.count) ? Purchase_Success : Not_Enough_Coupon;
  if (price.paid + price.free <= 0) return Price_Zero;
  if (purse.TMoney < price.paid)
    return offer.PriceType == ONLY_TRPICE ? Not_Enough_PaidMoney : Not_Enough_TotalMoney;
  purse.TFreeMoney -= static_cast<int32_t>(price.free);
  purse.TMoney -= static_cast<int32_t>(price.paid);
  changes.isRicher = true;
  return Purchase_Success;
}

PurchaseResult sell(const Server& server, Player& player, Changes& changes, const RequestPurchase& request) {
  const auto offer = row(server.world.tables().chargeShopList, &ChargeShopDS::ID, request.shopItemID);
  if (!offer) return Invalid_ShopItem;
  const auto kind = usedAtOnce.find(static_cast<ChargeShopItemType>(offer->ItemType));
  if (offer->Status != 1 || kind == usedAtOnce.end()) return ShopItemClosed;
  if (request.buyCount < 0 || request.buyCount > 1) return Exceed_UpperLimit;
  const std::optional<Gauge> gauge = kind->second;
  if (gauge && isFull(player, *gauge, server.utcNow())) return AP_Already_full;
  const PurchaseResult paid = pay(player, changes, *offer);
  if (paid != Purchase_Success || !gauge) return paid;
  fill(player, *gauge, wholeGauge, server.utcNow());
  changes.isRicher = true;
  return Purchase_Success;
}

// The client counts on the new values when it hears how the purchase ended.
void purchase(Session& session, Player& player, const RequestPurchase& request) {
  Changes changes;
  const PurchaseResult result = sell(session.server, player, changes, request);
  changes.send(session);
  session.send(ResponsePurchase{.result = result}, "CB_Purchase");
}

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
  const auto refill =
      item && item->Type == StackItemCommon::FunctionItem ? refills.find(item->FunctionType) : refills.end();
  if (refill == refills.end()) return Invalid_ItemIndex;
  if (request.useCount < 1) return Invalid_ItemUseCount;
  const auto [gauge, isWhole] = refill->second;
  if (isFull(player, gauge, server.utcNow())) return ResourceAlreadyMax;
  if (!take(player, changes, item->ID, request.useCount)) return Not_Enough_StackItem;
  const int64_t each = isWhole ? wholeGauge : item->FunctionValue;
  fill(player, gauge, each * request.useCount, server.utcNow());
  changes.isRicher = true;
  return ItemUse_Sucess;
}

void useItem(Session& session, Player& player, const RequestItemUse& request) {
  Changes changes;
  const ItemUseResult result = use(session.server, player, changes, request);
  changes.send(session);
  session.send(ResponseItemUse{result, result == ItemUse_Sucess ? request.useCount : 0});
}

}  // namespace

Answers shopAnswers() { return {on(purchase), on(useItem)}; }

}  // namespace devserver
