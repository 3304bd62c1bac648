// An event: handlers run in the order in which they were added.
//
// A handler belongs to an owner and is skipped once the owner is gone, so nobody has to unsubscribe in a
// hurry. Raising walks a snapshot: handlers may add and remove handlers. The same handler may stand twice;
// removing it takes the newest one. Handlers added as (object, member function) or as a plain function are
// removed the same way; those added as a lambda go with `removeAll`.
#pragma once

#include "engine/core/Ref.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

// What events have in common whatever they tell: compiled once, as there are some hundred kinds.
class Handlers {
 public:
  bool empty() const { return size() == 0; }
  size_t size() const;  // without those whose owners are gone
  void removeAll(const Tracked* owner);
  void clear() { list_.reset(); }

 protected:
  using Identity = std::array<char, 2 * sizeof(void*)>;
  struct Handler {
    Ref<Tracked> owner;
    const Tracked* object;  // null for plain functions, which live for ever
    Identity identity;
    std::shared_ptr<const void> call;  // the event knows its type

    bool isHeard() const { return !object || owner; }
  };
  using List = std::vector<Handler>;

  template <class F>
  static Identity identity(F function) {
    static_assert(sizeof function <= sizeof(Identity));
    Identity id{};
    std::memcpy(id.data(), &function, sizeof function);
    return id;
  }
  void append(Tracked* owner, const Identity& identity, std::shared_ptr<const void> call);
  void removeOne(const Tracked* owner, const Identity& identity);
  bool holds(const Tracked* owner, const Identity& identity) const;

  std::shared_ptr<List> list_;

 private:
  List& changing();  // a list that is being raised stays as it is; the change is made on a copy
};

template <class... Args>
class Event : public Handlers {
 public:
  template <class Owner, class R, class C, class... P>
  requires std::derived_from<Owner, C>
  void add(Owner* owner, R (C::*handler)(P...)) {
    append(owner, identity(handler), packed([owner, handler](Args... args) { (owner->*handler)(args...); }));
  }
  template <class F>
  requires(std::invocable<F, Args...> && !std::is_member_pointer_v<F>) void add(Tracked* owner, F handler) {
    append(owner, {}, packed(std::move(handler)));
  }
  void add(void (*handler)(Args...)) { append(nullptr, identity(handler), packed(handler)); }

  template <class Owner, class R, class C, class... P>
  void remove(Owner* owner, R (C::*handler)(P...)) {
    removeOne(owner, identity(handler));
  }
  void remove(void (*handler)(Args...)) { removeOne(nullptr, identity(handler)); }
  template <class Owner, class R, class C, class... P>
  bool contains(const Owner* owner, R (C::*handler)(P...)) const {
    return holds(owner, identity(handler));
  }

  void raise(Args... args) const {
    const auto snapshot = list_;
    if (!snapshot) return;
    for (const Handler& handler : *snapshot)
      if (handler.isHeard()) (*static_cast<const Call*>(handler.call.get()))(args...);
  }
  void operator()(Args... args) const { raise(args...); }

 private:
  using Call = std::function<void(Args...)>;
  static std::shared_ptr<const void> packed(Call call) { return std::make_shared<Call>(std::move(call)); }
};

}  // namespace engine
