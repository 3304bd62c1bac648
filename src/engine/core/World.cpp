/*
 * Keeps the root objects and calls the hooks of their components. A component passes from
 * `unstarted_` through `firstActives` to `incoming_`, and the next `step` merges it into the
 * ordered lists. Destruction is put off: objects and components are doomed during the frame,
 * destroyed in `endFrame`, taken out of the lists, and only then freed. The lists hold plain
 * pointers, so that order must stay.
 */
#include "engine/core/World.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"

#include <algorithm>

namespace engine {

std::vector<Ref<Object>> World::roots() const {
  std::vector<Ref<Object>> all;
  for (const auto& root : roots_) all.emplace_back(root.get());
  return all;
}

// A path with a slash must begin at a root: for "Login/Enter" each active root named "Login" is
// asked for "Enter", and a later one gets its turn if the first has none. A bare name is compared
// with all the roots before anything below them is searched.
Ref<Object> World::find(std::string_view path) const {
  const size_t slash = path.find('/');
  for (const auto& root : roots_) {
    if (!root->isActive()) continue;
    if (root->name() == path) return root.get();
    if (slash != path.npos && root->name() == path.substr(0, slash))
      if (Object* found = root->find(path.substr(slash + 1)); found && found->isActive()) return found;
  }
  if (slash != path.npos) return {};
  for (const auto& root : roots_)
    if (Object* found = root->isActive() ? root->findNearest(path, false) : nullptr) return found;
  return {};
}

// Called once before the start and again from `firstActives` after it. `listed_` keeps a started
// component from getting a second entry, which would call its hooks twice.
void World::enlist(Component& component) {
  if (!component.started_)
    unstarted_.push_back(&component);
  else if (!std::exchange(component.listed_, true))
    incoming_.push_back(&component);
}

void World::firstActives() {
  // A hook may create more: they start in the same frame.
  for (size_t i = 0; i < unstarted_.size(); ++i) {
    // A copy, because a hook may enlarge `unstarted_` and move its elements. Setting `started_`
    // before the hook makes a component that was enlisted twice start once.
    Ref<Component> component = unstarted_[i];
    if (!component || !component->running_ || std::exchange(component->started_, true)) continue;
    enlist(*component);
    guarded(component->type().name, [&] { component->onFirstActive(); });
  }
  unstarted_.clear();
}

void World::step(Step step) {
  if (!incoming_.empty()) {
    for (int kind = 0; kind < 3; ++kind) {
      auto& list = steps_[kind];
      for (Component* component : incoming_)
        if (component->type().takes[kind]) list.push_back({component->type().order[kind], component});
      // Stable, so components of equal order keep the sequence in which they came: a new one of
      // order 0 goes behind the older zeros and before a 5.
      std::ranges::stable_sort(list, {}, &Entry::order);
    }
    incoming_.clear();
  }
  const auto& list = steps_[static_cast<int>(step)];
  for (size_t i = 0; i < list.size(); ++i) {
    // The pointer holds even if a hook destroyed the component, since buried memory is freed in
    // `endFrame` after the sweep. Newcomers go to `incoming_`, so this list does not grow under
    // the loop.
    Component& component = *list[i].component;
    if (!component.running_) continue;
    guarded(component.type().name, [&] {
      switch (step) {
        case Step::fixed:
          return component.onFixedStep();
        case Step::frame:
          return component.onStep();
        case Step::late:
          return component.onLateStep();
      }
    });
  }
}

void World::doom(Object& object, float seconds) {
  timed_.push_back({Engine::get().clock.time() + seconds, &object});
}

void World::endFrame() {
  const double now = Engine::get().clock.time();
  // An object doomed at time 10 for 2 seconds is kept at 11.9 and moves to the doomed ones at 12.
  // Entries whose object has gone already are dropped early.
  std::erase_if(timed_, [&](Timed& timed) {
    if (timed.when > now) return !timed.object;
    doomedObjects_.push_back(timed.object);
    return true;
  });
  // By index: a destruction hook may doom more.
  for (size_t i = 0; i < doomedComponents_.size(); ++i)
    if (Ref<Component> component = doomedComponents_[i]) component->destroyNow();
  doomedComponents_.clear();
  for (size_t i = 0; i < doomedObjects_.size(); ++i)
    if (Ref<Object> object = doomedObjects_[i]) object->destroyNow();
  doomedObjects_.clear();
  // The tasks of what is gone end while they can still look at it.
  if (!buriedComponents_.empty() || !buriedObjects_.empty()) Engine::get().tasks.endOrphans();
  sweepLists();
  // The list is emptied before its elements die, so a destructor that buries something more adds
  // to a fresh list.
  std::exchange(buriedComponents_, {});
  std::exchange(buriedObjects_, {});
}

// Takes out what is switched off or gone, before its memory goes.
void World::sweepLists() {
  // The mark is cleared along with the entry, or the component could not be listed again when it
  // is switched on. One that was switched off and on between two sweeps keeps its old entry.
  for (Component* component : incoming_)
    if (!component->running_) component->listed_ = false;
  std::erase_if(incoming_, [](Component* component) { return !component->running_; });
  for (auto& list : steps_)
    for (const Entry& entry : list)
      if (!entry.component->running_) entry.component->listed_ = false;
  for (auto& list : steps_)
    std::erase_if(list, [](const Entry& entry) { return !entry.component->running_; });
}

void World::destroyRoots(bool alsoSurvivors) {
  bool hasMore = true;
  for (int round = 0; round < endingRounds && std::exchange(hasMore, false); ++round) {
    // References to the roots as they stand now: a hook may destroy others, which then read as
    // null, or give them a parent. A round that destroyed something is followed by another, which
    // finds what the hooks have made.
    const auto all = roots();
    for (size_t i = all.size(); i-- > 0;) {
      if (!all[i] || all[i]->parent() || (all[i]->survives_ && !alsoSurvivors)) continue;
      all[i]->destroyNow();
      hasMore = true;
    }
  }
}

void World::clear() {
  destroyRoots(true);
  endFrame();
  roots_.clear();
}

}  // namespace engine
