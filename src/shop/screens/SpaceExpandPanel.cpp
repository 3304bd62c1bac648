/*
 * Connects each purchase button to ChargeShopCommon::ExpandSpace with its own bag type; the screen
 * keeps no state of the purchase.
 */
#include "shop/screens/SpaceExpandPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeStatus.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/shop/offers.h"
#include "shop/screens/ShoppingMallPanel.h"
#include "ui/widgets/captions.h"

COMPONENT(SpaceExpandPanel, BackButton, PartExpandButton, PilotExpandButton, TitleLabel)

void SpaceExpandPanel::OninitDo() {
  caption(TitleLabel, "[20067]");
  caption(PartExpandButton, "[20111]");
  caption(PilotExpandButton, "[20112]");
}

void SpaceExpandPanel::onFirstActive() {
  using Bag = ChargeShopCommon::ChargeShopExpandType;
  const auto sells = [this](const Ref<engine::Button>& button, Bag bag) {
    // The bag is captured by value because `sells` has long returned when a click arrives. The
    // empty second argument passes ExpandSpace a default value, so nothing here waits for the
    // outcome.
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this,
                                                           [bag] { ChargeShopCommon::ExpandSpace(bag, {}); });
  };
  sells(PartExpandButton, Bag::PART);
  sells(PilotExpandButton, Bag::PILOT);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &SpaceExpandPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &SpaceExpandPanel::HidePanelM);
}

void SpaceExpandPanel::noretActionDo() { ShoppingMallPanel::ShowPanel(); }
