/*
 * Keeps one set of ground markers on show, for the units in reach or for those a previewed attack
 * will hit. Both public calls pick a texture and end in the private ShowTargets, which clears the
 * old set first. Markers come from a pool, go back to it in HideTargets and share one material.
 */
#include "battle/view/hud/ActionTargetManager.h"

#include "battle/combat/DamageArea.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/ActionTarget.h"

COMPONENT(ActionTargetManager)

void ActionTargetManager::onCreated() {
  OnePerScene::onCreated();
  caches.make = [this] { return ActionTarget::Create(object()); };
  BattleEvent::fightPreviewedEvent.add(this, [this] {
    const FightManager& fights = *FightManager::instance;
    if (fights.damageArea) ShowDamageReceiver(fights.isHeal, fights.damageArea->targets);
  });
}

void ActionTargetManager::ShowTargets(bool isRepair, Unit&, const std::vector<ValidTarget>& tgts) {
  ShowTargets(tgts, isRepair ? TEX_VALID_REPAIR : TEX_VALID_ATTACK);
}
void ActionTargetManager::ShowDamageReceiver(bool isRepair, const std::vector<ValidTarget>& tgts) {
  ShowTargets(tgts, isRepair ? TEX_REPAIR : TEX_ATTACK);
}

void ActionTargetManager::ShowTargets(const std::vector<ValidTarget>& tgts, const char* textureName) {
  HideTargets();
  for (const ValidTarget& tgt : tgts) {
    // Entries without a unit, or with a dead one, get no marker.
    if (!tgt.unit || tgt.unit->IsDead()) continue;
    const Ref<ActionTarget> marker = targets.emplace_back(caches.take());
    marker->Setup(tgt, textureName, material);
    marker->Show(true);
  }
}

void ActionTargetManager::HideTargets() {
  for (const auto& marker : targets) {
    // Forgetting the tile before Show(false) keeps that call from switching its taps off.
    marker->location = nullptr;
    marker->Show(false);
    caches.give(marker);
  }
  targets.clear();
}
