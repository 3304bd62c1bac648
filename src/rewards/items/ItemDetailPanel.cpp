/*
 * Shows one stack item and lets the player use it, sell it or look up where it drops. The panel
 * keeps only the itemID as its fixed point; updateItem looks up the player's stack and the master
 * row from it, at Setup and whenever the item list changes, and redraws text and buttons. Using
 * and selling are requests whose answers come back as NetworkManager events, matched by using_ and
 * selling. Ways out of the panel are reported through anyPanelAction, so that the opener can come
 * back or give way.
 */
#include "rewards/items/ItemDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "data/store/ServerClock.h"
#include "engine/view/Collider.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "home/doors.h"
#include "net/NetworkManager.h"
#include "rewards/items/DropChapterPanel.h"
#include "rewards/items/ShopCntPanel.h"
#include "rewards/items/StackItemCommon.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/TimeCommon.h"
#include "rules/shop/offers.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/items.h"

COMPONENT(ItemDetailPanel, TitleLabel, DescriptionLabel, CountLabel, PriceLabel, ExpireLabel, PricePart,
          giftIcon, ButtonBar, BuyButton, SellButton, DropButton, BackButton)
SCREEN(ItemDetailPanel, Ptr<ItemDSData>)

using Item = StackItemCommon;

Ref<ItemDetailPanel> ItemDetailPanel::Create(Object& parent, const Ptr<ItemDSData>& item) {
  const auto panel = BasePopUpUIPanel::Create(parent);
  if (item) panel->Setup(item);
  return panel;
}

void ItemDetailPanel::OninitDo() {
  caption(BuyButton, "[20525]");
  caption(SellButton, "[20525A]");
  caption(DropButton, "[20525B]");
  if (const auto touchArea = giftIcon->component<engine::Collider>()) touchArea->setEnabled(false);
  // The time left shrinks without any event, so it is rewritten every second.
  setInterval("updateExpireLabel", 1, [this] { updateExpireLabel(); });
}

void ItemDetailPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(BuyButton)->clicked.add(this, &ItemDetailPanel::onUseClick);
  ButtonAddSound::addNormalBtnSound(SellButton)->clicked.add(this, &ItemDetailPanel::onSellClick);
  ButtonAddSound::addNormalBtnSound(DropButton)->clicked.add(this, &ItemDetailPanel::onDropClick);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, [this] {
    anyPanelAction->Trigger(close);
    removeThis();
  });
  NetworkManager::ItemUsedEvent.add(this, &ItemDetailPanel::onItemUsed);
  NetworkManager::ItemSellEvent.add(this, &ItemDetailPanel::onItemSold);
  // After a use or a sale the new count arrives this way; the handlers of the answers do not touch
  // the labels.
  DataManager::StackItemListUpdateEvent.add(this, &ItemDetailPanel::updateItem);
  HomeStatus::MenuEvent.add(this, &ItemDetailPanel::HidePanelM);
}

// --- what is shown ---

void ItemDetailPanel::Setup(const Ptr<ItemInstance>& item) {
  itemID = item->ItemID;
  updateItem();
}

void ItemDetailPanel::Setup(const Ptr<ItemDSData>& item) {
  itemID = item->ID;
  updateItem();
}

void ItemDetailPanel::updateItem() {
  // Looked up anew each time, because the stack may have gone or been replaced since the last
  // call. The rest of the class must therefore expect null in gData.
  gData = DataManager::instance()->GetItemInsList().first(&ItemInstance::ItemID, itemID);
  gDataDS = StackItemCommon::getItemDS(itemID);
  updateExpireLabel();
  updateButtons();
  // Without a master row there is no name, picture or price to show, so placeholders stand in.
  if (gDataDS) return showRow();
  writeOn(DescriptionLabel, "?????");
  giftIcon->setNull();
  caption(CountLabel, "[20235]", "???");
}

void ItemDetailPanel::showRow() {
  writeOn(TitleLabel, gDataDS->Name);
  writeOn(DescriptionLabel, gDataDS->Description);
  GiftRelatedStaticFunc::universial_setGiftIcon(GiftRelatedStaticFunc::StackItem, itemID, 1, giftIcon, false,
                                                false, false);
  // A player who has none of the item sees 0, not an empty label.
  caption(CountLabel, "[20235]", gData ? gData->Count : 0);
  caption(PriceLabel, "[20235A]", gDataDS->SellPoint);
  PricePart->setActive(gDataDS->SellPoint != 0);
}

void ItemDetailPanel::updateButtons() {
  const bool isOwned = gDataDS && gData && gData->Count > 0;
  // Owning the item is not enough: its type must also have an action in useOf. Otherwise the
  // button stays in the bar but is disabled.
  GetOrAddComponent<ButtonEnDisable>(*BuyButton)->setEnable(isOwned && useOf(*gDataDS), false);
  SellButton->setEnabled(isOwned);
  // The bar decides which buttons are present, setEnable whether they react. canBeUsedHere is a
  // field so that a later update of the items does not bring the button back after hideUse.
  ButtonBar->setOnOffBitByKilnObject(BuyButton->object(), canBeUsedHere);
  if (!gDataDS) return;
  // An item with a SellPoint of 0 cannot be sold, so it gets no sell button.
  ButtonBar->setOnOffBitByKilnObject(SellButton->object(), gDataDS->SellPoint != 0);
  ButtonBar->setOnOffBitByKilnObject(DropButton->object(),
                                     gDataDS->Type == Item::Component || gDataDS->Type == Item::Point);
}

void ItemDetailPanel::hideUse() {
  canBeUsedHere = false;
  updateButtons();
}

void ItemDetailPanel::banRedirect(bool) { ButtonBar->setAllBit(false); }

void ItemDetailPanel::updateExpireLabel() {
  // Only a stack that the player has can expire; an ExpiredTime of 0 means no limit.
  const bool expires = gData && gData->ExpiredTime > 0;
  ExpireLabel->object().setActive(expires);
  if (!expires) return;
  const engine::TimeSpan left = ServerClock::instant(gData->ExpiredTime) - ServerClock::utcNow();
  if (left < engine::TimeSpan())
    caption(ExpireLabel, "[20670]");
  else
    caption(ExpireLabel, "[20669]", TimeCommon::GetTimeRemain(left));
}

// --- using ---

auto ItemDetailPanel::useOf(const ItemDSData& item) -> Use {
  // The one place that ties types to actions: updateButtons asks it whether the button is enabled,
  // onUseClick what to run. A new usable type needs only a case here.
  switch (item.Type) {
    case Item::FunctionItem:
    case Item::Currency:
      return &ItemDetailPanel::directUse;
    case Item::BluePrint:
      return &ItemDetailPanel::goMakePanel;
    case Item::Gacha:
      return &ItemDetailPanel::goGachaPanel;
    default:
      return nullptr;
  }
}

void ItemDetailPanel::onUseClick() {
  if (gData && gDataDS)
    if (const Use use = useOf(*gDataDS)) (this->*use)();
}

void ItemDetailPanel::directUse() {
  // One item per request, and no second request while the first is unanswered, so quick taps do
  // not use up several.
  if (!using_.isWaiting()) using_.send(make<RequestItemUse>({.itemIndex = itemID, .useCount = 1}));
}

void ItemDetailPanel::onItemUsed(int32_t result, int32_t) {
  // The event is not bound to one panel; using_ tells whether an answer was awaited here.
  if (using_.answered()) ChargeShopCommon::handleItemUsedResult(result, {});
}

// The opener closes without bringing back what was there before it.
void ItemDetailPanel::giveWay() {
  anyPanelAction->Trigger(ChangePanel);
  removeThis();
}

void ItemDetailPanel::goMakePanel() {
  constexpr auto workshop = "UpgradePartsPanel";
  // Checked before giveWay, since after that there is no panel left to return to.
  if (!screens::has(workshop)) return;
  giveWay();
  leaveFor({.screen = workshop,
            .background = "main_bg_Full blur",
            .noBlackMask = true,
            .then = [blueprint = gData->UID](::Component& screen) {
              screen.object().send("produceFrom", engine::Json(blueprint));
            }});
}

// The draw that came first of those which take this ticket.
void ItemDetailPanel::goGachaPanel() {
  if (!screens::has("GachaPanel")) return;
  const auto draws = ChargeShopCommon::findAllChargeShopByUsingStackItem(itemID);
  giveWay();
  // If no draw takes the ticket, "0" is passed as the id.
  HomeSceneLink::gotoGachaPanel(std::to_string(draws.empty() ? 0 : draws.back()->ID));
}

// --- selling ---

// By its id: it may expire while he thinks.
void ItemDetailPanel::onSellClick() {
  if (!gData || !gDataDS) return;
  ShopCntPanel::Create()
      ->setdefInput("1")
      ->setMax(gData->Count)
      ->setMin(1)
      ->setOkdo([self = Ref<ItemDetailPanel>(this), item = gDataDS](int64_t count) -> LCB {
        if (!self) return nullptr;
        // The total is worked out for the question only: 3 items with a SellPoint of 50 ask about
        // 150. The message after the sale shows the moneyGain of the answer.
        SimpleMessageBoxPanel::Create(
            Localize::Get("[M21046]", count, std::string(item->Name), count * item->SellPoint),
            SimpleMessageBoxPanel::OK_CANCEL)
            ->setOKDo(self.get(), [self, item, count] {
              if (!self->selling.isWaiting())
                self->selling.send(
                    make<RequestSellItem>({.itemID = item->ID, .count = static_cast<int32_t>(count)}));
            });
        return nullptr;
      });
}

void ItemDetailPanel::onItemSold(const Ptr<ItemInstance>&, int32_t moneyGain) {
  if (selling.answered())
    SimpleMessageBoxPanel::Create(Localize::Get("[M21045E000]", moneyGain), SimpleMessageBoxPanel::OK_ONLY);
}

// --- where it drops ---

void ItemDetailPanel::onDropClick() {
  // Hidden, not removed: if the player comes back from the chapters, this panel is shown again.
  HidePanel();
  const auto sources = DropChapterPanel::Create(*screens::home());
  sources->setup(gDataDS);
  // Both ends of the chapter list are passed on to this panel's own opener. For ChangePanel the
  // result of Trigger is returned as well, so the jump to the quest, which waits as a callback in
  // DropChapterPanel, can follow the opener's reaction.
  sources->getActionHandle()->SafeSCB2One(this,
                                          {{ChangePanel,
                                            [this] {
                                              removeThis();
                                              return anyPanelAction->Trigger(ChangePanel);
                                            }},
                                           {close,
                                            [this] {
                                              ShowPanel();
                                              anyPanelAction->Trigger(close);
                                            }}},
                                          true);
}
