// Two values that travel together. Pairs are equal when their values are; a Ptr<Pair> too compares by what it
// points to.
#pragma once

#include "wire/record.h"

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
  int32_t GetHashCode() const { return static_cast<int32_t>(hash(Key) ^ hash(Value)); }

 private:
  template <class T>
  static bool same(const T& a, const T& b) {
    if constexpr (std::is_floating_point_v<T>)
      return a == b || (a != a && b != b);  // two that are not a number are equal
    else
      return a == b;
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
