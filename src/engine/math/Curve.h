// A number or a colour that changes along a way from 0 to 1: straight from key to key, and still before the
// first and after the last.
//
// In a template: [[0, 0], [0.5, 1], [1, 0]] or [[0, "FF8000"], [1, "FF800000"]], in rising order.
#pragma once

#include "engine/core/Setting.h"

#include <algorithm>
#include <vector>

namespace engine {

template <class T>
class KeyedValue {
 public:
  struct Key {
    float place = 0;
    T value{};
  };
  KeyedValue() = default;
  KeyedValue(std::initializer_list<Key> keys) : keys_(keys) {}

  bool empty() const { return keys_.empty(); }
  T at(float way) const {
    using engine::mix, glm::mix;
    if (empty()) return T{};
    const auto next = std::ranges::upper_bound(keys_, way, {}, &Key::place);
    if (next == keys_.begin()) return next->value;
    const Key& before = next[-1];
    if (next == keys_.end()) return before.value;
    return mix(before.value, next->value, (way - before.place) / (next->place - before.place));
  }

 private:
  friend struct Setting<KeyedValue>;
  std::vector<Key> keys_;
};

using Curve = KeyedValue<float>;
using Gradient = KeyedValue<Color>;  // white without keys

template <class T>
struct Setting<KeyedValue<T>> {
  static void read(KeyedValue<T>& field, const Json& json, const Binder& binder) {
    field.keys_.clear();
    for (const Json& item : json.items()) {
      auto& key = field.keys_.emplace_back();
      key.place = item[size_t{0}].asFloat();
      Setting<T>::read(key.value, item[size_t{1}], binder);
    }
  }
  static void repoint(KeyedValue<T>&, const Remap&) {}
};

}  // namespace engine
