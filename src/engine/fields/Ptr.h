// A shared row. The store, the screens and the requests hold the same record through it; an update puts a new
// row in the old one's place, and whoever holds the old one keeps it. Using an empty Ptr throws NullRef,
// which the guard around the handler or task catches.
#pragma once

#include "engine/core/NullRef.h"

#include <concepts>
#include <cstddef>
#include <functional>
#include <memory>
#include <typeinfo>
#include <utility>

namespace engine {

// What every Ptr is underneath. It stands apart, and out of line, because hundreds of record types would
// otherwise each compile the same reference counting again.
class Handle {
 public:
  Handle() noexcept = default;
  explicit Handle(std::shared_ptr<void> record) noexcept;
  // A new record, with its count in the same piece of memory: `construct` makes it there, out of `source`.
  Handle(size_t size, void* source, void (*construct)(void* record, void* source),
         void (*destroy)(void* record));
  Handle(const Handle& other) noexcept;
  Handle(Handle&& other) noexcept : held_(std::move(other.held_)) {}
  Handle& operator=(const Handle& other) noexcept;
  Handle& operator=(Handle&& other) noexcept;
  ~Handle();

  explicit operator bool() const noexcept { return held_.get(); }
  void* address() const noexcept { return held_.get(); }
  const std::shared_ptr<void>& shared() const noexcept { return held_; }

  // Two handles are equal when they hold the same row.
  friend bool operator==(const Handle& a, const Handle& b) noexcept { return a.address() == b.address(); }
  friend bool operator==(const Handle& a, std::nullptr_t) noexcept { return !a; }

 private:
  std::shared_ptr<void> held_;
};

template <class T>
class Ptr : public Handle {
 public:
  using element_type = T;

  Ptr() noexcept = default;
  Ptr(std::nullptr_t) noexcept {}
  explicit Ptr(Handle record) noexcept : Handle(std::move(record)) {}  // one that is known to hold a T
  template <class U>
  requires std::convertible_to<U*, T*> Ptr(std::shared_ptr<U> record)
  noexcept : Handle(std::shared_ptr<void>(std::move(record), plain(record.get()))) {}
  template <class U>
  requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ptr(const Ptr<U>& other)
  noexcept : Handle(std::shared_ptr<void>(other.shared(), plain(other.get()))) {}

  T* operator->() const { return checked(); }
  T& operator*() const { return *checked(); }
  T* get() const noexcept { return static_cast<T*>(address()); }
  operator std::shared_ptr<T>() const noexcept { return {shared(), get()}; }
  void reset() noexcept { *this = nullptr; }

 private:
  static void* plain(T* record) noexcept { return const_cast<std::remove_const_t<T>*>(record); }
  T* checked() const {
    if (!*this) [[unlikely]]
      throwNullRef(typeid(T).name());
    return get();
  }
};

// A new row: make<WeaponInstance>({.UID = 7, .LV = 1}).
template <class T>
Ptr<T> make(T value = {}) {
  static_assert(alignof(T) <= alignof(std::max_align_t));
  return Ptr<T>(Handle(
      sizeof(T), &value,
      [](void* record, void* source) { new (record) T(std::move(*static_cast<T*>(source))); },
      [](void* record) { static_cast<T*>(record)->~T(); }));
}

// A row of its own with the same values; what the row points to stays shared.
template <class T>
Ptr<T> copyOf(const Ptr<T>& row) {
  return make<T>(*row);
}

}  // namespace engine

template <class T>
struct std::hash<engine::Ptr<T>> {
  size_t operator()(const engine::Ptr<T>& ptr) const noexcept { return std::hash<void*>()(ptr.address()); }
};
