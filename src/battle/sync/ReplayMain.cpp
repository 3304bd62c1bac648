/*
 * Plays a finished battle from its record. Once the map is read, each turn applies its status
 * changes and hands its steps, one at a time, to the step player. Camera and unit events drive
 * that player on; a completed action, or the death of the active unit, starts the next step. The
 * turn ends when its steps are used up, and the battle ends when the recorded turns run out or one
 * side has no units left. Turn, step and step index are shared by all these handlers, so a step
 * must be wound up before the next one replaces it.
 */
#include "battle/sync/ReplayMain.h"

#include "battle/combat/FightManager.h"
#include "battle/combat/Skill.h"
#include "battle/flow/BattleEvent.h"
#include "battle/sync/recorded.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/banners/EndGameEffect.h"
#include "battle/view/banners/LeaderSkillEffect.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/UnitInfoPanel.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "wire/battle/battle.h"
#include "wire/master/skills.h"

COMPONENT(ReplayMain)

using Common::Owner;
using Common::StatusCategory;

ReplayMain::ReplayMain()
    : steps(*this, &FightManager::ReplayUnitPreviewFight, [this](const BattleStatusChange& change) {
        // The end change of the attacker's action is known by its address, not its content; it
        // alone is applied with needNum set.
        ProcessStatusChange(change, &change == curStepData->attackerActionEndStatusChange.get());
      }) {}

// The start.

Task ReplayMain::Start() {
  instance = this;
  co_await BattleBase::Start();
  isReplay = true;
}

void ReplayMain::onFixedStep() {
  if (mainState != MainState::Standby) return;
  replayData = DataManager::instance()->replayData();
  if (!replayData) {
    Debug::LogError("there is no battle to replay");
    // Leaving Standby keeps the next fixed step from coming here and quitting again.
    mainState = MainState::NotReady;
    return QuitBattle();
  }
  // While the map is not read yet, BattleInit is put off; as long as the state stays Standby, the
  // next fixed step starts over from the top.
  if (!readMap(replayData->battleBg)) return;
  mNeedPrepareBGM = replayData->BGM;
  mapDirection = replayData->mapDirection;
  unitDatas = replayData->unitList;
  const bool isFaked = fakeTeamIdx == 1 || fakeTeamIdx == 2;
  // A fake index of 1 or 2 overrides the record; with any other value, such as the default -1, the
  // team is looked up there.
  playerTeamIndex = isFaked ? fakeTeamIdx : recorded::teamOf(*replayData);
  BattleInit();
}

void ReplayMain::DefineUnitOwnerSide(Common::UnitType unitType, int64_t controlAcctID, Owner& owner,
                                     Common::Side& side) {
  if (!recorded::findOwner(unitType, playerTeamIndex, Owner::EnemyFriend, owner, side))
    BattleBase::DefineUnitOwnerSide(unitType, controlAcctID, owner, side);
}

void ReplayMain::StartUpTurn() {
  BattleBase::StartUpTurn();
  for (const auto& step : replayData->startBattlePassiveSkill) ProcessPassiveSkillStatusChange(step);
}

int32_t ReplayMain::GetLeaderSkill(const Ref<Unit>& unit) {
  return unit && unit->HasSkills(Common::SkillType::Leader)
             ? unit->GetSkills(Common::SkillType::Leader).front()->id()
             : 0;
}

void ReplayMain::ShowLeaderSkills(std::function<void()> callback) {
  // Both teams' changes are applied before any effect is shown, so they do not depend on how the
  // effects run. A missing step is skipped.
  ProcessPassiveSkillStatusChange(replayData->startBattleTeam1LeaderSkill);
  ProcessPassiveSkillStatusChange(replayData->startBattleTeam2LeaderSkill);
  const int32_t players = GetLeaderSkill(playerLeader), enemys = GetLeaderSkill(enemyLeader);
  const auto show = [](const Unit& leader, int32_t skillID, bool isEnemy, bool canPlayCV,
                       std::function<void()> next) {
    const UnitInfo& info = *leader.unitInfo;
    LeaderSkillEffect::ShowEffect(info.pilotID(), info.pilotNation(), skillID, 0, info.CVID(), isEnemy,
                                  canPlayCV, std::move(next));
  };
  // The skill ids are copied now, but enemyLeader is read when this runs, perhaps after the
  // player's effect, hence the second check. The enemy's voice is allowed only if the player's
  // leader has no skill to show. Either way the callback is reached.
  const auto showEnemys = [=, this] {
    if (enemys != 0 && enemyLeader)
      show(*enemyLeader, enemys, true, players == 0, callback);
    else
      callback();
  };
  if (players != 0)
    show(*playerLeader, players, false, true, whileAlive(showEnemys));
  else
    showEnemys();
}

// Turns and steps.

bool ReplayMain::isOver() const {
  using namespace Common::BattlePfeCountKey;
  // Turns count from 1: with 5 recorded turns, turn 5 is still played and turn 6 is over. Friends
  // count as part of their side, so it is beaten only when both its counts are down to 0.
  return static_cast<size_t>(turnNum) > replayData->battleTurnInfos.size() ||
         (getUnitCount(enemyCount) <= 0 && getUnitCount(EnemyfriendCount) < 1) ||
         (getUnitCount(playerCount) <= 0 && getUnitCount(friendCount) <= 0);
}

void ReplayMain::StartTurn(const Orders* orders) {
  if (isOver()) return showEnd();
  curTurnInfo = replayData->battleTurnInfos.at(static_cast<size_t>(turnNum - 1));
  for (const auto& change : curTurnInfo->activeStatus) ProcessStatusChange(*change, false);
  BattleBase::StartTurn(orders);
}

void ReplayMain::showEnd() {
  // Turns are left over, so a side has run out of units before the record did. This is only
  // logged; the result shown is still the recorded one.
  if (static_cast<size_t>(turnNum) <= replayData->battleTurnInfos.size())
    Debug::LogError("abnormal end of pvp");
  // A viewer who is in neither team has index -1 and is never shown a win.
  const bool isWin = playerTeamIndex != -1 && playerTeamIndex == replayData->battleResult;
  EndGameEffect::ShowEffect(isWin, whileAlive([this] { OnEndGameEffectFinished(); }));
}

BattleBase::Orders ReplayMain::GatherActions() {
  return curTurnInfo ? recorded::orderOf(*curTurnInfo) : Orders();
}

// A step whose unit is gone is left out.
void ReplayMain::ActiveNextStep() {
  steps.applyEndChanges([](const BattleStatusChange&) { return true; });  // that no unit has asked for
  // Passes over empty steps and dead or unknown units without waiting. If steps 0 and 1 belong to
  // dead units, step 2 is played and stepIndex is left at 3.
  while (curTurnInfo && stepIndex < curTurnInfo->battleStpes.size()) {
    curStepData = curTurnInfo->battleStpes[stepIndex++];
    activeUnit = curStepData ? GetUnit(curStepData->battleUnitID) : nullptr;
    if (activeUnit && !activeUnit->IsDead()) return steps.play(curStepData, true);
  }
  EndTurn();
}

void ReplayMain::EndTurn() {
  // Reset before the base class goes on, since the next turn's steps are counted from 0 again.
  stepIndex = 0;
  BattleBase::EndTurn();
}

void ReplayMain::OnCameraEvent(int32_t eventCode) {
  if (eventCode == CameraControl::EVENT_MOVE_TO_COMPLETED) steps.cameraArrived();
}

void ReplayMain::OnUnitEvent(Unit& unit, int32_t eventCode) {
  switch (eventCode) {
    case Unit::EVENT_ACTION_COMPLETED:
      return stepCompleted(unit);
    case Unit::EVENT_ON_MOVE:
      return camMover->Follow(unit.object());
    case Unit::EVENT_MOVED:
      camMover->UnFollow();
      return steps.unitMoved(unit);
    case Unit::EVENT_DEAD:
      return unitDead(unit);
  }
}

void ReplayMain::stepCompleted(Unit& unit) {
  UnitInfoPanel::instance->SetupInfo(nullptr);
  unit.Deselected();
  selectedUnit = nullptr;
  // Takes the head of the order, whichever unit has completed, so the order has to run in step
  // with the recorded steps.
  actions.RemoveAt(0);
  ModelCombiner::SwitchUnitToComplete(unit);
  if (!curStepData->attackersWeapon_ID.empty() && activeUnit)
    activeUnit->SelectWeaponByID(curStepData->attackersWeapon_ID.front(), false);
  // Taken before ActiveNextStep replaces curStepData. It is null when the step has no such change,
  // and then nothing matches; the changes left over are applied at the start of ActiveNextStep.
  const BattleStatusChange* first = curStepData->attackerActionEndStatusChange.get();
  steps.applyEndChanges([first](const BattleStatusChange& change) { return &change == first; });
  ActiveNextStep();
  camMover->UnFollow();
}

void ReplayMain::unitDead(Unit& unit) {
  removeOrders(unit);
  // Counted before ActiveNextStep, which may end the turn and so lead to isOver, where these
  // counts are read.
  addUnitCount(unit, -1);
  takeOff(unit, true);
  // The active unit can no longer complete its step, so the replay is moved on from here.
  if (activeUnit == &unit) ActiveNextStep();
  BattleEvent::FireUnitDestroyEvent(unit);
  unit.Destoryed(true);
}

// What the record does to units.

namespace {

// Skills 12 and 7 give "12,7," after the text; the last comma stays.
std::string causedBy(std::string text, const std::vector<int32_t>& skills) {
  for (const int32_t id : skills) text += std::to_string(id) + ",";
  return text;
}

void addStatus(Unit& unit, StatusCategory category, int32_t id, const std::string& cause) {
  unit.AddStatus(category, unit, id, 0, "", "", cause);
}

}  // namespace

void ReplayMain::ProcessPassiveSkillStatusChange(const Ptr<BattleStepData>& step) {
  if (!step) return;
  // Being static, this reaches the units through instance, which Start sets. Changes for units
  // that are not found are dropped.
  for (const auto& change : step->status)
    if (const Ref<Unit> unit = instance->GetUnit(change->battleUnitID))
      for (const int32_t id : change->status_ID)
        addStatus(*unit, StatusCategory::Passive, id,
                  causedBy("Passive in one of:", change->active_Skill_ID));
}

void ReplayMain::ProcessStatusChange(const BattleStatusChange& change, bool needNum) {
  const Ref<Unit> unit = GetUnit(change.battleUnitID);
  if (!unit) return;
  const auto rows = DataManager::instance()->GetStatusDataList();
  // An unknown id is logged and the rest still count. A status that is timed by fights is not
  // added here, yet the change as a whole goes on to recorded::apply below.
  for (const int32_t id : change.status_ID) {
    const auto row = rows.first(&StatusDSData::ID, id);
    if (!row)
      Debug::LogError("no status:", id);
    else if (row->Time != Common::StatusTime::Fight_Base)
      addStatus(*unit, StatusCategory::Abnormal, id, causedBy("in one of:", change.active_Skill_ID));
  }
  // Lives to the end of the method, so that it spans the apply call.
  const recorded::HPTrace trace(replayHPTrace);
  recorded::apply(change, needNum);
}

// The way back.

void ReplayMain::QuitBattle() {
  ClearBattleData();
  ScreenManager::instance()->ShowLoading(true, 0);
  GameManager::BackToPastScene();
}
