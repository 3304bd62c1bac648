// An event: handlers run in the order in which they were added.
//
// A handler belongs to an owner and is skipped once the owner is gone, so nobody has to unsubscribe in a
// hurry. Raising walks a snapshot: handlers may add and remove handlers. The same handler may stand twice;
// removing it takes the newest one. Handlers added as (object, member function) or as a plain function are
// removed the same way; those added as a lambda go with `removeAll`.
#pragma once

#include "engine/core/Ref.h"

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

template <class... Args>
class Event {
 public:
  template <class Owner, class R, class C, class... P>
  requires std::derived_from<Owner, C>
  void add(Owner* owner, R (C::*handler)(P...)) {
    append({owner, owner, identity(handler), [owner, handler](Args... args) { (owner->*handler)(args...); }});
  }
  template <class F>
  requires(std::invocable<F, Args...> && !std::is_member_pointer_v<F>) void add(Tracked* owner, F handler) {
    append({owner, owner, {}, std::move(handler)});
  }
  void add(void (*handler)(Args...)) { append({nullptr, nullptr, identity(handler), handler}); }

  template <class Owner, class R, class C, class... P>
  void remove(Owner* owner, R (C::*handler)(P...)) {
    removeOne(owner, identity(handler));
  }
  void remove(void (*handler)(Args...)) { removeOne(nullptr, identity(handler)); }
  template <class Owner, class R, class C, class... P>
  bool contains(const Owner* owner, R (C::*handler)(P...)) const {
    if (handlers_)
      for (const Handler& held : *handlers_)
        if (held.object == owner && held.owner && held.identity == identity(handler)) return true;
    return false;
  }
  void removeAll(const Tracked* owner) {
    change([&](Handlers& list) { std::erase_if(list, [&](const Handler& h) { return h.object == owner; }); });
  }
  void clear() { handlers_.reset(); }

  void raise(Args... args) const {
    auto snapshot = handlers_;
    if (!snapshot) return;
    for (const Handler& handler : *snapshot)
      if (!handler.object || handler.owner) handler.call(args...);
  }
  void operator()(Args... args) const { raise(args...); }

  bool empty() const { return size() == 0; }
  size_t size() const {
    size_t living = 0;
    if (handlers_)
      for (const Handler& handler : *handlers_) living += !handler.object || handler.owner;
    return living;
  }

 private:
  using Identity = std::array<char, 2 * sizeof(void*)>;
  struct Handler {
    Ref<Tracked> owner;
    const Tracked* object;  // null for plain functions, which live for ever
    Identity identity;
    std::function<void(Args...)> call;
  };
  using Handlers = std::vector<Handler>;

  template <class F>
  static Identity identity(F function) {
    static_assert(sizeof function <= sizeof(Identity));
    Identity id{};
    std::memcpy(id.data(), &function, sizeof function);
    return id;
  }
  void append(Handler handler) {
    change([&](Handlers& list) {
      // Those of owners that are gone make room before the list grows.
      if (list.size() == list.capacity())
        std::erase_if(list, [](const Handler& h) { return h.object && !h.owner; });
      list.push_back(std::move(handler));
    });
  }
  void removeOne(const Tracked* owner, const Identity& id) {
    change([&](Handlers& list) {
      for (size_t i = list.size(); i-- > 0;)
        if (list[i].object == owner && list[i].identity == id) {
          list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
          return;
        }
    });
  }
  // A list that is being raised stays as it is; the change is made on a copy.
  template <class F>
  void change(F edit) {
    if (!handlers_)
      handlers_ = std::make_shared<Handlers>();
    else if (handlers_.use_count() > 1)
      handlers_ = std::make_shared<Handlers>(*handlers_);
    edit(*handlers_);
  }

  std::shared_ptr<Handlers> handlers_;
};

}  // namespace engine
