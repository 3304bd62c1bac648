/*
 * Offers one supply package, steel or crystal, to be used from stock or bought. `Show` looks up
 * the shop entry and its item and keeps them, with the resource amounts, for the later steps.
 * Using and buying each ask for confirmation first, and the answers come later: the use through
 * `ItemUsedEvent`, the purchase through `onBought`. Using closes the panel at once, while a
 * purchase leaves it open and renews the count.
 */
#include "war/battlefield/popups/BFStorePanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/view/hud/FadingPanel.h"
#include "core/edition.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "net/NetworkManager.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/shop/payment.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "war/battlefield/BattlefieldCommon.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/items.h"

COMPONENT(BFStorePanel, textureItemIcon, labelItemName, labelItemDesc, labelOwned, labelGoldPrice,
          spriteResourceIcon, labelCurrentNum, labelNextNum, buttonUse, buttonBuy, buttonClose, fading)

using BattlefieldCommon::PACKAGE_CRYSTAL;
using BattlefieldCommon::PACKAGE_STEEL;

void BFStorePanel::onCreated() {
  OnePerScene::onCreated();
  ButtonAddSound::addOKBtnSound(buttonUse)->clicked.add(this, &BFStorePanel::OnUseClick);
  ButtonAddSound::addOKBtnSound(buttonBuy)->clicked.add(this, &BFStorePanel::OnBuyClick);
  ButtonAddSound::addCancelBtnSound(buttonClose)->clicked.add(this, [this] { fading->close(); });
  // The event is shared by the whole game, so a result is handled here only if `using_` was
  // waiting for one. Being registered at creation, this also works after the panel has closed.
  NetworkManager::ItemUsedEvent.add(this, [this](int32_t result, int32_t) {
    if (using_.answered()) ChargeShopCommon::handleItemUsedResult(result, nullptr);
  });
}

void BFStorePanel::ShowStreel() { Show(PACKAGE_STEEL); }
void BFStorePanel::ShowCrystal() { Show(PACKAGE_CRYSTAL); }

void BFStorePanel::Show(int32_t itemID) {
  const auto store = DataManager::instance();
  chargeShopData = store->GetChargeShopDataList().first(&ChargeShopDS::ID, itemID);
  // The package number names a shop entry, and the entry's `Item01GroupID` names the item. If
  // either is missing the panel does not open, so the buttons can rely on both.
  itemData = chargeShopData ? store->GetItemDataList().first(&ItemDSData::ID, chargeShopData->Item01GroupID)
                            : nullptr;
  if (!itemData) return;
  const bool isSteel = itemID == PACKAGE_STEEL;
  caption(labelItemName, isSteel ? "[00117]" : "[00118]");
  resourceName = Localize::Get(isSteel ? "[RESOURCE002]" : "[RESOURCE001]");
  const auto icon = BattleResourceManager::GetItemIcon(itemData->PINID);
  textureItemIcon->object().setActive(static_cast<bool>(icon));
  textureItemIcon->texture = icon;
  writeOn(labelItemDesc, itemData->Description);
  labelGoldPrice->text = std::to_string(chargeShopData->price);

  // The amounts are estimates taken at opening and are not renewed while the panel is open. With
  // 1200 in stock and a `FunctionValue` of 500, the labels show 1,200 and 1,700, and the question
  // before the use repeats these numbers.
  curResourceNum =
      isSteel ? AutoReCoverCommon::getEstimatedResourceS() : AutoReCoverCommon::getEstimatedResourceC();
  nextResourceNum = curResourceNum + itemData->FunctionValue;
  spriteResourceIcon->sprite = isSteel ? "UI002" : "UI001";
  labelCurrentNum->text = engine::formatText("{0:#,0}", curResourceNum);
  labelNextNum->text = engine::formatText("{0:#,0}", nextResourceNum);
  UpdateOwnedNumDisplay();
  fading->open();
}

// Called at opening and again after a purchase, so that a player who had none can use what he has
// just bought.
void BFStorePanel::UpdateOwnedNumDisplay() const {
  const int64_t owned = ChargeShopCommon::StackItemOwnCount(itemData->ID);
  caption(labelOwned, "[00116]", owned);
  buttonUse->setEnabled(owned > 0);
}

// --- using ---

void BFStorePanel::OnUseClick() {
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[TITLE002]"),
      Localize::Get("[MSG00008]", itemData->Name, resourceName, curResourceNum, nextResourceNum),
      Localize::Get("[BTN00004]"), {this, &BFStorePanel::use}, Localize::Get("[BTN00005]"), nullptr);
}

void BFStorePanel::use() {
  // One use at a time: a further confirmation is dropped while the request is still out, so no
  // second item is spent.
  if (using_.isWaiting()) return;
  using_.send(make<RequestItemUse>({.itemIndex = itemData->ID, .useCount = 1}), Asking::Cover::small);
  fading->close();
}

// --- buying ---

void BFStorePanel::OnBuyClick() {
  const auto diamonds = DataManager::instance()->tmMoneyData();
  // Both balances count together, and missing money data counts as 0. With 30 and 50 against a
  // price of 100, the player is led to `offerDiamonds` and no purchase is sent.
  const int64_t owned = diamonds ? diamonds->TMoney + diamonds->TFreeMoney : 0;
  if (owned < chargeShopData->price) return offerDiamonds();
  const auto buy = [this] {
    // The answer may come after the panel is gone, so the callback holds a `Ref` and checks it
    // before touching the panel.
    ChargeShopCommon::purchase(chargeShopData->ID, 0, [self = Ref(this)](int32_t result) {
      if (self) self->onBought(result);
    });
  };
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[TITLE002]"), Localize::Get("[MSG00007]", chargeShopData->price, itemData->Name),
      Localize::Get("[BTN00004]"), {this, buy}, Localize::Get("[BTN00005]"), nullptr);
}

void BFStorePanel::offerDiamonds() {
  // No question is put where `isPaidElsewhere` holds.
  if (Common::isPaidElsewhere()) return;
  ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE001]"), Localize::Get("[MSG00006]"),
                                         Localize::Get("[BTN00004]"),
                                         {this, [] { ChargeShopCommon::MakeChargeShopPanel(nullptr, 0); }},
                                         Localize::Get("[BTN00005]"), nullptr);
}

void BFStorePanel::onBought(int32_t result) const {
  using namespace ChargeShopCommon;
  // The package now in stock changes the owned count and may enable the use button.
  if (result == Purchase_Success) return UpdateOwnedNumDisplay();
  // Lack of money is handled here too, because the check in `OnBuyClick` sees only the balance
  // known on this side.
  if (result == Not_Enough_TotalMoney || result == Not_Enough_PaidMoney) {
    handenoChargeMsg(false);
    return;
  }
  // Other results show their text from `requestMessage`; one without an entry there passes without
  // a message.
  if (const auto text = requestMessage.find(result); text != requestMessage.end())
    ScreenManager::instance()->ShowError(Localize::Get("[00120]"), Localize::Get(text->second));
}
