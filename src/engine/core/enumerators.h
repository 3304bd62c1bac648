// The names of an enumeration's values, so that templates can say "sliced" in place of 1.
//
// Works for scoped enumerations whose values lie from 0 to 31.
#pragma once

#include <array>
#include <cstdint>
#include <iterator>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {
namespace detail {

// The compiler writes a value that has a name as "...::name", and any other as a cast number.
template <auto value>
constexpr std::string_view nameOfValue() {
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("value = ") + 8);
  text = text.substr(0, text.find_first_of(";]"));
  return text.starts_with('(') ? std::string_view() : text.substr(text.rfind(':') + 1);
}

template <class E, size_t... i>
constexpr std::array<std::string_view, sizeof...(i)> namesOfValues(std::index_sequence<i...>) {
  return {nameOfValue<static_cast<E>(i)>()...};
}

}  // namespace detail

template <class E>
constexpr auto enumeratorNames = detail::namesOfValues<E>(std::make_index_sequence<32>());

template <class E>
std::optional<E> enumerator(std::string_view name) {
  const auto& names = enumeratorNames<E>;
  for (size_t i = 0; i < names.size(); ++i)
    if (!name.empty() && names[i] == name) return static_cast<E>(i);
  return std::nullopt;
}
template <class E>
std::optional<E> enumerator(int64_t number) {
  const auto& names = enumeratorNames<E>;
  if (number < 0 || number >= std::ssize(names) || names[static_cast<size_t>(number)].empty())
    return std::nullopt;
  return static_cast<E>(number);
}

}  // namespace engine
