// Lets a frame-stepped task wait for work that reports back through a callback.
//
//   YieldCallbackWaiter waiter;
//   co_await waiter.yieldWaitCallback([=] { download(url, [waiter] { waiter.setDone(); }); });
//   co_await waiter.Wait(loadPilots());
//
// The task goes on at the end of the frame in which the work is done. Copies are one waiter: capture them by
// value, since the task may be gone when the work ends.
#pragma once

#include "core/async/LinkCallBack.h"

class YieldCallbackWaiter {
 public:
  engine::Task yieldWaitCallback(std::function<void()> start) const;
  engine::Task Wait(LCB lcb) const;  // takes its callback

  void setDone() const { *done = true; }
  bool isDone() const { return *done; }

 private:
  std::shared_ptr<bool> done = std::make_shared<bool>(false);
};
