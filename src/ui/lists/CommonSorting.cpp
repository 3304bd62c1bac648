/*
 * Holds the catalogues of sort criteria and filter groups for the kinds of items, and applies a
 * choice made from them to a list. The tables pair names and text keys with functions from
 * CommonSorter and CommonFilter, and the public constants are views of these tables. arrange drops
 * the items that the filters refuse, works out the chosen criteria, sorts by DSorter::compare and
 * returns positions in the given list, not items.
 */
#include "ui/lists/CommonSorting.h"

#include "engine/text/format.h"
#include "engine/text/text.h"
#include "ui/lists/CommonFilter.h"
#include "ui/lists/CommonSorter.h"

#include <algorithm>
#include <numeric>

namespace CommonSorting {

using namespace CommonSorter;
using namespace CommonFilter;

// --- criteria ---

constexpr SorterDisplayNode pilotSorting[] = {
    {"Time", "[SORT0001]", TimeSort}, {"LV", "[SORT0002]", LVSort},       {"Rare", "[SORT0003]", RareSort},
    {"Cost", "[SORT0005]", CostSort}, {"Melee", "[SORT0006]", MeleeSort}, {"Shot", "[SORT0007]", ShotSort},
    {"Def", "[SORT0008]", DefSort},   {"Dex", "[SORT0009]", DexSort},     {"LUK", "[SORT0010]", LUKSort},
    {"MP", "[SORT0011]", MPSort},
};
// The collection shows the same without time and level.
constexpr SorterDisplayNode pilotCollection[] = {
    {"ID", "[SORT0012]", DisplayIDSort}, {"Rare", "[SORT0003]", RareSort}, {"Cost", "[SORT0005]", CostSort},
    {"Melee", "[SORT0006]", MeleeSort},  {"Shot", "[SORT0007]", ShotSort}, {"Def", "[SORT0008]", DefSort},
    {"Dex", "[SORT0009]", DexSort},      {"LUK", "[SORT0010]", LUKSort},   {"MP", "[SORT0011]", MPSort},
};
// Time must stay first and LV last: CommonPartsCollectionSorting is this table without its two
// ends, the 11 entries from ID to WeaponLoad out of 13.
constexpr SorterDisplayNode partSorting[] = {
    {"Time", "[SORT0001]", TimeSort},
    {"ID", "[SORT0012]", DisplayIDSort},
    {"Rare", "[SORT0003]", RareSort},
    {"Cost", "[SORT0005]", CostSort},
    {"HP", "[SORT0013]", HPSort},
    {"HEDef", "[SORT0014]", HEDefSort},
    {"APDef", "[SORT0015]", APDefSort},
    {"CSDef", "[SORT0016]", CSDefSort},
    {"Maneuvering", "[SORT0017]", ManeuveringSort},
    {"Operation", "[SORT0018]", OperationSort},
    {"Move", "[SORT0019]", MoveSort},
    {"WeaponLoad", "[SORT0020]", WeaponLoadSort},
    {"LV", "[SORT0031]", LVSort},
};
// The same cut is made here and leaves 12 of 14 entries, so Time and LV must keep the ends.
// Loading can use CostSort because that reads a weapon's Loading field.
constexpr SorterDisplayNode weaponSorting[] = {
    {"Time", "[SORT0001]", TimeSort},
    {"ID", "[SORT0012]", DisplayIDSort},
    {"Wgroup", "[SORT0021]", WgroupSort},
    {"Rare", "[SORT0003]", RareSort},
    {"ATK", "[SORT0022]", ATKSort},
    {"ATKTime", "[SORT0023]", ATKTimeSort},
    {"Hit", "[SORT0024]", HitSort},
    {"MinRange", "[SORT0025]", MinRangeSort},
    {"MaxRange", "[SORT0026]", MaxRangeSort},
    {"ShieldDEF", "[SORT0027]", ShieldDEFSort},
    {"AttackRangeType", "[SORT0028]", AttackRangeTypeSort},
    {"StatusRate", "[SORT0029]", StatusRateSort},
    {"Loading", "[SORT0030]", CostSort},
    {"LV", "[SORT0031]", LVSort},
};
// LastMod can use TimeSort because that reads lastModTime for a robot.
constexpr SorterDisplayNode robotSorting[] = {
    {"Cost", "[SORT0005]", RobotCostSort},   {"CP", "[SORT0004]", RobotCPSort},
    {"HP", "[SORT0013]", RobotHPSort},       {"HEDef", "[SORT0014]", RobotHEDEFSort},
    {"APDef", "[SORT0015]", RobotAPDEFSort}, {"CSDef", "[SORT0016]", RobotCSDEFSort},
    {"Name", "[SORT0032]", NameSort},        {"LastMod", "[SORT0033]", TimeSort},
};
constexpr SorterDisplayNode itemSorting[] = {
    {"ID", "[SORT0012]", DisplayIDSort},
    {"Rare", "[SORT0003]", RareSort},
};

// constinit makes sure these are set at compile time, so static initialisers elsewhere can already
// read them. They refer to the tables without copying; pilots and helpers share one.
constinit const Sorters CommonPilotSorting = pilotSorting, CommonHelperSorting = pilotSorting,
                        CommonPilotCollectionSorting = pilotCollection, CommonPartsSorting = partSorting,
                        CommonWeaponSorting = weaponSorting, CommonRobotSorting = robotSorting,
                        CommonItemSorting = itemSorting,
                        CommonPartsCollectionSorting =
                            Sorters(partSorting).subspan(1, std::size(partSorting) - 2),
                        CommonWeaponCollectionSorting =
                            Sorters(weaponSorting).subspan(1, std::size(weaponSorting) - 2);

// --- filters ---

constexpr FilterDisplayNode rarities[] = {{"D", 0}, {"C", 1}, {"B", 2}, {"A", 3}, {"S", 4}};
// The numbers are values of the filter function, while the position of an option picks its text in
// displayName, so reordering a table changes captions. None is 0, which RobotNationFilter also
// gives a mixed robot.
constexpr FilterDisplayNode nations[] = {{"PKU", 1}, {"USH", 2}, {"None", 0}};
constexpr FilterDisplayNode races[] = {{"Human", 1}, {"Demi_Human", 2}, {"Orc", 3}, {"Elf", 4}, {"Other", 0}};
constexpr FilterDisplayNode sexes[] = {{"M", 1}, {"F", 2}};
constexpr FilterDisplayNode places[] = {{"U", 1}, {"L", 2}, {"A", 3}, {"B", 4}};
// Navy stands before Air though its number is higher, so position and value differ here.
constexpr FilterDisplayNode landforms[] = {{"Land", 1}, {"Navy", 3}, {"Air", 2}};
constexpr FilterDisplayNode energies[] = {{"Physical", 1}, {"Psionic", 2}, {"AdditionalPart", 3, true}};
constexpr FilterDisplayNode weaponTypes[] = {
    {"Combat", 1}, {"Shoot", 2}, {"Special", 3}, {"AdditionalPart", 6, true}};
constexpr FilterDisplayNode damages[] = {{"CutOff", 1}, {"Penetration", 2},
                                         {"Blast", 3},  {"Special", 4, true},
                                         {"Heal", 5},   {"AdditionalPart", 7, true}};
constexpr FilterDisplayNode weaponKinds[] = {
    {"Melee", 1},    {"One_Handed", 2},   {"Two_Handed", 3},      {"Bow", 4},    {"pistol", 5},
    {"rifle", 6},    {"Sniper_Rifle", 7}, {"Throwing_Weapon", 8}, {"Cannon", 9}, {"Special", 10},
    {"AddPart", 11}, {"Wand", 12},        {"Sound", 13}};
// These are the results of RobotCategoryFilter: 1 for a load up to 10, 2 up to 20, 3 above.
constexpr FilterDisplayNode weights[] = {{"Light", 1}, {"Medium", 2}, {"Heavy", 3}};

constexpr FilterDisplayGroup rarity = {"Rare", 11, RareFilter, rarities, 0},
                             nation = {"Nation", 1, NationFilter, nations},
                             landform = {"LandForm", 5, LandFormFilter, landforms};
constexpr FilterDisplayGroup pilotFilter[] = {
    rarity, nation, {"Race", 2, RaceFilter, races}, {"Sex", 3, SexFilter, sexes}};
constexpr FilterDisplayGroup partFilter[] = {rarity, nation, {"Place", 4, PartFilter, places}, landform};
constexpr FilterDisplayGroup weaponFilter[] = {rarity,
                                               nation,
                                               {"Type01", 6, Type01Filter, energies},
                                               {"Type02", 7, Type02Filter, weaponTypes},
                                               {"Type03", 8, Type03Filter, damages},
                                               {"BigGroup", 10, BigGroupFilter, weaponKinds}};
constexpr FilterDisplayGroup itemFilter[] = {rarity};
// Nation and LandForm keep the keys 1 and 5 of the groups above, and with them the captions, but
// take their values from the robot's parts.
constexpr FilterDisplayGroup robotFilter[] = {{"Nation", 1, RobotNationFilter, nations},
                                              {"Loading", 9, RobotCategoryFilter, weights},
                                              {"LandForm", 5, RobotLandFormFilter, landforms}};
constexpr FilterDisplayGroup assemblyFilter[] = {rarity, nation, landform};

constinit const Filters CommonPilotFilter = pilotFilter, CommonPartFilter = partFilter,
                        CommonWeaponFilter = weaponFilter, CommonItemFilter = itemFilter,
                        CommonRobotFilter = robotFilter, AssemblyPartFilter = assemblyFilter;

std::string FilterDisplayGroup::displayName() const { return engine::formatText("[FILTG{0:0000}]", key); }
std::string FilterDisplayGroup::displayName(const FilterDisplayNode& option) const {
  // The option must be an element of this group's subNode and not a copy, because its position
  // comes from pointer subtraction. With key 5 and firstNumber 1, Navy at index 1 gives
  // [FILTN0005_0002], although its value is 3.
  return engine::formatText("[FILTN{0:0000}_{1:0000}]", key,
                            static_cast<int32_t>(&option - subNode.data()) + firstNumber);
}

// --- applying a choice ---

int32_t DSorter::compare(const SortValue& x, const SortValue& y) const {
  if (x.text && y.text) return order * engine::compareForReaders(*x.text, *y.text);
  // With a number missing on either side the two count as equal, and the next criterion decides.
  if (!x.number || !y.number) return 0;
  // An order of -1 turns the direction round: 5 and 3 become -5 and -3, so 5 comes first.
  const int64_t a = *x.number * order, b = *y.number * order;
  return a < b ? -1 : a > b ? 1 : 0;
}

// A stable sort: an item that equals every other gives no order, which others may not survive.
std::vector<size_t> arrange(const std::vector<Item>& items, const std::vector<DSorter>& sorter,
                            const std::vector<Filter>& filter) {
  // Has to be a named local: it then lives through the filter tests and the criteria, where a
  // temporary would be gone at once.
  const FastLookUps lookUps;
  const auto passes = [&](const Item& item) {
    // An item must pass every group. Without groups everything passes, and a group for which the
    // item has no value does not hold it back.
    return std::ranges::all_of(filter, [&](const Filter& group) {
      const auto value = group.first(item);
      return !value || group.second(*value);
    });
  };
  std::vector<size_t> places;
  for (size_t i = 0; i < items.size(); ++i)
    if (passes(items[i])) places.push_back(i);

  // Worked out once here and not at each comparison. Refused items get theirs too, so that a
  // position in items leads straight to its values: with 3 criteria, criterion 1 of item 4 lies at
  // 4 * 3 + 1 = 13.
  std::vector<SortValue> values;  // those of an item side by side
  values.reserve(items.size() * sorter.size());
  for (const Item& item : items)
    for (const DSorter& by : sorter) values.push_back(by.criterion(item));
  std::ranges::stable_sort(places, [&](size_t x, size_t y) {
    // The first criterion that tells two items apart decides. If none does, or none was chosen,
    // they keep the order they had in items.
    for (size_t i = 0; i < sorter.size(); ++i)
      if (const int32_t result =
              sorter[i].compare(values[x * sorter.size() + i], values[y * sorter.size() + i]))
        return result < 0;
    return false;
  });
  return places;
}

}  // namespace CommonSorting
