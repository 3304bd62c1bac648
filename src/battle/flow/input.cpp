// The player's orders in a quest battle: touches, the selected unit, and what units tell of themselves.
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/ActionPanel.h"
#include "battle/view/hud/ConfirmAttackPanel.h"
#include "battle/view/hud/TileSelectionIndicator.h"
#include "battle/view/hud/UnitInfoPanel.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"
#include "wire/battle/battle.h"

using Common::Owner;

void BattleMain::HandleInput() {
  const auto touch = mapTouch.released();
  if (!touch || battleState == BattleState::ConfirmUnitTarget) return;
  // Any release, a drag as well as a tap, first gives a unit that can move a null target. A tap
  // may then set a new one.
  if (selectedUnit && selectedUnit->CanMove()) selectedUnit->MoveToTarget(nullptr, false);
  if (touch->isTap) clickNode(tileAt(touch->position));
}

// Only the tile layer is hit, so models in front of a tile do not catch the ray. Beside the map
// the answer is null, which clickNode accepts.
Ref<TileNode> BattleMain::tileAt(engine::Vec2 position) const {
  const Ref<engine::Camera> camera = CameraControl::mainCamera();
  const auto hits = engine::castRay(camera->rayThrough(position), Common::LAYER_MASK_TILE_NODE, 2000);
  return hits.empty() ? nullptr : hits.front().collider->component<TileNode>();
}

// An empty tile or the selected unit's own is a place to move to. Another unit's tile selects that
// unit during UnitSelection; otherwise it is a target, but only if the selected unit is also the
// active one and can act on it.
void BattleMain::clickNode(Ref<TileNode> n) {
  if (!n) return;
  const Ref<Unit> unit = n->unit;
  if (!unit || unit == selectedUnit) return OnTileNodeClick(*n);
  if (battleState == BattleState::UnitSelection) {
    if (selectedUnit) DeselectUnit();
    SelectUnit(unit, true);
  } else if (selectedUnit && selectedUnit == activeUnit && selectedUnit->CanTakeAction(unit)) {
    selectedUnit->TakeAction(unit);
  }
}

void BattleMain::OnTileNodeClick(TileNode& node) {
  if (selectedUnit && selectedUnit->CanMove() && battleState == BattleState::OrderUnit &&
      (!node.unit || node.unit == selectedUnit)) {
    TileSelectionIndicator::Show(node.object().position());
    selectedUnit->MoveToTarget(&node, false);
  }
  // Told for every click that gets here, even when no move was ordered.
  BattleEvent::FireTileNodeClickedEvent(node);
}

bool BattleBase::CanControl() const {
  return !isReplay && (battleState == BattleState::OrderUnit || battleState == BattleState::UnitSelection) &&
         activeUnit && activeUnit->owner == Owner::Self;
}

void BattleBase::ChangeBattleState(BattleState, bool) {}
// BattleEnd is final unless isForce is set, so callers need not check for it themselves.
void BattleMain::ChangeBattleState(BattleState newState, bool isForce) {
  if (isForce || battleState != BattleState::BattleEnd) battleState = newState;
}

void BattleBase::LookAtUnit(Unit& u, bool needCallback, bool isForce) {
  Debug::Log("LookAtUnit = ", u.name(), " | needCallback = ", needCallback);
  // The camera's event brings only a code, so the unit it was sent to is remembered here for
  // OnCameraEvent.
  forceUnit = &u;
  camMover->MoveTo(u.object(), needCallback, isForce);
}
void BattleMain::LookAtUnit(Unit& u, bool needCallback, bool isForce) {
  // Input stays off while the camera travels; OnCameraEvent turns it on again if the active unit
  // is the player's.
  allowInput = false;
  BattleBase::LookAtUnit(u, needCallback, isForce);
}

void BattleBase::OnCameraEvent(int32_t) {}
// The second half of a forced selection: the unit that the camera was sent to is now really
// selected. Input depends on the active unit, not on the one looked at, so a player can view an
// enemy during their own turn.
void BattleMain::OnCameraEvent(int32_t eventCode) {
  if (eventCode != CameraControl::EVENT_MOVE_TO_COMPLETED) return;
  SelectUnit(forceUnit, false);
  allowInput = activeUnit && activeUnit->owner == Owner::Self;
}

void BattleBase::SelectUnit(Ref<Unit>, bool) {}
// With needForce it only clears the old selection and sends the camera; selectedUnit is set when
// OnCameraEvent calls again without it. A unit that is already selected changes nothing, and null
// merely deselects.
void BattleMain::SelectUnit(Ref<Unit> unit, bool needForce) {
  if (unit == selectedUnit && unit) return;
  if (selectedUnit) DeselectUnit();
  if (!unit) return;
  if (needForce) {  // the selection itself follows when the camera is there
    ActionPanel::instance->HideAndDisableWeaponSelection();
    UnitInfoPanel::instance->Hide();
    return LookAtUnit(*unit, true, false);
  }
  selectedUnit = unit;
  UnitInfoPanel::instance->SetupInfo(unit);
  if (unit == activeUnit) {
    // Undone by DeselectUnit, so the two have to stay a pair.
    MapNav::instance->SetEnable(false);
    // An active unit of another owner is shown, but gets neither the order state nor the action
    // panel.
    if (unit->owner == Owner::Self) {
      ChangeBattleState(BattleState::OrderUnit, false);
      ActionPanel::instance->Show(*unit);
    }
  }
  unit->Selected();
}

void BattleBase::DeselectUnit() {}
// Also works when nothing is selected, and then still resets the indicator, the tiles and the
// panels.
void BattleMain::DeselectUnit() {
  TileSelectionIndicator::Hide();
  if (selectedUnit) {
    camMover->UnFollow();
    selectedUnit->Deselected();
  }
  selectedUnit = nullptr;
  MapNav::instance->SetEnable(true);
  ActionPanel::instance->HideAndDisableWeaponSelection();
  UnitInfoPanel::instance->SetupInfo(nullptr);
}

void BattleBase::SelectActiveUnit() {}
void BattleMain::SelectActiveUnit() { SelectUnit(activeUnit, true); }

void BattleBase::SelectUnitFromOrderIcon(Unit&) {}
void BattleMain::SelectUnitFromOrderIcon(Unit& unit) {
  ActionPanel::instance->ReleaseLinkedUnit();
  SelectUnit(&unit, true);
}

void BattleBase::UnitActionConfirm(Unit&) {}
void BattleMain::UnitActionConfirm(Unit& u) {
  u.ConfirmAction();
  ActionPanel::instance->ActionConfirmed();
}

void BattleBase::FightConfirm() {}
void BattleMain::FightConfirm() {
  FightManager::instance->UnitConfirmFight();
  ConfirmAttackPanel::instance->Hide();
}

void BattleBase::EndFight() {}
void BattleMain::EndFight() { BattleEvent::FireActionEndedEvent(); }

void BattleBase::OnUnitEvent(Unit&, int32_t) {}
void BattleMain::OnUnitEvent(Unit& unit, int32_t eventCode) {
  const bool isOwn = unit.owner == Owner::Self;
  // Goes by the unit that the camera was last sent to, which need not be the one that sent this
  // event.
  const bool sawOwn = forceUnit && forceUnit->owner == Owner::Self;
  switch (eventCode) {
    case Unit::EVENT_ACTION_COMPLETED:
      return unitCompleted(unit);
    case Unit::EVENT_START_MOVE:
      if (!isOwn) return;
      ActionPanel::instance->OnUnitMoving();
      return showTutorial();
    case Unit::EVENT_ON_MOVE:
      allowInput = false;
      return camMover->Follow(unit.object());
    case Unit::EVENT_ON_ATTACK:
      allowInput = false;
      return;
    case Unit::EVENT_MOVED:
      allowInput = sawOwn;
      camMover->UnFollow();
      if (!isOwn) return;
      ActionPanel::instance->OnUnitMoved();
      return showTutorial();
    case Unit::EVENT_RELEASED:
      allowInput = sawOwn;
      ChangeBattleState(BattleState::UnitSelection, false);
      DeselectUnit();
      return MapNav::instance->SetEnable(true);
    case Unit::EVENT_DESTROY:
      return unitDestroyed(unit);
    case Unit::EVENT_DEAD:
      return unitDead(unit);
  }
}

void BattleMain::unitCompleted(Unit& unit) {
  ChangeBattleState(BattleState::UnitCompleted, false);
  // The front entry of actions is taken to be the action just finished. A dead unit's orders are
  // left to removeOrders in unitDestroyed, so nothing is taken from the front for it here.
  if (!unit.IsDead()) {
    DeselectUnit();
    actions.RemoveAt(0);
    ModelCombiner::SwitchUnitToComplete(unit);
  }
  // A unit that is not the active one can complete without moving the turn on.
  if (activeUnit == &unit) nextIsDue();
}

// Unless a drop is still being shown, which then goes on itself.
void BattleMain::nextIsDue() {
  // Set even when a drop holds things up: with one effect still counted, this flag is all that is
  // left behind to say that the next action is due.
  waitForNext = true;
  if (dropItemEffectCount < 1) goOn();
}
void BattleMain::goOn() {
  ActiveNextAction();
  camMover->UnFollow();
}

void BattleMain::unitDestroyed(Unit& unit) {
  removeOrders(unit);
  if (unit.side == Common::Side::Enemy) {
    if (const auto& item = unit.unitInfo->item) {
      dropItemList.push_back(item);
      // While catching up the drop is only announced, without its effect. The item is listed
      // either way.
      if (isCatchingUp)
        BattleEvent::FireItemDroppedEvent(GetDropItemRare(*item));
      else
        SetItemDropEffect(unit, *item);
    }
    ++destroyEnemyCount;
  }
  // Lowered before the event is fired, so that listeners already find the new count.
  addUnitCount(unit, -1);
  BattleEvent::FireUnitDestroyEvent(unit);
}

void BattleMain::unitDead(Unit& unit) {
  // Asked before the turn moves on, but used only at the end: Destoryed gets true when the unit
  // cannot return. The unit must therefore stay alive through nextIsDue.
  const bool canReturn = takeOff(unit);
  if (activeUnit == &unit) nextIsDue();
  unit.Destoryed(!canReturn);
}
