// A map that lists its entries in the order in which their keys came, as screens show them.
//
// Setting a known key keeps its place; removing it gives the place up. Looking up, adding and removing take
// the same time however large the map is, and other entries stay where they are in memory.
#pragma once

#include <functional>
#include <list>
#include <stdexcept>
#include <unordered_map>
#include <utility>

namespace engine {

template <class K, class V, class Hash = std::hash<K>>
class OrderedMap {
 public:
  using Entry = std::pair<const K, V>;
  using iterator = typename std::list<Entry>::iterator;
  using const_iterator = typename std::list<Entry>::const_iterator;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) set(entry.first, entry.second);
  }
  OrderedMap(const OrderedMap& other) {
    for (const Entry& entry : other) set(entry.first, entry.second);
  }
  OrderedMap(OrderedMap&&) = default;
  OrderedMap& operator=(OrderedMap other) {
    entries_.swap(other.entries_);
    places_.swap(other.places_);
    return *this;
  }

  size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  iterator begin() { return entries_.begin(); }
  iterator end() { return entries_.end(); }
  const_iterator begin() const { return entries_.begin(); }
  const_iterator end() const { return entries_.end(); }

  bool contains(const K& key) const { return places_.count(key) != 0; }
  V* find(const K& key) {  // null when there is no such key
    auto place = places_.find(key);
    return place == places_.end() ? nullptr : &place->second->second;
  }
  const V* find(const K& key) const { return const_cast<OrderedMap*>(this)->find(key); }
  V& at(const K& key) {
    if (V* value = find(key)) return *value;
    throw std::out_of_range("no such key in the map");
  }
  const V& at(const K& key) const { return const_cast<OrderedMap*>(this)->at(key); }

  V& operator[](const K& key) {  // adds the key when it is new
    if (V* value = find(key)) return *value;
    return add(key, V());
  }
  void set(const K& key, V value) {
    if (V* held = find(key))
      *held = std::move(value);
    else
      add(key, std::move(value));
  }
  bool erase(const K& key) {
    auto place = places_.find(key);
    if (place == places_.end()) return false;
    entries_.erase(place->second);
    places_.erase(place);
    return true;
  }
  void clear() {
    places_.clear();
    entries_.clear();
  }

 private:
  V& add(const K& key, V value) {
    auto place = entries_.emplace(entries_.end(), key, std::move(value));
    places_.emplace(key, place);
    return place->second;
  }

  std::list<Entry> entries_;
  std::unordered_map<K, iterator, Hash> places_;
};

}  // namespace engine
