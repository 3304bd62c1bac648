// Sights that close on the units which an attack is aimed at, one after the other.
#pragma once

#include "core/async/OnePerScene.h"
#include "core/containers/Pool.h"

#include <functional>
#include <map>
#include <set>
#include <vector>

class TargetLock;
class Unit;

class TargetLockManager : public OnePerScene<TargetLockManager> {
 public:
  static constexpr int32_t CACHE_NUM = 1;
  static constexpr float DELAY_TIME = 0.1f;  // between two sights

  // Calls back once all have locked, on a later frame even when there is nobody to lock on. A unit that still
  // has a sight keeps it, and nobody waits for it.
  void ShowTargetLocks(const std::vector<Ref<Unit>>& uList, std::function<void()> callback);
  void HideTargetLock(Unit& u);  // also one that is still to come
  void HideTargetLocks();

  void onCreated() override;

 private:
  void start(int32_t uid, Ref<Unit> u);
  void OnTargetLocked(int32_t uid);
  void take(int32_t uid);
  void answer();

  Pool<TargetLock> caches;
  std::map<int32_t, Ref<TargetLock>> actives;  // by the unit's uid, also those that have locked
  std::map<int32_t, int> coming;               // the timers of those still to come
  std::set<int32_t> awaited;                   // of the last call
  std::function<void()> callBack;
};
