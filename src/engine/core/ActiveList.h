// The active components of one class, in the order in which they became active. A class that is looked for
// every frame keeps itself here, so that nobody has to search the scene:
//
//   void Camera::onEnabled() { module<ActiveList<Camera>>().add(*this); }
//   void Camera::onDisabled() { module<ActiveList<Camera>>().remove(*this); }
#pragma once

#include "engine/core/Engine.h"

#include <vector>

namespace engine {

template <class T>
class ActiveList {
 public:
  void add(T& component) { all_.emplace_back(&component); }
  void remove(T& component) { std::erase(all_, Ref<T>(&component)); }
  const std::vector<Ref<T>>& all() const { return all_; }

 private:
  std::vector<Ref<T>> all_;
};

}  // namespace engine
