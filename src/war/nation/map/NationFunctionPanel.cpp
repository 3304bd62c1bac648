/*
 * Opens the war's side screens from a bar that serves both the map and the choice of a nation.
 * Screens are created three parents above the bar, so its depth in the hierarchy decides where
 * they land. The shop, and the choice when opened from here, hide the map and bring it back
 * through their `returnAction`; records and rankings leave it as it is.
 */
#include "war/nation/map/NationFunctionPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/foresee.h"
#include "rules/war/NationWarCommon.h"
#include "shop/screens/NewShopPanel.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/screens.h"
#include "ui/widgets/captions.h"
#include "war/nation/joining/JoinNationPanel.h"
#include "war/nation/map/NationalMapPanel.h"
#include "war/nation/ranking/WARBattleRecordPanel.h"
#include "war/nation/ranking/WarRankPanel.h"

COMPONENT(NationFunctionPanel, weekButton, RankButton, ShopButton, InoOutButton, arrIcon)

void NationFunctionPanel::OninitDo() {
  caption(weekButton, "[20553]");
  caption(RankButton, "[20554]");
  caption(ShopButton, "[20555]");
}

void NationFunctionPanel::onFirstActive() {
  const auto leads = [this](const Ref<engine::Button>& button, auto action) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  };
  leads(weekButton, &NationFunctionPanel::onWeekClick);
  leads(RankButton, [this] { WarRankPanel::Create(host(), WarRankPanel::NationWar); });
  leads(ShopButton, &NationFunctionPanel::onShopClick);
  leads(InoOutButton, &NationFunctionPanel::onInOutClick);
  engine::foresee("templates", WarRankPanel::prefabPath);
}

void NationFunctionPanel::onEnabled() {
  // The bar counts as slid in again whenever it is enabled, whatever the last click left.
  functionPanelOn = true;
  turnArrow();
}

// The bar is part of a screen, and what it opens stands beside that.
Object& NationFunctionPanel::host() const { return *object().parent()->parent()->parent(); }

void NationFunctionPanel::onWeekClick() {
  // The records open for a player who has a nation, or while the choice is already on screen.
  // Otherwise the click leads to the choice first.
  if (NationWarCommon::getMyCountry() != 0 || JoinNationPanel::instance)
    return void(WARBattleRecordPanel::Create(host()));
  NationalMapPanel::HidePanel();
  JoinNationPanel::Create(host(), true)->returnAction = &NationalMapPanel::ShowPanel;
}

void NationFunctionPanel::onShopClick() {
  constexpr int32_t warShop = 4, anyGoods = -1;
  const auto shop = NewShopPanel::Create(host());
  shop->Setup(warShop, anyGoods);
  // Both screens are asked to come back, because the bar may stand on either; the map's
  // `ShowPanel` does nothing without an instance.
  shop->returnAction = [] {
    NationalMapPanel::ShowPanel();
    JoinNationPanel::ShowPanel();
  };
  NationalMapPanel::HidePanel();
  if (const auto choice = JoinNationPanel::instance) choice->object().setActive(false);
}

void NationFunctionPanel::onInOutClick() {
  // The state flips first, since the arrow and the slide both follow the new value.
  functionPanelOn = !functionPanelOn;
  turnArrow();
  // The button's parent is what slides. Its tweener is added on the first click if it has none,
  // and found again later.
  const auto slide = GetOrAddComponent<HelpTweener>(*InoOutButton->object().parent());
  functionPanelOn ? void(slide->PlayStartTween(true)) : void(slide->PlayFinishTween());
}

void NationFunctionPanel::turnArrow() {
  arrIcon->flip = functionPanelOn ? engine::Sprite::Flip::horizontally : engine::Sprite::Flip::none;
}
