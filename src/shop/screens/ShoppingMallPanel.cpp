/*
 * The hub that leads to the separate shops. Its buttons blur the home background, create the next
 * screen under the same parent and hide this panel; recovering AP is the exception and leaves the
 * mall in place. Closing it with nothing to return to leads to the home menu, and NewShopPanel
 * comes back here in the same way.
 */
#include "shop/screens/ShoppingMallPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/edition.h"
#include "data/persist/ConfigData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "home/adjutant/AdjutantPanel.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "shop/screens/NewShopPanel.h"
#include "shop/screens/SpaceExpandPanel.h"
#include "shop/store/ChargeShopPanel.h"
#include "ui/widgets/captions.h"

COMPONENT(ShoppingMallPanel, ChargeButton, ExpandButton, APrecoverButton, BuyStackItemButton, BackButton,
          captionLabel, Adjparent, gotoShopItem)
SCREEN(ShoppingMallPanel)

namespace {

void blurBackground() {
  // Without a home background there is nothing to blur, and the shops open all the same.
  if (!HomeBG::instance) return;
  HomeBG::instance->changeBG("main_bg_Full blur");
  HomeBG::instance->setMask(false);
}

}  // namespace

void ShoppingMallPanel::OninitDo() {
  caption(captionLabel, "[20105A]");
  caption(ChargeButton, "[20066]");
  caption(ExpandButton, "[20067]");
  caption(APrecoverButton, "[20068]");
  caption(BuyStackItemButton, "[20069]");
  // The charge button is taken away where payment is made elsewhere.
  ChargeButton->object().setActive(!Common::isPaidElsewhere());
  AdjutantPanel::Create(*Adjparent, false)->setup(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0));
}

void ShoppingMallPanel::onFirstActive() {
  const auto leads = [this](const Ref<engine::Button>& button, auto action) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  };
  leads(ChargeButton, &ShoppingMallPanel::onChargeClick);
  leads(ExpandButton, &ShoppingMallPanel::onExpandClick);
  leads(APrecoverButton, [] { ChargeShopCommon::RecoverAP({}); });
  leads(BuyStackItemButton, [this] { onBuyStackItemClick_LCB(); });
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &ShoppingMallPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &ShoppingMallPanel::HidePanelM);
}

void ShoppingMallPanel::noretActionDo() { HomeMenu::ShowPanel(); }

void ShoppingMallPanel::onChargeClick() {
  blurBackground();
  // The mall is hidden only if the charge shop was really created; otherwise it stays, so the
  // player is not left without a screen.
  if (ChargeShopPanel::Create(*object().parent(), false)) HidePanel();
}

void ShoppingMallPanel::onExpandClick() {
  blurBackground();
  SpaceExpandPanel::Create(*object().parent());
  HidePanel();
}

LCB ShoppingMallPanel::onBuyStackItemClick_LCB() {
  constexpr int32_t workshop = 2;
  blurBackground();
  const auto shop = NewShopPanel::Create(*object().parent());
  HidePanel();
  // If sub-shop 2 is not open, Setup falls back to the first tab. The returned LCB fires once the
  // goods are listed.
  return shop->Setup(workshop, -1);
}

void ShoppingMallPanel::gotoShopItem(int32_t id) {
  // Waits for the first listing, because its refresh asks for no particular goods and could
  // otherwise come after the jump and undo it. An ID that is not found leaves the shop on the tab
  // it opened with.
  onBuyStackItemClick_LCB()->SafeSetCB(this, [id] {
    if (NewShopPanel::instance) NewShopPanel::instance->gotoShopItem(id);
  });
}
