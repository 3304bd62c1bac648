/*
 * Shows one product for real money and starts its purchase. setup stores the row in g_data, which
 * the other methods read, and then writes name and price, the amounts, the bonus lines and finally
 * the height. A click on the buy button hands the same row to the publisher's SDK together with
 * the player's account.
 */
#include "shop/store/OneGoldItem.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/RewardLook.h"
#include "rules/shop/extras.h"
#include "rules/shop/offers.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"

COMPONENT(OneGoldItem, buyButton, itemNameLabel, PriceLabel, DESCLabel, TotalCountLabel, DoubleDesc,
          SPDESCLabel, SPEndTimeLabel, SPCntLabel, BGspr, mainGrid, doubleCharge, doubleLine, bonusLine)
COMPONENT(OneGoldSelectItem, SPDESCLabel, SPCntLabel)

namespace {

// A limit below 1 means there is nothing to count, so the label is hidden; its text is written all
// the same.
void showCount(const Ref<engine::Label>& label, int64_t bought, int32_t limit) {
  label->object().setActive(limit >= 1);
  caption(label, "[20073D]", bought, limit);
}

}  // namespace

void OneGoldItem::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(buyButton)->clicked.add(this, &OneGoldItem::buy);
}

// The order matters: showAmounts may replace the plain name written here, and fitHeight counts the
// lines that the two steps before it have shown or added.
void OneGoldItem::setup(const Ptr<ChargeShopDS>& row, const ChargeShopCommon::StoreRecord& record) {
  g_data = row;
  writeOn(itemNameLabel, row->name);
  writeOn(PriceLabel, ChargeShopCommon::realPriceText(*row, record));
  showAmounts();
  showBonus();
  fitHeight();
}

void OneGoldItem::showAmounts() {
  const auto account = DataManager::instance()->accountData();
  const int32_t amount = g_data->Item01Count + g_data->Item02Count;
  // The doubling needs a loaded account with the flag set, and is left out wherever the location
  // control is "jp" in either case.
  const bool isDouble = account && account->hasDoublePurReward >= 1 &&
                        !engine::equalIgnoringCase(Common::locationFunctionControl, "jp");
  doubleCharge->setActive(isDouble);
  doubleLine->setActive(isDouble);
  if (isDouble) {
    caption(itemNameLabel, "[20073B]", std::string(g_data->name));
    caption(DoubleDesc, "[20073E]", amount);
  }
  DESCLabel->object().setActive(g_data->Item02Count != 0);
  caption(DESCLabel, "[20073]", g_data->Item01Count, g_data->Item02Count);
  // With counts of 100 and 20 the amount is 120, and the total reads 240 while doubling is on,
  // otherwise 120.
  caption(TotalCountLabel, "[20073F]", isDouble ? 2 * amount : amount);
}

void OneGoldItem::showBonus() {
  const auto now = DataManager::CurrentDateTime(), end = DataManager::getToTime(g_data->EVEndtime);
  const int64_t bought = ChargeShopCommon::getCountByLimit(*g_data, true);
  // The start belongs to the period and the end does not; a bonus whose remaining limit is used up
  // is hidden even within it.
  const bool isOn = DataManager::getToTime(g_data->EVStarttime) <= now && now < end &&
                    ChargeShopCommon::getRemainingLimit(*g_data, true) > 0;
  bonusLine->setActive(isOn);
  writeOn(SPDESCLabel, g_data->EVDes);
  caption(SPEndTimeLabel, "[20073C]", end.day(), end.month());
  showCount(SPCntLabel, bought, g_data->EVItem01Limit);
  // Lines are only added here, never removed, so a row should be set up once.
  for (const auto& extra : ChargeShopCommon::extrasOf(*g_data, bought))
    OneGoldSelectItem::Create(mainGrid->object())
        ->setup(extra.type, extra.id, extra.count, extra.limit, bought);
}

// Only active lines take up room: three give 84 + 3 * 32 + 8 = 188, and none leaves the bare 84
// without the margin.
void OneGoldItem::fitHeight() const {
  constexpr int bare = 84, perLine = 32, margin = 8;
  int lines = 0;
  for (const auto& line : mainGrid->object().children()) lines += line->isActiveSelf() ? 1 : 0;
  BGspr->height = bare + (lines > 0 ? lines * perLine + margin : 0);
  mainGrid->place();
}

void OneGoldItem::buy() {
  Debug::Log("onbuyButtonClick");
  const auto account = DataManager::instance()->accountData();
  if (!account) return;
  // The price sent is the one in the row, not the store's text on the label.
  ZentraSDKManager::Instance()->BuyItem(std::to_string(account->UID), std::to_string(Common::serverID),
                                        g_data->IapProductID, g_data->Desc, std::to_string(g_data->price),
                                        account->nickName, ChargeShopCommon::GetAllIapProduct());
}

void OneGoldSelectItem::setup(int32_t type, int32_t id, int32_t count, int32_t limit, int64_t bought) {
  caption(SPDESCLabel, "[20740]", type, id, count, RewardLook::of(type, id).name);
  showCount(SPCntLabel, bought, limit);
}
