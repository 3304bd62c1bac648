// What the shop sells.
#include "wire/master/shop.h"

#include "core/Common.h"
#include "devserver/Server.h"
#include "wire/player/purchases.h"

namespace devserver {
namespace {

enum PurchaseResult : int32_t { bought = 0, tooFewDiamonds = 24 };
constexpr int32_t notForSale = 201, continueItem = 6;

// Given diamonds go first.
bool pay(TMoneyData& purse, int64_t price) {
  if (purse.TFreeMoney + purse.TMoney < price) return false;
  const auto given = std::min<int64_t>(purse.TFreeMoney, price);
  purse.TFreeMoney -= static_cast<int32_t>(given);
  purse.TMoney -= static_cast<int32_t>(price - given);
  return true;
}

// What lets a lost battle go on is used at once: the client raises its units itself.
void purchase(Session& session, Player& player, const RequestPurchase& request) {
  const auto offer = row(session.server.world.tables().chargeShopList, &ChargeShopDS::ID, request.shopItemID);
  if (!offer || offer->Status != 1 || offer->ItemType != continueItem)
    throw Refusal{notForSale, "This is not for sale."};
  const bool isPaid = pay(*player.crystals, offer->price);
  if (isPaid) session.send(*player.crystals);
  session.send(ResponsePurchase{.result = isPaid ? bought : tooFewDiamonds}, "CB_Purchase");
}

}  // namespace

Answers shopAnswers() { return {on(purchase)}; }

}  // namespace devserver
