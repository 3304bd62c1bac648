/*
 * Shows one team's record and turns taps into a selection or an order. UpdateButton copies status,
 * expiry and possible orders from BattlefieldMain; it runs at Setup, at each update of this team
 * and after a defence. A selected button opens BFControlTeamPanel, whose answer goes back to
 * BattlefieldMain with the team's slot. Auto mode works beside this on a timer, with
 * autoCommandSent holding back a second attack while the first is unanswered. Setup must come
 * before the first tap, since taps use the callback it stores.
 */
#include "war/battlefield/bar/BFTeamControlButton.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "core/async/HelpDelayer.h"
#include "data/store/ServerClock.h"
#include "engine/tween/motions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"
#include "net/NetworkManager.h"
#include "ui/widgets/captions.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/BFControlTeamPanel.h"
#include "war/battlefield/bar/countdown.h"
#include "wire/battle/strongholdResults.h"

using namespace BattlefieldCommon;

COMPONENT(BFTeamControlButton, buttonTeam, spriteButtonBG, spriteTeamStatus, texturePilot, sliderTeamHP,
          labelTime, labelTeam, flashTweener, selectedGO, setStatus, setBlocker, setAuto, buttonCancelAuto)

namespace {

// The card's ground, and the word for what the team does. A ready one has its word on the ground.
struct StatusLook {
  const char *ground, *word;
};
// An empty word makes UpdateStatus hide the status group. A status not listed, None among them,
// gets the repair ground without a word.
StatusLook lookOf(ClientTeamStatus status) {
  switch (status) {
    case ClientTeamStatus::Idle:
      return {"status_ready", ""};
    case ClientTeamStatus::Move:
      return {"status_move", "Bar_move"};
    case ClientTeamStatus::Fight:
      return {"status_attack", "Bar_attack"};
    case ClientTeamStatus::Repair:
      return {"status_repair", "Bar_repair"};
    default:
      return {"status_repair", ""};
  }
}

// What a team can be told.
int32_t ordersFor(const BFTeamInfo& team) {
  // Only an idle team takes orders. With regionID and destinationID both 0 it can just be
  // deployed; with either above 0 it can move or attack, but not be deployed again.
  if (team.clientStatus != ClientTeamStatus::Idle) return 0;
  const bool isOnMap = team.regionID > 0 || team.destinationID > 0;
  return isOnMap ? FLAG_MOVE | FLAG_ATTACK : FLAG_DEPLOY;
}

}  // namespace

void BFTeamControlButton::onCreated() {
  // The resting place, to which a shake returns the button.
  origPos = object().localPosition();
  buttonTeam->clicked.add(this, &BFTeamControlButton::OnTeamClick);
  if (buttonCancelAuto)
    ButtonAddSound::addNormalBtnSound(buttonCancelAuto)->clicked.add(this, [this] { UpdateAuto(false); });
  // Factor 0 is the start of the flash, so a finished one is wound back and does not stay at its
  // end.
  flashTweener->finished.add(this, [this] { flashTweener->setFactor(0); });
  flashTweener->setFactor(0);

  BattlefieldMain::TeamInfoUpdateEvent.add(this, [this](int32_t slotID) {
    // The event comes for every team. An update of this one also settles the attack that auto mode
    // sent, so the next may go out.
    if (slotID != teamSlotID) return;
    autoCommandSent = false;
    UpdateButton();
  });
  NetworkManager::LocalAreaDefendResultEvent.add(this, &BFTeamControlButton::OnTeamDefendEvent);
  using ReplyType = CBHandleWorldWarFunctionResult::ReplyType;
  NetworkManager::RequestWorldWarActionReplyEvent.add(this, [this](ReplyType rt, int32_t code) {
    if (rt == ReplyType::StartStrongholdBattle) onRequestCallback(code);
  });
  NetworkManager::StrongholdBattleFinishedEvent.add(this, [this](int32_t) { UpdateAuto(false); });
  // An answer that went with the connection does not come any more.
  NetworkManager::syncFinishedEvent.add(this, [this](int64_t) { autoCommandSent = false; });
}

void BFTeamControlButton::onFirstActive() {
  HelpDelayer::Instance()->SetTimeInterval_Safe(0.5f, this, [this] { onInterval(); });
}

// --- what it shows ---

void BFTeamControlButton::Setup(int32_t tIndex, int32_t slotID, OnControlTeamButtonClick cb) {
  teamIndex = tIndex;
  teamSlotID = slotID;
  // Stored before UpdateButton, which calls it when a selected team is no longer ready.
  callback = std::move(cb);
  caption(labelTeam, engine::formatText("[TeamLabel{0:0000}]", slotID));
  UpdateButton();
}

void BFTeamControlButton::UpdateButton() {
  const BFTeamInfo& info = BattlefieldMain::instance->GetTeamInfo(teamSlotID);
  // The former status is kept, because the end of a repair shows only in the step from Repair to
  // Idle.
  const Status former = std::exchange(teamStatus, info.clientStatus);
  // Stands before the return for None, so that a selected team that is gone is let go as well.
  if (isSelected && !canSelected()) callback(-1);
  if (teamStatus == Status::None) return Reset();

  expiredTime = info.expiryTime;
  controlFlag = ordersFor(info);
  UpdateStatus(teamStatus);
  // The owner's decision, once made, goes before the status. Without one a repairing team stays
  // tappable too, since a tap on it leads to TeamRepair.
  buttonTeam->setEnabled(isAllowed.value_or(teamStatus == Status::Idle || teamStatus == Status::Repair));
  const std::string left = countdownTo(expiredTime);
  labelTime->object().setActive(!left.empty());
  labelTime->text = left;
  showPilot(info.pilotID);

  const bool isRepaired = former == Status::Repair && teamStatus == Status::Idle;
  // After a repair the bar is full whatever the record says; otherwise an hp of 45 gives 0.45.
  showHP(isRepaired ? 1 : static_cast<float>(info.hp) / 100);
  if (isRepaired) SoundManager::PlaySE(SE_TEAM_REPAIRED);
}

void BFTeamControlButton::UpdateStatus(Status status) {
  const StatusLook look = lookOf(status);
  spriteButtonBG->sprite = look.ground;
  spriteTeamStatus->sprite = look.word;
  if (setStatus) setStatus->setActive(*look.word != 0);
  // A team under repair cannot go on attacking, so auto mode ends here.
  if (status == Status::Repair) UpdateAuto(false);
}

void BFTeamControlButton::showPilot(int32_t pilotID) const {
  // The picture is hidden both without a pilot and when no icon is found.
  const auto icon = pilotID != 0 ? BattleResourceManager::GetPilotIcon(pilotID) : nullptr;
  texturePilot->object().setActive(static_cast<bool>(icon));
  texturePilot->texture = icon;
}

void BFTeamControlButton::showHP(float share) const {
  constexpr float low = 0.3f;
  constexpr engine::Color healthy{0.36f, 0.88f, 0.54f, 1}, hurt{1, 0.48f, 0.42f, 1};
  sliderTeamHP->object().setActive(true);
  sliderTeamHP->value = share;
  // The limit itself still counts as healthy: 0.29 is red, 0.3 is green.
  sliderTeamHP->foreground->color = share < low ? hurt : healthy;
}

// Nobody can be sent from here.
void BFTeamControlButton::Reset() {
  expiredTime = 0;
  // Without FLAG_ATTACK the timer of auto mode sends nothing either.
  controlFlag = 0;
  UpdateStatus(Status::None);
  buttonTeam->setEnabled(false);
  sliderTeamHP->object().setActive(false);
  texturePilot->object().setActive(false);
  labelTime->object().setActive(false);
  if (setAuto) setAuto->setActive(false);
}

void BFTeamControlButton::SetEnable(bool b) {
  // Remembered, so that the next UpdateButton does not go back to judging by the status.
  isAllowed = b;
  buttonTeam->setEnabled(b);
  if (setBlocker) setBlocker->setActive(!b);
}

void BFTeamControlButton::onFixedStep() {
  const std::string left = countdownTo(expiredTime);
  if (!left.empty()) {
    // Noted at each step while time is left, so that the end knows what was being waited for, even
    // if the status changes.
    counted = teamStatus;
    labelTime->text = left;
    return;
  }
  // Taking the status out lets the end run once for each countdown. After a repair, the first step
  // without time left shows 00:00, flashes, fills the bar and plays the sound; the next step finds
  // None and returns.
  const Status over = std::exchange(counted, Status::None);
  if (over == Status::None) return;
  labelTime->text = countdown(0);
  flashTweener->restart(true);
  if (over != Status::Repair) return;
  showHP(1);
  SoundManager::PlaySE(SE_TEAM_CD_COMPLETED);
}

// --- selection ---

void BFTeamControlButton::OnTeamClick() {
  SoundManager::PlaySE(SE_BUTTON_TAB);
  // Comes before any selection: a repairing team is never selected by a tap.
  if (teamStatus == Status::Repair) return BattlefieldMain::instance->TeamRepair(teamSlotID);
  if (!selectedGO) return callback(teamIndex);
  isSelected ? callback(-1) : Select();
}

void BFTeamControlButton::Select() {
  // The owner is told before isSelected is set. Should it deselect this button in answer, Deselect
  // finds nothing to do, and the selection made below stands.
  callback(teamIndex);
  if (selectedGO) selectedGO->setActive(true);
  isSelected = true;
  BFControlTeamPanel::instance->Show(teamIndex, controlFlag,
                                     [this](int32_t option) { OnTeamOptionSelected(option); });
}

void BFTeamControlButton::Deselect() {
  // Keeps CancelTeamControl to a button that really was selected, so that an owner may call this
  // on all of them.
  if (!std::exchange(isSelected, false)) return;
  if (selectedGO) selectedGO->setActive(false);
  BattlefieldMain::instance->CancelTeamControl();
}

void BFTeamControlButton::OnTeamOptionSelected(int32_t option) {
  const auto& war = BattlefieldMain::instance;
  switch (option) {
    case BFControlTeamPanel::OPTION_DEPLOY:
      return war->TeamDeploy(teamSlotID);
    case BFControlTeamPanel::OPTION_ATTACK:
      return war->TeamAttack(teamSlotID);
    case BFControlTeamPanel::OPTION_MOVE:
      return war->TeamMove(teamSlotID);
    default:
      // OPTION_AUTO lands here. It sends nothing itself; the timer gives the first attack.
      return UpdateAuto(true);
  }
}

// --- auto mode ---

void BFTeamControlButton::UpdateAuto(bool onOff) {
  if (setAuto) setAuto->setActive(onOff);
  autoing = onOff;
  // Cleared in both directions: switched on, auto mode may send at its next tick, and switched
  // off, it no longer takes replies for its own.
  autoCommandSent = false;
}

// Attacks anew as soon as the team can.
void BFTeamControlButton::onInterval() {
  const bool isCounting = ServerClock::ConvertExpiredTimeToRemainTime(expiredTime) > 0;
  // Four things hold an attack back: auto mode is off, one is unanswered, the team's time still
  // runs, or its record does not allow attacking.
  if (!autoing || autoCommandSent || isCounting || !(controlFlag & FLAG_ATTACK)) return;
  // Set before the call, so that an answer arriving during it already finds the attack waiting.
  autoCommandSent = true;
  BattlefieldMain::instance->TeamAttack(teamSlotID, true);
}

// Replies name no team: whoever waits for one takes it for his.
void BFTeamControlButton::onRequestCallback(int32_t code) {
  // Code 0 leaves the wait in place until the team's own update ends it. A team still fighting is
  // tried again at the next tick; any other code ends auto mode.
  if (!autoCommandSent || code == 0) return;
  if (code == static_cast<int32_t>(StrongholdActionResult::Team_Still_Fighting))
    autoCommandSent = false;
  else
    UpdateAuto(false);
}

void BFTeamControlButton::OnTeamDefendEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r) {
  if (r->team != teamSlotID) return;
  flashTweener->restart(true);
  // A second hit may come during the shake. The old motion is stopped and the button put back
  // first, so that the new one does not start from a displaced spot.
  engine::stopMotions(object());
  object().setLocalPosition(origPos);
  // Divided by the scale to give the same shake in the world at any size: a scale of 0.5 makes it
  // 0.2 in local units.
  const float amount = 0.1f / object().worldScale().x;
  engine::shake(&object(), {amount, amount, 0},
                {.seconds = 0.5f, .end = [this] { object().setLocalPosition(origPos); }});
  UpdateButton();
}
