// What a list shows: a copy of any sequence. Its entries reach the callbacks as the type that these ask for.
#pragma once

#include "core/async/payload.h"

#include <functional>
#include <iterator>
#include <memory>
#include <vector>

class ListData {
 public:
  ListData() = default;
  template <class Sequence>
  requires(!std::is_same_v<std::decay_t<Sequence>, ListData>) ListData(const Sequence& entries) {
    using Entry = std::decay_t<decltype(*std::begin(entries))>;
    const auto held = std::make_shared<std::vector<Entry>>(std::begin(entries), std::end(entries));
    size_ = held->size();
    at_ = [held](size_t index) { return Payload((*held)[index]).value; };
  }
  // One entry that is nothing, for lists that say so in a row.
  static ListData nothing() {
    ListData made;
    made.size_ = 1;
    return made;
  }

  int size() const { return static_cast<int>(size_); }
  bool empty() const { return size_ == 0; }
  std::any operator[](int index) const { return at_ ? at_(static_cast<size_t>(index)) : std::any(); }

 private:
  size_t size_ = 0;
  std::function<std::any(size_t)> at_;
};
