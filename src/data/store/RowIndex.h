// Finds the first row with a key in a list that a merge is changing, without a search.
//
// Replaced and added rows are seen at once. Removed ones leave a gap that closes when the index goes, so
// nobody else may look at the list in between. Should a listener change the list meanwhile, the index is made
// anew.
#pragma once

#include "engine/fields/List.h"
#include "engine/fields/Ptr.h"

#include <unordered_map>
#include <vector>

template <class T, class Key>
class RowIndex {
 public:
  RowIndex(engine::List<T>& rows, Key T::*key) : rows_(rows), key_(key) { build(); }
  ~RowIndex() {
    if (gaps_) erase(rows_, nullptr);
  }
  RowIndex(const RowIndex&) = delete;
  RowIndex& operator=(const RowIndex&) = delete;

  engine::Ptr<T>* find(const Key& key) {  // null when there is none
    if (next_.size() != rows_.size()) build();
    auto first = first_.find(key);
    return first == first_.end() ? nullptr : &rows_[first->second];
  }
  void add(engine::Ptr<T> row) {  // one that was not found
    first_.emplace((*row).*key_, rows_.size());
    next_.push_back(none);
    rows_.push_back(std::move(row));
  }
  void remove(const Key& key) {
    auto first = first_.find(key);
    size_t at = first->second;
    rows_[at] = nullptr;
    gaps_ = true;
    if (next_[at] == none)
      first_.erase(first);
    else
      first->second = next_[at];
  }

 private:
  static constexpr size_t none = SIZE_MAX;

  void build() {
    first_.clear();
    next_.assign(rows_.size(), none);
    for (size_t i = rows_.size(); i-- > 0;) {
      auto [first, isNew] = first_.emplace((*rows_[i]).*key_, i);
      if (!isNew) next_[i] = std::exchange(first->second, i);
    }
  }

  engine::List<T>& rows_;
  Key T::*key_;
  std::unordered_map<Key, size_t> first_;
  std::vector<size_t> next_;  // the next row with the same key
  bool gaps_ = false;
};
