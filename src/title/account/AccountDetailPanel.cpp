/*
 * Fills the account screen from DataManager and keeps it current by two paths. OninitDo sets the
 * fixed captions and calls setup, which writes all the values; later changes of the account, the
 * pilot list or the part list call setup again. Between those, onStep counts frame time and
 * rewrites just the values that refill by themselves. Both paths end in updateRecovering, whose
 * figures are estimates from AutoReCoverCommon and not plain fields of the account.
 */
#include "title/account/AccountDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "rules/ArenaCommon.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/formulas.h"
#include "wire/player/account.h"

COMPONENT(AccountDetailPanel, ButtonClose, nameLabel, lvLabel, lvCaption, ExpLabel, ExpCaption,
          ExpProgressBar, PVPRankCaption, PVPRankSprite, APLabel, APCaption, APProgressBar, APTimeLabel,
          BPCaption, BPProgressBar, BPTimeLabel, TMoneyFreeLabel, TMoneyFreeCaption, TMoneyPaidLabel,
          TMoneyPaidCaption, renownLabel, renownCaption, partLabel, partCaption, weaponLabel, weaponCaption,
          pilotLabel, pilotCaption, ResourceSLabel, ResourceSMaxLabel, ResourceSProgressBar,
          ResourceSTimeLabel, ResourceCLabel, ResourceCMaxLabel, ResourceCProgressBar, ResourceCTimeLabel)
SCREEN(AccountDetailPanel)

namespace {

constexpr float refreshTime = 0.5f;  // seconds
constexpr int rankHeight = 55;

// 0 where there is nothing to be had.
float part(int32_t value, int32_t whole) {
  // A whole of 0 or less gives 0, which avoids the division. A surplus is cut to a full bar: 30 of
  // 120 gives 0.25, 150 of 100 gives 1.
  return whole > 0 ? std::min(1.0f, static_cast<float>(value) / static_cast<float>(whole)) : 0;
}

// The text depends on whether there is still room: 49 of 50 takes "[20058]", while 50 of 50 and 51
// of 50 take "[20057]".
std::string fillOfBag(size_t count, int32_t size) {
  const auto held = static_cast<int32_t>(count);
  return Localize::Get(held < size ? "[20058]" : "[20057]", held, size);
}

}  // namespace

void AccountDetailPanel::OninitDo() {
  caption(lvCaption, "[20293]");
  caption(ExpCaption, "[20294]");
  caption(PVPRankCaption, "[20296]");
  caption(APCaption, "[20297]");
  caption(BPCaption, "[20297A]");
  caption(TMoneyPaidCaption, "[20301]");
  caption(TMoneyFreeCaption, "[20300]");
  caption(renownCaption, "[20302]");
  caption(partCaption, "[20303]");
  caption(pilotCaption, "[20304]");
  caption(weaponCaption, "[20303A]");
  ButtonAddSound::updateVolume();
  setup();
  // In the "jp" setting, in whatever letter case, the battle point caption and bar are hidden. The
  // bar is still updated while hidden.
  const bool hasBattlePoints = !engine::equalIgnoringCase(Common::locationFunctionControl, "jp");
  BPCaption->object().setActive(hasBattlePoints);
  BPProgressBar->object().setActive(hasBattlePoints);
}

void AccountDetailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &AccountDetailPanel::removeThis);
  // Each of these reruns the whole setup, as the bag counts come from the lists and nearly all the
  // rest from the account.
  for (Event<>* change : {&DataManager::AccountDataUdatedEvent, &DataManager::pilotListUpdatedEvent,
                          &DataManager::robotPartListUpdatedEvent})
    change->add(this, &AccountDetailPanel::setup);
}

void AccountDetailPanel::onStep() {
  lastacctupdatesum += engine::Engine::get().clock.delta();
  // The sum restarts at 0 and drops what went beyond the half second. With frames of 0.2 s it
  // reaches 0.2, 0.4 and 0.6, so the third frame refreshes; one very long frame still gives a
  // single refresh.
  if (lastacctupdatesum < refreshTime) return;
  lastacctupdatesum = 0;
  updateRecovering();
}

void AccountDetailPanel::updateRecovering() {
  updateAPLabel();
  updateBPLabel();
  updateResourceSLabel();
  updateResourceCLabel();
}

void AccountDetailPanel::setup() {
  const auto store = DataManager::instance();
  // The account is dereferenced at once, so it must be in the store before this screen is set up.
  const AccountData& account = *store->accountData();
  // The share of the way to the next level: 250 of 1000 gives 0.25 and "25%". Rounding down keeps
  // a share of 0.999 at "99%", and where the next level needs 0 the label reads "0%".
  const float level = part(account.EXP, Common::GetPlayerNextExp(account.LV));
  lvLabel->text = std::to_string(account.LV);
  ExpLabel->text = std::to_string(static_cast<int32_t>(std::floor(level * 100))) + "%";
  ExpProgressBar->value = level;
  nameLabel->text = std::string(account.nickName);
  showRank(account.WarRatings);
  // The crystals can be absent from the store; both labels then keep the text they had.
  if (const auto crystals = store->tmMoneyData()) {
    TMoneyFreeLabel->text = std::to_string(crystals->TFreeMoney);
    TMoneyPaidLabel->text = std::to_string(crystals->TMoney);
  }
  renownLabel->text = std::to_string(account.Renown);
  pilotLabel->text = fillOfBag(store->GetPilotInsList().size(), account.pilotBagSize);
  partLabel->text = fillOfBag(store->GetRobotPartInsList().size(), account.robotPartsBagSize);
  weaponLabel->text = fillOfBag(store->GetWeaponInsList().size(), account.weaponBagSize);
  // A changed account can bring new update times, so these values do not wait for the next half
  // second.
  updateRecovering();
}

void AccountDetailPanel::showRank(int64_t rating) {
  // The rating serves as an index of the grade icons: with 10 icons, 0 to 9 pass. The check is
  // made in 64 bits, before the cast could cut a large rating down to a valid one. Outside the
  // range the sprite stays as it is.
  if (rating >= 0 && rating < static_cast<int64_t>(Common::PVPWarRatingsIcon.size()))
    ArenaCommon::showGrade(*PVPRankSprite, ArenaCommon::gradeIcon(static_cast<int32_t>(rating)), rankHeight);
}

void AccountDetailPanel::updateAPLabel() {
  const int32_t held = AutoReCoverCommon::getEstimatedAP(), most = AutoReCoverCommon::getMaxAP();
  APLabel->text = Localize::Get("[20298]", held, most);
  APProgressBar->value = part(held, most);
  APTimeLabel->text = AutoReCoverCommon::getNextRecoverStr(
      held, most, DataManager::instance()->accountData()->APUpdateTime, AutoReCoverCommon::STDAPReCoverTime);
}

void AccountDetailPanel::updateBPLabel() {
  const int32_t held = AutoReCoverCommon::getEstimatedBP();
  // This bar takes points and not a share, and at most five of them: 7 held points are shown as 5.
  // The time beside it uses the full amount.
  BPProgressBar->setValue(std::min(5, held));
  BPTimeLabel->text = AutoReCoverCommon::getNextRecoverStr(
      held, AutoReCoverCommon::STD_BATTLE_BP_MAX(), DataManager::instance()->accountData()->BPUpdateTime,
      AutoReCoverCommon::STDBPReCoverTime);
}

void AccountDetailPanel::updateResourceSLabel() {
  // Both resources share one maximum and one recovery time; they differ in the amount held and in
  // the time of their last update.
  const int32_t held = AutoReCoverCommon::getEstimatedResourceS(), most = AutoReCoverCommon::getMaxResource();
  ResourceSLabel->text = std::to_string(held);
  ResourceSMaxLabel->text = "/" + std::to_string(most);
  ResourceSProgressBar->value = part(held, most);
  ResourceSTimeLabel->text = AutoReCoverCommon::getNextRecoverStr(
      held, most, DataManager::instance()->accountData()->ResourceSUpdateTime,
      AutoReCoverCommon::STDResourceReCoverTime);
}

void AccountDetailPanel::updateResourceCLabel() {
  const int32_t held = AutoReCoverCommon::getEstimatedResourceC(), most = AutoReCoverCommon::getMaxResource();
  ResourceCLabel->text = std::to_string(held);
  ResourceCMaxLabel->text = "/" + std::to_string(most);
  ResourceCProgressBar->value = part(held, most);
  ResourceCTimeLabel->text = AutoReCoverCommon::getNextRecoverStr(
      held, most, DataManager::instance()->accountData()->ResourceCUpdateTime,
      AutoReCoverCommon::STDResourceReCoverTime);
}
