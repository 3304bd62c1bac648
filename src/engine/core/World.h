// All scene objects of the running client, and the lists from which their frame steps are called.
#pragma once

#include "engine/core/Object.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {

enum class Step { fixed, frame, late };

// Destruction hooks may make more that has to end. What makes itself anew for ever is given up after so many
// rounds, and goes without its hooks.
inline constexpr int endingRounds = 8;

class World {
 public:
  std::vector<Ref<Object>> roots() const;
  // An active one, by name or by path from any root; null when there is none.
  Ref<Object> find(std::string_view path) const;
  template <class T>
  Ref<T> findComponent(bool alsoInactive = false) const;
  template <class T>
  std::vector<Ref<T>> findComponents(bool alsoInactive = false) const;

  // Frames; called by the engine.
  void firstActives();
  void step(Step step);
  void endFrame();                        // destructions
  void destroyRoots(bool alsoSurvivors);  // at once, the newest first
  void clear();

  // What objects and components say of themselves.
  void enlist(Component& component);
  void doom(Object& object) { doomedObjects_.push_back(&object); }
  void doom(Object& object, float seconds);
  void doom(Component& component) { doomedComponents_.push_back(&component); }
  void bury(std::unique_ptr<Object> object) { buriedObjects_.push_back(std::move(object)); }
  void bury(std::unique_ptr<Component> component) { buriedComponents_.push_back(std::move(component)); }

 private:
  friend class Object;
  struct Entry {
    int order;
    Component* component;
  };
  struct Timed {
    double when;
    Ref<Object> object;
  };
  void sweepLists();

  std::vector<std::unique_ptr<Object>> roots_;
  std::vector<Ref<Component>> unstarted_;
  std::vector<Entry> steps_[3];
  std::vector<Component*> incoming_;
  std::vector<Ref<Object>> doomedObjects_;
  std::vector<Ref<Component>> doomedComponents_;
  std::vector<Timed> timed_;
  std::vector<std::unique_ptr<Object>> buriedObjects_;
  std::vector<std::unique_ptr<Component>> buriedComponents_;
};

template <class T>
Ref<T> World::findComponent(bool alsoInactive) const {
  T* found = nullptr;
  for (const auto& root : roots_)
    if (root->visit(alsoInactive, [&](Component& c) { return (found = dynamic_cast<T*>(&c)) != nullptr; }))
      break;
  return found;
}

template <class T>
std::vector<Ref<T>> World::findComponents(bool alsoInactive) const {
  std::vector<Ref<T>> all;
  for (const auto& root : roots_)
    for (auto& found : root->componentsInChildren<T>(alsoInactive)) all.push_back(found);
  return all;
}

}  // namespace engine
