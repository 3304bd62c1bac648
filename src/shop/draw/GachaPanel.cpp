/*
 * Shows the draws on offer as pages, prices the one in view and carries a draw from the question
 * to its rewards. getSortedList pairs shop rows into offers, setupList gives their banners to the
 * pages, and the selected page sets `shown`, from which prices and steps are read. A draw runs
 * through ask, draw, onRequestCallback, doGacha, reveal and backToGacha; a failed one skips the
 * reveal. stopUpdateList holds from sending until backToGacha, freezing the offers and refusing
 * further draws, while gachaIng says that the reply is still awaited.
 */
#include "shop/draw/GachaPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/edition.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "engine/ui/foresee.h"
#include "home/HomeMenu.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/model/AniDrawResultPanel.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "shop/draw/drawcontrol.h"
#include "shop/screens/ShopSetPanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/PreDownloadCacheMgr.h"
#include "ui/widgets/captions.h"
#include "wire/master/home.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/mail.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(GachaPanel, TitleLabel, BackButton, VIPButton, pages, pricePart, drawButtons, OneDraw, TenDraw,
          GoldInfo, FriendPointInfo, GoldInfoCaption, GoldInfoLabel, GoldInfoPaidCaption, GoldInfoPaidLabel,
          GoldInfoFreeCaption, GoldInfoFreeLabel, FriendPointInfoCaption, FriendPointInfoPaidLabel,
          FriendPointIcon, FriendPointIconT, stepGObj, stepCntLabel, stepMaxLabel, LimitCountGO,
          LimtiCountLabel, StepBGs, gotoPage, TutorialDraw)
SCREEN(GachaPanel)

using namespace ChargeShopCommon;
using Gift = GiftRelatedStaticFunc;

namespace {

constexpr const char* drawMusic = "S29B";

double now() { return engine::Engine::get().clock.realTime(); }

// What the player spends, has and will have.
std::string questionFor(const Price& price) {
  const auto store = DataManager::instance();
  if (price.item == 0) {
    // Item 0 means diamonds, whose bought and free parts are counted down separately. With 100
    // paid and 50 free, a price of 30 free shows 150 becoming 120, made of 100 and 20.
    const int64_t paid = store->tmMoneyData()->TMoney, free = store->tmMoneyData()->TFreeMoney;
    const int64_t cost = price.paid + price.free;
    return Localize::Get("[20220]", cost, Localize::Get("[20116]"), paid + free,
                         Localize::Get("[20221]", paid, free), paid + free - cost,
                         Localize::Get("[20221]", paid - price.paid, free - price.free));
  }
  // A positive item is the id of a stack item. A negative one carries a reward type with its sign
  // turned and has no id: -7 means type 7, id 0.
  const auto type = price.item > 0 ? int32_t{Gift::StackItem} : static_cast<int32_t>(-price.item);
  const auto id = static_cast<int32_t>(std::max<int64_t>(price.item, 0));
  const int64_t owned = GetAllCount(type, id);
  return Localize::Get("[20220]", price.count, RewardLook::of(type, id).name, owned, "", owned - price.count,
                       "");
}

// What costs a player nothing while he learns to draw; null otherwise.
Ptr<ChargeShopDS> firstDraw() {
  const auto store = DataManager::instance();
  const Lessons& lessons = Lessons::now();
  if (lessons.isFinished) return nullptr;
  // Null as well when the current lesson has no row, or its row names no shop entry; the ordinary
  // price is shown then.
  const auto step = store->GetNewbieDSList().first(&NewbieDS::stepID, lessons.getCurStep());
  return step ? store->GetChargeShopDataList().first(&ChargeShopDS::ID, step->chargeShopID) : nullptr;
}

}  // namespace

void GachaPanel::OninitDo() {
  for (const auto& [label, key] : {std::pair{TitleLabel, "[20103]"},
                                   {GoldInfoCaption, "[20104A01]"},
                                   {GoldInfoPaidCaption, "[20104A02]"},
                                   {GoldInfoFreeCaption, "[20104A03]"},
                                   {FriendPointInfoCaption, "[20104A01]"}})
    caption(label, key);
  caption(VIPButton, "[20671]");
  for (size_t i = 0; i < StepBGs.size(); ++i) StepBGs[i]->setActive(i < (Common::isPaidElsewhere() ? 2 : 1));
  // These handlers are set before setupList fills the pages, so a selection made while filling
  // already reaches `shown`.
  pages->onSelect = [this](const Ptr<ChargeShopDS>& offer) {
    shown = offer;
    updateCurrentPrice();
  };
  pages->onTurn = [this] { preActionTime = now(); };
  pages->onTap = [this](const Ptr<ChargeShopDS>& offer) { onBannerTap(offer); };
  preActionTime = now();
  // The fallback of 0 switches the idle return in onStep off.
  maxIdleTime = ConfigData::Instance()->GetInt("[GACHA_IDLE_TIME_LIMIT]", 0);
  setupList();
  openBundlesOnceADay();
  Lessons::screenStands();
}

void GachaPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &GachaPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(VIPButton)->clicked.add(this, &GachaPanel::onVIPButtonClick);
  // What is captured is which half of a pair to take, not an offer, so a click draws from the pair
  // in view at that moment. Within the handler the local `now` hides the clock function of that
  // name.
  for (const auto& [button, offer] : {std::pair{OneDraw, &PairGacha::Key}, {TenDraw, &PairGacha::Value}})
    ButtonAddSound::addNormalBtnSound(&button->button())->clicked.add(this, [this, offer = offer] {
      if (const PairGacha* now = nowGacha()) ask(now->*offer);
    });
  const auto view = pages->list->draggablePanel;  // while it moves, the price is nobody's
  view->dragStarted.add(this, [this] { pricePart->setActive(false); });
  view->dragFinished.add(this, [this] { pricePart->setActive(true); });
  for (auto* change : {&DataManager::StackItemListUpdateEvent, &DataManager::TMoneyDataUdatedEvent,
                       &DataManager::AccountDataUdatedEvent})
    change->add(this, &GachaPanel::updateCurrentPrice);
  // Purchases can change which offers are valid and which step is next, so the whole list is
  // rebuilt here, not just the price.
  DataManager::PurchaseHistoryUpdateEvent.add(this, &GachaPanel::setupList);
  HelpDelayer::Instance()->SetTimeInterval_Safe(1, this, [this] {  // offers begin and end meanwhile
    // Rebuilding only on a difference leaves the pages alone while the player looks through them.
    if (getSortedList() != offers) setupList();
  });
  NetworkManager::DrawPurchaseRequestReplyEvent.add(
      this, [this](int32_t result, const List<GiftData>& items, const Ptr<GiftData>&,
                   const List<GiftData>& specials) { onRequestCallback(result, items, specials); });
  HomeStatus::MenuEvent.add(this, &GachaPanel::HidePanelM);
}

void GachaPanel::noretActionDo() { HomeMenu::ShowPanel(); }
void GachaPanel::OnDestroyDo() { ImageManager::Instance()->Reset_PilotImage(); }

// Whoever leaves the device on the draw screen comes back to the main menu, unless something is still to
// come.
void GachaPanel::onStep() {
  if (maxIdleTime <= 0 || now() - preActionTime <= maxIdleTime) return;
  // Nobody is sent away while a draw is under way or the lessons last. The time already passed is
  // not reset, so he may leave on the first step after that.
  if (!stopUpdateList && Lessons::now().isFinished) removeThis();
}

// --- offers ---

std::vector<GachaPanel::PairGacha> GachaPanel::getSortedList() {
  List<ChargeShopDS> rows;
  for (const auto& row : DataManager::instance()->GetChargeShopDataList())
    if (row->ItemType == static_cast<int32_t>(ChargeShopItemType::GachaDraw) && isStackItemVaildToShow(*row))
      rows.push_back(row);
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->DisplayOrder; });

  std::vector<PairGacha> pairs;
  for (const auto& row : rows) {
    // Index 1 is the single draw and 2 its larger companion; rows with another index belong to no
    // button.
    if (row->DisplayIndex != 1 && row->DisplayIndex != 2) continue;
    auto pair = std::ranges::find(pairs, row->DisplayGroup, &PairGacha::group);
    // The insertion may move the vector's contents, so the iterator it returns has to replace the
    // old one.
    if (pair == pairs.end()) pair = pairs.insert(pair, {.group = row->DisplayGroup});
    Ptr<ChargeShopDS>& place = row->DisplayIndex == 1 ? pair->Key : pair->Value;
    // Two rows for one place spoil the whole pair: with two rows at group 3, index 1, group 3
    // vanishes from the screen. The flag also keeps the log to one message per group.
    if (place && !pair->error) {
      Debug::LogError(row->DisplayIndex,
                      " gacha item use of the same DisplayGroup and DisplayIndex:", row->ID);
      pair->error = true;
    }
    place = row;
  }
  // A pair needs its single draw, whose row supplies the banner. A missing Value is fine and
  // merely hides the second button.
  std::erase_if(pairs, [](const PairGacha& pair) { return pair.error || !pair.Key; });
  // The first sort is not enough, as a pair may have been opened by its Value. If B's Value has
  // order 1, A's Key 3 and B's Key 5, the loop yields B, A; sorted by Key it becomes A, B.
  std::ranges::stable_sort(pairs, {}, [](const PairGacha& pair) { return pair.Key->DisplayOrder; });
  return pairs;
}

// The pointer leads into `offers` and is void once setupList replaces that vector, so it must not
// be kept. Null before a page is selected, or when the selected offer has gone.
const GachaPanel::PairGacha* GachaPanel::nowGacha() const {
  const auto found = std::ranges::find(offers, shown, &PairGacha::Key);
  return shown && found != offers.end() ? &*found : nullptr;
}

// The player stays on his offer, also where its next step has taken its place.
void GachaPanel::setupList() {
  // Updates that arrive during a draw are dropped here; backToGacha makes up for them by calling
  // this again.
  if (stopUpdateList) return;
  offers = getSortedList();
  List<ChargeShopDS> banners;
  int32_t start = 0;
  for (const PairGacha& offer : offers) {
    // Group 0 means no group and must not match, or any two ungrouped offers would count as steps
    // of each other. If step 1 of group 7 has given way to step 2, the shared 7 finds the new
    // page. Without a match the first page opens.
    if (shown &&
        (offer.Key->ID == shown->ID || (shown->groupID != 0 && offer.Key->groupID == shown->groupID)))
      start = static_cast<int32_t>(banners.size());
    banners.push_back(offer.Key);
  }
  pages->show(banners, start);
  VIPButton->object().setActive(isAnyShopSetItem());
  updateCurrentPrice();
}

void GachaPanel::gotoPage(int32_t shopID) {
  // The id of either draw leads to the pair's page. The position in `offers` serves as page number
  // because setupList adds exactly one banner for each offer.
  const auto found = std::ranges::find_if(offers, [=](const PairGacha& offer) {
    return offer.Key->ID == shopID || (offer.Value && offer.Value->ID == shopID);
  });
  if (found != offers.end()) pages->jumpTo(static_cast<int32_t>(found - offers.begin()));
}

void GachaPanel::updateCurrentPrice() {
  const PairGacha* offer = nowGacha();
  OneDraw->object().setActive(offer);
  TenDraw->object().setActive(offer && offer->Value);
  drawButtons->place();
  // updateStepInfo and updateBuyLimit read `shown` without a check, so this return must stay ahead
  // of them.
  if (!offer) return;
  const OfferDisplay balance{.FriendPoint = {FriendPointInfoPaidLabel, FriendPointIcon, FriendPointIconT},
                             .GoldInfo = GoldInfo,
                             .FriendPointInfo = FriendPointInfo,
                             .GoldInfoPaidLabel = GoldInfoPaidLabel,
                             .GoldInfoFreeLabel = GoldInfoFreeLabel,
                             .setCaption = true};
  // During a drawing lesson the single button shows the lesson's row in place of the offer in
  // view; the other button keeps its own price.
  const auto gift = firstDraw();
  OneDraw->show(gift ? *gift : *offer->Key, "ONE", balance);
  if (offer->Value) TenDraw->show(*offer->Value, "TEN", balance);
  GoldInfoLabel->text = engine::toText(GetAllCount(Gift::FreeMoney, 0), "#,0");
  updateStepInfo();
  updateBuyLimit();
}

void GachaPanel::updateStepInfo() const {
  stepGObj->setActive(shown->groupID != 0);
  writeOn(stepCntLabel, std::to_string(getCurrentStep(shown)));
  writeOn(stepMaxLabel, std::to_string(getMaxStep(shown->groupID)));
}

void GachaPanel::updateBuyLimit() const {
  // The remaining count appears only in the "cn" edition, and only for limits that are neither
  // absent nor cyclic.
  const bool isShown = engine::equalIgnoringCase(Common::locationFunctionControl, "cn") &&
                       shown->BuyLimitType != NO_LIMIT && shown->BuyLimitType != Cyclic;
  LimitCountGO->setActive(isShown);
  if (isShown)
    caption(LimtiCountLabel, "[20741]", periodText(shown->BuyLimitType), getRemainingLimit(*shown, false));
}

// --- the ways out ---

void GachaPanel::onBannerTap(const Ptr<ChargeShopDS>& offer) {
  preActionTime = now();
  // Without a link the tap opens nothing, but it still counts as activity.
  if (!offer->WebLink.empty()) HomeSceneLink::showAnnouncement(offer->WebLink, [] {});
}

// Once in a run, unless the player has asked to be spared for today.
void GachaPanel::openBundlesOnceADay() {
  const auto store = DataManager::instance();
  if (store->ChangeShopVIPSeen || !isAnyShopSetItem() || !ShopSetPanel::isWanted() ||
      !Lessons::now().isFinished)
    return;
  // Marked only once all conditions hold, so a player who is still learning or has no bundle on
  // offer gets another chance when the screen next opens.
  store->ChangeShopVIPSeen = true;
  HelpDelayer::Instance()->SafeDelayDo(this, 0.2f, [this] {
    if (!SimpleMessageBoxPanel::instance) onVIPButtonClick();  // or he is about to draw already
  });
}

void GachaPanel::onVIPButtonClick() {
  preActionTime = now();
  // Asked again, since the last bundle may have ended after the button was shown.
  if (isAnyShopSetItem()) ShopSetPanel::Create(*object().parent())->returnAction = [] {};
}

// --- drawing ---

void GachaPanel::ask(const Ptr<ChargeShopDS>& offer) {
  preActionTime = now();
  if (stopUpdateList || !offer) return;
  const Price price = ShopItemUseWhat(offer);
  const auto purse = DataManager::instance()->tmMoneyData();
  // ShopItemUseWhat has already split the price, and each part must be covered by its own purse;
  // what is left in one does not make up for the other here.
  if (purse->TFreeMoney < price.free || purse->TMoney < price.paid) {
    handenoChargeMsg(isPaidTMoneyOnly(offer));
    return;
  }
  SimpleMessageBoxPanel::Create(questionFor(price), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, id = offer->ID] { draw(id); });
}

// Goes straight to draw, with neither the question nor the look into the purse that ask makes.
void GachaPanel::TutorialDraw() {
  constexpr int32_t drawing = 5;
  const auto step = DataManager::instance()->GetNewbieDSList().first(&NewbieDS::stepID, drawing);
  step ? draw(step->chargeShopID) : Debug::LogError("the tutorial has no draw");
}

void GachaPanel::draw(int32_t shopID) {
  // A question may be confirmed after another draw has begun, so the check in ask is not enough.
  if (stopUpdateList) return;
  const auto book = DataManager::instance()->GetCollectionList();
  // Copied before the purchase is sent, so that reveal can give the results the collection as it
  // was before these rewards.
  storedCollectionList.assign(book.begin(), book.end());
  gachaIng = stopUpdateList = true;
  engine::foresee("templates", drawcontrol::prefabPath);  // which comes with the answer
  // When this callback runs, the draw ends without a reveal. Clearing gachaIng makes
  // onRequestCallback pass over a reply that comes later, and `self` is tested because the panel
  // may be gone by then.
  purchase(shopID, 0, {}, [self = Ref<GachaPanel>(this)] {
    if (!self) return;
    self->gachaIng = false;
    self->backToGacha();
  });
}

// Everybody hears of each purchase.
void GachaPanel::onRequestCallback(int32_t reqResult, List<GiftData> boItem, const List<GiftData>& spItem) {
  // Reads and clears the flag in one step: a purchase made elsewhere finds it false and is
  // ignored, and a second reply cannot start a second reveal.
  if (!std::exchange(gachaIng, false)) return;
  Debug::Log("gachaReq:", reqResult);
  // The special rewards are shown along with the others; boItem is taken by value so that they can
  // be added without touching the sender's list.
  boItem.insert(boItem.end(), spItem.begin(), spItem.end());
  // Leaves without backToGacha, so the offers stay frozen until the results are through.
  if (reqResult == Purchase_Success && !boItem.empty()) return doGacha(boItem);
  if (reqResult == Purchase_Success)
    ScreenManager::instance()->ShowMessage(Localize::Get("[20103]"), "no item got", OwnedAction(),
                                           OwnedAction());
  else
    handlePurchaseResult(reqResult);
  backToGacha();
}

// The player stays here until all that he will see and hear is there.
void GachaPanel::doGacha(const List<GiftData>& rewards) {
  SoundManager::StopBGM();
  BlockerScripts::showDarkBlocker();
  // First the music, then what the rewards need, and only then the reveal. The rewards are copied
  // into each callback, because the reply they came with may be gone when the loading ends.
  PreDownloadCacheMgr::PreCacheBGM({drawMusic}, [self = Ref<GachaPanel>(this), rewards] {
    Gift::preLoadResult(rewards, [self, rewards] {
      if (self) self->reveal(rewards);
    });
  });
}

void GachaPanel::reveal(const List<GiftData>& rewards) {
  const auto results = AniDrawResultPanel::Create(*object().parent());
  // Filled but hidden, the results wait for the ring, whose steps are passed on to them below.
  results->setDatas(rewards, storedCollectionList)->object().setActive(false);
  const auto ring = drawcontrol::Create();
  ring->onStepChange = [results](int32_t step) { results->onAniStepChange(step); };
  results->onAllFinish = [self = Ref<GachaPanel>(this), ring] {
    // Music, ring and home status are restored before `self` is tested, so they come back even if
    // this panel no longer exists.
    SoundManager::PlayBGM(SoundDefine::BGM_TITLE);
    ring->HideDraw();
    HomeStatus::setShown(true);
    if (!self) return;  // the player has gone home meanwhile
    self->object().setActive(true);
    self->backToGacha();
  };
  // Hidden, not removed, so that onAllFinish can bring the same panel back with its page.
  object().setActive(false);
  HomeStatus::setShown(false);
  SoundManager::PlayBGM(drawMusic);
}

void GachaPanel::backToGacha() {
  // Has to be cleared first, because setupList returns at once while it is set.
  stopUpdateList = false;
  setupList();
  Lessons::screenStands();
}
