#include "core/async/YieldCallbackWaiter.h"

// Free, so that it owns what it needs: the waiter that started it may be gone.
static engine::Task startAndWait(std::shared_ptr<bool> done, std::function<void()> start) {
  *done = false;
  start();
  while (!*done) co_await engine::endOfFrame();
}

engine::Task YieldCallbackWaiter::yieldWaitCallback(std::function<void()> start) const {
  return startAndWait(done, std::move(start));
}

engine::Task YieldCallbackWaiter::Wait(LCB lcb) const {
  return startAndWait(done, [lcb, done = done] { lcb->SetCB([done] { *done = true; }); });
}
