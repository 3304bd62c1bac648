/*
 * Turns a posted store receipt into goods for a player. The page handler calls verify, which looks
 * up the player, the shop row and the transaction, and refuses the request if one of them is
 * missing. A transaction that is already known is answered without a second delivery. Otherwise it
 * is noted with the player, and deliver hands out the row's goods and extras and starts a pass if
 * one was bought.
 */
#include "devserver/billing.h"

#include "devserver/Server.h"
#include "devserver/commandersPass.h"
#include "devserver/purchases.h"
#include "engine/json/Json.h"
#include "engine/text/numbers.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/shop/extras.h"
#include "rules/shop/offers.h"
#include "wire/master/shop.h"

namespace devserver {
namespace {

using Gift = GiftRelatedStaticFunc;
using ChargeShopCommon::ChargeShopItemType;

constexpr size_t longestReceipt = 200;

// The transaction that a receipt of the stand-in store names, if it is for this product.
std::string transactionOf(const std::string& receipt, const std::string& product) {
  try {
    const engine::Json read = engine::Json::parse(receipt);
    const std::string transaction = read["transaction"].asText();
    // The length is bounded because the text is kept with the player's receipts. A mismatch ends
    // in the same empty result as a receipt that cannot be parsed, and verify refuses both.
    if (read["productID"].asText() == product && transaction.size() <= longestReceipt) return transaction;
  } catch (const std::exception&) {
  }
  return "";
}

void deliver(Server& server, Player& player, const ChargeShopDS& row) {
  Changes changes;  // the client asks for them
  const auto bring = [&](int32_t type, int32_t id, int32_t count) {
    if (type != Gift::None && count > 0)
      give(player, changes,
           {.dropItemID = id, .dropItemType = static_cast<int16_t>(type), .dropCount = count});
  };
  const auto kind = static_cast<ChargeShopItemType>(row.ItemType);
  if (kind == ChargeShopItemType::AddValueAndroidIOS) {
    bring(Gift::PaidMoney, 0, row.Item01Count);
    bring(Gift::FreeMoney, 0, row.Item02Count);
  } else {
    bring(ChargeShopCommon::ChargeShopItemType2ItemType(kind), row.Item01GroupID, row.Item01Count);
  }
  // Has to run before notePurchase, so that the extras are chosen by the number of earlier
  // purchases, without this one.
  for (const auto& extra : ChargeShopCommon::extrasOf(row, timesBought(server, player, row)))
    bring(extra.type, extra.id, extra.count);
  notePurchase(server, player, changes, row, 1);
  // Has to come after bring, because beginPass looks for the pass among the player's items and
  // does nothing if it is not there.
  if (row.Item01GroupID == commandersPass) beginPass(server, player);
}

std::string verify(Server& server, const PageRequest& request) {
  auto form = request.form();
  const std::string product = form["productID"];
  const Ptr<Player> player = server.accounts.find(engine::toNumber<int64_t>(form["acctId"]).value_or(0));
  const auto sold =
      row(server.world.tables().chargeShopList, &ChargeShopDS::IapProductID, Text(std::string(product)));
  const std::string transaction = transactionOf(form["receiptData"], product);
  if (!player || !sold || transaction.empty() || product == "0")
    throw PageRefusal{"403 Forbidden", "This receipt is not valid."};
  // Posting the same receipt again is no error: the answer differs, but nothing is delivered.
  if (server.accounts.knowsReceipt(transaction)) return "known";
  player->receipts.push_back(transaction);
  deliver(server, *player, *sold);
  server.accounts.touch();
  return "credited";
}

}  // namespace

void offerBilling(Server& server) {
  server.pages.byPath["/Billing/purchaseVerify.php"] = [&server](const PageRequest& request) {
    return verify(server, request);
  };
}

}  // namespace devserver
