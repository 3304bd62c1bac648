#include "engine/core/Background.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/core/rehearsal.h"

#include <system_error>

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
  std::unique_lock hold(lock_);
  waiting_.push_back(std::move(work));
  try {
    if (!thread_.joinable()) thread_ = std::thread([this] { this->work(); });
  } catch (const std::system_error&) {  // the device gives none
    doNext(hold);
  }
  changed_.notify_all();
}

void Background::work() {
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [this] { return isEnding_ || !waiting_.empty(); });
    if (isEnding_) return;
    doNext(hold);
  }
}

void Background::doNext(std::unique_lock<std::mutex>& hold) {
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
