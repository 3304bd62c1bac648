// Sights that close on the units which an attack is aimed at, one after the other.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <vector>

class Unit;

class TargetLockManager : public OnePerScene<TargetLockManager> {
 public:
  // Calls back once all have locked, on a later frame even when there is nobody to lock on.
  void ShowTargetLocks(const std::vector<Ref<Unit>>& uList, std::function<void()> callback);
  void HideTargetLock(Unit& u);
};
