#include "data/store/masterDataMerge.h"

#include "engine/fields/RecordType.h"
#include "wire/master/DSStuff.h"

#include <unordered_map>

using engine::Field;
using engine::Handle;
using engine::Handles;
using engine::Kind;

namespace masterData {
namespace {

// What identifies a row, where it is not its ID alone. Tables without a key are only ever replaced whole.
struct TableKey {
  std::string_view table;
  std::string_view fields[2];
};
constexpr TableKey usualKey{"", {"ID"}};
constexpr TableKey otherKeys[] = {
    {"newbieDSList", {"stepID"}},     {"pilotGrowDSList", {"GrowID"}},
    {"eventRewardList", {"UID"}},     {"globalVarList", {"varType"}},
    {"buildingDSList", {"ID", "LV"}}, {"warStrongholdList", {"areaID", "localID"}},
    {"eventStatusList", {}},
};

struct RowKey {
  int64_t numbers[2] = {};
  std::string_view text;
  bool operator==(const RowKey&) const = default;
};
struct KeyHash {
  size_t operator()(const RowKey& key) const {
    auto hash = static_cast<size_t>(key.numbers[0] * 31 + key.numbers[1]);
    return key.text.empty() ? hash : std::hash<std::string_view>()(key.text);
  }
};
using RowPlaces = std::unordered_map<RowKey, size_t, KeyHash>;

class Table {
 public:
  explicit Table(const Field& field) : field_(field) {
    const TableKey* key = &usualKey;
    for (const TableKey& other : otherKeys)
      if (other.table == field.name) key = &other;
    for (size_t i = 0; i < 2; ++i) key_[i] = field.record().field(key->fields[i]);
  }

  bool merge(DSStuff& held, const DSStuff& newData) const {
    if (!key_[0]) return false;
    // Old twins of a row would hide what is pushed now.
    bool changed = key_[1] && removeDualIDData(held);
    changed |= UpdateDataList(held, newData);
    changed |= key_[1] && removeDualIDData(held);
    return changed;
  }

 private:
  bool UpdateDataList(DSStuff& held, const DSStuff& newData) const {
    const Handles& pushed = field_.in<Handles>(&newData);
    Handles& rows = field_.in<Handles>(&held);
    if (pushed.empty()) return false;
    if (rows.empty()) {
      rows = pushed;
      return true;
    }
    constexpr size_t placed = SIZE_MAX;
    RowPlaces latest;  // of pushed rows with the same key the last one counts
    latest.reserve(pushed.size());
    for (size_t i = 0; i < pushed.size(); ++i) latest[keyOf(pushed.row(i))] = i;

    size_t unplaced = latest.size();
    for (size_t i = 0; i < rows.size() && unplaced > 0; ++i) {
      auto found = latest.find(keyOf(rows.row(i)));
      if (found == latest.end() || found->second == placed) continue;
      rows.row(i) = pushed.row(std::exchange(found->second, placed));
      --unplaced;
    }
    for (size_t i = 0; unplaced > 0; ++i) {
      size_t& last = latest.at(keyOf(pushed.row(i)));
      if (last == placed) continue;
      rows.add(pushed.row(std::exchange(last, placed)));
      --unplaced;
    }
    return true;
  }

  // Leaves one row for each key: the last one, in the place of the first.
  bool removeDualIDData(DSStuff& held) const {
    Handles& rows = field_.in<Handles>(&held);
    RowPlaces places;
    for (size_t i = 0; i < rows.size(); ++i) {
      const size_t place = places.try_emplace(keyOf(rows.row(i)), places.size()).first->second;
      if (place != i) rows.row(place) = rows.row(i);
    }
    if (places.size() == rows.size()) return false;
    rows.resize(places.size());
    return true;
  }

  RowKey keyOf(const Handle& row) const {
    RowKey key;
    for (size_t i = 0; i < 2 && row && key_[i]; ++i) {
      if (key_[i]->kind == Kind::text)
        key.text = key_[i]->in<Text>(row.address());
      else if (key_[i]->kind == Kind::int64)
        key.numbers[i] = key_[i]->in<int64_t>(row.address());
      else
        key.numbers[i] = key_[i]->in<int32_t>(row.address());
    }
    return key;
  }

  const Field& field_;
  const Field* key_[2];
};

void ForceReplace(DSStuff& held, const DSStuff& newData, Changes& changes) {
  for (const Text& name : newData.forceUpdatedList) {
    const Field* field = engine::recordType<DSStuff>().field(name);
    if (!field) continue;
    if (field->record)
      field->in<Handles>(&held) = field->in<Handles>(&newData);
    else if (field->kind == Kind::int64)
      field->in<int64_t>(&held) = field->in<int64_t>(&newData);
    else if (field->kind == Kind::int32)
      field->in<int32_t>(&held) = field->in<int32_t>(&newData);
    else
      continue;
    changes.insert(field->name);
  }
}

}  // namespace

void merge(DSStuff& held, const DSStuff& newData, Changes& changes) {
  for (const Field& field : engine::recordType<DSStuff>().fields)
    if (field.record && Table(field).merge(held, newData)) changes.insert(field.name);
  ForceReplace(held, newData, changes);
  if (newData.updateTime != 0) {
    held.updateTime = newData.updateTime;
    changes.insert("updateTime");
  }
}

Changes allOf(const DSStuff& data) {
  Changes all{"updateTime", "assetBundleVersion"};
  for (const Field& field : engine::recordType<DSStuff>().fields)
    if (field.record && !field.in<Handles>(&data).empty()) all.insert(field.name);
  return all;
}

}  // namespace masterData
