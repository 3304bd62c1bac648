/*
 * Compares the running battle with a record. Each step checks whether the turn or the active unit
 * has changed. If so, it looks up the recorded step of that unit in that turn, replaces the old
 * marks and selects the recorded weapon in the action panel.
 */
#include "battle/sync/dev/SyncBattleRunAsRec.h"

#include "battle/flow/BattleBase.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/ActionPanel.h"
#include "core/Debug.h"
#include "data/persist/PageFilleSaver.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "wire/battle/battle.h"

COMPONENT(SyncBattleRunAsRec, recUID, enable)

void SyncBattleRunAsRec::onStep() {
  if (!enable) return;
  // lastUID starts at -1, so the record is read at the first enabled step, and again whenever
  // recUID changes.
  if (recUID != lastUID) readRecord();
  const Ref<BattleBase> battle = BattleBase::instance;
  if (!battle || (battle->turnNum == lastturn && battle->activeUnit == lastUnit)) return;
  lastturn = battle->turnNum;
  lastUnit = battle->activeUnit;
  showMarks();
}

void SyncBattleRunAsRec::readRecord() {
  // Noted before the lookup, so a missing record is logged once and not at every step.
  lastUID = recUID;
  if (const auto battle = DataManager::instance()->GetBattleResult()->getDataBlock(recUID))
    recTurnInfos = battle->battleTurnInfos;
  else
    Debug::LogError("no rec:", recUID);
}

Ptr<BattleStepData> SyncBattleRunAsRec::recordedStep() const {
  // Turns count from 1, the list from 0. Turn 0 becomes the largest size_t and fails the range
  // check.
  const auto turn = static_cast<size_t>(lastturn - 1);
  if (!lastUnit || turn >= recTurnInfos.size()) return nullptr;
  for (const auto& step : recTurnInfos[turn]->battleStpes)
    if (!step->attackers.empty() && step->attackers.front() == lastUnit->uid) return step;
  return nullptr;
}

void SyncBattleRunAsRec::showMarks() {
  if (lastUnit) Debug::LogWarning("show marks:", lastturn, "|", lastUnit->uid);
  // Some marks may already be gone, hence the check.
  for (const auto& mark : std::exchange(marks, {}))
    if (mark) mark->destroy();
  const Ptr<BattleStepData> step = recordedStep();
  if (!step) return;
  if (const Ref<TileNode> goal = MapNav::instance->GetTileNode(step->moveto_pos_x, step->moveto_pos_y))
    mark("prefabs/DebugArrow/Arrow1", goal->object());
  // A recorded target of 0 means that nobody was attacked.
  const Ref<Unit> target =
      step->targetUnitID == 0 ? nullptr : BattleBase::instance->GetUnit(step->targetUnitID);
  // The arrow goes to the tile where the target stands now, which can differ from the record.
  if (target && target->node) mark("prefabs/DebugArrow/Arrow2", target->node->object());
  if (!step->attackersWeapon_Index.empty())
    ActionPanel::instance->WeaponSelect(step->attackersWeapon_Index.front());
}

void SyncBattleRunAsRec::mark(const char* arrow, Object& tile) {
  const Ref<Object> made = engine::Engine::get().templates.instantiate(arrow, &tile);
  // Puts the arrow at the tile's own origin, with no scaling of its own.
  made->setLocalPosition({0, 0, 0});
  made->setLocalScale({1, 1, 1});
  marks.push_back(made);
}
