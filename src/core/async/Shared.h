// Handles to continuations.
//
// A continuation and what it makes for itself (its next link, an inner continuation, a listener) are one
// family. A handle to any member keeps all of them, and among themselves plain pointers do: so a loop or a
// router, whose parts all know each other, still ends with its last handle. Counts belong to the main thread.
#pragma once

#include "engine/core/NullRef.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <typeinfo>
#include <utility>

class FamilyMember {
 public:
  FamilyMember(const FamilyMember&) = delete;
  FamilyMember& operator=(const FamilyMember&) = delete;
  virtual ~FamilyMember() = default;

 protected:
  // Made by another member, which owns it; without one it is the head of a family of its own.
  explicit FamilyMember(FamilyMember* maker = nullptr) : head_(maker ? maker->head_ : this) {}

  uint32_t handles() const { return head_->holders_; }  // to the whole family

 private:
  template <class>
  friend class Shared;
  void end() {
    holders_ = 1;  // and during the destruction
    delete this;
  }

  FamilyMember* head_;
  // Of the whole family, kept by its head. It starts with the handle that `make` returns, so that handles may
  // come and go during the construction.
  uint32_t holders_ = 1;
};

template <class T>
class Shared {
 public:
  // The only way to make the head of a family.
  template <class... Args>
  static Shared make(Args&&... args) {
    Shared made;
    made.member_ = new T(std::forward<Args>(args)...);
    return made;
  }

  Shared() = default;
  Shared(std::nullptr_t) {}
  Shared(T* member) : member_(member) {
    if (member_) ++member_->head_->holders_;
  }
  Shared(const Shared& other) : Shared(other.member_) {}
  Shared(Shared&& other) noexcept : member_(std::exchange(other.member_, nullptr)) {}
  template <class U>
  requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Shared(const Shared<U>& other)
      : Shared(other.get()) {}
  ~Shared() {
    if (!member_) return;
    FamilyMember* head = member_->head_;
    if (--head->holders_ == 0) head->end();
  }
  Shared& operator=(Shared other) noexcept {
    std::swap(member_, other.member_);
    return *this;
  }

  T* get() const { return member_; }
  explicit operator bool() const { return member_ != nullptr; }
  T* operator->() const {
    if (!member_) engine::throwNullRef(typeid(T).name());
    return member_;
  }
  T& operator*() const { return *operator->(); }

  template <class U>
  friend bool operator==(const Shared& a, const Shared<U>& b) {
    return a.get() == b.get();
  }
  friend bool operator==(const Shared& a, std::nullptr_t) { return !a.member_; }

 private:
  T* member_ = nullptr;
};
