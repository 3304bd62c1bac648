/*
 * Runs a battle whose turns and steps come from the server. Each call of ActiveNextStep picks what
 * follows: a step of the current turn, the next turn, an answer kept for later, the next unit's
 * action or the end. Completed actions lead back to it once the fight is over. The exchange phase
 * decides what camera and move events mean: while steps are played they belong to the step player,
 * otherwise to the player's decision. The turn list is shared with the stored battle and shrinks
 * as turns start, and BattleEnd stops the handlers that would go on.
 */
#include "battle/sync/SyncBattleMain.h"

#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleRequests.h"
#include "battle/sync/dev/BattleTracer.h"
#include "battle/sync/recorded.h"
#include "battle/units/Unit.h"
#include "battle/view/banners/EndGameEffect.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/ActionPanel.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "net/NetworkManager.h"
#include "ui/panels/ScreenManager.h"
#include "wire/battle/battle.h"
#include "wire/battle/syncBattle.h"
#include "wire/codec/ErrorCode.h"

COMPONENT(SyncBattleMain)

using Common::Owner;

SyncBattleMain::SyncBattleMain()
    : steps(*this, &FightManager::SyncBattlePreviewFight,
            [this](const BattleStatusChange& change) { recorded::apply(change, !isCatchingUp); }) {
  exchange.inquiry.whenRefused = nullptr;  // see OnErrorReplyEvent
  // After a new login the open question is dropped, not asked again, because the whole battle is
  // loaded anew.
  exchange.inquiry.afterLogin = [](Inquiry& lost) {
    lost.answered();
    BattleRequests::ReloadSyncBattle();
  };
}

// The start.

Task SyncBattleMain::Start() {
  isLoadGame = isLoadGameButNotStart = false;  // of a quest battle before this one
  co_await BattleMain::Start();
  isSyncBattle = true;
  NetworkManager::errorReplyEvent.add(this, &SyncBattleMain::OnErrorReplyEvent);
  NetworkManager::readyCommandReplyEvent.add(this, &SyncBattleMain::HandleReadyCommandResponse);
  NetworkManager::syncBattleCommandReplyEvent.add(this, &SyncBattleMain::HandleSyncBattleSendCommandResponse);
}

void SyncBattleMain::onFixedStep() {
  if (mainState == MainState::Standby)
    readBattle();
  else
    BattleMain::onFixedStep();
}

void SyncBattleMain::readBattle() {
  const auto store = DataManager::instance();
  const std::shared_ptr<BattleResult> battle = store->syncBattleData();
  if (!battle || battle->battleTurnInfos.empty()) {
    Debug::LogError("there is no synchronous battle to play");
    mainState = MainState::NotReady;
    ScreenManager::instance()->HideLoading(0);
    return QuitBattle();
  }
  if (!readMap(battle->battleBg)) return;
  mNeedPrepareBGM = battle->BGM;
  mapDirection = battle->mapDirection;
  unitDatas = battle->unitList;
  // Shares ownership of the battle while pointing at its list of turns: the list stays alive with
  // it, and erasing a turn in StartTurn changes the stored battle too.
  turnInfos = {battle, &battle->battleTurnInfos};
  syncBattleResult = battle->battleResult;
  InitEnvironmentSkill(battle->battle_map_ID);
  gameExpiredTime = store->syncBattleExpiredTime();
  gameTime = store->syncBattleGameTime();
  playerTeamIndex = recorded::teamOf(*battle);
  BattleInit();
}

void SyncBattleMain::DefineUnitOwnerSide(Common::UnitType unitType, int64_t controlAcctID, Owner& owner,
                                         Common::Side& side) {
  if (!recorded::findOwner(unitType, playerTeamIndex, Owner::Enemy, owner, side))
    BattleMain::DefineUnitOwnerSide(unitType, controlAcctID, owner, side);
}

void SyncBattleMain::PreBattle() {
  // Settled once here, since StartBattle needs to know it after the rebuilding.
  isNewBattle = !isInProgress();
  if (!isNewBattle) RebuildBattle();
}

void SyncBattleMain::StartBattle() {
  if (isNewBattle) {
    InitUnitsSkills();
    run(DelayUnitPlace());
  } else {
    // The orders are copied because StartTurn clears and refills actions while it still needs what
    // was left of them.
    const auto left = actions.visible();
    const Orders orders(left.begin(), left.end());
    StartTurn(&orders);
  }
  SwitchAutoMode(lastAutoSetting);
  SwitchSpeed(lastSpeedSetting);
}

// Turns and steps.

void SyncBattleMain::makeCurrent(size_t turn) {
  const auto& turns = *turnInfos;
  curTurnInfo = turns.at(turn);
  // Null in the last known turn.
  nextTurnInfo = turn + 1 < turns.size() ? turns[turn + 1] : nullptr;
  curStepData = nullptr;
}

void SyncBattleMain::StartTurn(const Orders* orders) {
  if (turnInfos->empty()) {
    Debug::LogError("the server has told no further turn");
    return QuitBattle();
  }
  // Has to come before the erase, as it reads the first two entries. From turns A and B it makes A
  // current and B next, and the list then holds only B.
  makeCurrent(0);
  turnInfos->erase(turnInfos->begin());
  actions.RealClear();
  actions.AddRange(GatherActions());
  BattleMain::StartTurn(orders);
  if (orders && orders->empty()) actions.Clear();  // everybody has acted already
}

void SyncBattleMain::beginTurn() {
  ProcessStatusChange(curTurnInfo->preTurnActiveStatus);
  BattleMain::beginTurn();
}

BattleBase::Orders SyncBattleMain::GatherActions() {
  return curTurnInfo ? recorded::orderOf(*curTurnInfo) : Orders();
}

void SyncBattleMain::UpdateActionOrder(int32_t orderIndex) {
  // Starts from the turn's full order, then drops what lies before the index and the units that
  // are dead or gone.
  actions.ReplaceInList(GatherActions());
  actions.RemoveBefore(orderIndex);
  actions.RemoveAll([this](const Ptr<ActionOrder>& order) {
    const Ref<Unit> unit = GetUnit(order->unitUID);
    return !unit || unit->IsDead();
  });
}

void SyncBattleMain::ActiveNextStep() {
  if (battleState == BattleState::BattleEnd) return;
  waitForNext = false;
  steps.applyEndChanges([](const BattleStatusChange&) { return true; });  // that no unit has asked for
  if (!curTurnInfo) return EndSyncBattle();
  if (stepIndex < curTurnInfo->battleStpes.size()) return playStep();
  // The order of these checks matters. Recorded steps go first, even if no order is left; a
  // further turn starts only when everybody has acted; a kept answer is played before the battle
  // may end or a new decision is opened. With orders left and no result yet, the next unit gets
  // its turn.
  const bool isTurnOver = actions.Count() == 0;
  if (isTurnOver && !turnInfos->empty()) return EndTurn();
  if (const auto reply = exchange.next()) return play(reply);
  if (isTurnOver || syncBattleResult != 0)
    EndSyncBattle();
  else
    ActiveNextAction();
}

void SyncBattleMain::playStep() {
  curStepData = curTurnInfo->battleStpes[stepIndex++];
  decisionExpiredTime = PLAYS_STEPS;
  const Ref<Unit> unit = GetUnit(curStepData->battleUnitID);
  // Compared before activeUnit is replaced. A unit with several steps in a row is activated only
  // for the first of them.
  const bool isNext = activeUnit != unit;
  activeUnit = unit;
  if (unit && !unit->IsDead()) return steps.play(curStepData, isNext);
  NetworkManager::ErrorHandle(ErrorCode::SYNC_BATTLE_FAIL_TARGET_INVALID_Client, Localize::Get("[M21060]"));
}

void SyncBattleMain::ActiveNextAction() {
  if (battleState == BattleState::BattleEnd)
    return Debug::Log("SyncBattleMain: ActiveNextAction BattleEnd return");
  // Ends the PLAYS_STEPS mark; there is no deadline yet.
  decisionExpiredTime = 0;
  exchange.phase = Exchange::Phase::due;
  BattleMain::ActiveNextAction();
}

void SyncBattleMain::EndTurn() {
  stepIndex = 0;
  decisionExpiredTime = 0;
  // Forgotten so that the first step of the next turn activates its unit even if the same one
  // acted last.
  activeUnit = nullptr;
  BattleMain::EndTurn();
}

void SyncBattleMain::finishTurn() {
  // The next turn's activeStatus is applied while this turn is finishing; its preTurnActiveStatus
  // waits for beginTurn.
  if (nextTurnInfo && !nextTurnInfo->activeStatus.empty()) {
    Debug::Log("process Next Turn Status Change ");
    ProcessStatusChange(nextTurnInfo->activeStatus);
  }
  BattleMain::finishTurn();
}

void SyncBattleMain::goOn() {
  ActiveNextStep();
  camMover->UnFollow();
}

void SyncBattleMain::EndFight() {
  // Goes on only if a completed action is waiting and no drop effect is running. ActiveNextStep
  // clears waitForNext, so one completion leads to one step.
  if (dropItemEffectCount < 1 && waitForNext) goOn();
  BattleMain::EndFight();
}

void SyncBattleMain::OnCameraEvent(int32_t eventCode) {
  if (battleState == BattleState::BattleEnd || eventCode != CameraControl::EVENT_MOVE_TO_COMPLETED) return;
  if (exchange.isPlaying()) return steps.cameraArrived();
  // Outside playback the camera's arrival opens the decision for the player's own unit; for others
  // the unit is just selected.
  if (activeUnit && activeUnit == forceUnit && activeUnit->owner == Owner::Self) return RequestReady();
  SelectUnit(forceUnit, false);
  allowInput = true;  // to look around
}

void SyncBattleMain::OnUnitEvent(Unit& unit, int32_t eventCode) {
  if (battleState == BattleState::BattleEnd) return;
  // Applies the end changes of this unit alone, in two groups told apart by their hit flag, since
  // they are due at different events. Those that match neither stay for ActiveNextStep.
  const auto applyOwn = [&](bool fromManyFights) {
    steps.applyEndChanges([&](const BattleStatusChange& change) {
      return change.battleUnitID == unit.uid && isStatusChangeComeFromFightManyBase(change) == fromManyFights;
    });
  };
  switch (eventCode) {
    case Unit::EVENT_ACTION_COMPLETED:
      // While catching up nothing is shown and waitForNext is not set, but the order and the
      // weapon are still brought up to date.
      if (!isCatchingUp) showCompleted(unit);
      return stepCompleted(unit);
    case Unit::EVENT_POST_FIGHT_COMPLETED:
      return applyOwn(true);
    case Unit::EVENT_POST_ACTION_COMPLETED:
      return applyOwn(false);
    case Unit::EVENT_MOVED:
      if (!exchange.isPlaying()) break;  // the player tries it out
      camMover->UnFollow();
      ActionPanel::instance->OnUnitMoved();  // the next decision may come without a trial
      return steps.unitMoved(unit);
  }
  BattleMain::OnUnitEvent(unit, eventCode);
}

// What follows waits for the end of the fight.
void SyncBattleMain::showCompleted(Unit& unit) {
  ChangeBattleState(BattleState::UnitCompleted, false);
  DeselectUnit();
  ModelCombiner::SwitchUnitToComplete(unit);
  if (activeUnit == &unit) waitForNext = true;
}

void SyncBattleMain::stepCompleted(Unit& unit) {
  // Looked up by unit, as the one that completes need not be at the head.
  actions.RemoveAt(actions.FindIndex([&](const auto& order) { return order->unitUID == unit.uid; }));
  if (curStepData && curStepData->battleUnitID == unit.uid && !curStepData->attackersWeapon_Index.empty())
    unit.SelectWeapon(curStepData->attackersWeapon_Index.front(), false);
}

void SyncBattleMain::ProcessStatusChange(const List<BattleStatusChange>& changes) {
  for (const auto& change : changes) recorded::apply(*change, false);
}

bool SyncBattleMain::isStatusChangeComeFromFightManyBase(const BattleStatusChange& change) {
  constexpr uint8_t fromManyFights = 2;
  // Only the first flag counts; without flags the change belongs to the other group.
  return !change.hitFlags.empty() && change.hitFlags.front() == fromManyFights;
}

// The end.

void SyncBattleMain::EndSyncBattle() {
  if (battleState == BattleState::BattleEnd) return;
  // Set before the effect, so that a second call returns above and late events no longer start a
  // step.
  ChangeBattleState(BattleState::BattleEnd, false);
  EndGameEffect::ShowEffect(syncBattleResult == 1, whileAlive([this] { OnEndGameEffectFinished(); }));
  BattleEvent::FireEndGameEvent();
}

void SyncBattleMain::OnEndGameEffectFinished() {
  QuitBattle();
  BattleTracer::Instance()->Clear();
}
