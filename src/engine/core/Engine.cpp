#include "engine/core/Engine.h"

#include "engine/core/log.h"

#include <stdexcept>

namespace engine {
namespace {

Engine* current = nullptr;

}  // namespace

Engine::Engine(std::string contentFolder) : resources(std::move(contentFolder)) {
  if (current) throw std::logic_error("there is an engine already");
  current = this;
}

Engine::~Engine() {
  guarded("quitting", [&] { quitting.raise(); });
  tasks.clear();
  world.clear();
  tasks.clear();               // those that destruction hooks have started
  while (!modules_.empty()) {  // the newest may use the older ones, or ask for another
    const Module newest = std::move(modules_.back());
    modules_.pop_back();
  }
  current = nullptr;
}

Engine& Engine::get() {
  if (!current) throw std::logic_error("there is no engine");
  return *current;
}

bool Engine::exists() { return current != nullptr; }

void Engine::step(float seconds) {
  ++clock.frame;
  clock.realDelta_ = seconds;
  clock.realTime_ += seconds;
  clock.delta_ = seconds * clock.scale;
  clock.time_ += clock.delta_;

  auto run = [&](Phase phase) { guarded("frame", [&] { during(phase).raise(); }); };
  run(Phase::begin);
  scenes.step();
  runFixedSteps();
  run(Phase::input);
  world.firstActives();
  world.step(Step::frame);
  run(Phase::afterSteps);
  tasks.step();
  world.step(Step::late);
  world.firstActives();  // what a task or late step has opened begins at its first picture
  run(Phase::draw);
  tasks.stepFrameEnd();
  run(Phase::end);
  world.endFrame();
}

void Engine::runFixedSteps() {
  const float frameDelta = clock.delta_;
  clock.unstepped_ += frameDelta;
  // The tolerance keeps sums of single-precision frames from losing a step.
  while (clock.scale > 0 && clock.fixedStep > 0 && clock.unstepped_ + 1e-6 >= clock.fixedStep) {
    clock.unstepped_ -= clock.fixedStep;
    clock.delta_ = clock.fixedStep;
    guarded("fixed step", [&] { during(Phase::fixed).raise(); });
    world.step(Step::fixed);
  }
  clock.delta_ = frameDelta;
}

}  // namespace engine
