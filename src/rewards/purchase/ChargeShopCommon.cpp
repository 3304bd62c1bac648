/*
 * Leads the player through the dialogs around a purchase. Most functions return an SLCB<int> at
 * once and trigger it later with a ChargeMsgBox_SLCBOption, when a button is pressed or a screen
 * closes; route ties such a handle to the caller's ChargeShopReturnInfo. The server's code ends up
 * in tellResult, which either shows a text or, when money is short, hands over to handenoChargeMsg
 * and so to the store. Bag supplies the sizes, counts and texts for the dialogs about space.
 */
#include "rewards/purchase/ChargeShopCommon.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/edition.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "home/HomeSceneLink.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"

#include <array>

namespace ChargeShopCommon {

// Codes 12 and 17 share a text, which fullText also uses when the weapons are what fills up.
const std::map<int64_t, const char*> requestMessage{
    {0, "[20075]"},   {1, "[20076]"},  {2, "[20077]"},  {3, "[20078]"},  {4, "[20079]"},  {5, "[20080]"},
    {6, "[20081]"},   {7, "[20082]"},  {8, "[20083]"},  {9, "[20084]"},  {10, "[20085]"}, {11, "[20086]"},
    {12, "[20092]"},  {13, "[20088]"}, {14, "[20089]"}, {15, "[20090]"}, {16, "[20091]"}, {17, "[20092]"},
    {18, "[20095A]"}, {19, "[20093]"}, {20, "[20094]"}, {21, "[20095]"}, {22, "[20096]"}, {23, "[20097]"},
    {24, "[20117A]"}, {25, "[20117]"}, {26, "[20100]"}, {27, "[20101]"}};

namespace {

// A code outside the map becomes a key with four digits: 28 gives "[PRES0028]", which is then
// looked up like the others.
std::string textOf(int32_t code) {
  const auto known = requestMessage.find(code);
  return Localize::Get(known != requestMessage.end() ? known->second
                                                     : engine::formatText("[PRES{0:0000}]", code));
}

SLCB<int> tellResult(int32_t code, const std::string& text) {
  Debug::Log("chargeShopReq:", code);
  // A lack of money has its own dialog, so `text` is not shown and the handle of that dialog is
  // returned instead.
  if (code == Not_Enough_TotalMoney || code == Not_Enough_PaidMoney)
    return handenoChargeMsg(code == Not_Enough_PaidMoney);
  const auto result = SLCB<int>::make();
  const auto manager = ScreenManager::instance();
  // Bound to the manager, as both kinds of message below end the same way: with Finish, whichever
  // button closes them.
  const OwnedAction finish(manager.get(), [result] { result->Trigger(Finish); });
  if (code == Purchase_Success)
    SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY)->setOKDo(finish);
  else
    manager->ShowMessage(Localize::Get("[20069]"), text, finish, finish);
  return result;
}

// ChangePanelForEver has no route here, so a dialog that may end that way needs its caller to
// handle the handle itself. `afterwards` is called even when it was left at its default.
void route(const SLCB<int>& dialog, const ChargeShopReturnInfo& info, const OwnedAction& afterwards = {}) {
  dialog->SetRoute_Safe(ChangePanel, LinkCallBack::FromCB([=] { info.changePanelCB(); }))
      ->SetRoute_Safe(Finish, LinkCallBack::FromCB([=] {
                        info.onFinish();
                        afterwards();
                      }))
      ->finishSetRoute();
}

}  // namespace

SLCB<int> handlePurchaseResult(int32_t code) { return tellResult(code, textOf(code)); }
void handlePurchaseResult(int32_t code, const ChargeShopReturnInfo& rInfo, const OwnedAction& ResultAction) {
  route(handlePurchaseResult(code), rInfo, ResultAction);
}

void handleItemUsedResult(int32_t code, const OwnedAction& ReturnAction) {
  static constexpr std::array texts{"[MSG00013]", "[MSG00009]", "[MSG00010]", "[MSG00011]", "[MSG00012]"};
  if (code == ItemUse_Sucess) {
    SimpleMessageBoxPanel::Create(Localize::Get(texts[0]), SimpleMessageBoxPanel::OK_ONLY)
        ->setOKButtonText(Localize::Get("[BTN00004]"))
        ->setOKDo(ReturnAction);
    return;
  }
  // The code is the index of its text, so 1 to 4 are known; 5 or -1 shows a message with an empty
  // text.
  const bool isKnown = code > 0 && code < static_cast<int32_t>(texts.size());
  ScreenManager::instance()->ShowMessage("", isKnown ? Localize::Get(texts[static_cast<size_t>(code)]) : "",
                                         ReturnAction, ReturnAction);
}

// --- bags ---

namespace {

using Box = SimpleMessageBoxPanel;

// Ties a bag to its size field in the account and to the kind of thing it holds, so that the
// dialogs need no case for each bag.
struct Bag {
  int32_t AccountData::*size;
  GiftRelatedStaticFunc::GiftType content;
  const char *name, *isFull, *isLargest;

  static const Bag& of(ChargeShopExpandType type) {
    static constexpr Bag parts{&AccountData::robotPartsBagSize, GiftRelatedStaticFunc::Robot_Part, "[20118]",
                               "[20222]", "[20224]"},
        pilots{&AccountData::pilotBagSize, GiftRelatedStaticFunc::Pilot, "[20119]", "[20223]", "[20225]"};
    // Any type other than PART is treated as the pilots' bag.
    return type == ChargeShopExpandType::PART ? parts : pilots;
  }
  int32_t room() const {
    const auto account = DataManager::instance()->accountData();
    // Without an account the bag counts as having no room at all.
    return account ? (*account).*size : 0;
  }
  int32_t held() const { return GetAllCount(content, 0); }
};

// Weapons have a bag of their own, which grows with that of the parts.
std::string fullText(ChargeShopExpandType type) {
  const Bag& bag = Bag::of(type);
  const auto account = DataManager::instance()->accountData();
  // The bag with less space left is the one to name. With 49 of 50 weapons and 90 of 100 parts, 1
  // < 10 blames the weapons; at equal space the parts are named. The size difference may be
  // negative when a bag is overfull, which still compares correctly.
  const bool isForWeapons =
      type == ChargeShopExpandType::PART && account &&
      account->weaponBagSize - GetAllCount(GiftRelatedStaticFunc::Weapon, 0) < bag.room() - bag.held();
  return isForWeapons ? Localize::Get("[20092]") : Localize::Get(bag.isFull, bag.held(), bag.room());
}

// The server has sent the new size before it answered.
void onExpanded(const ChargeShopDS& offer, int32_t code, const SLCB<int>& result) {
  // The offer names its bag in Item01GroupID, so the type need not be passed along with the
  // answer.
  const Bag& bag = Bag::of(static_cast<ChargeShopExpandType>(offer.Item01GroupID));
  const int32_t held = bag.held(), room = bag.room();
  // The old size is worked out backwards from the new one: with 110 now and 10 bought, the text
  // tells of 100 before and 110 after. The outcome of this dialog becomes that of `result`,
  // including a detour to the store when money is short.
  tellResult(code, code == Purchase_Success
                       ? Localize::Get("[20114]", held, room - offer.Item01Count, held, room)
                       : textOf(code))
      ->SetCB2SLCB(result);
}

}  // namespace

SLCB<int> ExpandSpace(ChargeShopExpandType type) {
  const auto result = SLCB<int>::make();
  const auto finish = [result] { result->Trigger(Finish); };
  const auto offer = findExpandChargeShopItem(type);
  // With nothing to buy, Finish fires before the caller has the handle; its routes are attached
  // afterwards.
  if (!offer) {
    finish();
    return result;
  }
  const Bag& bag = Bag::of(type);
  const std::string name = Localize::Get(bag.name);
  Box::Create(Localize::Get("[20113]", offer->price, Localize::Get("[20116]"), name, name, bag.room()),
              Box::OK_CANCEL)
      ->setOKDo(ScreenManager::instance().get(),
                [=] {
                  // The offer is captured by the answer as well, because onExpanded needs its bag
                  // and its count. From here on the dialog about the result decides how `result`
                  // ends.
                  purchase(
                      offer->ID, 0, [=](int32_t code) { onExpanded(*offer, code, result); }, finish);
                })
      ->setCancelDo(ScreenManager::instance().get(), finish);
  return result;
}

void ExpandSpace(ChargeShopExpandType type, const ChargeShopReturnInfo& retInfo) {
  route(ExpandSpace(type), retInfo);
}

SLCB<int> handenoSpaceNoEnoughMsg(ChargeShopExpandType type, const Ref<Object>& parentGO) {
  const auto result = SLCB<int>::make();
  // The screen opens from the callback of the trigger, not from the button itself, so the caller's
  // cleanup comes first.
  const auto leaveFor = [=](void (*open)(ChargeShopExpandType)) {  // once the caller has made way
    return [=] { result->Trigger(ChangePanelForEver)->SetCB([=] { open(type); }); };
  };
  const auto owner = ScreenManager::instance().get();
  Box::Create(fullText(type), Box::FOUR_BTN)
      ->setOKButtonText(Localize::Get("[20228]"))
      ->setButton3Text(Localize::Get("[20229]"))
      ->setButton4Text(Localize::Get("[20230]"))
      ->setCancelButtonText(Localize::Get("[20227]"))
      ->setOKDo(owner, leaveFor(&HomeSceneLink::gotoStrongPanel))
      ->setbtn3Do(owner, leaveFor(&HomeSceneLink::gotoSellPanel))
      ->setbtn4Do(owner, [=] {
        // Unlike the other two buttons this one stays here, so it needs the caller's object to be
        // alive; if that is gone, nothing is bought. The outcome of the expansion is passed on to
        // `result`.
        if (parentGO) ExpandSpace(type)->SafeSetCB2SLCB(parentGO, result);
      });
  return result;
}

void handenoSpaceNoEnoughMsg_Max(ChargeShopExpandType type, const OwnedAction& changePanelCB) {
  constexpr float closingTime = 1;  // seconds
  const auto leaveFor = [=](void (*open)(ChargeShopExpandType)) {
    // There is no handle to wait for here, so after the caller is told to make way a fixed second
    // passes before the other screen opens.
    return [=] {
      changePanelCB();
      HelpDelayer::Instance()->DelayDo(closingTime, [=] { open(type); });
    };
  };
  const auto owner = ScreenManager::instance().get();
  // More room is not on offer, so the button for it is missing compared with
  // handenoSpaceNoEnoughMsg.
  Box::Create(Localize::Get(Bag::of(type).isLargest), Box::THREE_BTN)
      ->setOKButtonText(Localize::Get("[20228]"))
      ->setButton3Text(Localize::Get("[20229]"))
      ->setCancelButtonText(Localize::Get("[20227]"))
      ->setOKDo(owner, leaveFor(&HomeSceneLink::gotoStrongPanel))
      ->setbtn3Do(owner, leaveFor(&HomeSceneLink::gotoSellPanel));
}

// --- action points ---

void RecoverAP(const ChargeShopReturnInfo& retInfo) {
  const auto offer = findAPRecoverChargeShopItem();
  // Without an offer there is no dialog, and the caller goes on at once.
  if (!offer) return retInfo.onFinish();
  const int32_t points = AutoReCoverCommon::getEstimatedAP(), most = AutoReCoverCommon::getMaxAP();
  // Checked before the price is named, so nobody pays for points while already full. The estimate
  // may lie above the maximum, hence >= and not ==.
  if (points >= most) {
    Box::Create(Localize::Get("[20115E01]", points, most), Box::OK_ONLY);
    return;
  }
  Box::Create(Localize::Get("[20115]", offer->price, Localize::Get("[20116]")), Box::OK_CANCEL)
      ->setOKDo(ScreenManager::instance().get(), [=] {
        // The answer goes through the routed form, so a lack of diamonds calls changePanelCB when
        // the store opens and onFinish when it is left.
        purchase(offer->ID, 0, [=](int32_t code) { handlePurchaseResult(code, retInfo, {}); });
      });
}

// --- diamonds ---

SLCB<int> handenoChargeMsg(bool paidMoney) {
  const auto result = SLCB<int>::make();
  // Where payment happens elsewhere there is no store to offer, so the handle finishes without a
  // dialog.
  if (Common::isPaidElsewhere()) {
    result->Trigger(Finish);
    return result;
  }
  SimpleMessageBoxPanel::Create(Localize::Get(paidMoney ? "[20117A]" : "[20117]"),
                                SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKButtonText(Localize::Get("[20234A]"))
      ->setCancelButtonText(Localize::Get("[20227]"))
      ->setOKDo(ScreenManager::instance().get(),
                [result] {
                  // When the store opens the handle fires twice: ChangePanel now, and Finish when
                  // the player comes back. If it cannot open, Finish comes at once, so a waiting
                  // caller is not left hanging.
                  if (MakeChargeShopPanel([result] { result->Trigger(Finish); }, 0))
                    result->Trigger(ChangePanel);
                  else
                    result->Trigger(Finish);
                })
      ->setCancelDo(ScreenManager::instance().get(), [result] { result->Trigger(Finish); });
  return result;
}

bool MakeChargeShopPanel(std::function<void()> returnAction, int32_t jumpShopID) {
  // A store that is already open counts as a failure, and `returnAction` is then never kept or
  // called.
  if (!screens::has("ChargeShopPanel") || screens::shown("ChargeShopPanel")) return false;
  const auto store = screens::open("ChargeShopPanel", *ScreenManager::instance()->getTopUI(), true);
  if (!store) return false;
  store->object().setLayer(Common::LAYER_TOP_UI);
  // A jumpShopID of 0 means no particular offer; any other is sent to the store as a message once
  // it is open.
  if (jumpShopID != 0) store->object().send("gotoShopID", engine::Json(jumpShopID));
  // Wrapped so that a caller may pass an empty function.
  screens::returnTo(store, [returnAction = std::move(returnAction)] {
    if (returnAction) returnAction();
  });
  return true;
}

bool MakeBuyAPPanel(APPanelType buyApType, int32_t needCount, std::function<void()> returnAction) {
  if (!screens::has("BuyAPRecoverPanel") || screens::shown("BuyAPRecoverPanel")) return false;
  const auto shop = screens::open("BuyAPRecoverPanel", *ScreenManager::instance()->getTopUI(),
                                  static_cast<int32_t>(buyApType), needCount);
  // The return is tied to the shop only if it did open; on false the caller has to go on by
  // itself.
  if (shop) screens::returnTo(shop, std::move(returnAction));
  return shop != nullptr;
}

}  // namespace ChargeShopCommon
