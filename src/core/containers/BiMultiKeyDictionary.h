// A relation between keys and values that answers from both sides: all values of a key, all keys of a value.
//
// As long as nothing is removed, keys, values and partners are listed in the order in which they came.
#pragma once

#include "core/containers/Pair.h"
#include "engine/core/OrderedMap.h"

#include <algorithm>
#include <vector>

template <class K, class V>
class BiMultiKeyDictionary {
  template <class From, class To>
  class Side;

 public:
  using AdpDictionaryK = Side<K, V>;
  using AdpDictionaryV = Side<V, K>;
  AdpDictionaryK forwardKeyDictionary;
  AdpDictionaryV reverseKeyDictionary;

  // These take copies, as what they are given may be part of the relation.
  void add(K key, V val) {
    forwardKeyDictionary.link(key, val);
    reverseKeyDictionary.link(val, key);
  }
  void addUniKey(K key, V val) {  // afterwards the key has no other value
    removeKey(key);
    add(key, val);
  }
  void addUniValue(K key, V val) {  // afterwards the value has no other key
    removeValue(val);
    add(key, val);
  }
  void addAll(K key, std::vector<V> vals) {
    for (const V& val : vals) add(key, val);
  }
  void addAll(std::vector<K> keys, V val) {
    for (const K& key : keys) add(key, val);
  }
  void addAll(std::vector<Pair<K, V>> KVs) {
    for (const auto& pair : KVs) add(pair.Key, pair.Value);
  }

  void remove(K key, V val) {
    forwardKeyDictionary.unlink(key, val);
    reverseKeyDictionary.unlink(val, key);
  }
  void removeKey(K key) {
    for (const V& val : forwardKeyDictionary.get(key)) remove(key, val);
  }
  void removeValue(V val) {
    for (const K& key : reverseKeyDictionary.get(val)) remove(key, val);
  }
  void Clear() {
    reverseKeyDictionary.partners.clear();
    forwardKeyDictionary.partners.clear();
  }

  std::vector<V> forwardKeyDictionaryGet(const K& key) const { return forwardKeyDictionary.get(key); }
  std::vector<K> reverseKeyDictionaryGet(const V& val) const { return reverseKeyDictionary.get(val); }
};

// What the relation looks like from one side. Walking it yields each element with its partners; whoever may
// change the relation meanwhile walks the copy that `get` returns.
template <class K, class V>
template <class From, class To>
class BiMultiKeyDictionary<K, V>::Side {
 public:
  std::vector<To> get(const From& element) const {
    const auto* found = partners.find(element);
    return found ? *found : std::vector<To>();
  }
  bool ContainsKey(const From& element) const { return partners.contains(element); }
  auto begin() const { return partners.begin(); }
  auto end() const { return partners.end(); }

 private:
  friend class BiMultiKeyDictionary;

  void link(const From& element, const To& partner) {
    auto& known = partners[element];
    if (std::ranges::find(known, partner) == known.end()) known.push_back(partner);
  }
  void unlink(const From& element, const To& partner) {
    auto* known = partners.find(element);
    if (!known) return;
    std::erase(*known, partner);
    if (known->empty()) partners.erase(element);
  }

  engine::OrderedMap<From, std::vector<To>> partners;
};
