// What travels along a chain of continuations: any value, or nothing. A callback says by the type of its
// parameter what it expects:
//
//   - a value is given to a parameter of exactly its own type: a 32-bit number is no 64-bit one; only an
//     enumeration also takes the number behind it;
//   - a scene object or component is given to a Ref of any class that it is of;
//   - "nothing" becomes an empty text, record, list, map or scene object, and fails for a flag or a number;
//   - `std::any` takes whatever comes, and a callback without a parameter does not care.
#pragma once

#include "engine/core/Ref.h"
#include "engine/fields/Text.h"

#include <any>
#include <cstddef>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <typeinfo>
#include <utility>

// A Ref to whatever.
template <class T>
concept SceneHandle = requires(const T& handle) {
  []<class U>(const engine::Ref<U>&) {}(handle);
};

// A value on its way in. Texts of all kinds travel as std::string, scene objects as Ref<Tracked>; null is
// "nothing".
class Payload {
 public:
  std::any value;

  Payload() = default;
  template <class T>
  requires(!std::is_same_v<std::decay_t<T>, Payload>) Payload(T&& value)
      : value(box<std::decay_t<T>>(std::forward<T>(value))) {}

 private:
  template <class V, class T>
  static std::any box(T&& value) {
    if constexpr (std::is_null_pointer_v<V>)
      return {};
    else if constexpr (std::is_same_v<V, engine::Text>)
      return value.isNull() ? std::any() : std::any(std::string(std::forward<T>(value)));
    else if constexpr (std::is_convertible_v<V, std::string_view> && !std::is_same_v<V, std::string>)
      return std::string(std::string_view(value));
    else if constexpr (SceneHandle<V> || std::is_convertible_v<V, engine::Tracked*>)
      return value ? std::any(engine::Ref<engine::Tracked>(value)) : std::any();
    else
      return std::forward<T>(value);
  }
};

[[noreturn]] void throwWrongPayload(const std::type_info& expected, const std::type_info& got);

// Takes the value out of `payload`.
template <class T>
T payloadAs(std::any& payload) {
  if constexpr (std::is_same_v<T, std::any>) {
    return std::move(payload);
  } else if constexpr (std::is_same_v<T, engine::Text>) {
    return payload.has_value() ? engine::Text(payloadAs<std::string>(payload)) : engine::Text();
  } else if constexpr (SceneHandle<T>) {
    auto* held = std::any_cast<engine::Ref<engine::Tracked>>(&payload);
    if (held ? !*held : !payload.has_value()) return nullptr;  // it may have been destroyed on the way
    using Asked = decltype(std::declval<T>().get());
    if (auto* object = held ? dynamic_cast<Asked>(held->get()) : nullptr) return object;
    throwWrongPayload(typeid(T), payload.type());
  } else {
    if (T* value = std::any_cast<T>(&payload)) return std::move(*value);
    if constexpr (std::is_enum_v<T>) {
      if (auto* number = std::any_cast<std::underlying_type_t<T>>(&payload)) return static_cast<T>(*number);
    }
    if constexpr (!std::is_arithmetic_v<T> && !std::is_enum_v<T>) {
      if (!payload.has_value()) return T{};
    }
    throwWrongPayload(typeid(T), payload.type());
  }
}

// The types of a callback's parameters, without references: `ParametersOf<F>::At<0>`.
template <class... P>
struct Parameters {
  static constexpr size_t count = sizeof...(P);
  template <size_t index>
  using At = std::decay_t<std::tuple_element_t<index, std::tuple<P...>>>;
};
template <class F>
struct ParametersOf {};  // no function
template <class F>
requires requires { &F::operator(); }
struct ParametersOf<F> : ParametersOf<decltype(&F::operator())> {};
template <class R, class... P>
struct ParametersOf<R (*)(P...)> : Parameters<P...> {};
template <class R, class C, class... P>
struct ParametersOf<R (C::*)(P...)> : Parameters<P...> {};
template <class R, class C, class... P>
struct ParametersOf<R (C::*)(P...) const> : Parameters<P...> {};

// Calls `callback` with the payload as its parameter asks for it.
template <class F>
decltype(auto) callWithPayload(F& callback, std::any& payload) {
  using Asked = ParametersOf<F>;
  if constexpr (Asked::count == 0)
    return callback();
  else
    return callback(payloadAs<typename Asked::template At<0>>(payload));
}
