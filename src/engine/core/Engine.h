// The engine: everything that runs, and the order in which a frame runs it.
//
// `step(seconds)` is one frame, always in this order: pending scene change, fixed steps, input, first-active
// hooks, per-frame steps, tasks in start order, late steps, first-active hooks once more, drawing,
// end-of-frame tasks, destructions. The window program calls it in the display's rhythm; a test calls it by
// hand and never sleeps.
#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/core/Resources.h"
#include "engine/core/Scenes.h"
#include "engine/core/Task.h"
#include "engine/core/Templates.h"
#include "engine/core/World.h"

#include <string>
#include <typeindex>
#include <vector>

namespace engine {

// The places in a frame where a module does its work.
enum class Phase {
  begin,       // before the scene change: transfers, finished downloads
  fixed,       // before each fixed step
  input,       // touches and keys
  afterSteps,  // before tasks: tweens
  draw,
  end,  // after the end-of-frame tasks
  count
};

class Engine {
 public:
  explicit Engine(std::string contentFolder = "content");
  ~Engine();
  static Engine& get();  // the one that exists; throws when there is none
  static bool exists();

  void step(float seconds);

  Clock clock;
  Resources resources;
  Scenes scenes;
  Templates templates;
  Tasks tasks;
  World world;

  Event<>& during(Phase phase) { return phases_[static_cast<int>(phase)]; }

  // What the device tells the application. `quitting` comes once, before anything is torn down.
  Event<bool> paused;  // true: sent to the background; false: back again
  Event<bool> focused;
  Event<> quitting;
  void quit() { quitRequested_ = true; }
  bool quitRequested() const { return quitRequested_; }

  // One object of a class for as long as the engine lives, made when first asked for: input, sound,
  // transfers.
  template <class T>
  T& module();

 private:
  struct Module {
    std::type_index type;
    std::shared_ptr<void> object;
  };
  void runFixedSteps();

  Event<> phases_[static_cast<int>(Phase::count)];
  std::vector<Module> modules_;
  bool quitRequested_ = false;
};

template <class T>
T& Engine::module() {
  for (const Module& module : modules_)
    if (module.type == typeid(T)) return *static_cast<T*>(module.object.get());
  auto made = std::make_shared<T>();  // may ask for other modules
  modules_.push_back({typeid(T), made});
  return *made;
}

template <class T>
T& module() {
  return Engine::get().module<T>();
}

}  // namespace engine
