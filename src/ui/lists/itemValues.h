// Reads a field from an item of any kind that has it. For the sources of criteria and filter groups.
#pragma once

#include "ui/lists/CommonSorting.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"

#include <array>

namespace CommonSorting {

// The item as a T, or null.
template <class T>
const T* as(const Item& item) {
  return item.type() == &engine::recordType<T>() ? item.as<T>().get() : nullptr;
}

// The master row of an owned pilot, part, weapon or item; none for what is a row itself.
Item masterRow(const Item& item);

template <class Owner, class Value>
const Value* fieldOf(const Item& item, Value Owner::*field) {
  const Owner* owner = as<Owner>(item);
  return owner ? &(owner->*field) : nullptr;
}

// The first of these fields whose class the item, or else its master row, is. `Value` is made from it.
template <class Value, auto... fields>
Value firstOf(const Item& item) {
  Value found{};
  const auto read = [&](const Item& from) {
    const auto take = [&](const auto* value) { return value ? found = Value(*value), true : false; };
    return (take(fieldOf(from, fields)) || ...);
  };
  if (!read(item)) read(masterRow(item));
  return found;
}

// The parts of a robot with their rows, those that have one.
struct MountedPart {
  Ptr<RobotPartsInstance> part;
  Ptr<RobotPartsDSData> row;
};
std::vector<MountedPart> partsOf(const RobotInstance& robot);

}  // namespace CommonSorting
