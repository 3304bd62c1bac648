// Brings a synchronous battle to where it stands, without showing how it came there: the player has logged in
// again, or lost touch.
//
// All that has happened goes the same way as in the running battle, without the waits and what is shown.
#include "battle/sync/SyncBattleMain.h"
#include "battle/sync/recorded.h"
#include "battle/units/Unit.h"
#include "core/Debug.h"
#include "wire/battle/battle.h"

using Common::Owner;

// A new one has a single turn, in which nobody but enemies has acted yet: that is still to be seen.
bool SyncBattleMain::isInProgress() const {
  if (turnInfos->size() > 1) return true;
  const auto& steps = turnInfos->front()->battleStpes;
  if (steps.empty()) return false;
  const auto isEnemys = [this](const Ptr<BattleStepData>& step) {
    const Ref<Unit> unit = GetUnit(step->battleUnitID);
    return !unit || unit->owner == Owner::Enemy;
  };
  return !GetUnit(steps.front()->battleUnitID) || !std::ranges::all_of(steps, isEnemys);
}

void SyncBattleMain::RebuildBattle() {
  isCatchingUp = true;
  InitUnitsSkills();
  rebuildArrivals();
  for (size_t turn = 0;; ++turn) {
    makeCurrent(turn);
    actions.RealClear();
    actions.AddRange(GatherActions());
    beginTurn();
    RebuildBattleStepData(curTurnInfo->battleStpes);
    if (!nextTurnInfo) break;
    finishTurn();
    reinforce();
    rebuildArrivals();
  }
  turnInfos->erase(turnInfos->begin(), turnInfos->end() - 1);
  isCatchingUp = false;
}

void SyncBattleMain::rebuildArrivals() {
  for (const auto& unit : std::exchange(unitArrivedList, {})) unit->Arrive(true);
}

// A step that nobody can carry out counts as played.
void SyncBattleMain::RebuildBattleStepData(const List<BattleStepData>& steps) {
  for (stepIndex = 0; stepIndex < steps.size(); ++stepIndex) {
    curStepData = steps[stepIndex];
    const Ref<Unit> unit = GetUnit(curStepData->battleUnitID);
    if (!unit) {
      Debug::LogError("RebuildBattleStepData :unit:", curStepData->battleUnitID, " turn:", turnNum,
                      "|step:", stepIndex);
      continue;
    }
    const recorded::HPTrace trace(replayHPTrace);
    this->steps.playAtOnce(curStepData, *unit);
  }
}
