// Rows that the server sent on request, kept for a while so that a screen can show them again without asking.
//
//   friends.UpdateList(reply->fdDetailsList, &FriendDetails::acctUID);
//
// Old entries go when new rows come and when a screen cleans up before it looks; until then they are found.
#pragma once

#include "engine/core/OrderedMap.h"
#include "engine/text/deviceTime.h"

#include <functional>
#include <vector>

template <class VK, class VT>
class CachedList {
 public:
  struct Entry {
    engine::DateTime received;  // by the device's clock
    VT row;
  };
  using Dict = engine::OrderedMap<VK, Entry>;

  CachedList& SetExpireTime(double seconds) {
    CACHE_EXPIRE_TIME = seconds;
    return *this;
  }

  // `keyOf` is a field of the row or a function that takes the row.
  template <class Rows, class KeyOf>
  void UpdateList(const Rows& rows, KeyOf keyOf) {
    for (const VT& row : rows) _CachedList.set(std::invoke(keyOf, *row), {engine::utcNow(), row});
    RemoveExpiredCache();
  }
  void RemoveExpiredCache() { RemoveExpiredCache(_CachedList, CACHE_EXPIRE_TIME); }
  static void RemoveExpiredCache(Dict& entries, double seconds) {
    const engine::DateTime now = engine::utcNow();
    std::vector<VK> expired;
    for (const auto& [key, entry] : entries)
      if ((now - entry.received).totalSeconds() > seconds) expired.push_back(key);
    for (const VK& key : expired) entries.erase(key);
  }

  bool ContainsKey(const VK& key) const { return _CachedList.contains(key); }
  const Entry& operator[](const VK& key) const { return _CachedList.at(key); }  // throws when there is none
  void set(const VK& key, Entry entry) { _CachedList.set(key, std::move(entry)); }
  Dict& GetDict() { return _CachedList; }

 private:
  double CACHE_EXPIRE_TIME = 180;
  Dict _CachedList;
};
