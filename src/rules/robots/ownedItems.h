// A part, weapon or pilot of the player's with its master row. Both are null when he does not have it, or
// when the tables do not know it any more.
//
//   if (const auto part = ownedPart(robot.robotPartsBodyUID)) show(part.row->Name, part.item->LV);
#pragma once

#include "core/prelude.h"

struct PilotDSData;
struct PilotInstance;
struct RobotPartsDSData;
struct RobotPartsInstance;
struct WeaponDSData;
struct WeaponInstance;

template <class Item, class Row>
struct Owned {
  Ptr<Item> item;
  Ptr<Row> row;
  explicit operator bool() const { return row != nullptr; }
};
using OwnedPart = Owned<RobotPartsInstance, RobotPartsDSData>;
using OwnedWeapon = Owned<WeaponInstance, WeaponDSData>;
using OwnedPilot = Owned<PilotInstance, PilotDSData>;

OwnedPart ownedPart(int64_t uid);
OwnedWeapon ownedWeapon(int64_t uid);
OwnedPilot ownedPilot(int64_t uid);
