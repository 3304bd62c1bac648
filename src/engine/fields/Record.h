// Records: plain structs whose fields are listed once, in the order of their numbers.
//
//   struct WeaponInstance {
//     int64_t UID{};
//     int32_t weaponID{};
//   };
//   RECORD(WeaponInstance, UID, weaponID)   // field numbers 1 and 2
//
// From that line come messages, JSON, saves, and access by name. In a header the line only says that a table
// exists; one source makes the tables by including "engine/fields/defineRecords.h" before that header.
// Every number needs its {}: nothing else clears it.
#pragma once

#include "engine/fields/Bytes.h"
#include "engine/fields/List.h"
#include "engine/fields/Text.h"

#include <cstdint>
#include <vector>

namespace engine {

struct RecordType;

// The table of a record struct.
template <class T>
const RecordType& recordType() {
  return recordType(static_cast<const T*>(nullptr));
}

}  // namespace engine

#define RECORD(T, ...) const ::engine::RecordType& recordType(const T*);
// For a record whose numbers do not begin at 1.
#define RECORD_FROM(first, T, ...) RECORD(T, __VA_ARGS__)
