// A result that is worked out on another thread while the game goes on.
//
//   SideWork picture([file] { return decode(file); });
//   while (!picture.isDone()) co_await nextFrame();
//   show(picture.take());
//
// Whoever takes a result that no thread has begun yet works it out himself. So a work may wait for others,
// however few threads there are.
#pragma once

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
    if (job_ && job_->isBegun.test_and_set()) job_->result.wait();
  }

  explicit operator bool() const { return job_ != nullptr; }  // until it is taken
  bool isDone() const { return job_->result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
  T take() {  // throws what the work has thrown
    const auto job = std::exchange(job_, nullptr);
    job->run();
    return job->result.get();
  }

 private:
  struct Job {
    template <class F>
    explicit Job(F work) : work(std::move(work)) {}
    void run() {
      if (!isBegun.test_and_set()) work();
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
