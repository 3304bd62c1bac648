// The statuses of every unit as icons over it, and each new one as it comes.
//
// All bars fade out and in together, and turn to their next page while nobody sees them.
#pragma once

#include "core/async/OnePerScene.h"
#include "core/containers/Pool.h"
#include "engine/core/OrderedMap.h"

#include <map>

class IStatusOwner;
class Status;
class Unit;
class UnitStatusBar;
class UnitStatusIndicate;

namespace engine {
class TweenAlpha;
}

class UnitStatusDisplayManager : public OnePerScene<UnitStatusDisplayManager> {
 public:
  static constexpr int32_t INDICATE_CACHE_NUM = 5;
  static constexpr float INDICATE_DELAY = 0.2f;  // between two of one unit

  Ref<Object> setStatusBar, setStatusIndicator;

  void CreateStatusBar(Unit& src);
  void ShowTargetStatus(Unit& u, bool isShow = true);
  void HideTargetStatus(Unit& u) { ShowTargetStatus(u, false); }
  void ShowStatusIndiator(Unit& u, Ptr<Status> s, bool isRemove);  // it is lost, not gained
  void HideStatusBars();
  void ShowStatusBars();

  void onCreated() override;
  void onStep() override;

 private:
  void OnUnitDestroy(Unit& unit);
  void OnUnitResurrect(Unit& unit);
  void OnStatusAdded(IStatusOwner& o, Ptr<Status> s);
  void OnIndicateComplete(const Ref<UnitStatusIndicate>& one, int32_t uid);
  void OnFadeFinished();

  engine::OrderedMap<int32_t, Ref<UnitStatusBar>>
      map;  // by uid; the player's units keep theirs when they fall
  Pool<UnitStatusBar> caches;
  Pool<UnitStatusIndicate> indicatorCache;
  std::map<int32_t, int32_t> unitIndicatorMap;  // how many are due or rising, by uid
  Ref<engine::TweenAlpha> tweener;
};
