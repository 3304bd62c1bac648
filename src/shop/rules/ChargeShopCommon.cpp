/*
 * Turns the reply codes of purchases and item use into message boxes, and opens the shop panels
 * that may follow. The purchase handlers return a result object at once and trigger it later, when
 * the player answers: Finish means the caller can go on, ChangePanel that the shop has opened
 * instead. The overload with return info sets the routes for both.
 */
#include "shop/rules/ChargeShopCommon.h"

#include "app/ScreenManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "engine/text/format.h"
#include "engine/text/text.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"

#include <array>

namespace ChargeShopCommon {

// Text keys by reply code. A code that is not listed gets a key made from its number, padded to
// four digits: 31 becomes "[PRES0031]".
const std::map<int64_t, const char*> requestMessage{
    {0, "[20075]"},   {1, "[20076]"},  {2, "[20077]"},  {3, "[20078]"},  {4, "[20079]"},  {5, "[20080]"},
    {6, "[20081]"},   {7, "[20082]"},  {8, "[20083]"},  {9, "[20084]"},  {10, "[20085]"}, {11, "[20086]"},
    {12, "[20092]"},  {13, "[20088]"}, {14, "[20089]"}, {15, "[20090]"}, {16, "[20091]"}, {17, "[20092]"},
    {18, "[20095A]"}, {19, "[20093]"}, {20, "[20094]"}, {21, "[20095]"}, {22, "[20096]"}, {23, "[20097]"},
    {24, "[20117A]"}, {25, "[20117]"}, {26, "[20100]"}, {27, "[20101]"}};

// Both settings must match, in upper or lower case alike.
bool isPaidElsewhere() {
  return engine::toLower(Common::locationFunctionControl) == "cn" && engine::toLower(Common::SpPara) == "cnn";
}

SLCB<int> handlePurchaseResult(int32_t code) {
  Debug::Log("chargeShopReq:", code);
  // A lack of diamonds leaves before the lookup, because its box also offers the way to the shop;
  // that is how this handler can end in ChangePanel.
  if (code == Not_Enough_TotalMoney || code == Not_Enough_PaidMoney)
    return handenoChargeMsg(code == Not_Enough_PaidMoney);
  const auto known = requestMessage.find(code);
  const std::string text = Localize::Get(
      known != requestMessage.end() ? known->second : engine::formatText("[PRES{0:0000}]", code));
  const auto result = SLCB<int>::make();
  const auto manager = ScreenManager::instance();
  // Serves as both answers of the failure message, so whichever the player picks, the caller hears
  // Finish.
  const OwnedAction finish(manager.get(), [result] { result->Trigger(Finish); });
  if (code == Purchase_Success)
    SimpleMessageBoxPanel::Create(text, SimpleMessageBoxPanel::OK_ONLY)->setOKDo(finish);
  else
    manager->ShowMessage(Localize::Get("[20069]"), text, finish, finish);
  return result;
}

void handlePurchaseResult(int32_t code, const ChargeShopReturnInfo& rInfo, const OwnedAction& ResultAction) {
  // The callbacks are copied into the routes, since the box is answered long after this call has
  // returned. On Finish the panel's own onFinish runs before ResultAction; a change of panel runs
  // neither of them.
  handlePurchaseResult(code)
      ->SetRoute_Safe(ChangePanel, LinkCallBack::FromCB([=] { rInfo.changePanelCB(); }))
      ->SetRoute_Safe(Finish, LinkCallBack::FromCB([=] {
                        rInfo.onFinish();
                        ResultAction();
                      }))
      ->finishSetRoute();
}

void handleItemUsedResult(int32_t code, const OwnedAction& ReturnAction) {
  static constexpr std::array texts{"[MSG00013]", "[MSG00009]", "[MSG00010]", "[MSG00011]", "[MSG00012]"};
  if (code == ItemUse_Sucess) {
    SimpleMessageBoxPanel::Create(Localize::Get(texts[0]), SimpleMessageBoxPanel::OK_ONLY)
        ->setOKButtonText(Localize::Get("[BTN00004]"))
        ->setOKDo(ReturnAction);
    return;
  }
  // The code is the index into texts: 1 to 4 have their own line, while 5 or a negative code shows
  // an empty one. The message still appears, so ReturnAction gets its turn.
  const bool isKnown = code > 0 && code < static_cast<int32_t>(texts.size());
  ScreenManager::instance()->ShowMessage("", isKnown ? Localize::Get(texts[static_cast<size_t>(code)]) : "",
                                         ReturnAction, ReturnAction);
}

SLCB<int> handenoChargeMsg(bool paidMoney) {
  const auto result = SLCB<int>::make();
  // No box in this case: the result comes back already finished.
  if (isPaidElsewhere()) {
    result->Trigger(Finish);
    return result;
  }
  SimpleMessageBoxPanel::Create(Localize::Get(paidMoney ? "[20117A]" : "[20117]"),
                                SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKButtonText(Localize::Get("[20234A]"))
      ->setCancelButtonText(Localize::Get("[20227]"))
      ->setOKDo(ScreenManager::instance().get(),
                [result] {
                  // Once the shop is open, ChangePanel is triggered at once and Finish follows
                  // when the player returns from it, so one result can report both. If it can't
                  // open, Finish comes straight away, or the caller would wait for ever.
                  if (MakeChargeShopPanel([result] { result->Trigger(Finish); }, 0))
                    result->Trigger(ChangePanel);
                  else
                    result->Trigger(Finish);
                })
      ->setCancelDo(ScreenManager::instance().get(), [result] { result->Trigger(Finish); });
  return result;
}

bool MakeChargeShopPanel(std::function<void()> returnAction, int32_t jumpShopID) {
  // On false, returnAction has not been kept and will never run, so the caller must go on by
  // itself.
  if (!screens::has("ChargeShopPanel") || screens::shown("ChargeShopPanel")) return false;
  const auto store = screens::open("ChargeShopPanel", *ScreenManager::instance()->getTopUI(), true);
  if (!store) return false;
  store->object().setLayer(Common::LAYER_TOP_UI);
  // A jumpShopID of 0 opens the shop without a jump.
  if (jumpShopID != 0) store->object().send("gotoShopID", engine::Json(jumpShopID));
  screens::returnTo(store, [returnAction = std::move(returnAction)] {
    if (returnAction) returnAction();
  });
  return true;
}

bool MakeBuyAPPanel(APPanelType buyApType, int32_t needCount, std::function<void()> returnAction) {
  if (!screens::has("BuyAPRecoverPanel") || screens::shown("BuyAPRecoverPanel")) return false;
  const auto shop = screens::open("BuyAPRecoverPanel", *ScreenManager::instance()->getTopUI(),
                                  static_cast<int32_t>(buyApType), needCount);
  if (shop) screens::returnTo(shop, std::move(returnAction));
  return shop != nullptr;
}

}  // namespace ChargeShopCommon
