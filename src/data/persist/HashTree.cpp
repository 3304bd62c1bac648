#include "data/persist/HashTree.h"

#include "core/Debug.h"
#include "engine/crypto/digest.h"

#include <algorithm>
#include <unordered_set>

namespace {

// Joins the hashes in the order that the server uses too, and digests the whole. `keyOf` gives an item's
// text, `hashOf` its hash.
template <class Items, class KeyOf, class HashOf>
Bytes digestInOrder(Items& items, KeyOf keyOf, HashOf hashOf) {
  using Item = typename Items::value_type;
  std::vector<std::pair<uint32_t, Item>> ordered;
  ordered.reserve(items.size());
  for (Item& item : items) ordered.emplace_back(engine::crc32(keyOf(item)), std::move(item));
  std::stable_sort(ordered.begin(), ordered.end(), [&](const auto& a, const auto& b) {
    return a.first != b.first ? a.first < b.first : keyOf(a.second) < keyOf(b.second);
  });
  std::string joined;
  items.clear();
  for (auto& [sum, item] : ordered) {
    joined += hashOf(item);
    items.push_back(std::move(item));
  }
  return engine::md5(joined);
}

std::vector<std::pair<std::string, List<DSHash>>> byTable(const List<DSHash>& rows) {
  std::vector<std::pair<std::string, List<DSHash>>> groups;
  for (const Ptr<DSHash>& row : rows) {
    if (row->KeyJson.isNull() || row->FieldNameInStuff.isNull() || row->Hash.isNull()) {
      Debug::LogError("A row hash of the server is not complete: ", row->FieldNameInStuff, " ", row->KeyJson);
      continue;
    }
    auto group = std::find_if(groups.begin(), groups.end(),
                              [&](const auto& g) { return g.first == row->FieldNameInStuff; });
    if (group == groups.end()) group = groups.insert(group, {row->FieldNameInStuff, {}});
    group->second.push_back(row);
  }
  return groups;
}

// Of rows with one key the last one stays, in its place.
List<DSHash> latest(const List<DSHash>& held, const List<DSHash>& pushed) {
  std::unordered_set<std::string_view> keys;
  List<DSHash> rows;
  for (const List<DSHash>* part : {&pushed, &held})
    for (auto row = part->rbegin(); row != part->rend(); ++row)
      if (keys.insert((*row)->KeyJson).second) rows.push_back(*row);
  std::reverse(rows.begin(), rows.end());
  return rows;
}

}  // namespace

std::vector<std::string> HashTree::merge(const DSHashList& push) {
  std::vector<std::string> tables;
  for (auto& [table, rows] : byTable(push.addList)) {
    Ptr<DSHashList>& held = smallHashs[table];
    if (push.replaceAera != 1) rows = latest(held ? held->addList : List<DSHash>(), rows);
    held = make<DSHashList>({.addList = std::move(rows)});
    midHashs.erase(table);
    tables.push_back(table);
  }
  return tables;
}

std::vector<std::string> HashTree::keepOnly(const std::set<std::string>& tables) {
  std::vector<std::string> dropped;
  for (const auto& [table, rows] : smallHashs)
    if (!tables.count(table)) dropped.push_back(table);
  for (const std::string& table : dropped) {
    smallHashs.erase(table);
    midHashs.erase(table);
  }
  return dropped;
}

void HashTree::updateHash() {
  for (const auto& [table, rows] : smallHashs)
    if (!midHashs.count(table))
      midHashs[table] = digestInOrder(
          rows->addList, [](const Ptr<DSHash>& row) -> const Text& { return row->KeyJson; },
          [](const Ptr<DSHash>& row) -> const Bytes& { return row->Hash; });
  std::vector<std::pair<std::string, Bytes>> tables(midHashs.begin(), midHashs.end());
  bigHash = digestInOrder(
      tables, [](const auto& table) -> const std::string& { return table.first; },
      [](const auto& table) -> const Bytes& { return table.second; });
}
