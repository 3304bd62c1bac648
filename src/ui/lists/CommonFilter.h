// The values by which lists are filtered, for the catalogues of CommonSorting, and the tests on them.
#pragma once

#include "ui/lists/CommonSorting.h"

#include <algorithm>

namespace CommonFilter {

using CommonSorting::DFilterFN;
using CommonSorting::Item;
using Value = std::optional<int32_t>;  // none: the item passes

// Tests for a value, or for one of several, of any type that compares.
template <class T>
std::function<bool(const T& value)> EQFN(T val) {
  return [val = std::move(val)](const T& x) { return x == val; };
}
template <class T>
std::function<bool(const T& value)> ContainFN(std::vector<T> val) {
  return [val = std::move(val)](const T& x) { return std::find(val.begin(), val.end(), x) != val.end(); };
}
DFilterFN ContainFNFN(std::vector<DFilterFN> val);     // one of them accepts it
DFilterFN NotContainFNFN(std::vector<DFilterFN> val);  // none does

// Of an item or its master row. Weapons have no nation.
Value NationFilter(const Item& x);
Value RareFilter(const Item& x);
Value RaceFilter(const Item& x);
Value SexFilter(const Item& x);
Value PartFilter(const Item& x);
Value LandFormFilter(const Item& x);
Value Type01Filter(const Item& x);
Value Type02Filter(const Item& x);
Value Type03Filter(const Item& x);
Value BigGroupFilter(const Item& x);

// Of a robot: what its parts have in common. Those of a mixed one count as of no nation, and for land.
Value RobotNationFilter(const Item& x);
Value RobotLandFormFilter(const Item& x);
Value RobotCategoryFilter(const Item& x);  // light, medium or heavy, by what its parts can carry

}  // namespace CommonFilter
