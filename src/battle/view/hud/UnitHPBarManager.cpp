/*
 * Gives each registered unit a pooled HP bar and decides which bars are seen. Battle events drive
 * it: a preview leaves the bars of those involved, a fight those of attacker and defenders, and
 * cancelling or ending brings back the rest. The numbers and the people involved are read from the
 * FightManager when the event arrives. The bars are children of this object, so its scale and
 * visibility act on them together.
 */
#include "battle/view/hud/UnitHPBarManager.h"

#include "battle/combat/FightManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/UnitHPBar.h"
#include "battle/view/hud/overMap.h"

COMPONENT(UnitHPBarManager)

void UnitHPBarManager::onCreated() {
  OnePerScene::onCreated();
  caches.make = [this] { return UnitHPBar::Create(object()); };
  BattleEvent::fightPreviewedEvent.add(this, [this] {
    const FightManager& fights = *FightManager::instance;
    ShowHPChangePreview(fights.isHeal, fights.isArea, fights.situationMap);
  });
  BattleEvent::fightCancelledEvent.add(this, &UnitHPBarManager::HideHPChangePreview);
  BattleEvent::startFightModeEvent.add(this, [this] {
    const FightManager& fights = *FightManager::instance;
    StartFightMode(fights.attacker, fights.defenders);
  });
  BattleEvent::endFightModeEvent.add(this, &UnitHPBarManager::EndFightMode);
  BattleEvent::unitDestroyEvent.add(this, &UnitHPBarManager::OnUnitDestroy);
  BattleEvent::unitResurrectEvent.add(this, &UnitHPBarManager::OnUnitResurrect);
}

void UnitHPBarManager::onStep() { object().setLocalScale(engine::Vec3(scaleOverMap())); }

void UnitHPBarManager::CreateHPBar(Unit& src) {
  // A second call for the same unit keeps the bar that it has.
  if (map.contains(src.uid)) return;
  const Ref<UnitHPBar> bar = map[src.uid] = caches.take();
  bar->Setup(src);
}

void UnitHPBarManager::ShowTargetHP(Unit& u, bool isShow) {
  if (const auto* bar = map.find(u.uid)) (*bar)->Show(isShow, false);
}

void UnitHPBarManager::ShowHPChangePreview(bool isHeal, bool isArea, const FightSituations& situations) {
  for (const auto& [uid, bar] : map) {
    const Ptr<FightSituation>* fight = situations.find(uid);
    if (!fight) {
      bar->Show(false, false);
      continue;
    }
    const FightSituation& of = **fight;
    // The damage is that of the whole attack if every hit lands: 2 attacks of 3 hits at 50 each
    // give 300.
    bar->ShowHPChangePreview(isHeal, isArea, of.atkTimes * of.atkHitTimes * of.atkDamage, of.atkHit);
  }
}

void UnitHPBarManager::HideHPChangePreview() {
  for (const auto& [uid, bar] : map) {
    bar->HideHPChangePreview();
    // Needed for the bars that the preview had hidden; Show itself still holds back those of dead
    // units.
    bar->Show(true, false);
  }
}

void UnitHPBarManager::StartFightMode(Ref<Unit> atk, const std::vector<Ref<Unit>>& defs) {
  // First, since it also shows every living unit's bar; the loop then narrows them down to the
  // fighters.
  HideHPChangePreview();
  for (const auto& [uid, bar] : map)
    bar->Show(bar->linkedUnit == atk || std::ranges::find(defs, bar->linkedUnit) != defs.end(), false);
}

void UnitHPBarManager::EndFightMode() {
  for (const auto& [uid, bar] : map) bar->Show(true, false);
}

// Touches just the parent, so each bar keeps its own shown or hidden state for ShowHPBars.
void UnitHPBarManager::HideHPBars() { object().setActive(false); }
void UnitHPBarManager::ShowHPBars() { object().setActive(true); }

void UnitHPBarManager::OnUnitDestroy(Unit& unit) {
  const auto* found = map.find(unit.uid);
  if (!found) return;
  // A copy of the reference, because the map's entry is erased before the bar goes back to the
  // pool.
  const Ref<UnitHPBar> bar = *found;
  // A fallen player unit keeps its bar in the map, where OnUnitResurrect finds it again.
  if (unit.side == Common::Side::Player) return bar->Show(false, false);
  bar->Reset();
  map.erase(unit.uid);
  caches.give(bar);
}

void UnitHPBarManager::OnUnitResurrect(Unit& unit) {
  // The unit must no longer count as dead when the event comes, or Show returns without showing or
  // updating.
  if (const auto* bar = map.find(unit.uid)) (*bar)->Show(true, true);
}
