// The named orders of a small list, of which one is current: a button goes on to the next.
#pragma once

#include "core/texts/Localize.h"

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

template <class T>
class SortManager {
 public:
  struct Sorter {
    std::string idxName, displayName;                       // the text's key
    std::function<int32_t(const T& x, const T& y)> sortFn;  // negative: x first
  };

  void addSorter(Sorter fs) { sortingMethodNames.push_back(std::move(fs)); }
  const Sorter* getNowSorter() const {
    return current < sortingMethodNames.size() ? &sortingMethodNames[current] : nullptr;
  }

  // By its label; an unknown one selects the first.
  void setSelectedByDisplayName(const std::string& disName) {
    const auto found = std::ranges::find_if(sortingMethodNames, [&](const Sorter& sorter) {
      return Localize::Get(sorter.displayName) == disName;
    });
    current = found == sortingMethodNames.end() ? 0 : static_cast<size_t>(found - sortingMethodNames.begin());
  }
  void MoveToNextSort() { current = current + 1 < sortingMethodNames.size() ? current + 1 : 0; }

 private:
  std::vector<Sorter> sortingMethodNames;
  size_t current = static_cast<size_t>(-1);  // none yet
};
