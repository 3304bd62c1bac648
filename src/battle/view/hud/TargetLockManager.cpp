#include "battle/view/hud/TargetLockManager.h"

#include "core/async/HelpDelayer.h"

COMPONENT(TargetLockManager)

void TargetLockManager::ShowTargetLocks(const std::vector<Ref<Unit>>&, std::function<void()> callback) {
  HelpDelayer::Instance()->SafeDelayDo(this, 0, std::move(callback));
}
void TargetLockManager::HideTargetLock(Unit&) {}
