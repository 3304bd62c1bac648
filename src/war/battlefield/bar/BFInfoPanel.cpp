/*
 * Fills the top bar according to one of three states that Init picks: no war of the player's,
 * preparation, or battle. Only in the player's war does it subscribe to the battlefield's events,
 * and their handlers read the figures anew from BattlefieldMain. The start of the battle moves the
 * bar from the second state to the third. The fixed step keeps the clock going from expiredTime
 * and refreshes the resources.
 */
#include "war/battlefield/bar/BFInfoPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/AutoReCoverCommon.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/countdown.h"
#include "war/battlefield/bar/nationLook.h"
#include "war/battlefield/popups/BFRankingPanel.h"
#include "war/battlefield/popups/BFStorePanel.h"

COMPONENT(BFInfoPanel, spriteBG, setBattle, setPrepare, labelTime, labelPKUPoint, labelUSHPoint, labelPKUOwn,
          labelUSHOwn, labelPKUNum, labelUSHNum, labelResourceA, labelResourceB, animPKUOwn, animUSHOwn,
          buttonRanking, buttonResourceA, buttonResourceB)

void BFInfoPanel::onCreated() {
  OnePerScene::onCreated();
  buttonRanking->clicked.add(this, [] { BFRankingPanel::instance->Show(false); });
  ButtonAddSound::addNormalBtnSound(buttonResourceA)->clicked.add(this, [] {
    BFStorePanel::instance->ShowStreel();
  });
  ButtonAddSound::addNormalBtnSound(buttonResourceB)->clicked.add(this, [] {
    BFStorePanel::instance->ShowCrystal();
  });
  DataManager::AccountDataUdatedEvent.add(this, &BFInfoPanel::updateResources);
}

void BFInfoPanel::Init(bool preview) {
  // A preview counts as no war, even while one of the player's is happening.
  const bool isInWar = !preview && NationWarCommon::isYourStrongHoldWarHappening();
  spriteBG->sprite = nationLook("red_top_bar", "blue_top_bar");
  for (const auto& button : {buttonRanking, buttonResourceA, buttonResourceB}) button->setEnabled(!preview);
  const bool isPreparing = isInWar && !BattlefieldMain::instance->isWarStart();
  setBattle->setActive(!isPreparing);
  setPrepare->setActive(isPreparing);
  // Needed during preparation too, since BattleStartEvent is what then brings the battle figures
  // in.
  if (isInWar) follow();
  if (!isInWar) {
    showNothing();
  } else if (isPreparing) {
    expiredTime = NationWarCommon::getNowStrongHoldFreezeExpiredTime();
    UpdateTimeDisplay();
  } else {
    SetupBattleInfo();
  }
  updateResources();
  // No animation here: the remembered counts start at 0, and the first figures would look like
  // captures.
  UpdateStrongholdNumDisplay(false);
}

void BFInfoPanel::follow() {
  BattlefieldMain::BattleStartEvent.add(this, &BFInfoPanel::SetupBattleInfo);
  // Information that arrives is only shown; a change of owner also plays the animation.
  BattlefieldMain::StrongholdInfoReadyEvent.add(this, [this] { UpdateStrongholdNumDisplay(false); });
  BattlefieldMain::StrongholdOwnerChangedEvent.add(
      this, [this](int32_t, int32_t) { UpdateStrongholdNumDisplay(true); });
  BattlefieldMain::BattlefieldInfoUpdateEvent.add(this, &BFInfoPanel::UpdateTotals);
}

void BFInfoPanel::showNothing() const {
  labelTime->text = "--:--";
  for (const auto& label : {labelPKUPoint, labelUSHPoint}) label->text = "0";
  for (const auto& label : {labelPKUNum, labelUSHNum}) label->text = "---";
}

// Runs from Init when the battle is already on and from BattleStartEvent otherwise, so it sets
// both groups itself.
void BFInfoPanel::SetupBattleInfo() {
  setPrepare->setActive(false);
  setBattle->setActive(true);
  const int64_t end = NationWarCommon::getNowWarStageListExpiredTime(NationWarCommon::StrongHoldWarType);
  // An end of 0 gives no time to count to, so the former one stays.
  if (end != 0) expiredTime = end;
  UpdateTimeDisplay();
  UpdateTotals();
}

void BFInfoPanel::UpdateTimeDisplay() const {
  labelTime->text = countdown(static_cast<float>(ServerClock::ConvertExpiredTimeToRemainTime(expiredTime)));
}

void BFInfoPanel::UpdateTotals() {
  const BattlefieldInfo& war = BattlefieldMain::instance->bfInfo();
  labelPKUPoint->text = engine::formatText("{0:#,0}", war.PKUPoint);
  labelUSHPoint->text = engine::formatText("{0:#,0}", war.USHPoint);
  labelPKUNum->text = std::to_string(war.PKUPeopleNum);
  labelUSHNum->text = std::to_string(war.USHPeopleNum);
}

void BFInfoPanel::UpdateStrongholdNumDisplay(bool needAnim) {
  const BattlefieldInfo& war = BattlefieldMain::instance->bfInfo();
  const auto show = [needAnim](engine::Label& label, engine::Tweener& anim, int32_t& shown, int32_t now) {
    label.text = std::to_string(now);
    // The exchange stands first so that the count is remembered even when no animation is wanted.
    // With 3 shown and 4 now, the tween restarts if needAnim is set; a further call with 4 leaves
    // it alone.
    if (std::exchange(shown, now) != now && needAnim) anim.restart(true);
  };
  show(*labelPKUOwn, *animPKUOwn, pkuOwn, war.PKUStronghold);
  show(*labelUSHOwn, *animUSHOwn, ushOwn, war.USHStronghold);
}

void BFInfoPanel::updateResources() {
  labelResourceA->text = engine::formatText("{0:#,0}", AutoReCoverCommon::getEstimatedResourceS());
  labelResourceB->text = engine::formatText("{0:#,0}", AutoReCoverCommon::getEstimatedResourceC());
}

void BFInfoPanel::onFixedStep() {
  constexpr float interval = 0.5f;  // they also grow between two updates
  lastacctupdatesum += engine::Engine::get().clock.delta();
  // The resources are estimates, so they are worked out again every half second rather than at
  // each step.
  if (lastacctupdatesum >= interval) {
    lastacctupdatesum = 0;
    updateResources();
  }
  // An empty text means the time has passed; the label then keeps what it showed last.
  if (const std::string left = countdownTo(expiredTime); !left.empty()) labelTime->text = left;
}
