// A hash table for the keys of one push. It lies in one piece, since its owner knows how many keys there can
// be: one that allocates for each key costs as much as decoding the rows.
#pragma once

#include <bit>
#include <cstdint>
#include <functional>
#include <tuple>
#include <vector>

struct KeyHash {
  template <class Key>
  size_t operator()(const Key& key) const {
    return std::hash<Key>()(key);
  }
  template <class... Parts>
  size_t operator()(const std::tuple<Parts...>& key) const {
    size_t hash = 0;
    std::apply([&](const auto&... part) { ((hash = hash * 31 + (*this)(part)), ...); }, key);
    return hash;
  }
};

template <class Key, class Value>
class KeyTable {
 public:
  explicit KeyTable(size_t mostKeys) : slots_(std::bit_ceil(2 * mostKeys + 1)) {}

  size_t size() const { return size_; }
  Value& operator[](const Key& key) {  // adds the key when it is new
    Slot& slot = place(key);
    if (!slot.isUsed) {
      slot.key = key;
      slot.isUsed = true;
      ++size_;
    }
    return slot.value;
  }
  Value* find(const Key& key) {  // null when there is no such key
    Slot& slot = place(key);
    return slot.isUsed ? &slot.value : nullptr;
  }

 private:
  struct Slot {
    Key key{};
    Value value{};
    bool isUsed = false;
  };
  Slot& place(const Key& key) {
    const size_t mask = slots_.size() - 1;
    size_t at = KeyHash()(key) * 0x9E3779B97F4A7C15u >> 32 & mask;
    while (slots_[at].isUsed && !(slots_[at].key == key)) at = (at + 1) & mask;
    return slots_[at];
  }

  std::vector<Slot> slots_;
  size_t size_ = 0;
};
