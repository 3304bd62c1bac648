/*
 * Collects actions under one lock and runs them in the runner's step, as long as a runner exists.
 */
#include "core/async/MainThreadRunner.h"

#include "engine/core/log.h"

#include <mutex>

COMPONENT(MainThreadRunner)

namespace {

std::mutex thisLock;
std::vector<MainThreadRunner::Action> listTask;
int runners = 0;

std::vector<MainThreadRunner::Action> takeAll() {
  std::lock_guard lock(thisLock);
  // Actions run outside the lock, so they may call `AddTask`; what they add waits for the next
  // step.
  return std::exchange(listTask, {});
}

}  // namespace

void MainThreadRunner::AddTask(Action actCB) {
  std::lock_guard lock(thisLock);
  if (runners > 0) listTask.push_back(std::move(actCB));
}

void MainThreadRunner::onCreated() {
  std::lock_guard lock(thisLock);
  ++runners;
}

void MainThreadRunner::onDestroyed() {
  {
    std::lock_guard lock(thisLock);
    --runners;
  }
  // Outside the block above, because `takeAll` takes the same lock.
  takeAll();
}

void MainThreadRunner::onStep() {
  for (const Action& action : takeAll())
    if (action) engine::guarded("a posted action", action);  // those behind one that fails must not be lost
}
