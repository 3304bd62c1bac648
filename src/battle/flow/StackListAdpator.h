// A list from which entries are only taken off the show.
//
// Whoever reads it sees the visible entries alone, and every index counts those; what was removed keeps its
// place, so that a whole turn's order stays at hand.
#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

template <class T>
class StackListAdpator {
 public:
  int32_t Count() const {
    return static_cast<int32_t>(std::count_if(entries.begin(), entries.end(), isVisible));
  }
  T operator[](int32_t key) const {  // an empty one when there is no such entry
    const size_t at = place(key);
    return at < entries.size() ? entries[at].item : T();
  }
  void Set(int32_t key, T item) {
    if (const size_t at = place(key); at < entries.size()) entries[at].item = std::move(item);
  }
  template <class Predicate>
  int32_t FindIndex(Predicate matches) const {  // -1 when there is none
    int32_t index = 0;
    for (const Entry& entry : entries) {
      if (entry.removed) continue;
      if (matches(entry.item)) return index;
      ++index;
    }
    return -1;
  }
  std::vector<T> visible() const {  // a snapshot
    std::vector<T> items;
    for (const Entry& entry : entries)
      if (!entry.removed) items.push_back(entry.item);
    return items;
  }

  template <class Items>
  void AddRange(const Items& items) {
    for (const T& item : items) entries.push_back({item});
  }
  void Insert(int32_t idx, T item) {  // before the visible entry; at the end when there is none
    entries.insert(entries.begin() + static_cast<std::ptrdiff_t>(place(idx)), {std::move(item)});
  }
  void RemoveAt(int32_t idx) {
    if (const size_t at = place(idx); at < entries.size()) entries[at].removed = true;
  }
  void Remove(const T& item) {
    RemoveAt(FindIndex([&](const T& held) { return held == item; }));
  }
  template <class Predicate>
  void RemoveAll(Predicate matches) {
    for (Entry& entry : entries)
      if (!entry.removed && matches(entry.item)) entry.removed = true;
  }
  void RemoveBefore(int32_t idx) {  // the first ones of the whole list, visible or not
    for (size_t i = 0; i < entries.size() && static_cast<int32_t>(i) < idx; ++i) entries[i].removed = true;
  }
  void Clear() { RemoveBefore(static_cast<int32_t>(entries.size())); }
  void RealClear() { entries.clear(); }

  // `compare(a, b)` is negative when a comes first. Removed entries are sorted too.
  template <class Comparison>
  void Sort(Comparison compare) {
    std::stable_sort(entries.begin(), entries.end(),
                     [&](const Entry& a, const Entry& b) { return compare(a.item, b.item) < 0; });
  }
  // The list becomes these items; one that was removed before stays so.
  template <class Items>
  void ReplaceInList(const Items& items) {
    std::vector<Entry> replaced;
    for (const T& item : items) {
      auto held =
          std::find_if(entries.begin(), entries.end(), [&](const Entry& e) { return e.item == item; });
      replaced.push_back({item, held != entries.end() && held->removed});
    }
    entries = std::move(replaced);
  }

 private:
  struct Entry {
    T item;
    bool removed = false;
  };
  static bool isVisible(const Entry& entry) { return !entry.removed; }
  // Where a visible entry stands in the whole list; its end when there is none.
  size_t place(int32_t index) const {
    if (index >= 0)
      for (size_t i = 0; i < entries.size(); ++i)
        if (!entries[i].removed && index-- == 0) return i;
    return entries.size();
  }

  std::vector<Entry> entries;
};
