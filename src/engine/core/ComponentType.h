// What the engine knows of a component class: how to make one, which frame steps it takes part in, and the
// members that templates, clips and clones reach by name.
//
// A class lists those members once, in its .cpp file:
//
//   COMPONENT(LoginPanel, title, nameInput, retries, OnClose)
//
// Data members are settings: a template gives them values, a clone copies them. Member functions are
// operations: a template's click list, an animation clip or `Object::send` calls them by name. A `Ref` to a
// component or object that the template does not name binds to the nearest child that has the member's name,
// searched level by level; a `Maybe` stays null. Members of base classes come along.
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Setting.h"
#include "engine/fields/each.h"

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

namespace engine {

struct Member {
  std::string_view name;

  // Settings.
  void (*read)(Component&, const Json&, const Binder&) = nullptr;
  void (*copy)(const Component& from, Component& to, const Remap&) = nullptr;
  // References that bind to a child by name.
  const ComponentType& (*target)() = nullptr;  // null for a reference to an object
  bool (*isNull)(const Component&) = nullptr;
  void (*bind)(Component&, Object&) = nullptr;
  // Operations.
  void (*call)(Component&, const Json& argument) = nullptr;
};

class ComponentType {
 public:
  std::string name;
  std::unique_ptr<Component> (*make)() = nullptr;  // null for an abstract class
  bool (*is)(const Component&) = nullptr;
  bool takes[3] = {};  // indexed by Step
  int order[3] = {};   // lower ones first
  bool hearsMoves = false;

  template <class T>
  static const ComponentType& of();
  static const ComponentType* named(std::string_view name);  // null when no class has that name

  // Its own members and those of its bases.
  const std::vector<const Member*>& members(const Component& example) const;
  const Member* member(const Component& example, std::string_view name) const;

  static bool list(ComponentType& type, const char* name, std::vector<Member> members);

 private:
  std::vector<Member> own_;
  mutable std::vector<const Member*> all_;
  mutable bool gathered_ = false;
};

// A class may say `static constexpr int stepOrder = -10;` (also `fixedOrder`, `lateOrder`).
template <class T>
ComponentType& componentType() {
  static ComponentType type = [] {
    ComponentType made;
    made.name = typeNameOf(typeid(T));
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
      made.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
    made.is = [](const Component& c) { return dynamic_cast<const T*>(&c) != nullptr; };
    made.takes[0] = !std::is_same_v<decltype(&T::onFixedStep), void (Component::*)()>;
    made.takes[1] = !std::is_same_v<decltype(&T::onStep), void (Component::*)()>;
    made.takes[2] = !std::is_same_v<decltype(&T::onLateStep), void (Component::*)()>;
    made.hearsMoves = !std::is_same_v<decltype(&T::onMoved), void (Component::*)()>;
    if constexpr (requires { T::fixedOrder; }) made.order[0] = T::fixedOrder;
    if constexpr (requires { T::stepOrder; }) made.order[1] = T::stepOrder;
    if constexpr (requires { T::lateOrder; }) made.order[2] = T::lateOrder;
    return made;
  }();
  return type;
}

template <class T>
const ComponentType& ComponentType::of() {
  return componentType<T>();
}

namespace detail {

template <class>
struct MemberPointer;
template <class V, class C>
struct MemberPointer<V C::*> {
  using Value = V;
  using Class = C;
};

template <class T>
struct RefTarget {
  using Type = void;
};
template <class T>
struct RefTarget<Ref<T>> {
  using Type = T;
};

template <auto pointer, class C, class... P>
void callOperation(Component& component, const Json& argument, void (C::*)(P...)) {
  auto& self = dynamic_cast<C&>(component);
  if constexpr (sizeof...(P) == 0) {
    (self.*pointer)();
  } else {
    static_assert(sizeof...(P) == 1, "an operation called by name takes one argument at most");
    std::tuple<std::decay_t<P>...> value{};
    Setting<std::decay_t<P>...>::read(std::get<0>(value), argument, Binder(component.object()));
    (self.*pointer)(std::get<0>(value));
  }
}

template <auto pointer>
Member member(std::string_view name) {
  using Pointer = decltype(pointer);
  Member made;
  made.name = name;
  if constexpr (std::is_member_function_pointer_v<Pointer>) {
    made.call = [](Component& c, const Json& argument) { callOperation<pointer>(c, argument, pointer); };
  } else {
    using Class = typename MemberPointer<Pointer>::Class;
    using Value = typename MemberPointer<Pointer>::Value;
    made.read = [](Component& c, const Json& json, const Binder& binder) {
      Setting<Value>::read(dynamic_cast<Class&>(c).*pointer, json, binder);
    };
    made.copy = [](const Component& from, Component& to, const Remap& remap) {
      auto& copy = dynamic_cast<Class&>(to).*pointer;
      copy = dynamic_cast<const Class&>(from).*pointer;
      Setting<Value>::repoint(copy, remap);
    };
    using Target = typename RefTarget<Value>::Type;
    if constexpr (!std::is_void_v<Target>) {
      made.isNull = [](const Component& c) { return !(dynamic_cast<const Class&>(c).*pointer); };
      made.bind = [](Component& c, Object& found) {
        dynamic_cast<Class&>(c).*pointer = Setting<Value>::from(found);
      };
      if constexpr (std::is_base_of_v<Component, Target>) made.target = &ComponentType::of<Target>;
    }
  }
  return made;
}

}  // namespace detail

#define COMPONENT_MEMBER(T, number, x) ::engine::detail::member<&T::x>(#x),
#define COMPONENT_JOIN_(a, b) a##b
#define COMPONENT_JOIN(a, b) COMPONENT_JOIN_(a, b)
#define COMPONENT(T, ...)                                                            \
  [[maybe_unused]] static const bool COMPONENT_JOIN(listedComponent_, __COUNTER__) = \
      ::engine::ComponentType::list(::engine::componentType<T>(), #T,                \
                                    {FIELDS_EACH(COMPONENT_MEMBER, T, __VA_ARGS__)});

}  // namespace engine
