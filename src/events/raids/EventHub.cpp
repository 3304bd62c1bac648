/*
 * Does the work that the hubs share. begin places the adjutant and tells the cost list how to draw
 * a row, so it has to run before showCost fills that list; listen connects the two buttons.
 * Leaving goes through the raid page, which is removed and can be given a place to go afterwards.
 */
#include "events/raids/EventHub.h"

#include "assets/ButtonAddSound.h"
#include "data/persist/ConfigData.h"
#include "events/raids/BossRewardPanel.h"
#include "events/raids/T3DStrongEnemyPanel.h"
#include "home/HomeSceneLink.h"
#include "home/adjutant/AdjutantPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/screens.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"
#include "wire/master/shop.h"

void EventHub::begin() {
  caption(RewardButton, "[RAID_REWARDS]");
  adjPanel = AdjutantPanel::Create(*MenuMoveChar, true);
  adjPanel->setup(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0));
  GachaItems->rows<ButtonGiftItem>(
      ButtonGiftItem::prefabPath, [](ButtonGiftItem& icon, const Vector3L& cost) {
        icon.SetIcon(cost.x, cost.y, cost.z, true, false);
        icon.setCount(static_cast<int32_t>(cost.z), static_cast<int32_t>(cost.x), true);
        icon.onLongPressCB = [held = Ref(&icon)] {
          // The home screen is looked up when the icon is pressed, and without one the press does
          // nothing.
          if (Object* host = screens::home())
            held->CommonLongPressAction(*host, nullptr, nullptr, nullptr, true);
        };
      });
}

void EventHub::listen(engine::Tracked* self) {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(self, [this] { onBackClick(); });
  ButtonAddSound::addNormalBtnSound(RewardButton)->clicked.add(self, [this] { onRewardClick(); });
}

void EventHub::showCost(bool asOwned) {
  std::vector<Vector3L> costs;
  // Without a chapter or a matching shop item the list is filled with nothing, which also clears
  // an earlier cost.
  if (const auto draw = gdata ? ChargeShopCommon::findChargeShopItemByID(gdata->chargeshopID) : nullptr) {
    costs.push_back(ChargeShopCommon::ShopItemUseWhat_ONE(*draw));
    // Overwrites the price with the holdings: at a price of 5 and with 12 in hand, the row shows
    // 12.
    if (asOwned) costs[0].z = ChargeShopCommon::GetAllCount(costs[0].x, costs[0].y);
  }
  GachaItems->InitTableView(costs, 0, true);
}

void EventHub::onBackClick() const { T3DStrongEnemyPanel::RemovePanel(); }

bool EventHub::leaveForDraw() const {
  const auto page = T3DStrongEnemyPanel::instance;
  if (!gdata || gdata->chargeshopID == 0 || !page) return false;
  // Has to be set before the page is removed. The ID is copied, so the action does not depend on
  // this hub still being there.
  page->returnAction = [draw = gdata->chargeshopID] { HomeSceneLink::gotoGachaPanel(std::to_string(draw)); };
  T3DStrongEnemyPanel::RemovePanel();
  return true;
}

void EventHub::onRewardClick() const {
  if (const auto rewards = BossRewardPanel::Create()) rewards->setup(gdata);
}
