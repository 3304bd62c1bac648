/*
 * Plays a fight by timers and tweens instead of animation clips. Once the targets are locked, the
 * current weapon is aimed a single time, and one task per shot is started at once, each with its
 * own delay. Hurt, dodge, down and block share one sway, and differ in the completion method that
 * is called at its end.
 */
#include "battle/units/VehicleUnit.h"

#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Weapon.h"
#include "engine/tween/motions.h"
#include "robots/models/UnitModel.h"

COMPONENT(VehicleUnit)

void VehicleUnit::PerpareFight(TileNode& tgtNode) {
  targetUnit = tgtNode.unit;
  unitModel->UpdateHolderPos(tgtNode.object().position());
  BattleEvent::FireUnitInFightEvent(*this);
}

void VehicleUnit::StartAttack(TileNode& tgtNode, const std::vector<Ref<Unit>>& targetList) {
  LockOnTarget(targetList);
  Unit::StartAttack(tgtNode, targetList);
}

void VehicleUnit::OnTargetLocked() {
  const Ref<Weapon> weapon = GetCurWeapon();
  if (!weapon) return;
  const int32_t times = weapon->times();
  weapon->Aim(targetArea, times);
  for (int32_t i = 0; i < times; ++i) run(DelayFired(weapon, i, i + 1 == times));
}

Task VehicleUnit::DelayFired(Ref<Weapon> w, int32_t index, bool isLast) {
  // The delay counts from the lock-on, not from the previous shot: three shots leave at 0, 0.2 and
  // 0.4 seconds.
  if (index > 0) co_await engine::seconds(static_cast<float>(index) * TURRET_FIRE_DELAY_TIME);
  if (isLast) waitingEvent = AniEvents::None;  // no clip waits for anything: nothing has to be made up for
  w->Fired(isLast ? -1 : index, reportShot);
}

void VehicleUnit::PlayOnHurt(Completed completed) {
  // Put back on its tile first, so that a sway starts from the proper place even if another one
  // was still moving the unit.
  placeAtTile();
  engine::punch(&object(), object().localRotation() * engine::Vec3(0, 0, -0.9f),
                {.seconds = 1, .end = [this, completed] { OnPunchFinished(completed); }});
}

// After its fall it stands on no tile, and stays where it is.
void VehicleUnit::OnPunchFinished(Completed completed) {
  attackOnIt.standsAgain();
  (this->*completed)();
  placeAtTile();
}
