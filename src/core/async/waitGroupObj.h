// A latch: runs its action once, when as many events have been reported as it was made for.
#pragma once

#include <functional>

class waitGroupObj {
 public:
  int finishWait;  // events still awaited; below 0 once more came
  std::function<void()> callback;

  waitGroupObj(int cnt, std::function<void()> cb) : finishWait(cnt), callback(std::move(cb)) {
    if (finishWait == 0) finish();
  }
  void notify() {
    if (--finishWait == 0) finish();
  }

 private:
  void finish() const {
    if (auto run = callback) run();  // a copy: it may let this latch go
  }
};
