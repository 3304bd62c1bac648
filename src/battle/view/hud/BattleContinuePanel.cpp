/*
 * Offers to buy a continuation of a lost battle and sees that the player's answer ends in either
 * ContinueBattle or EndBattle. Show pauses the battle, and Hide, which both endings pass through,
 * lets it run again. A purchase goes out through `asking`; if that fails, the payment is in doubt,
 * and refusing first asks the server through `learning` what has been bought. The record manager's
 * IsPaidFor settles each doubtful case in favour of continuing.
 */
#include "battle/view/hud/BattleContinuePanel.h"

#include "assets/SoundDefine.h"
#include "battle/flow/BattleBase.h"
#include "battle/sync/BattleRecordManager.h"
#include "battle/view/hud/FadingPanel.h"
#include "battle/view/hud/controls.h"
#include "core/edition.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Anchor.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/NetworkManager.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/purchases.h"

#include <cmath>

COMPONENT(BattleContinuePanel, buttonContinue, buttonCancel, labelPrice, labelOwnNum, priceRow, fading)

void BattleContinuePanel::onCreated() {
  OnePerScene::onCreated();
  buttonContinue->clicked.add(this, &BattleContinuePanel::OnContinueClick);
  buttonCancel->clicked.add(this, &BattleContinuePanel::OnCancelClick);
  DataManager::TMoneyDataUdatedEvent.add(this, &BattleContinuePanel::UpdateTMMoney);
  NetworkManager::PurchaseRequestReplyEvent.add(this, &BattleContinuePanel::onRequestCallback);
  DataManager::PurchaseHistoryUpdateEvent.add(this, &BattleContinuePanel::onPurchasesKnown);
  // A failed request does not prove that nothing was paid, so decline has to look before it ends
  // the battle.
  asking.failed = [this] { mayHavePaid = true; };
  srcData = DataManager::instance()->GetChargeShopDataList().first(&ChargeShopDS::ItemType,
                                                                   CHARGE_SHOP_ITEM_TYPE_CONTINUE);
}

void BattleContinuePanel::Show() {
  // A battle already paid for goes on at once, without an offer or a pause.
  if (BattleRecordManager::Instance()->IsPaidFor()) return BattleBase::instance->ContinueBattle();
  // Without the shop entry there is no price to ask, so the battle ends.
  if (!srcData) return BattleBase::instance->EndBattle();
  labelPrice->text = std::to_string(srcData->price);
  UpdateTMMoney();
  fading->open();
  UpdatePriceLabelDisplay();
  BattleBase::instance->Pause();
}

void BattleContinuePanel::UpdateTMMoney() {
  const auto money = DataManager::instance()->tmMoneyData();
  // Free and paid diamonds count together: 30 free and 20 paid give 50. Without money data the sum
  // is 0.
  curTMMoney = money ? money->TFreeMoney + money->TMoney : 0;
  labelOwnNum->text = std::to_string(curTMMoney);
}

// The row stands in the middle. Each part hangs on the one before, and is told when that moves.
void BattleContinuePanel::UpdatePriceLabelDisplay() const {
  // Updates the anchors in order from left to right, because each one reads the place of the part
  // before it.
  const auto followFirst = [this] {
    for (const auto& part : priceRow)
      if (auto* hold = part->object().existing<engine::Anchor>()) hold->update();
  };
  // The parts must hang correctly before the width is measured, as the texts may just have changed
  // their size.
  followFirst();
  Object& first = priceRow.front()->object();
  const auto& last = priceRow.back();
  // With the first part at x = -40 and the last at x = 60 with a width of 30, the row is 60 + 30 +
  // 40 = 130 wide, and the first part moves to -65.
  const float width =
      last->object().localPosition().x + static_cast<float>(*last->width) - first.localPosition().x;
  first.setLocalPosition({std::round(-width / 2), first.localPosition().y, first.localPosition().z});
  // The first part has moved, so the others have to be brought after it.
  followFirst();
}

void BattleContinuePanel::OnContinueClick() {
  ask(Localize::Get("[MSG00037]", srcData->price), &BattleContinuePanel::buy);
}

void BattleContinuePanel::OnCancelClick() { ask(Localize::Get("[MSG00036]"), &BattleContinuePanel::decline); }

// A late answer may let the battle go on before he agrees.
void BattleContinuePanel::ask(const std::string& question, void (BattleContinuePanel::*agreed)()) {
  // The checks run when the player agrees, not when the question appears. By then the offer may
  // have closed or a request may be under way, and the agreement is dropped.
  const auto act = [this, agreed] {
    const bool isOffered = fading->content->isActive();
    if (isOffered && !asking.isWaiting() && !learning.isWaiting()) (this->*agreed)();
  };
  ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE002]"), question, {this, act}, nullptr);
}

void BattleContinuePanel::buy() {
  if (BattleRecordManager::Instance()->IsPaidFor()) return DoContinue();  // only the answer was lost
  // Where payment is made elsewhere, the request goes out whatever the diamond count is.
  if (curTMMoney >= srcData->price || Common::isPaidElsewhere()) {
    // Noted before sending, so that a payment whose answer is lost can still be matched to this
    // battle.
    BattleRecordManager::Instance()->NoteBattle();  // the client may be killed before the answer
    return asking.send(make<RequestPurchase>({.shopItemID = srcData->ID}));
  }
  // Too few diamonds: the player may go to the shop, and the offer stays open behind it with the
  // battle still paused.
  ScreenManager::instance()->ShowMessage(
      Localize::Get("[TITLE001]"), Localize::Get("[MSG00006]"), Localize::Get("[BTN00004]"),
      {this,
       [this] {
         if (!screens::has("ChargeShopPanel")) return;  // nothing would end the cover
         ScreenManager::instance()->ShowLoading(true, 0);
         const auto store = screens::open("ChargeShopPanel", *object().parent(), false);
         screens::returnTo(store, [] {});
       }},
      Localize::Get("[BTN00005]"), nullptr);
}

void BattleContinuePanel::onRequestCallback(int32_t reqResult, List<GiftData>, Ptr<GiftData>) {
  // The event is shared by purchases in general, so a reply is taken here only if `asking` was
  // waiting for it or knows it as a late one.
  if (!asking.answered() && !asking.cameLate()) return;
  const auto text = ChargeShopCommon::requestMessage.find(reqResult);
  // A result without a known message changes nothing, and the offer stays.
  if (text == ChargeShopCommon::requestMessage.end()) return;
  if (reqResult == ChargeShopCommon::Not_Enough_TotalMoney ||
      reqResult == ChargeShopCommon::Not_Enough_PaidMoney)
    ChargeShopCommon::handenoChargeMsg(false);
  else if (reqResult == ChargeShopCommon::Purchase_Success)
    DoContinue();
  else
    ScreenManager::instance()->ShowError(Localize::Get("[00119]"), Localize::Get(text->second));
}

void BattleContinuePanel::DoContinue() {
  Hide();
  BattleBase::instance->ContinueBattle();
}

// All that he owns comes with what he has bought.
void BattleContinuePanel::decline() {
  // With no doubt about a payment the battle ends at once; otherwise the end waits for
  // onPurchasesKnown.
  if (!mayHavePaid) return end();
  learning.send(make<RequestMyAssets>({.ownerUID = DataManager::instance()->accountData()->UID}));
}

void BattleContinuePanel::onPurchasesKnown() {
  // Updates of the history that `learning` did not ask for are ignored, since they say nothing
  // about the player's refusal.
  if (learning.answered()) BattleRecordManager::Instance()->IsPaidFor() ? DoContinue() : end();
}

void BattleContinuePanel::end() {
  // Hide comes first here as in DoContinue, so the battle is no longer paused when it is told how
  // to proceed.
  Hide();
  if (BattleBase::instance) BattleBase::instance->EndBattle();
}

void BattleContinuePanel::Hide() {
  // Both requests are stopped and the doubt is cleared, so the next offer starts without traces of
  // this one.
  asking.stop();
  learning.stop();
  mayHavePaid = false;
  controls::playSound(SoundDefine::SE_HIDE_INTERFACE);
  fading->close();
  // Makes up for the Pause in Show; the battle may already be gone when the panel closes.
  if (BattleBase::instance) BattleBase::instance->UnPause();
}
