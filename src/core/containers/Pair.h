// Two values that travel together. Pairs are equal when their values are; a Ptr<Pair> too compares by what it
// points to.
#pragma once

#include "core/containers/Value.h"
#include "wire/record.h"

#include <compare>
#include <cstddef>
#include <functional>
#include <type_traits>

template <class T1, class T2>
struct Pair {
  T1 Key{};
  T2 Value{};

  friend bool operator==(const Pair& a, const Pair& b) {
    return same(a.Key, b.Key) && same(a.Value, b.Value);
  }
  friend bool operator==(const Ptr<Pair>& a, const Ptr<Pair>& b) {
    return a.get() == b.get() || (a && b && *a == *b);
  }
  // Negative, 0 or positive. The keys decide; members without an order of their own, such as records, tie.
  int32_t CompareTo(const Pair& other) const {
    const int32_t byKey = compare(Key, other.Key);
    return byKey != 0 ? byKey : compare(Value, other.Value);
  }
  int32_t GetHashCode() const { return static_cast<int32_t>(hash(Key) ^ hash(Value)); }

 private:
  template <class T>
  static bool same(const T& a, const T& b) {
    if constexpr (std::is_floating_point_v<T>)
      return a == b || (a != a && b != b);  // two that are not a number are equal
    else if constexpr (std::is_same_v<T, engine::Text>)
      return a == b && a.isNull() == b.isNull();  // an absent text is no empty one
    else
      return a == b;
  }
  template <class T>
  static int32_t compare(const T& a, const T& b) {
    if constexpr (requires { a.CompareTo(b); })
      return a.CompareTo(b);
    else if constexpr (requires { a.get(); })  // an absent one comes first
      return a && b ? compare(*a, *b) : bool(a) - bool(b);
    else if constexpr (std::is_enum_v<T>)
      return compare(static_cast<int64_t>(a), static_cast<int64_t>(b));
    else if constexpr (std::is_constructible_v<::Value, const T&>)
      return ::Value(a).compare(b);
    else if constexpr (requires { a.begin() == a.end(); })
      return compareLists(a, b);
    else if constexpr (std::three_way_comparable<T>)  // dates
      return (a > b) - (a < b);
    else
      return 0;
  }
  template <class T>
  static int32_t compareLists(const T& a, const T& b) {  // the shorter one comes first
    if (a.size() != b.size()) return a.size() < b.size() ? -1 : 1;
    for (auto x = a.begin(), y = b.begin(); x != a.end(); ++x, ++y)
      if (const int32_t difference = compare(*x, *y)) return difference;
    return 0;
  }
  template <class T>
  static size_t hash(const T& member) {
    if constexpr (std::is_floating_point_v<T>)
      if (member != member) return 1;
    return std::hash<T>()(member);
  }
};

template <class T1, class T2>
struct std::hash<Pair<T1, T2>> {
  size_t operator()(const Pair<T1, T2>& pair) const { return static_cast<size_t>(pair.GetHashCode()); }
};
