// Small operations on whole lists.
#pragma once

#include "engine/math/Random.h"

#include <cstddef>
#include <iterator>
#include <utility>

struct IListExtend {
  // Keeps a list that grows one entry at a time within a bound: N drops the oldest entry, -N the newest, 0 is
  // no bound. Returns whether one was dropped.
  template <class List>
  static bool BoundWithBLN(List& list, int bound) {
    const size_t most = static_cast<size_t>(bound < 0 ? -static_cast<int64_t>(bound) : bound);
    if (bound == 0 || list.size() <= most) return false;
    list.erase(bound > 0 ? list.begin() : std::prev(list.end()));
    return true;
  }

  template <class List>
  static void Shuffle(List& list) {
    auto& rng = engine::Random::presentation();  // no shuffle may disturb a battle's seeded draws
    for (size_t n = list.size(); n > 1;) {
      const auto k = static_cast<size_t>(rng.range(0, static_cast<int32_t>(n)));
      std::swap(list[k], list[--n]);
    }
  }

  // FN(entry, sum so far) gives the next sum.
  template <class List, class Sum, class F>
  static Sum SumToOneType(const List& list, Sum initVal, F FN) {
    for (const auto& entry : list) initVal = FN(entry, std::move(initVal));
    return initVal;
  }
};
