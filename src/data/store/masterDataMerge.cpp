/*
 * Folds pushed master data into the container held, going through the field table of DSStuff
 * instead of naming each list. For every field with rows a Table finds the key and merges by it;
 * after that the fields the push forces are copied whole, and the update time comes last. The
 * order matters, since a forced copy overrides what the merge has just done to the same table. The
 * names of changed fields are gathered for the caller.
 */
#include "data/store/masterDataMerge.h"

#include "data/store/KeyTable.h"
#include "engine/fields/RecordType.h"
#include "wire/master/DSStuff.h"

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
// Names must match the fields of the container and of its rows. A table listed with no key fields
// is passed over by the merge and changes only when it is forced.
constexpr TableKey otherKeys[] = {
    {"newbieDSList", {"stepID"}},     {"pilotGrowDSList", {"GrowID"}},
    {"eventRewardList", {"UID"}},     {"globalVarList", {"varType"}},
    {"buildingDSList", {"ID", "LV"}}, {"warStrongholdList", {"areaID", "localID"}},
    {"eventStatusList", {}},
};

class Table {
 public:
  explicit Table(const Field& field) : field_(field) {
    const TableKey* key = &usualKey;
    for (const TableKey& other : otherKeys)
      if (other.table == field.name) key = &other;
    // A field that isn't found is null: in the first place it rules out merging, in the second it
    // means a key of one field.
    for (size_t i = 0; i < 2; ++i) key_[i] = field.record().field(key->fields[i]);
  }

  bool merge(DSStuff& held, const DSStuff& newData) const {
    if (!key_[0]) return false;
    if (key_[0]->kind == Kind::text) return UpdateDataList<std::string_view>(held, newData);
    if (!key_[1]) return UpdateDataList<int64_t>(held, newData);
    // Old twins of a row would hide what is pushed now.
    bool changed = removeDualIDData(held);
    changed |= UpdateDataList<int64_t>(held, newData);
    // Needed when the table was empty, for then the push is taken over as it stands, twins
    // included.
    changed |= removeDualIDData(held);
    return changed;
  }

 private:
  // Replaces held rows in their places, then adds the new ones. Take pushed keys 7, 9, 7 and held
  // keys 9, 5: latest is 7 to 2 and 9 to 1, the first loop puts pushed row 1 over the held 9, and
  // the second adds pushed row 2 for 7.
  template <class Key>
  bool UpdateDataList(DSStuff& held, const DSStuff& newData) const {
    const Handles& pushed = field_.in<Handles>(&newData);
    Handles& rows = field_.in<Handles>(&held);
    if (pushed.empty()) return false;
    if (rows.empty()) {
      rows = pushed;
      return true;
    }
    // No index can reach this value, so it marks a key already dealt with.
    constexpr size_t placed = SIZE_MAX;
    KeyTable<Key, size_t> latest(pushed.size());  // of pushed rows with the same key the last one counts
    for (size_t i = 0; i < pushed.size(); ++i) latest[keyOf<Key>(pushed.row(i))] = i;

    size_t unplaced = latest.size();
    for (size_t i = 0; i < rows.size() && unplaced > 0; ++i) {
      size_t* last = latest.find(keyOf<Key>(rows.row(i)));
      // A second held row with the same key finds the mark and stays as it was.
      if (!last || *last == placed) continue;
      rows.row(i) = pushed.row(std::exchange(*last, placed));
      --unplaced;
    }
    // Needs no bound on i: every key in latest came from a pushed row, so unplaced reaches 0
    // before the rows run out.
    for (size_t i = 0; unplaced > 0; ++i) {
      size_t& last = latest[keyOf<Key>(pushed.row(i))];
      if (last == placed) continue;
      rows.add(pushed.row(std::exchange(last, placed)));
      --unplaced;
    }
    return true;
  }

  // Leaves one row for each key: the last one, in the place of the first.
  bool removeDualIDData(DSStuff& held) const {
    Handles& rows = field_.in<Handles>(&held);
    KeyTable<int64_t, size_t> places(rows.size());
    for (size_t i = 0; i < rows.size(); ++i) {
      const size_t known = places.size();
      size_t& place = places[keyOf<int64_t>(rows.row(i))];
      if (places.size() > known) place = known;
      // The place is never beyond i, so rows move only forward into gaps. Keys 4, 6, 4, 8 become
      // the later 4, then 6, then 8, and the size drops to 3.
      if (place != i) rows.row(place) = rows.row(i);
    }
    if (places.size() == rows.size()) return false;
    rows.resize(places.size());
    return true;
  }

  // A text, or one number; two of 32 bits share it.
  template <class Key>
  Key keyOf(const Handle& row) const {
    // Null rows all share the key 0 or the empty text. For two fields the first fills the upper
    // half: 3 and 2 give 12884901890. The second goes through unsigned, or a negative one would
    // overwrite the upper half with ones.
    if (!row) return {};
    const void* record = row.address();
    if constexpr (std::is_same_v<Key, std::string_view>)
      return key_[0]->in<Text>(record);
    else if (key_[0]->kind == Kind::int64)
      return key_[0]->in<int64_t>(record);
    else if (key_[1])
      return int64_t{key_[0]->in<int32_t>(record)} << 32 |
             static_cast<uint32_t>(key_[1]->in<int32_t>(record));
    else
      return key_[0]->in<int32_t>(record);
  }

  const Field& field_;
  const Field* key_[2];
};

// Copies even an empty list, which is how a push can clear a table. Names that are no field, and
// fields of other kinds, are skipped.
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
    // Changes holds views only, so it takes the name from the field table and not the push's text,
    // which may go away sooner.
    changes.insert(field->name);
  }
}

}  // namespace

void merge(DSStuff& held, const DSStuff& newData, Changes& changes) {
  for (const Field& field : engine::recordType<DSStuff>().fields)
    if (field.record && Table(field).merge(held, newData)) changes.insert(field.name);
  ForceReplace(held, newData, changes);
  // A push with time 0 leaves the held stamp alone.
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
