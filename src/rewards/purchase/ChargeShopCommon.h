// What all purchases have in common: what the server's answers mean, and the way to the store for diamonds.
#pragma once

#include "core/async/OwnedAction.h"
#include "core/async/SelectiveLinkCallback.h"
#include "core/prelude.h"
#include "rewards/purchase/purchase.h"

#include <functional>
#include <map>

namespace ChargeShopCommon {

enum class ChargeShopExpandType : int32_t;

// How a dialog on the way of a purchase ends.
enum ChargeMsgBox_SLCBOption : int32_t {
  ChangePanelForEver,  // the player leaves for another screen
  ChangePanel,         // another screen opens on top
  Finish
};

extern const std::map<int64_t, const char*> requestMessage;  // the key of a result's text

// Where a screen goes on after a dialog.
struct ChargeShopReturnInfo {
  OwnedAction onFinish{};
  OwnedAction changePanelCB{};  // the store has opened on top
};

// Tells how a purchase ended. A lack of diamonds leads to the store.
SLCB<int> handlePurchaseResult(int32_t code);
// The same, routed; `ResultAction` comes after `onFinish`.
void handlePurchaseResult(int32_t code, const ChargeShopReturnInfo& rInfo, const OwnedAction& ResultAction);
void handleItemUsedResult(int32_t code, const OwnedAction& ReturnAction);  // an ItemUseResult

// More room in a bag: asks, buys it and tells how much there is now.
SLCB<int> ExpandSpace(ChargeShopExpandType type);
void ExpandSpace(ChargeShopExpandType type, const ChargeShopReturnInfo& retInfo);
// Tells that a bag is full, and offers to enhance or sell what is in it, or more room. Who goes to one of the
// other screens leaves for ever; a cancel fires nothing.
SLCB<int> handenoSpaceNoEnoughMsg(ChargeShopExpandType type, const Ref<Object>& parentGO);
// The same for one that cannot grow any further. `changePanelCB` makes way for the other screen.
void handenoSpaceNoEnoughMsg_Max(ChargeShopExpandType type, const OwnedAction& changePanelCB);

// Asks, and fills up the action points for diamonds.
void RecoverAP(const ChargeShopReturnInfo& retInfo);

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

}  // namespace ChargeShopCommon
