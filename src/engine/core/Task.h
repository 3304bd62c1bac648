// Frame-stepped tasks: coroutines that wait for frames, time, conditions and each other.
//
//   Task Panel::open() {
//     co_await seconds(0.3f);
//     co_await fadeIn();
//   }
//   panel->run(panel->open());
//
// A task runs to its first wait inside the starting call; a wait lasts at least until the next frame. It ends
// with the object that runs it, when that is switched off or destroyed, and with any object whose member
// function it, or a task it awaits, is. A failure passes to the task that awaits it, and is logged where
// there is none.
//
// Pass arguments by value, and never make a coroutine of a capturing lambda: its captures die first.
#pragma once

#include "engine/core/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

class Object;
struct TaskRun;

// What a task waits for.
struct Wait {
  enum Kind : uint8_t { frame, frameEnd, gameTime, realTime, condition, task } kind = frame;
  double seconds = 0;
  std::function<bool()> ready;
  std::shared_ptr<TaskRun> run;
};

inline Wait nextFrame() { return {}; }
inline Wait endOfFrame() { return {Wait::frameEnd, 0, nullptr, nullptr}; }
inline Wait seconds(float game) { return {Wait::gameTime, game, nullptr, nullptr}; }
inline Wait realSeconds(float real) { return {Wait::realTime, real, nullptr, nullptr}; }
// Name a capturing lambda before you pass it: g++ 12 destroys one made inside a co_await expression twice.
inline Wait until(std::function<bool()> ready) { return {Wait::condition, 0, std::move(ready), nullptr}; }

class Task {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Task() = default;
  Task(Task&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
  Task& operator=(Task&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Task();

  // Awaiting a task runs it to its first wait; the awaiting one goes on in the frame in which it ends.
  bool await_ready() const noexcept { return !handle_; }
  bool await_suspend(Handle parent);
  void await_resume();

 private:
  friend class Tasks;
  explicit Task(Handle handle) : handle_(handle) {}
  Handle handle_;
};

// Told by the pointer, since a lambda's class is not complete where its coroutine is declared.
template <class T>
concept TrackedClass = std::convertible_to<std::add_pointer_t<T>, Tracked*>;

struct Task::promise_type {
  promise_type() = default;
  template <TrackedClass Self, class... Args>
  explicit promise_type(Self& self, Args&&...) : owner(&self), owned(true) {}

  Task get_return_object() { return Task(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure = std::current_exception(); }

  struct WaitPoint {
    TaskRun* run;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Handle) const noexcept {}
    void await_resume() const;  // a failed condition, or started task, fails here
  };
  WaitPoint await_transform(Wait wait);
  Task&& await_transform(Task&& task) { return std::move(task); }

  Ref<Tracked> owner;  // the object whose member function this is
  bool owned = false;
  TaskRun* run = nullptr;
  promise_type* parent = nullptr;
  std::exception_ptr failure;
};

// A started task, for whoever wants to stop it, ask for it or await it.
class Running {
 public:
  Running() = default;
  explicit Running(std::shared_ptr<TaskRun> run) : run_(std::move(run)) {}
  bool done() const;
  void stop();
  operator Wait() const { return {Wait::task, 0, nullptr, run_}; }

 private:
  std::shared_ptr<TaskRun> run_;
};

// The engine's list of started tasks, stepped in start order.
class Tasks {
 public:
  Running run(Task task, Object* host = nullptr);  // without a host it lives as long as the engine
  void endAllOf(Object& host);
  void endOrphans();    // those whose object is gone, before its memory is
  void step();          // once a frame
  void stepFrameEnd();  // after drawing: those that wait for the end of the frame
  void stop(const std::shared_ptr<TaskRun>& run);
  void clear();

 private:
  void advance(const std::shared_ptr<TaskRun>& run);
  void finish(const std::shared_ptr<TaskRun>& run, bool ended);
  void pass(bool frameEnd);

  std::vector<std::shared_ptr<TaskRun>> runs_;
};

}  // namespace engine
