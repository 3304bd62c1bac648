/*
 * Runs work on a worker, and its results on the thread that raises the begin phase or settles. A
 * count of unfinished works and a queue of results, both under one lock, join the two.
 */
#include "engine/core/Background.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"

namespace engine {

Background::Background() { Engine::get().during(Phase::begin).add(this, &Background::handOver); }

void Background::run(std::function<Result()> work) {
  {
    std::lock_guard hold(lock_);
    ++due_;
  }
  workers_.add([this, work = std::move(work)]() mutable {
    Result result;
    guarded("background work", [&] { result = work(); });
    // Frees what the work captured before the count drops, so settling waits for that too.
    work = nullptr;
    std::lock_guard hold(lock_);
    if (result) done_.push_back(std::move(result));
    --due_;
    changed_.notify_all();
  });
}

void Background::handOver() {
  std::deque<Result> done;
  {
    std::lock_guard hold(lock_);
    done.swap(done_);
  }
  for (const Result& result : done) guarded("background work", [&] { result(); });
}

void Background::settle() {
  {
    std::unique_lock hold(lock_);
    changed_.wait(hold, [this] { return due_ == 0; });
  }
  handOver();
}

}  // namespace engine
