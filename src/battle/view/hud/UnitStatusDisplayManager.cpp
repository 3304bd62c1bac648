/*
 * Gives units a bar of status icons and lets an indicator rise for each abnormal status they gain.
 * Bars and indicators come from pools: a bar stays in the map under its unit's uid, and an
 * indicator goes back when it reports that it is done. One alpha tween on the bars' common root
 * runs to and fro without end, and each bar turns its page at the faded end. Fights switch that
 * root off as a whole, apart from the Show of single bars.
 */
#include "battle/view/hud/UnitStatusDisplayManager.h"

#include "battle/combat/IStatusOwner.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/UnitStatusBar.h"
#include "battle/view/hud/UnitStatusIndicate.h"
#include "battle/view/hud/overMap.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "engine/ui/widgetTweens.h"

COMPONENT(UnitStatusDisplayManager, setStatusBar, setStatusIndicator)

void UnitStatusDisplayManager::onCreated() {
  OnePerScene::onCreated();
  caches.make = [this] { return UnitStatusBar::Create(*setStatusBar); };
  indicatorCache.make = [this] { return UnitStatusIndicate::Create(*setStatusIndicator); };
  indicatorCache.prepare(INDICATE_CACHE_NUM);

  tweener = GetOrAddComponent<engine::TweenAlpha>(*setStatusBar);
  // Forward runs from visible to faded; OnFadeFinished relies on this to tell the two ends apart.
  tweener->from = 1;
  tweener->to = 0;
  tweener->duration = 0.5f;
  tweener->delay = 3;
  tweener->finished.add(this, &UnitStatusDisplayManager::OnFadeFinished);
  tweener->playForward();

  for (auto* event : {&BattleEvent::fightPreviewedEvent, &BattleEvent::startFightModeEvent})
    event->add(this, &UnitStatusDisplayManager::HideStatusBars);
  for (auto* event : {&BattleEvent::fightCancelledEvent, &BattleEvent::endFightModeEvent})
    event->add(this, &UnitStatusDisplayManager::ShowStatusBars);
  BattleEvent::unitDestroyEvent.add(this, &UnitStatusDisplayManager::OnUnitDestroy);
  BattleEvent::unitResurrectEvent.add(this, &UnitStatusDisplayManager::OnUnitResurrect);
  BattleEvent::abnormalStatusAddedEvent.add(this, &UnitStatusDisplayManager::OnStatusAdded);
}

void UnitStatusDisplayManager::onStep() { object().setLocalScale(engine::Vec3(scaleOverMap())); }

void UnitStatusDisplayManager::OnFadeFinished() {
  const bool isAway = tweener->direction() > 0;
  if (isAway)
    for (const auto& [uid, bar] : map) bar->UpdateStatusDisplay();
  // Each end starts the way back, which keeps the cycle going.
  tweener->play(!isAway);
}

void UnitStatusDisplayManager::CreateStatusBar(Unit& src) {
  // A unit keeps the bar it has. Another one would replace it in the map, and the old one would
  // stay linked without a way back to the pool.
  if (map.contains(src.uid)) return;
  const Ref<UnitStatusBar> bar = map[src.uid] = caches.take();
  bar->Setup(src);
}

void UnitStatusDisplayManager::ShowTargetStatus(Unit& u, bool isShow) {
  if (const auto* bar = map.find(u.uid)) (*bar)->Show(isShow);
}

void UnitStatusDisplayManager::HideStatusBars() { setStatusBar->setActive(false); }
void UnitStatusDisplayManager::ShowStatusBars() { setStatusBar->setActive(true); }

void UnitStatusDisplayManager::OnUnitDestroy(Unit& unit) {
  // Indicators still under way find no entry when they end, and the count starts from zero should
  // the unit return.
  unitIndicatorMap.erase(unit.uid);
  const auto* found = map.find(unit.uid);
  if (!found) return;
  // A copy, because the erase below removes the entry that the pointer leads to.
  const Ref<UnitStatusBar> bar = *found;
  // The hidden bar stays linked and goes on following the unit's statuses, so a resurrection only
  // has to show it again.
  if (unit.side == Common::Side::Player) return bar->Show(false);
  // Reset comes before the bar goes back to the pool, or it would still react to this unit's
  // events when the next one takes it.
  bar->Reset();
  map.erase(unit.uid);
  caches.give(bar);
}

void UnitStatusDisplayManager::OnUnitResurrect(Unit& unit) {
  if (const auto* bar = map.find(unit.uid)) (*bar)->Show(true);
}

void UnitStatusDisplayManager::OnStatusAdded(IStatusOwner& o, Ptr<Status> s) {
  auto* unit = dynamic_cast<Unit*>(o.GetHolder());
  // Without a tile there is no place to rise from, and while the battle catches up no indicators
  // are started.
  if (unit && unit->node && !BattleBase::instance->isCatchingUp)
    ShowStatusIndiator(*unit, std::move(s), false);
}

// Those of one unit follow each other. One whose unit or tile has gone by then is over at once, or it would
// never be used again.
void UnitStatusDisplayManager::ShowStatusIndiator(Unit& u, Ptr<Status> s, bool isRemove) {
  if (u.IsDead()) return;
  // Counted at the call, not at the start, so that a burst is spread out: three statuses at once
  // get n = 1, 2 and 3 and start after 0.2, 0.4 and 0.6 seconds.
  const int32_t uid = u.uid, n = ++unitIndicatorMap[uid];
  const Ref<UnitStatusIndicate> one = indicatorCache.take();
  const auto complete = [this, one, uid] { OnIndicateComplete(one, uid); };
  // Show keeps the callback only if it returns true, so completion is reported once on either
  // path.
  const auto start = [one, complete, s, isRemove, unit = Ref<Unit>(&u)] {
    if (!unit || !one->Show(*s, isRemove, *unit, complete)) complete();
  };
  HelpDelayer::Instance()->SafeDelayDo(this, static_cast<float>(n) * INDICATE_DELAY, start);
}

void UnitStatusDisplayManager::OnIndicateComplete(const Ref<UnitStatusIndicate>& one, int32_t uid) {
  indicatorCache.give(one);
  // Looked up with find, since the index operator would bring back the entry of a destroyed unit.
  if (const auto count = unitIndicatorMap.find(uid); count != unitIndicatorMap.end())
    count->second = std::max(0, count->second - 1);
}
