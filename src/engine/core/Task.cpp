#include "engine/core/Task.h"

#include "engine/core/Engine.h"
#include "engine/core/Object.h"
#include "engine/core/log.h"

namespace engine {

struct TaskRun : std::enable_shared_from_this<TaskRun> {
  Task task;
  Task::promise_type* leaf = nullptr;  // the innermost task, the one that waits
  Ref<Object> host;
  bool hosted = false;
  bool running = false;  // on the call stack: its frames must not be freed yet
  bool done = false;

  Wait wait;
  uint64_t waitsSince = 0;  // the frame in which the wait began
  double until = 0;
  std::exception_ptr failure;  // of what it waited for, until it goes on
  std::vector<std::weak_ptr<TaskRun>> awaitedBy;

  // Whether an object went on which this run, or a task inside it, depends.
  bool orphaned() const {
    if (hosted && !host) return true;
    for (auto* task = leaf; task; task = task->parent)
      if (task->owned && !task->owner) return true;
    return false;
  }
};

namespace {

// Sums of single-precision steps fall short of the time that they were meant to add up to.
constexpr double timeTolerance = 1e-5;

bool isOver(const TaskRun& run, bool frameEnd) {
  const Clock& clock = Engine::get().clock;
  const Wait& wait = run.wait;
  if (wait.kind == Wait::frameEnd) return frameEnd;
  if (frameEnd || run.waitsSince >= clock.frame) return false;
  switch (wait.kind) {
    case Wait::gameTime:
      return clock.time() + timeTolerance >= run.until;
    case Wait::realTime:
      return clock.realTime() + timeTolerance >= run.until;
    case Wait::condition:
      return wait.ready();
    case Wait::task:
      return !wait.run || wait.run->done;
    default:
      return true;
  }
}

}  // namespace

Task::~Task() {
  if (handle_) handle_.destroy();
}

// A plain call, not symmetric transfer: that one overflows the stack under sanitizers.
bool Task::await_suspend(Handle parent) {
  promise_type& promise = handle_.promise();
  promise.parent = &parent.promise();
  promise.run = promise.parent->run;
  promise.run->leaf = &promise;
  handle_.resume();
  if (!handle_.done()) return true;
  promise.run->leaf = promise.parent;
  return false;
}

void Task::await_resume() {
  if (handle_ && handle_.promise().failure)
    std::rethrow_exception(std::exchange(handle_.promise().failure, nullptr));
}

Task::promise_type::WaitPoint Task::promise_type::await_transform(Wait wait) {
  const Clock& clock = Engine::get().clock;
  run->waitsSince = clock.frame;
  run->until = wait.seconds + (wait.kind == Wait::realTime ? clock.realTime() : clock.time());
  run->wait = std::move(wait);
  if (run->wait.kind == Wait::task && run->wait.run)
    run->wait.run->awaitedBy.push_back(run->weak_from_this());
  return {run};
}

void Task::promise_type::WaitPoint::await_resume() const {
  if (run->failure) std::rethrow_exception(std::exchange(run->failure, nullptr));
}

bool Running::done() const { return !run_ || run_->done; }

void Running::stop() {
  if (!done()) Engine::get().tasks.stop(run_);
}

Running Tasks::run(Task task, Object* host) {
  if (!task.handle_) return {};
  auto run = std::make_shared<TaskRun>();
  run->task = std::move(task);
  run->leaf = &run->task.handle_.promise();
  run->leaf->run = run.get();
  run->host = host;
  run->hosted = host != nullptr;
  if (host) {
    auto& hosts = host->tasks_;
    if (hosts.size() == hosts.capacity())  // what is over makes room before the list grows
      std::erase_if(hosts, [](const auto& weak) { return weak.expired(); });
    hosts.push_back(run);
  }
  runs_.push_back(run);
  advance(run);
  return Running(run);
}

void Tasks::advance(const std::shared_ptr<TaskRun>& run) {
  run->running = true;
  run->wait = {};
  while (!run->done && !run->orphaned()) {
    Task::Handle::from_promise(*run->leaf).resume();
    if (!Task::Handle::from_promise(*run->leaf).done()) break;  // it waits again
    if (!run->leaf->parent) {
      run->running = false;
      return finish(run, false);
    }
    run->leaf = run->leaf->parent;  // resumed in this same frame
  }
  run->running = false;
  if (run->done || run->orphaned()) finish(run, true);
}

// Frees the task's frames and resumes whoever awaits it; one that awaits a task ended with its object ends
// too.
void Tasks::finish(const std::shared_ptr<TaskRun>& run, bool ended) {
  run->done = true;
  if (run->running) return;  // it ended itself: whoever runs it comes back here at its next wait
  if (!run->task.handle_) return;
  std::exception_ptr failure = ended ? nullptr : run->task.handle_.promise().failure;
  auto awaiting = std::exchange(run->awaitedBy, {});
  run->leaf = nullptr;
  run->wait = {};
  Task(std::move(run->task));
  bool isHeard = false;
  for (const auto& weak : awaiting) {
    auto waiter = weak.lock();
    if (!waiter || waiter->done) continue;
    if (ended) {
      finish(waiter, true);
    } else {
      waiter->failure = failure;
      isHeard = true;
      advance(waiter);
    }
  }
  if (failure && !isHeard) guarded("task", [&] { std::rethrow_exception(failure); });
}

void Tasks::stop(const std::shared_ptr<TaskRun>& run) {
  if (!run->done) finish(run, true);
}

void Tasks::endAllOf(Object& host) {
  for (const auto& weak : std::exchange(host.tasks_, {}))
    if (const auto run = weak.lock()) stop(run);
}

void Tasks::endOrphans() {
  // What a task frees may take along more.
  for (bool hasMore = true; std::exchange(hasMore, false);)
    for (size_t i = 0; i < runs_.size(); ++i)
      if (const auto run = runs_[i]; !run->done && run->orphaned()) {
        stop(run);
        hasMore = true;
      }
}

void Tasks::pass(bool frameEnd) {
  // Tasks started meanwhile stand behind `count` and have had their first step.
  for (size_t i = 0, count = runs_.size(); i < count; ++i) {
    TaskRun& run = *runs_[i];
    if (run.done || run.running) continue;
    bool over = true;
    run.running = true;  // a condition may end its own task, which must not be freed meanwhile
    try {
      over = run.orphaned() || isOver(run, frameEnd);
    } catch (...) {
      run.failure = std::current_exception();
    }
    run.running = false;
    if (over || run.done) advance(std::shared_ptr(runs_[i]));
  }
  std::erase_if(runs_, [](const auto& run) { return run->done && !run->running; });
}

void Tasks::step() { pass(false); }
void Tasks::stepFrameEnd() { pass(true); }

void Tasks::clear() {
  while (!runs_.empty()) {
    auto runs = std::exchange(runs_, {});
    for (const auto& run : runs) stop(run);
  }
}

}  // namespace engine
