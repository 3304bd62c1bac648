// How a push of the server is folded into the rows that the store already holds.
//
// A push names changed rows and ids that went away; none of these operations saves anything, raises an event
// or says whether something changed. Each costs as much as the two lists are long, not their product.
#pragma once

#include "data/store/KeyTable.h"
#include "data/store/Live.h"
#include "engine/core/OrderedMap.h"

#include <functional>
#include <vector>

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
    Counts<int64_t> deleted(deletedList.size());
    for (int64_t id : deletedList) ++deleted[id].due;
    replace(oldList, newList, deleted, [&](const T& row) -> int64_t { return std::invoke(IDGetter, row); });
  }

  // The same for rows that several fields identify together; `IDGetter` gives them as a tuple. What went away
  // is named by whole rows.
  template <class T, class KeyOf>
  static void UpdateSomeList_OBJ_Del(engine::List<T>& oldList, const engine::List<T>& newList,
                                     const engine::List<T>& deletedList, KeyOf IDGetter) {
    Counts<std::invoke_result_t<KeyOf, const T&>> deleted(deletedList.size());
    for (const auto& row : deletedList) ++deleted[IDGetter(*row)].due;
    replace(oldList, newList, deleted, IDGetter);
  }

  // The same for rows that are kept by their key.
  template <class K, class T, class Keys, class KeyOf>
  static void UpdateSomeDictionary(engine::OrderedMap<K, engine::Ptr<T>>& oldList,
                                   const engine::List<T>& newList, const Keys& deletedList, KeyOf IDGetter) {
    for (const auto& key : deletedList) oldList.erase(key);
    for (const auto& row : newList) oldList.set(std::invoke(IDGetter, *row), row);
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

 private:
  struct Count {
    int due = 0;        // rows with this key that have yet to go, from the front
    bool held = false;  // one was held before the push
  };
  template <class Key>
  using Counts = KeyTable<Key, Count>;

  template <class T, class Key, class KeyOf>
  static void dropDue(engine::List<T>& list, Counts<Key>& counts, KeyOf keyOf) {
    erase_if(list, [&](const auto& row) {
      Count* count = counts.find(keyOf(*row));
      if (!count) return false;
      count->held = true;
      return count->due > 0 && count->due-- > 0;
    });
  }

  // Each new row sends the first row with its key away, be that a held one or, when there is none, an earlier
  // new one.
  template <class T, class Key, class KeyOf>
  static void replace(engine::List<T>& list, const engine::List<T>& newList, Counts<Key>& deleted,
                      KeyOf keyOf) {
    if (deleted.size() > 0) dropDue(list, deleted, keyOf);
    if (newList.empty()) return;
    Counts<Key> pushed(newList.size());
    for (const auto& row : newList) ++pushed[keyOf(*row)].due;
    dropDue(list, pushed, keyOf);
    for (const auto& row : newList) {
      Count& count = pushed[keyOf(*row)];
      // Without a held row the last of the new ones with this key stays.
      if (count.due > !count.held)
        --count.due;
      else
        list.push_back(row);
    }
  }
};
