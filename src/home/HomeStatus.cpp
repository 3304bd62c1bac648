/*
 * Keeps the status bar in step with the player's account and opens the detail and charge screens
 * from it. refresh reads everything anew from DataManager and the estimates of AutoReCoverCommon;
 * it runs on changed data, on infoUpdate and about once a second, so that growing points move
 * without a reply from the server. The static methods that touch the bar act on instance, which is
 * set at first activation, and do nothing before that.
 */
#include "home/HomeStatus.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/edition.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/formulas.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/TweenActiveObject.h"
#include "ui/panels/screens.h"
#include "wire/player/account.h"

#include <algorithm>

COMPONENT(HomeStatus, ButtonMenu, ButtonDetail, ButtonCharge, NameLabel, ResourceSLabel, ResourceCLabel,
          MoneyTMLabel, MoneyLabel, LVLabel, APLabel, APCaption, BPCaption, ExpProgressBar,
          ResourceSProgressBar, ResourceCProgressBar, APProgressBar, BPProgressBar)

using engine::equalIgnoringCase;

namespace {

constexpr int32_t mostCells = 5;

// A fraction from 0 to 1: 150 of 100 gives 1, and a whole of 0 gives 0 instead of a division by
// zero.
float share(int32_t value, int32_t whole) {
  return whole > 0 ? std::clamp(static_cast<float>(value) / static_cast<float>(whole), 0.0f, 1.0f) : 0;
}

}  // namespace

void HomeStatus::onFirstActive() {
  const auto answer = [this](const Ref<engine::Button>& button, auto handler) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, handler);
  };
  answer(ButtonMenu, [] { CallMenuEvent(); });
  answer(ButtonDetail, [this] { onDetail(); });
  answer(ButtonCharge, [this] { onCharge(); });
  instance = this;
  refresh();
  DataManager::AccountDataUdatedEvent.add(this, &HomeStatus::refresh);
  DataManager::TMoneyDataUdatedEvent.add(this, &HomeStatus::refresh);
  APCaption->text = Localize::Get("[20728]");
  BPCaption->text = Localize::Get("[20729]");

  // onCharge makes no such test itself and relies on the button being hidden.
  ButtonCharge->object().setActive(!Common::isPaidElsewhere());
  const bool hasBattlePoints = !equalIgnoringCase(Common::locationFunctionControl, "jp");
  BPCaption->object().setActive(hasBattlePoints);
  BPProgressBar->object().setActive(hasBattlePoints);
}

void HomeStatus::setShown(bool isShown) {
  if (instance) instance->object().setActive(isShown);
}

void HomeStatus::slide(bool isIn) {
  if (instance) instance->component<TweenActiveObject>()->SetActive(isIn);
}

void HomeStatus::onStep() {
  lastacctupdatesum += engine::Engine::get().clock.delta();
  if (lastacctupdatesum < 1) return;
  // Started from 0 again, the excess being dropped: with steps of 0.3 seconds a refresh comes
  // every 1.2.
  lastacctupdatesum = 0;
  refresh();
}

void HomeStatus::infoUpdate() {
  if (instance) instance->refresh();
}

void HomeStatus::refresh() {
  const auto store = DataManager::instance();
  // showAccount dereferences the account, so it has to wait until there is one; the bars below are
  // set regardless.
  if (store->accountData()) showAccount();
  const int32_t most = AutoReCoverCommon::getMaxResource();
  APProgressBar->value = share(AutoReCoverCommon::getEstimatedAP(), AutoReCoverCommon::getMaxAP());
  ResourceSProgressBar->value = share(AutoReCoverCommon::getEstimatedResourceS(), most);
  ResourceCProgressBar->value = share(AutoReCoverCommon::getEstimatedResourceC(), most);
  // 7 points still fill 5 cells.
  BPProgressBar->setValue(std::min(mostCells, AutoReCoverCommon::getEstimatedBP()));
  if (const auto diamonds = store->tmMoneyData())
    MoneyTMLabel->text = std::to_string(diamonds->TMoney + diamonds->TFreeMoney);
}

void HomeStatus::showAccount() const {
  const AccountData& account = *DataManager::instance()->accountData();
  const int32_t points = AutoReCoverCommon::getEstimatedAP(), most = AutoReCoverCommon::getMaxAP();
  NameLabel->text = std::string(account.nickName);
  LVLabel->text = Localize::Get("[10085]", account.LV);
  // Points may exceed the maximum: 30 of 50 reads 30/50 and a full bar 50/50, while 60 goes
  // through the localized text with both numbers.
  APLabel->text = points > most ? Localize::Get("[20569]", points, most)
                                : std::to_string(points) + "/" + std::to_string(most);
  ResourceSLabel->text = std::to_string(AutoReCoverCommon::getEstimatedResourceS());
  ResourceCLabel->text = std::to_string(AutoReCoverCommon::getEstimatedResourceC());
  MoneyLabel->text = std::to_string(account.Money);
  ExpProgressBar->value = share(account.EXP, Common::GetPlayerNextExp(account.LV));
}

void HomeStatus::onDetail() const {
  screens::open("AccountDetailPanel", *ScreenManager::instance()->getTopUI());
}

void HomeStatus::onCharge() const {
  // Nothing happens when the store is missing or already open, so repeated clicks do not stack it.
  if (!screens::has("ChargeShopPanel") || screens::shown("ChargeShopPanel")) return;
  const auto store = screens::open("ChargeShopPanel", *ScreenManager::instance()->getTopUI(), true);
  if (!store) return;
  store->object().setLayer(Common::LAYER_TOP_UI);
  screens::returnTo(store, [] {});
}
