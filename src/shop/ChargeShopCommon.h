// What all purchases have in common: what the server's answers mean, and the way to the store for diamonds.
#pragma once

#include "core/async/SelectiveLinkCallback.h"

#include <functional>
#include <map>

namespace ChargeShopCommon {

// How a dialog on the way of a purchase ends.
enum ChargeMsgBox_SLCBOption : int32_t {
  ChangePanelForEver,  // the player leaves for another screen
  ChangePanel,         // another screen opens on top
  Finish
};

enum PurchaseResult : int32_t { Purchase_Success = 0, Not_Enough_TotalMoney = 24, Not_Enough_PaidMoney = 25 };
extern const std::map<int64_t, const char*> requestMessage;  // the key of a result's text

// Tells that diamonds are missing, and offers the store. `paidMoney`: only bought ones would do.
SLCB<int> handenoChargeMsg(bool paidMoney);

// The store for diamonds, above everything. False when there is none, or it is open already.
bool MakeChargeShopPanel(std::function<void()> returnAction, int32_t jumpShopID);

// What refills by itself can also be bought. The values travel to the shop that offers it.
enum APPanelType : int32_t {
  APRecover,
  PPRecover,
  ResourceALLRecover,
  ResourceSRecover,
  ResourceCRecover,
  BPRecover
};
// The shop for it, above everything. It closes once there is enough, or when the player leaves it; then comes
// `returnAction`. False when there is no such shop, or it is open already.
bool MakeBuyAPPanel(APPanelType buyApType, int32_t needCount, std::function<void()> returnAction);

// Where the players pay in another way, and nothing asks for diamonds beforehand.
bool isPaidElsewhere();

}  // namespace ChargeShopCommon
