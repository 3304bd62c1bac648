// The player's decisions in a synchronous battle, and what the server answers to them.
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/sync/SyncBattleMain.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/ActionPanel.h"
#include "battle/view/hud/BattleMenuPanel.h"
#include "battle/view/hud/ConfirmAttackPanel.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "net/NetworkManager.h"
#include "ui/panels/ScreenManager.h"
#include "wire/battle/battle.h"
#include "wire/battle/syncBattle.h"
#include "wire/codec.h"
#include "wire/codec/ErrorCode.h"
#include "wire/player/account.h"

using Common::Owner;

namespace {
// Sent as the target's id when a unit's action has no target.
constexpr int32_t nobody = -1;
}  // namespace

using Question = Exchange::Question;

// The request is built once and held by the closure, so if the exchange runs the closure again,
// the same request is queued. The loading screen shown here stays up until one of the reply
// handlers hides it.
template <class Request>
void SyncBattleMain::ask(Question question, Request request) {
  exchange.ask(question,
               [request = make(std::move(request))] { NetworkManager::instance()->addRequest(request); });
  ScreenManager::instance()->ShowLoading(false, 0);
}

// Input is closed before the check for an open question, so it is closed even when nothing is
// sent.
void SyncBattleMain::RequestReady() {
  allowInput = false;
  if (exchange.isWaiting()) return;
  ask(Question::decision, RequestReadyCommand{.acctUID = DataManager::instance()->accountData()->UID});
}

void SyncBattleMain::HandleReadyCommandResponse(Ptr<ResponseReadyCommand> reply) {
  // Checking the kind of question first keeps a stray ready reply from ending the wait for an
  // order.
  if (exchange.question() != Question::decision) return;  // late, or the same once more
  exchange.end();
  // While a step plays, or without an active unit, the question is over but no decision opens.
  if (exchange.isPlaying() || !activeUnit) return ScreenManager::instance()->HideLoading(0);
  exchange.phase = Exchange::Phase::deciding;
  decisionExpiredTime = reply->nextCommandExpireTime;
  BattleEvent::FireStartDecisionTimeEvent();
  SelectUnit(activeUnit, false);
  // The exchange must have ended its wait by now, since UnitAuto and sendCommand both return while
  // it is waiting. Input stays closed here because the AI gives the order.
  if (isAutoBattle) return UnitAuto();
  allowInput = true;
  ScreenManager::instance()->HideLoading(0);
}

// Commands.

void SyncBattleMain::sendCommand(int32_t targetUnitID) {
  // An order given before the server has opened the decision is not kept. RequestReady asks for
  // the decision instead, and once it is open the player confirms again, or UnitAuto decides in an
  // auto battle.
  if (exchange.isWaiting() || exchange.isPlaying() || !activeUnit) return;
  if (!exchange.mayDecide()) return RequestReady();
  allowInput = false;
  ask(Question::order, RequestSyncBattleSendCommand{.battleUnitID = activeUnit->uid,
                                                    .movePath = activeUnit->GetMovePath(),
                                                    .weaponIndex = activeUnit->equipIndex,
                                                    .targetUnitID = targetUnitID});
}

void SyncBattleMain::UnitActionConfirm(Unit&) { sendCommand(nobody); }
void SyncBattleMain::FightConfirm() {
  if (const Ref<Unit> target = FightManager::instance->locked) sendCommand(target->uid);
}

// Needs an active unit: both callers check for one before they come here.
void SyncBattleMain::UnitAuto() {
  if (!exchange.mayDecide() || exchange.isWaiting()) return;
  activeUnit->MakeDecisionByAI();
  sendCommand(activeUnit->targetUnit ? activeUnit->targetUnit->uid : nobody);
  // Cleared only after sendCommand has read the move path, the weapon and the target from the
  // unit.
  activeUnit->ClearAIDecision();
}

// With another unit selected the camera first returns, which opens the decision anew.
void SyncBattleMain::SwitchAutoMode(bool b) {
  BattleMain::SwitchAutoMode(b);
  if (b && activeUnit && selectedUnit == activeUnit && CanControl()) UnitAuto();
}

void SyncBattleMain::GiveUpBattle() {
  ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE002]"), Localize::Get("[MSG00036]"),
                                         {this,
                                          [this] {
                                            // Set before asking, so that the next new reply quits
                                            // the battle instead of being played. An error reply
                                            // takes it back.
                                            giveUpBattle = true;
                                            ask(Question::order, RequestSyncBattleSendCommand{.giveup = 1});
                                          }},
                                         nullptr);
}

// What the server makes of them.

// Each tells where the turn stands, so no two are alike: the same can only have come twice.
void SyncBattleMain::HandleSyncBattleSendCommandResponse(Ptr<ResponseSyncBattleSendCommand> reply) {
  // The set holds whole encoded replies. A repeated one returns before the exchange is ended, so
  // it cannot close a question asked since.
  if (!replies.insert(encode(*reply)).second) return;
  exchange.end();
  ScreenManager::instance()->HideLoading(0);
  if (giveUpBattle) return QuitBattle();
  if (exchange.isPlaying())
    exchange.keep(reply);
  else
    play(reply);
}

void SyncBattleMain::play(const Ptr<ResponseSyncBattleSendCommand>& reply) {
  exchange.phase = Exchange::Phase::playing;
  allowInput = false;
  // A marker in place of a time. The next ready reply puts a real expiry time back.
  decisionExpiredTime = PLAYS_STEPS;
  BattleEvent::FireEndDecisionTimeEvent();
  syncBattleResult = reply->battleResult;
  leaveDecision();
  // A gameExpiredTime of 0 or less means no limit. Once the time is up, the battle ends without
  // playing the turns in the reply.
  const bool isTimeUp =
      gameExpiredTime > 0 && DataManager::ConvertExpiredTimeToRemainTime(gameExpiredTime) <= 0;
  if (isTimeUp || reply->nextTurnInfo.empty()) return EndSyncBattle();

  // The pointer refers to the list inside the reply but shares ownership of the whole reply, which
  // keeps the list alive. Erasing from it below therefore changes the reply itself.
  turnInfos = {std::shared_ptr<ResponseSyncBattleSendCommand>(reply), &reply->nextTurnInfo};
  makeCurrent(0);
  // makeCurrent has to take the first turn before it is erased. What remains are the turns still
  // to come: of two turns, one stays.
  turnInfos->erase(turnInfos->begin());
  stepIndex = 0;
  if (!curTurnInfo->battleUnitOrderID.empty()) UpdateActionOrder(reply->currentStep);
  ChangeBattleState(BattleState::UnitTakeAction, false);
  ActiveNextStep();
}

void SyncBattleMain::leaveDecision() {
  if (battleState == BattleState::ConfirmUnitTarget) FightManager::instance->UnitCancelFight();
  ActionPanel::instance->ActionConfirmed();
}

void SyncBattleMain::OnErrorReplyEvent(int64_t code, std::string) {
  // Ending the exchange returns the question that was open, which tells a refused request from an
  // error that came unasked. It happens before any return, so no path leaves the exchange waiting.
  const bool wasAsked = exchange.end() != Question::none;
  giveUpBattle = false;
  if (code == ErrorCode::SYNC_BATTLE_FAIL_NO_BATTLE) return QuitBattle();
  if ((code >= 2000 || wasAsked) && isAutoBattle) {  // nobody would give the order again
    BattleMain::SwitchAutoMode(false);
    BattleMenuPanel::instance->SwitchOffAuto();
    if (activeUnit && !exchange.isPlaying()) {  // else it carries out a step
      activeUnit->CancelAction();
      activeUnit->ShowActionDetail();
      ActionPanel::instance->Show();
      ConfirmAttackPanel::instance->Hide();
    }
  }
  // Whoever was to decide goes on deciding.
  if (!wasAsked || exchange.isPlaying() || !activeUnit || activeUnit->owner != Owner::Self) return;
  // Reached only when a question was refused, no step is playing and the active unit is the
  // player's own.
  SelectUnit(activeUnit, false);
  allowInput = true;
}
