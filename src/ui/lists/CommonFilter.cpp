/*
 * Reads from an item the number that a filter group tests, and joins several tests into one. The
 * plain filters name one field for each kind of item they know and yield no value for other kinds.
 * The robot filters work the value out from the robot's parts and yield none for anything but a
 * robot.
 */
#include "ui/lists/CommonFilter.h"

#include "ui/lists/itemValues.h"

namespace CommonFilter {

using CommonSorting::firstOf;

DFilterFN ContainFNFN(std::vector<DFilterFN> val) {
  // An empty list accepts nothing, so its negation in NotContainFNFN accepts everything.
  return [val = std::move(val)](int32_t x) {
    return std::ranges::any_of(val, [x](auto& test) { return test(x); });
  };
}
DFilterFN NotContainFNFN(std::vector<DFilterFN> val) {
  return [contains = ContainFNFN(std::move(val))](int32_t x) { return !contains(x); };
}

Value NationFilter(const Item& x) {
  return firstOf<Value, &PilotDSData::Country, &RobotPartsDSData::Country>(x);
}
Value RareFilter(const Item& x) {
  return firstOf<Value, &PilotDSData::Rare, &RobotPartsDSData::Rare, &WeaponDSData::Rare, &ItemDSData::Rare>(
      x);
}
Value RaceFilter(const Item& x) { return firstOf<Value, &PilotDSData::Race>(x); }
Value SexFilter(const Item& x) { return firstOf<Value, &PilotDSData::Sex>(x); }
Value PartFilter(const Item& x) { return firstOf<Value, &RobotPartsDSData::Place>(x); }
Value LandFormFilter(const Item& x) { return firstOf<Value, &RobotPartsDSData::Landform>(x); }
Value Type01Filter(const Item& x) { return firstOf<Value, &WeaponDSData::Type01>(x); }
Value Type02Filter(const Item& x) { return firstOf<Value, &WeaponDSData::Type02>(x); }
Value Type03Filter(const Item& x) { return firstOf<Value, &WeaponDSData::Type03>(x); }
Value BigGroupFilter(const Item& x) { return firstOf<Value, &WeaponDSData::BigGroup>(x); }

namespace {

Value shared(const Item& x, int32_t RobotPartsDSData::*field, int32_t mixed) {
  const auto* robot = CommonSorting::as<RobotInstance>(x);
  if (!robot) return {};
  const auto parts = CommonSorting::partsOf(*robot);
  const auto same = [&](const auto& part) { return (*part.row).*field == (*parts.front().row).*field; };
  // Emptiness is tested first, since the comparison looks at the front part; a robot without parts
  // gets the mixed value too.
  return !parts.empty() && std::ranges::all_of(parts, same) ? (*parts.front().row).*field : mixed;
}

}  // namespace

Value RobotNationFilter(const Item& x) { return shared(x, &RobotPartsDSData::Country, 0); }
Value RobotLandFormFilter(const Item& x) { return shared(x, &RobotPartsDSData::Landform, 1); }

Value RobotCategoryFilter(const Item& x) {
  const auto* robot = CommonSorting::as<RobotInstance>(x);
  if (!robot) return {};
  int32_t sum = 0;
  for (const auto& part : CommonSorting::partsOf(*robot)) sum += part.row->WeaponLoad;
  // Sums up to 10 give 1, 11 to 20 give 2, and more gives 3: for 14, 13 / 10 + 1 = 2. Without
  // parts, -1 / 10 rounds to 0 and the result is 1.
  return std::min(3, (sum - 1) / 10 + 1);
}

}  // namespace CommonFilter
