// The seven items of a build, by their ids, in the order in which they travel: body, lower body, hand,
// backpack, weapons 1 to 3; 0 for an empty slot. Four records hold them: a robot, a saved build, and the
// requests that save them.
//
//   put(buildOf(*robot), *request);
#pragma once

#include "core/prelude.h"

#include <array>

using Build = std::array<int64_t, 7>;

template <class Record>
constexpr std::array<int64_t Record::*, 7> buildSlots() {
  if constexpr (requires(Record record) { record.robotPartsBodyUID; })
    return {&Record::robotPartsBodyUID,     &Record::robotPartsLowerBodyUID, &Record::robotPartsHandUID,
            &Record::robotPartsBackpackUID, &Record::weaponPlace1UID,        &Record::weaponPlace2UID,
            &Record::weaponPlace3UID};
  else
    return {&Record::BodyUID,    &Record::LowerBodyUID, &Record::HandUID,   &Record::BackpackUID,
            &Record::Weapon1UID, &Record::Weapon2UID,   &Record::Weapon3UID};
}

template <class Record>
Build buildOf(const Record& record) {
  Build build{};
  for (size_t i = 0; i < build.size(); ++i) build[i] = record.*buildSlots<Record>()[i];
  return build;
}

template <class Record>
void put(const Build& build, Record& record) {
  for (size_t i = 0; i < build.size(); ++i) record.*buildSlots<Record>()[i] = build[i];
}
