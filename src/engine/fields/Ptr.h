// A shared row. The store, the screens and the requests hold the same record through it; an update puts a new
// row in the old one's place, and whoever holds the old one keeps it. Using an empty Ptr throws NullRef,
// which the guard around the handler or task catches.
#pragma once

#include "engine/core/NullRef.h"

#include <functional>
#include <memory>
#include <typeinfo>
#include <utility>

namespace engine {

template <class T>
class Ptr : public std::shared_ptr<T> {
 public:
  using std::shared_ptr<T>::shared_ptr;
  Ptr() = default;
  Ptr(std::nullptr_t) {}
  Ptr(std::shared_ptr<T> other) : std::shared_ptr<T>(std::move(other)) {}

  T* operator->() const { return checked(); }
  T& operator*() const { return *checked(); }

 private:
  T* checked() const {
    T* held = this->get();
    if (!held) [[unlikely]]
      throwNullRef(typeid(T).name());
    return held;
  }
};

// A new row: make<WeaponInstance>({.UID = 7, .LV = 1}).
template <class T>
Ptr<T> make(T value = {}) {
  return std::make_shared<T>(std::move(value));
}

// A row of its own with the same values; what the row points to stays shared.
template <class T>
Ptr<T> copyOf(const Ptr<T>& row) {
  return std::make_shared<T>(*row);
}

}  // namespace engine

template <class T>
struct std::hash<engine::Ptr<T>> : std::hash<std::shared_ptr<T>> {};
