/*
 * Lists what can refill one gauge, carries out the purchase or item use, and closes once the gauge
 * holds the needed amount. The `kinds` table holds what differs between gauges; Create picks the
 * entry and setupList builds the rows from it. A click goes through onItemBuy to buy or use, which
 * both ask first. Their results come back as events, and the handlers pass CheckResEnough on to
 * the shared result code. Changes to purchases, items or money rebuild the list.
 */
#include "shop/store/BuyAPRecoverPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/items/StackItemCommon.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/purchase/purchase.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "shop/store/OneBuyAPItem.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/scenes/GameManager.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/items.h"

#include <algorithm>
#include <array>

COMPONENT(BuyAPRecoverPanel, itemInfList, BackButton, TitleLabel)
SCREEN(BuyAPRecoverPanel, int32_t, int32_t)

namespace {

using Box = SimpleMessageBoxPanel;
using Gauge = AutoReCoverCommon;
using Item = StackItemCommon;

// Where both resources are needed, the scarcer one counts: 300 of C and 120 of S give 120.
int32_t lesserResource() { return std::min(Gauge::getEstimatedResourceC(), Gauge::getEstimatedResourceS()); }

// `offer`, `most` and the two texts belong together. buy() calls `most` without a check, relying
// on setupList to add an offer row only for kinds that have `offer`.
struct Kind {
  int32_t (*now)();
  std::vector<int32_t> functions;          // of the items that refill it
  Ptr<ChargeShopDS> (*offer)() = nullptr;  // resources are not sold here
  int32_t (*most)() = nullptr;             // an offer is refused when it is reached
  const char *question = "", *isFull = "";
};
// The position is the kind's number, so entries must not be reordered. Note that S stands before C
// among the single resources.
const std::array<Kind, 6> kinds{{
    // by APPanelType
    {Gauge::getEstimatedAP,
     {Item::APRecover, Item::APRecoverAll},
     ChargeShopCommon::findAPRecoverChargeShopItem,
     Gauge::getMaxAP,
     "[20115]",
     "[20115E01]"},
    {Gauge::getEstimatedBattleAP,
     {Item::PPRecover},
     ChargeShopCommon::findPPRecoverChargeShopItem,
     Gauge::STD_BATTLE_AP_MAX,
     "[20115A]",
     "[20115AE01]"},
    {lesserResource, {Item::ResourceC, Item::ResourceS}},
    {Gauge::getEstimatedResourceS, {Item::ResourceS}},
    {Gauge::getEstimatedResourceC, {Item::ResourceC}},
    {Gauge::getEstimatedBP,
     {Item::BPRecover, Item::BPRecoverAll},
     ChargeShopCommon::findBPRecoverChargeShopItem,
     Gauge::STD_BATTLE_BP_MAX,
     "[20115B]",
     "[20115BE01]"},
}};

}  // namespace

Ref<BuyAPRecoverPanel> BuyAPRecoverPanel::Create(Object& parent, int32_t kind, int32_t needed) {
  // Only 0 to 5 are valid kinds. The check comes before the cast to size_t, which would turn a
  // negative kind into a huge index.
  if (instance || kind < 0 || kind >= static_cast<int32_t>(kinds.size())) return nullptr;
  const auto panel = BaseUIPanel::Create(parent);
  panel->panelType = static_cast<size_t>(kind);
  panel->needAp = needed;
  // Comes after panelType is set, since the list is built from that entry of `kinds`.
  panel->setupList();
  return panel;
}

void BuyAPRecoverPanel::OninitDo() {
  caption(TitleLabel, "[10245]");
  itemInfList->sayWhenEmpty(Localize::Get("[20569A]"));
  itemInfList->rows<OneBuyAPItem>([this](OneBuyAPItem& row, const Refill& refill) {
    row.setup(refill.offer, refill.item);
    // The refill is captured by value, so its pointers keep the offer or item alive even if the
    // list is rebuilt before the click.
    setClick(row.useButton, this, [this, refill] { onItemBuy(refill); });
  });
}

void BuyAPRecoverPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &BuyAPRecoverPanel::removeThis);
  DataManager::PurchaseHistoryUpdateEvent.add(this, &BuyAPRecoverPanel::setupList);
  DataManager::StackItemListUpdateEvent.add(this, &BuyAPRecoverPanel::setupList);
  DataManager::TMoneyDataUdatedEvent.add(this, &BuyAPRecoverPanel::setupList);
  HomeStatus::MenuEvent.add(this, &BuyAPRecoverPanel::HidePanelM);
  NetworkManager::ItemUsedEvent.add(this, &BuyAPRecoverPanel::onItemUsed);
  ChargeShopCommon::purchased.add(this, &BuyAPRecoverPanel::onRequestCallback);
  // What it stands under outlives the scenes.
  GameManager::OnScenceChanged.add(this,
                                   [this](GameManager::Scenes, GameManager::Scenes) { object().destroy(); });
}

void BuyAPRecoverPanel::setupList() {
  const Kind& kind = kinds[panelType];
  std::vector<Refill> refills;
  // The offer, if there is one, stands above the items. Items are added only if their function
  // suits the gauge and the player owns at least one.
  if (const auto offer = kind.offer ? kind.offer() : nullptr) refills.push_back({.offer = offer});
  for (const auto& item : DataManager::instance()->GetItemDataList())
    if (std::ranges::count(kind.functions, item->FunctionType) != 0 &&
        ChargeShopCommon::GetAllCount(GiftRelatedStaticFunc::StackItem, item->ID) > 0)
      refills.push_back({.item = item});
  itemInfList->InitTableViewShortCut(refills);
}

void BuyAPRecoverPanel::onItemBuy(const Refill& chosen) {
  // Relies on exactly one of the two being set: without an offer, the item is dereferenced
  // unchecked.
  chosen.offer ? buy(*chosen.offer) : use(*chosen.item);
}

void BuyAPRecoverPanel::buy(const ChargeShopDS& offer) {
  const Kind& kind = kinds[panelType];
  // A gauge at or above its maximum gets a notice instead of the question: 120 of 120 is refused,
  // 119 of 120 is not.
  if (kind.now() >= kind.most()) {
    Box::Create(Localize::Get(kind.isFull, kind.now(), kind.most()), Box::OK_ONLY);
    return;
  }
  Box::Create(Localize::Get(kind.question, offer.price, Localize::Get("[20116]")), Box::OK_CANCEL)
      ->setOKDo(this, [row = offer.ID] { ChargeShopCommon::purchase(row); });
}

void BuyAPRecoverPanel::use(const ItemDSData& item) {
  Box::Create(Localize::Get("[M21044]", item.Name), Box::OK_CANCEL)->setOKDo(this, [this, id = item.ID] {
    // Checked when the box is confirmed, not when it opens, so confirming again while a request is
    // under way sends nothing. Each confirmation uses one item.
    if (using_.isWaiting()) return;
    Debug::Log("use item:", id);
    using_.send(make<RequestItemUse>({.itemIndex = id, .useCount = 1}));
  });
}

// Under the store it is switched off: were it closed, its opener would go on.
void BuyAPRecoverPanel::onRequestCallback(int32_t result) {
  ChargeShopCommon::handlePurchaseResult(result,
                                         {.onFinish = {this, [this] { object().setActive(true); }},
                                          .changePanelCB = {this, [this] { object().setActive(false); }}},
                                         {this, &BuyAPRecoverPanel::CheckResEnough});
}

void BuyAPRecoverPanel::onItemUsed(int32_t result, int32_t) {
  // The event belongs to NetworkManager, not to this panel, so the result is handled only if
  // using_ accepts it as an answer.
  if (using_.answered())
    ChargeShopCommon::handleItemUsedResult(result, {this, &BuyAPRecoverPanel::CheckResEnough});
}

void BuyAPRecoverPanel::CheckResEnough() {
  // Reaching the amount exactly is enough: with 40 needed, 38 keeps the panel open and 40 closes
  // it.
  if (kinds[panelType].now() >= needAp) removeThis();
}
