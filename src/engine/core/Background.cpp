#include "engine/core/Background.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/core/rehearsal.h"

namespace engine {

Background::Background() {
  Engine::get().during(Phase::begin).add(this, isRehearsal ? &Background::settle : &Background::handOver);
}

Background::~Background() {
  {
    std::lock_guard hold(lock_);
    isEnding_ = true;
  }
  changed_.notify_all();
  if (thread_.joinable()) thread_.join();
}

void Background::run(std::function<Result()> work) {
  {
    std::lock_guard hold(lock_);
    waiting_.push_back(std::move(work));
  }
  if (!thread_.joinable()) thread_ = std::thread([this] { this->work(); });
  changed_.notify_all();
}

void Background::work() {
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [this] { return isEnding_ || !waiting_.empty(); });
    if (isEnding_) return;
    auto next = std::move(waiting_.front());
    waiting_.pop_front();
    isWorking_ = true;
    hold.unlock();
    Result result;
    guarded("background work", [&] { result = next(); });
    next = nullptr;
    hold.lock();
    if (result) done_.push_back(std::move(result));
    isWorking_ = false;
    changed_.notify_all();
  }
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
    changed_.wait(hold, [this] { return waiting_.empty() && !isWorking_; });
  }
  handOver();
}

}  // namespace engine
