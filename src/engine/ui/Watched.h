// A public field that tells its owner when it gets another value: so widgets are written to like plain
// structs, and only what changed is laid out and drawn anew.
//
// `change` says what kind of change it is. In its place may stand a member function `void (T& held, T
// wanted)`: the owner then decides itself what is kept.
#pragma once

#include "engine/core/Setting.h"

#include <type_traits>
#include <utility>

namespace engine {

template <class T, class Owner, auto change>
class Watched {
 public:
  explicit Watched(Owner* owner, T value = {}) : value_(std::move(value)), owner_(owner) {}
  Watched(const Watched&) = delete;

  Watched& operator=(const Watched& other) { return *this = other.value_; }
  Watched& operator=(T value) {
    if constexpr (std::is_member_function_pointer_v<decltype(change)>) {
      (owner_->*change)(value_, std::move(value));
    } else if (!(value == value_)) {
      value_ = std::move(value);
      owner_->changed(change);
    }
    return *this;
  }

  operator const T&() const { return value_; }
  const T& operator*() const { return value_; }
  const T* operator->() const { return &value_; }
  friend bool operator==(const Watched& field, const T& value) { return field.value_ == value; }

 private:
  T value_;
  Owner* owner_;
};

template <class T, class Owner, auto change>
struct Setting<Watched<T, Owner, change>> {
  using Field = Watched<T, Owner, change>;
  static void read(Field& field, const Json& json, const Binder& binder) {
    T value = *field;
    Setting<T>::read(value, json, binder);
    field = std::move(value);
  }
  static void repoint(Field& field, const Remap& remap) {
    T value = *field;
    Setting<T>::repoint(value, remap);
    field = std::move(value);
  }
};

}  // namespace engine
