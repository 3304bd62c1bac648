// How a push of the server is folded into the rows that the store already holds.
//
// A push names changed rows and ids that went away; none of these operations saves anything, raises an event
// or says whether something changed. Each costs as much as the two lists are long, not their product.
#pragma once

#include "data/store/Live.h"
#include "engine/core/OrderedMap.h"

#include <functional>
#include <tuple>
#include <unordered_map>

class DataCommon {
 public:
  template <class T>
  static Rows<T> getNonNullList(const Rows<T>& list) {
    return list ? list : Rows<T>();
  }

  // Removes the first row of each deleted id, then lets each new row take the place of the first one with its
  // id, at the end of the list: the list is ordered by last update.
  template <class T, class Ids, class IdOf>
  static void UpdateSomeList(engine::List<T>& oldList, const engine::List<T>& newList, const Ids& deletedList,
                             IdOf IDGetter) {
    Counts<int64_t> deleted;
    for (int64_t id : deletedList) ++deleted[id].due;
    replace(oldList, newList, deleted, [&](const T& row) -> int64_t { return std::invoke(IDGetter, row); });
  }

  // The same for rows that several fields identify together; `IDGetter` gives them as a tuple. What went away
  // is named by whole rows.
  template <class T, class KeyOf>
  static void UpdateSomeList_OBJ_Del(engine::List<T>& oldList, const engine::List<T>& newList,
                                     const engine::List<T>& deletedList, KeyOf IDGetter) {
    Counts<std::invoke_result_t<KeyOf, const T&>> deleted;
    for (const auto& row : deletedList) ++deleted[IDGetter(*row)].due;
    replace(oldList, newList, deleted, IDGetter);
  }

  template <class Map, class Items, class Keys, class KeyOf>
  static void UpdateSomeDictionary(Map& oldList, const Items& newList, const Keys& deletedList,
                                   KeyOf IDGetter) {
    for (const auto& key : deletedList) oldList.erase(key);
    for (const auto& item : newList) oldList[std::invoke(IDGetter, item)] = item;
  }

  // Tested as bits; both may be set.
  enum VerionControledDictionary_OPTION { NORMAL = 0, IGNORE_VERSION = 1, NO_DELETE = 2 };

  // Replaces each group that the push mentions, unless a newer version of it is held (IGNORE_VERSION: even
  // then). With NO_DELETE the rows join their group, which keeps its version and its other rows.
  template <class K, class T, class Keys, class IdOf, class GroupOf>
  static void UpdateSomeVerionControledDictionary(engine::OrderedMap<K, Versioned<T>>& oldList,
                                                  const engine::List<T>& newList, const Keys& deletedList,
                                                  int64_t version, int opt, IdOf IDGetter,
                                                  GroupOf GIDGetter) {
    for (const auto& group : deletedList) oldList.erase(group);
    engine::OrderedMap<K, engine::List<T>> pushed;
    for (const auto& row : newList) pushed[std::invoke(GIDGetter, *row)].push_back(row);
    for (auto& [group, rows] : pushed) {
      Versioned<T>* held = oldList.find(group);
      if (held && !(opt & IGNORE_VERSION) && version < held->version) continue;
      if (opt & NO_DELETE) {
        if (!held) held = &(oldList[group] = {version, {}});
        UpdateSomeList(*held->rows, rows, std::vector<int64_t>(), IDGetter);
      } else {
        oldList.set(group, {version, std::make_shared<engine::List<T>>(std::move(rows))});
      }
    }
  }

  struct KeyHash {
    template <class Key>
    size_t operator()(const Key& key) const {
      return std::hash<Key>()(key);
    }
    template <class... Parts>
    size_t operator()(const std::tuple<Parts...>& key) const {
      size_t hash = 0;
      std::apply([&](const auto&... part) { ((hash = hash * 0x9E3779B97F4A7C15u + (*this)(part)), ...); },
                 key);
      return hash ^ hash >> 32;
    }
  };

 private:
  struct Count {
    int due = 0;        // rows with this key that have yet to go, from the front
    bool held = false;  // one was held before the push
  };
  template <class Key>
  using Counts = std::unordered_map<Key, Count, KeyHash>;

  template <class T, class Key, class KeyOf>
  static void dropDue(engine::List<T>& list, Counts<Key>& counts, KeyOf keyOf) {
    erase_if(list, [&](const auto& row) {
      auto found = counts.find(keyOf(*row));
      if (found == counts.end()) return false;
      found->second.held = true;
      return found->second.due > 0 && found->second.due-- > 0;
    });
  }

  // Each new row sends the first row with its key away, be that a held one or, when there is none, an earlier
  // new one.
  template <class T, class Key, class KeyOf>
  static void replace(engine::List<T>& list, const engine::List<T>& newList, Counts<Key>& deleted,
                      KeyOf keyOf) {
    if (!deleted.empty()) dropDue(list, deleted, keyOf);
    if (newList.empty()) return;
    Counts<Key> pushed;
    for (const auto& row : newList) ++pushed[keyOf(*row)].due;
    dropDue(list, pushed, keyOf);
    for (auto& [key, count] : pushed) count.due -= !count.held;
    for (const auto& row : newList) {
      int& due = pushed.at(keyOf(*row)).due;
      if (due > 0)
        --due;
      else
        list.push_back(row);
    }
  }
};
