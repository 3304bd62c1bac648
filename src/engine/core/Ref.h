// Handles to things that somebody else owns.
//
// A scene object belongs to its parent alone. Everyone else holds a Ref, which reads null once the object is
// destroyed and throws NullRef when it is used then. Refs belong to the main thread.
#pragma once

#include "engine/core/NullRef.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <typeinfo>
#include <utility>

namespace engine {

// What all handles to one object share; it outlives the object for as long as a handle is left.
class Life {
 public:
  bool alive = true;
  void hold() { ++holders_; }
  void release();  // out of line: inlined, it draws false use-after-free warnings

 private:
  uint32_t holders_ = 0;
};

// The base of everything that can be held by a Ref, or own a handler of an Event.
class Tracked {
 public:
  Tracked() : life_(new Life) { life_->hold(); }
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;

  Life* life() const { return life_; }

 protected:
  virtual ~Tracked() {
    life_->alive = false;
    life_->release();
  }
  void expire() { life_->alive = false; }  // handles read null from now on, though the memory is still there

 private:
  Life* life_;
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : object_(object), life_(object ? static_cast<const Tracked*>(object)->life() : nullptr) {
    if (life_) life_->hold();
  }
  Ref(const Ref& other) : object_(other.object_), life_(other.life_) {
    if (life_) life_->hold();
  }
  Ref(Ref&& other) noexcept : object_(other.object_), life_(other.life_) { other.life_ = nullptr; }
  // Through get(): turning a dead pointer into one to a virtual base would read freed memory.
  template <class U>
  requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
      : Ref(static_cast<T*>(other.get())) {}
  ~Ref() {
    if (life_) life_->release();
  }
  Ref& operator=(Ref other) noexcept {
    std::swap(object_, other.object_);
    std::swap(life_, other.life_);
    return *this;
  }

  T* get() const { return life_ && life_->alive ? object_ : nullptr; }
  explicit operator bool() const { return life_ && life_->alive; }
  T* operator->() const {
    if (!*this) throwNullRef(typeid(T).name());
    return object_;
  }
  T& operator*() const { return *operator->(); }

  template <class U>
  friend bool operator==(const Ref& a, const Ref<U>& b) {
    return a.get() == b.get();
  }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  T* object_ = nullptr;
  Life* life_ = nullptr;
};

// A component's reference that stays null unless its template names a target: see ComponentType.
template <class T>
class Maybe : public Ref<T> {
 public:
  using Ref<T>::Ref;
  Maybe() = default;
  Maybe(const Ref<T>& other) : Ref<T>(other) {}
};

// The object as a U, or null.
template <class U, class T>
Ref<U> refCast(const Ref<T>& ref) {
  return Ref<U>(dynamic_cast<U*>(ref.get()));
}

}  // namespace engine
