// The criteria by which lists are sorted, for the catalogues of CommonSorting.
#pragma once

#include "ui/lists/CommonSorting.h"

namespace CommonSorter {

using CommonSorting::Item;
using CommonSorting::SortValue;

// Of an item or its master row.
SortValue DisplayIDSort(const Item& item);
SortValue RareSort(const Item& item);
SortValue CostSort(const Item& item);  // of weapons, what they weigh
SortValue NameSort(const Item& item);

// Of what the player owns.
SortValue TimeSort(const Item& item);
SortValue LVSort(const Item& item);

// A stat at the owned item's level, or at level 1 for a master row.
SortValue MeleeSort(const Item& item);
SortValue ShotSort(const Item& item);
SortValue DefSort(const Item& item);
SortValue DexSort(const Item& item);
SortValue LUKSort(const Item& item);
SortValue MPSort(const Item& item);
SortValue HPSort(const Item& item);
SortValue HEDefSort(const Item& item);
SortValue APDefSort(const Item& item);
SortValue CSDefSort(const Item& item);
SortValue ManeuveringSort(const Item& item);
SortValue OperationSort(const Item& item);
SortValue MoveSort(const Item& item);
SortValue WeaponLoadSort(const Item& item);
SortValue WgroupSort(const Item& item);
SortValue ATKSort(const Item& item);
SortValue ATKTimeSort(const Item& item);
SortValue HitSort(const Item& item);
SortValue MinRangeSort(const Item& item);
SortValue MaxRangeSort(const Item& item);
SortValue ShieldDEFSort(const Item& item);
SortValue AttackRangeTypeSort(const Item& item);
SortValue StatusRateSort(const Item& item);

// Summed over a robot's parts.
SortValue RobotHPSort(const Item& item);
SortValue RobotCostSort(const Item& item);
SortValue RobotHEDEFSort(const Item& item);
SortValue RobotAPDEFSort(const Item& item);
SortValue RobotCSDEFSort(const Item& item);
SortValue RobotCPSort(const Item& item);

// Under these names the player's choices are saved. A tutorial begins without them.
inline constexpr std::string_view sortName[] = {
    "",      "collectionPart",     "collectionPilot",     "collectionWeapon",  "collectionItem", "usePilot",
    "robot", "UpgradeSelectParts", "UpgradeSelectWeapon", "UpgradeSelectItem", "HelperSort"};

}  // namespace CommonSorter
