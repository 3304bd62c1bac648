/*
 * Plays one effect at the attacker and lets it drive the fight. The effect calls back for its hit,
 * which is passed on for every tile of the area, and for its end, which brings the bars and camera
 * back and completes the attack. Without a usable effect, fireUnseen makes the same two reports by
 * itself.
 */
#include "battle/view/actions/ActionUltimate.h"

#include "battle/combat/DamageArea.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/effects/EffectUltimate.h"
#include "battle/view/hud/UnitHPBarManager.h"
#include "battle/view/hud/UnitStatusDisplayManager.h"
#include "core/Debug.h"
#include "wire/master/skills.h"

// Replaces the base's Fire altogether: indexes and traits.delay play no part, so reports carry the
// index -1.
void ActionUltimate::Fire(int32_t, Ptr<DamageArea> da, OnTargetHit hitCB, OnActionCompleted completedCB) {
  damageArea = std::move(da);
  onHit = std::move(hitCB);
  onCompleted = std::move(completedCB);
  const Ref<Object> effect = spawn(dsData->AeffectID, linkedUnit->object());
  eu = effect ? effect->component<EffectUltimate>() : nullptr;
  // An effect that can't tell its end would leave the fight waiting for onCompleted, so it is
  // dropped as if there were none.
  if (!eu || !eu->tellsItsEnd()) {
    Debug::Log("EffectUltimate not found");
    if (eu) eu->Despawn();
    run(fireUnseen());
    return;
  }
  const auto targets = defenders();
  for (const auto& unit : targets) spawn(dsData->DeffectID, unit->object());
  eu->Setup(
      *linkedUnit, targets, [this] { OnEffectTargetHit(); }, [this] { OnEffectCompleted(); });
  showBars(false);
  CameraControl::instance->PlayUltimateMode();
  PlaySound();
}

std::vector<Ref<Unit>> ActionUltimate::defenders() const {
  std::vector<Ref<Unit>> enemies;
  // Tiles without a unit and units of the attacker's own side are passed over.
  for (const ValidTarget& target : damageArea->targets)
    if (target.unit && target.unit->side != linkedUnit->side) enemies.push_back(target.unit);
  return enemies;
}

void ActionUltimate::OnEffectTargetHit() {
  // This copy keeps the area alive while it is walked, even if a callback resets the action and
  // clears damageArea.
  const Ptr<DamageArea> hit = damageArea;
  for (TileNode* tile : hit->area) onHit(*tile, -1, {});
}

void ActionUltimate::OnEffectCompleted() {
  Debug::Log("Ultimate OnEffectCompleted");
  eu->object().setActive(false);
  CameraControl::instance->StopUltimateMode();
  showBars(true);
  onCompleted(nullptr, -1, {}, {});
}

// Without anything to see, the fight still has to go on.
Task ActionUltimate::fireUnseen() {
  // The wait lets Fire return before the first callback arrives.
  co_await engine::nextFrame();
  OnEffectTargetHit();
  co_await engine::nextFrame();
  onCompleted(nullptr, -1, {}, {});
}

void ActionUltimate::showBars(bool isShown) {
  if (const auto& bars = UnitHPBarManager::instance) bars->object().setActive(isShown);
  if (const auto& statuses = UnitStatusDisplayManager::instance)
    isShown ? statuses->ShowStatusBars() : statuses->HideStatusBars();
}
