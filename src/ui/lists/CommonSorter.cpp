/*
 * Turns an item into the value a list is sorted by: a number, a text, or neither when the
 * criterion does not fit the item. Simple criteria pick a field by the item's kind through
 * firstOf. Stats go through ofPilot, ofPart and ofWeapon into levelled, which takes the base value
 * of a master row and works out an owned item's value for its level; ofRobot adds up such values
 * over the robot's parts. The catalogues of CommonSorting refer to these functions, and its
 * arrange compares what the chosen criteria return.
 */
#include "ui/lists/CommonSorter.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "rules/formulas.h"
#include "ui/lists/itemValues.h"

namespace CommonSorter {
namespace {

using CommonSorting::as;
using CommonSorting::firstOf;

// Adds no field of its own, so returning it as a SortValue cuts nothing off. A default one holds
// no number and ties with everything in DSorter::compare, whereas a text that is not a number
// counts as 0 and is sorted as such.
struct Number : SortValue {
  Number() = default;
  explicit Number(int64_t value) { number = value; }
  explicit Number(const Text& value) { number = engine::toNumber<int64_t>(value).value_or(0); }
};
// Keeps the address of the text, not a copy, so the item or master row must outlive the value.
struct Name : SortValue {
  Name() = default;
  explicit Name(const Text& value) { text = &value; }
};

// What a growth type adds, in percent of the usual.
int32_t percent(const PilotInstance& pilot, int32_t PilotGrowDS::*field) {
  const auto growth =
      DataManager::instance()->GetPilotGrowDSList().first(&PilotGrowDS::GrowID, pilot.GrowType);
  // A growth type without a row counts as 100, the figure that parts and weapons use throughout.
  return growth ? (*growth).*field : 100;
}

// `up` is null for what does not grow with the level.
template <class Row, class Owned, class Percent>
SortValue levelled(const Item& item, int32_t Row::*base, int32_t Row::*up, Percent percentOf) {
  // A master row has no level, so its base value stands as it is.
  if (const Row* row = as<Row>(item)) return Number(row->*base);
  const Owned* owned = as<Owned>(item);
  const auto row = CommonSorting::getCsvData(owned);
  // The growth field is tested before levelValue, because reading through a null member pointer is
  // undefined. An item of neither type ends here with no number.
  if (!row || !up) return row ? Number((*row).*base) : Number();
  // percentOf is asked only here, so the growth table is searched for owned pilots but not for
  // master rows.
  return Number(Common::levelValue((*row).*base, (*row).*up, owned->LV, percentOf(*owned), 0));
}

SortValue ofPilot(const Item& item, int32_t PilotDSData::*base, int32_t PilotDSData::*up,
                  int32_t PilotGrowDS::*growth) {
  return levelled<PilotDSData, PilotInstance>(
      item, base, up, [&](const PilotInstance& pilot) { return percent(pilot, growth); });
}
SortValue ofPart(const Item& item, int32_t RobotPartsDSData::*base, int32_t RobotPartsDSData::*up = nullptr) {
  return levelled<RobotPartsDSData, RobotPartsInstance>(item, base, up, [](auto&) { return 100; });
}
SortValue ofWeapon(const Item& item, int32_t WeaponDSData::*base, int32_t WeaponDSData::*up = nullptr) {
  return levelled<WeaponDSData, WeaponInstance>(item, base, up, [](auto&) { return 100; });
}

SortValue ofRobot(const Item& item, int32_t RobotPartsDSData::*base,
                  int32_t RobotPartsDSData::*up = nullptr) {
  const auto* robot = as<RobotInstance>(item);
  // Anything but a robot has no value, while a robot without parts has the sum 0 and is sorted by
  // it.
  if (!robot) return {};
  int64_t sum = 0;
  // Each part counts at its own level; a stat without a growth field is given a growth of 0.
  for (const auto& [part, row] : CommonSorting::partsOf(*robot))
    sum += Common::levelValue((*row).*base, up ? (*row).*up : 0, part->LV, 100, 0);
  return Number(sum);
}

}  // namespace

SortValue DisplayIDSort(const Item& item) {
  return firstOf<Number, &PilotDSData::DisplayID, &RobotPartsDSData::ID, &WeaponDSData::DisplayID,
                 &ItemDSData::DisplayID>(item);
}
SortValue RareSort(const Item& item) {
  return firstOf<Number, &PilotDSData::Rare, &RobotPartsDSData::Rare, &WeaponDSData::Rare, &ItemDSData::Rare>(
      item);
}
SortValue NameSort(const Item& item) {
  return firstOf<Name, &PilotDSData::Name, &RobotPartsDSData::Name, &WeaponDSData::Name,
                 &RobotInstance::GroupName, &ItemDSData::Name>(item);
}
// A pilot who has been trained anew costs less.
SortValue CostSort(const Item& item) {
  SortValue cost = firstOf<Number, &PilotDSData::Cost, &RobotPartsDSData::Cost, &WeaponDSData::Loading>(item);
  // Only an owned pilot has a ReinNum to take off: cost 12 with ReinNum 2 gives 10, while his
  // master row keeps 12. The number is tested too, since an empty one must not be dereferenced.
  if (const auto* pilot = as<PilotInstance>(item); pilot && cost.number) *cost.number -= pilot->ReinNum;
  return cost;
}

SortValue TimeSort(const Item& item) {
  // Robots go by lastModTime, the other owned kinds by UID. No field of a master row is named, so
  // this gives no order among master rows.
  return firstOf<Number, &PilotInstance::UID, &RobotPartsInstance::UID, &WeaponInstance::UID,
                 &ItemInstance::UID, &RobotInstance::lastModTime>(item);
}
SortValue LVSort(const Item& item) {
  return firstOf<Number, &PilotInstance::LV, &RobotPartsInstance::LV, &WeaponInstance::LV>(item);
}

SortValue MeleeSort(const Item& item) {
  return ofPilot(item, &PilotDSData::Melee, &PilotDSData::MeleeUP, &PilotGrowDS::MeleeUpPer);
}
SortValue ShotSort(const Item& item) {
  return ofPilot(item, &PilotDSData::Shoot, &PilotDSData::ShootUP, &PilotGrowDS::ShootUpPer);
}
SortValue DefSort(const Item& item) {
  return ofPilot(item, &PilotDSData::CON, &PilotDSData::CONUP, &PilotGrowDS::CONUpPer);
}
SortValue DexSort(const Item& item) {
  return ofPilot(item, &PilotDSData::DEX, &PilotDSData::DEXUP, &PilotGrowDS::DEXUpPer);
}
SortValue LUKSort(const Item& item) {
  return ofPilot(item, &PilotDSData::LUK, &PilotDSData::LUKUP, &PilotGrowDS::LUKUpPer);
}
SortValue MPSort(const Item& item) {
  return ofPilot(item, &PilotDSData::MP, &PilotDSData::MPUP, &PilotGrowDS::MPUpPer);
}

SortValue HPSort(const Item& item) { return ofPart(item, &RobotPartsDSData::HP, &RobotPartsDSData::HPUP); }
SortValue HEDefSort(const Item& item) {
  return ofPart(item, &RobotPartsDSData::HEDEF, &RobotPartsDSData::HEDEFUP);
}
SortValue APDefSort(const Item& item) {
  return ofPart(item, &RobotPartsDSData::APDEF, &RobotPartsDSData::APDEFUP);
}
SortValue CSDefSort(const Item& item) {
  return ofPart(item, &RobotPartsDSData::CSDEF, &RobotPartsDSData::CSDEFUP);
}
SortValue ManeuveringSort(const Item& item) {
  return ofPart(item, &RobotPartsDSData::Maneuvering, &RobotPartsDSData::ManeuveringUP);
}
SortValue OperationSort(const Item& item) {
  return ofPart(item, &RobotPartsDSData::Operation, &RobotPartsDSData::OperationUP);
}
// This criterion and the next pass no growth field, so the level makes no difference to them.
SortValue MoveSort(const Item& item) { return ofPart(item, &RobotPartsDSData::Move); }
SortValue WeaponLoadSort(const Item& item) { return ofPart(item, &RobotPartsDSData::WeaponLoad); }

SortValue WgroupSort(const Item& item) { return ofWeapon(item, &WeaponDSData::WGroup); }
// Of the weapon stats only Attack and Hit grow with the level; the others compare by their base
// value.
SortValue ATKSort(const Item& item) { return ofWeapon(item, &WeaponDSData::Attack, &WeaponDSData::AttackUP); }
SortValue ATKTimeSort(const Item& item) { return ofWeapon(item, &WeaponDSData::AttackTime); }
SortValue HitSort(const Item& item) { return ofWeapon(item, &WeaponDSData::Hit, &WeaponDSData::HitUP); }
SortValue MinRangeSort(const Item& item) { return ofWeapon(item, &WeaponDSData::MinRange); }
SortValue MaxRangeSort(const Item& item) { return ofWeapon(item, &WeaponDSData::MaxRange); }
SortValue ShieldDEFSort(const Item& item) { return ofWeapon(item, &WeaponDSData::ShieldDEF); }
SortValue AttackRangeTypeSort(const Item& item) { return ofWeapon(item, &WeaponDSData::AttackRangeType); }
SortValue StatusRateSort(const Item& item) { return ofWeapon(item, &WeaponDSData::StatusRate); }

SortValue RobotHPSort(const Item& item) {
  return ofRobot(item, &RobotPartsDSData::HP, &RobotPartsDSData::HPUP);
}
SortValue RobotCostSort(const Item& item) { return ofRobot(item, &RobotPartsDSData::Cost); }
SortValue RobotHEDEFSort(const Item& item) {
  return ofRobot(item, &RobotPartsDSData::HEDEF, &RobotPartsDSData::HEDEFUP);
}
SortValue RobotAPDEFSort(const Item& item) {
  return ofRobot(item, &RobotPartsDSData::APDEF, &RobotPartsDSData::APDEFUP);
}
SortValue RobotCSDEFSort(const Item& item) {
  return ofRobot(item, &RobotPartsDSData::CSDEF, &RobotPartsDSData::CSDEFUP);
}
SortValue RobotCPSort(const Item& item) {
  const auto* robot = as<RobotInstance>(item);
  // This figure comes from the rules for the robot as a whole, not from ofRobot.
  return robot ? Number(Common::GetRobotCP(robot)) : Number();
}

}  // namespace CommonSorter
