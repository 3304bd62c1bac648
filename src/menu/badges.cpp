// What the menu's buttons tell: how much waits behind them, what is on offer, and what is still closed.
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "engine/text/text.h"
#include "engine/ui/widgetTweens.h"
#include "menu/MenuPanel.h"
#include "rewards/banners/EventBannerManager.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/AchievementCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/shop/offers.h"
#include "rules/war/NationWarCommon.h"
#include "social/chat/ChatCommon.h"
#include "social/chat/ChatPanel.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/widgets/AutoRepositionStackBar.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"
#include "wire/master/home.h"
#include "wire/master/stories.h"
#include "wire/player/account.h"
#include "wire/player/mail.h"

#include <algorithm>

namespace {

// On the button's face and as its normal look, to which it returns.
void setFace(engine::Button& button, const std::string& sprite) {
  // A button may have a separate object for its looks; without one, the sprite is sought on the
  // button itself and below it.
  Object& face = button.tweenTarget ? *button.tweenTarget : button.object();
  if (const auto shown = face.componentInChildren<engine::Sprite>(true)) shown->sprite = sprite;
  button.normalSprite = sprite;
}

// Goes by locationFunctionControl, not by the Common::location that onFirstActive() compares.
bool isJapanese() { return engine::equalIgnoringCase(Common::locationFunctionControl, "jp"); }

}  // namespace

void MenuPanel::setupGiftBoxLabel() {
  const size_t gifts = GiftRelatedStaticFunc::getGiftBoxList("AllButtonTab").size();
  ButtonGiftBox->object().componentInChildren<engine::Label>(true)->text = std::to_string(gifts);
  // With no gifts the button leaves the bar, so the "0" just written is not seen.
  AutoBar->setOnOffBitByKilnObject(ButtonGiftBox->object(), gifts > 0);
}

void MenuPanel::updateVIPPackIcon() {
  AutoBar->setOnOffBitByKilnObject(ButtonVIPPack->object(), ChargeShopCommon::isAnyShopSetItem());
}

void MenuPanel::setupAchievementLabel() {
  const size_t done = AchievementCommon::getFinishMission().size();
  const auto label = ButtonAchievement->object().componentInChildren<engine::Label>(true);
  label->text = std::to_string(done);
  label->object().setActive(done > 0);
  if (const auto blinking = ButtonAchievement->object().componentInChildren<engine::TweenAlpha>(true)) {
    // Full opacity is restored before the tween is switched off, or the button would stay as faded
    // as the blinking had left it.
    if (done == 0) blinking->setValue(1);
    blinking->setEnabled(done > 0);
  }
}

void MenuPanel::setupStrongEnemyIcon() {
  const bool isOn = !StrongEnemyCommon::GetRunningEventChapterDS(StrongEnemyCommon::LV).empty();
  AutoBar->setOnOffBitByKilnObject(ButtonSupport->object(), isOn);
  // The face is left alone when no raid is running, since the bar has just taken the button away.
  if (isOn)
    setFace(*ButtonSupport,
            StrongEnemyCommon::isSupportOrReportExist(nullptr) ? "event_support" : "event_enemy");
}

void MenuPanel::chatUpdate() { ChatCommon::updateChatButton(*ButtonChat); }
void MenuPanel::updateChatButton() { ButtonChat->object().setActive(!ChatPanel::instance); }

void MenuPanel::setupLVLimitedButton() {
  const auto account = DataManager::instance()->accountData();
  // The account may not have arrived when the menu first refreshes; AccountDataUdatedEvent calls
  // this again when it does.
  if (!account) return;
  // The limit itself counts as open: at LIMIT_LV the guild button works, one level below it does
  // not.
  const bool isOpen = account->LV >= LIMIT_LV;
  GetOrAddComponent<ButtonEnDisable>(*ButtonGuild)->setEnable(isOpen, false, true);
  GetOrAddComponent<ButtonEnDisable>(*ButtonAutoBattle)->setEnable(isOpen && !isJapanese(), false, true);
}

// --- the stronghold war ---

void MenuPanel::updateStrongHoldButton() {
  const int32_t warrior = NationWarCommon::getNowSelectWarriorType();
  // The three stronghold warriors are taken as one unbroken range of numbers, so a new type placed
  // between them would count as booked.
  const bool isBooked = warrior >= NationWarCommon::firstStrongHoldWarrior &&
                        warrior <= NationWarCommon::thirdStrongHoldWarrior;
  const bool isFighting = NationWarCommon::isYourStrongHoldWarHappening();
  const bool canBook = !isBooked && NationWarCommon::isAbleToSelectStrongHold();

  ButtonStrongHold_Light->sprite = isFighting ? "Nwar_redlight" : "Nwar_bluelight";
  ButtonStrongHold_Light->object().setActive(isFighting || canBook);
  ButtonStrongHoldLabel->object().setActive(isBooked && !isFighting);
  // A war in progress wins over a booking, and a booking over the chance to make one. When none of
  // the three holds, the old face stays, as the button is hidden below.
  if (isFighting || isBooked || canBook)
    setFace(*ButtonStrongHold, isFighting ? "Nwar_fight" : isBooked ? "Nwar_prepare" : "Nwar_ready");
  // Called at once, so that a label just switched on does not show its old text until the next
  // step.
  updateStrongHoldCountDown();

  const bool takesPart = NationWarCommon::getMyCountry() != 0 &&
                         NationWarCommon::getNowWorldWarStatus() != NationWarCommon::WorldWarStage::None;
  ButtonStrongHold->object().setActive((isBooked || canBook) && takesPart && !isJapanese());
}

void MenuPanel::updateStrongHoldCountDown() {
  // Runs at each step of the menu, so it gives up early while the label is hidden.
  // updateStrongHoldButton() must therefore switch the label on before it calls this.
  if (!ButtonStrongHoldLabel->object().isActive()) return;
  // Held at zero, so a start that has passed reads 00:00 and not a negative time.
  const auto left =
      std::max(engine::TimeSpan(),
               NationWarCommon::getTime2StrongHoldEvent(NationWarCommon::getNowSelectWarriorType()) -
                   DataManager::CurrentDateTime());
  // Hours are counted in total, without days: 1 day, 2 hours and 5 minutes left give 26:05. The
  // cast drops the fraction of an hour, which the minutes show.
  ButtonStrongHoldLabel->text =
      engine::formatText("{0:00}:{1:00}", static_cast<int32_t>(left.totalHours()), left.minutes());
}

// --- banners ---

void MenuPanel::SetupEventBanner() {
  List<LeafletDS> banners;
  for (const auto& row : DataManager::instance()->GetLeafletDSList())
    if (EventBannerManager::isBannerVaildToShow(*row)) banners.push_back(row);
  // A stable sort keeps banners of equal DisplayOrder in the order of the store's list, so they do
  // not swap places between two refreshes.
  std::stable_sort(banners.begin(), banners.end(),
                   [](const auto& a, const auto& b) { return a->DisplayOrder < b->DisplayOrder; });
  eventBannerList->InitTableView(banners, 0, false);
}
