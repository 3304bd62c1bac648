/*
 * Queues works under one lock and lets a growing set of threads take them from the front. The
 * destructor sets the ending flag under that lock, wakes every thread and joins them, so works
 * still waiting are dropped.
 */
#include "engine/core/Workers.h"

#include "engine/core/rehearsal.h"

#include <system_error>

namespace engine {

Workers::~Workers() {
  {
    std::lock_guard hold(lock_);
    isEnding_ = true;
  }
  changed_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

Workers& Workers::shared() {
  static Workers workers;
  return workers;
}

void Workers::add(std::function<void()> work) {
  if (!isRehearsal) {
    std::lock_guard hold(lock_);
    if (hasThread()) {
      waiting_.push_back(std::move(work));
      changed_.notify_one();
      return;
    }
  }
  // Reached only with the lock released, so a work done here may itself add more.
  work();
}

// One more for each work, up to `most_`.
bool Workers::hasThread() {
  try {
    if (threads_.size() < most_) threads_.emplace_back([this] { work(); });
  } catch (const std::system_error&) {  // the device gives no further one
  }
  // A failed start does no harm while an earlier thread is there to take the work.
  return !threads_.empty();
}

void Workers::work() {
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [this] { return isEnding_ || !waiting_.empty(); });
    if (isEnding_) return;
    auto next = std::move(waiting_.front());
    waiting_.pop_front();
    hold.unlock();
    next();
    // Frees what the work captured while the lock is still open, since a destructor there may call
    // `add`.
    next = nullptr;
    hold.lock();
  }
}

bool detach(std::function<void()> work) {
  try {
    std::thread(std::move(work)).detach();
    return true;
  } catch (const std::system_error&) {
    return false;
  }
}

}  // namespace engine
