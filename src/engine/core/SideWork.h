// A result that is worked out on another thread while the game goes on.
//
//   SideWork picture([file] { return decode(file); });
//   while (!picture.isDone()) co_await nextFrame();
//   show(picture.take());
//
// Whoever takes a result that no thread has begun yet works it out himself. So a work may wait for others,
// however few threads there are. What a work holds is let go before its result is there, and a result that
// nobody takes goes with its owner: neither outlives him on another thread.
#pragma once

#include "engine/core/NullRef.h"
#include "engine/core/Workers.h"

#include <atomic>
#include <chrono>
#include <future>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

template <class T>
class SideWork {
 public:
  SideWork() = default;  // there is none
  template <class F>
  explicit SideWork(F work, Workers& workers = Workers::shared())
      : job_(std::make_shared<Job>(std::move(work))) {
    workers.add([job = job_] { job->run(); });
  }
  SideWork(SideWork&&) noexcept = default;
  SideWork& operator=(SideWork other) noexcept {
    std::swap(job_, other.job_);
    return *this;
  }
  // Waits for what has begun, as it may use what goes next. The rest is dropped: what has to be done, such as
  // a save, is taken first.
  ~SideWork() {
    if (job_) job_->drop();
  }

  explicit operator bool() const { return job_ != nullptr; }  // until it is taken
  bool isDone() const {                                       // so is none
    return !job_ || job_->result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  }
  T take() {  // once; throws what the work has thrown
    const auto job = std::exchange(job_, nullptr);
    if (!job) throwNullRef("SideWork");
    job->run();
    return job->result.get();
  }

 private:
  struct Job {
    template <class F>
    explicit Job(F given)
        : work([given = std::make_unique<F>(std::move(given))]() mutable {
            const auto held = std::move(given);
            return (*held)();
          }) {}
    void run() {
      if (!isBegun.test_and_set()) work();
    }
    void drop() {
      if (!isBegun.test_and_set()) {
        result = {};
        work = {};
        return;
      }
      try {
        result.get();
      } catch (...) {  // nobody wants to know
      }
    }

    std::packaged_task<T()> work;
    std::future<T> result = work.get_future();
    std::atomic_flag isBegun;
  };
  std::shared_ptr<Job> job_;
};

template <class F>
SideWork(F, Workers& = Workers::shared()) -> SideWork<std::invoke_result_t<F>>;

}  // namespace engine
