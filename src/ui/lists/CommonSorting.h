// How the client's lists of pilots, parts, weapons, robots and items are sorted and filtered: the catalogues
// that the player chooses from, and the one routine that applies a choice. A screen uses all of it through a
// SortedList.
//
// A list holds owned records or master rows. Criteria and groups read both; an owned record counts with its
// row.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"
#include "engine/fields/AnyRecord.h"

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct ItemDSData;
struct ItemInstance;
struct PilotDSData;
struct PilotInstance;
struct RobotInstance;
struct RobotPartsDSData;
struct RobotPartsInstance;
struct WeaponDSData;
struct WeaponInstance;

namespace CommonSorting {

using Item = engine::AnyRecord;

// What a criterion reads from an item, once for each sort. An item without one equals every other.
struct SortValue {
  std::optional<int64_t> number;
  const Text* text = nullptr;
};
using Criterion = SortValue (*)(const Item& item);

struct DSorter {
  Criterion criterion;
  int32_t order;  // 1: small ones first; −1: large ones
  int32_t operator()(const Item& x, const Item& y) const { return compare(criterion(x), criterion(y)); }
  int32_t compare(const SortValue& x, const SortValue& y) const;
};

// A filter judges one value of an item; what has none passes.
using DFilterFN = std::function<bool(int32_t value)>;
using DFilterOuter = std::optional<int32_t> (*)(const Item& item);
using Filter = std::pair<DFilterOuter, DFilterFN>;

// The catalogues. Saved choices name their entries, so the names stay.
struct SorterDisplayNode {
  std::string_view name, displayName;
  Criterion realSorter;
};
struct FilterDisplayNode {
  std::string_view name;
  int32_t value;
  bool AlwaysPass = false;  // is not offered
};
struct FilterDisplayGroup {
  std::string_view name;
  int32_t key;
  DFilterOuter realFilter;
  std::span<const FilterDisplayNode> subNode;
  int32_t firstNumber = 1;  // of the options' texts

  std::string displayName() const;
  std::string displayName(const FilterDisplayNode& option) const;
};
using Sorters = std::span<const SorterDisplayNode>;
using Filters = std::span<const FilterDisplayGroup>;

extern const Sorters CommonHelperSorting, CommonPilotSorting, CommonPilotCollectionSorting,
    CommonPartsCollectionSorting, CommonWeaponCollectionSorting, CommonRobotSorting, CommonPartsSorting,
    CommonWeaponSorting, CommonItemSorting;
extern const Filters CommonPilotFilter, CommonPartFilter, CommonWeaponFilter, CommonItemFilter,
    CommonRobotFilter, AssemblyPartFilter;

// The places of the items that pass all filters, sorted: the first criterion that tells two apart decides,
// else they stay as they were.
std::vector<size_t> arrange(const std::vector<Item>& items, const std::vector<DSorter>& sorter,
                            const std::vector<Filter>& filter);

template <class Sequence>
auto SortAndFilterList(const Sequence& list, const std::vector<DSorter>& sorter,
                       const std::vector<Filter>& filter) {
  using Row = std::decay_t<decltype(*std::begin(list))>;
  List<typename Row::element_type> arranged;
  const std::vector<Row> rows(std::begin(list), std::end(list));
  for (size_t index : arrange(std::vector<Item>(rows.begin(), rows.end()), sorter, filter))
    arranged.push_back(rows[index]);
  return arranged;
}

// The master row of an owned record, and the part in a robot's slot; null when there is none.
Ptr<PilotDSData> getCsvData(const PilotInstance* pi);
Ptr<RobotPartsDSData> getCsvData(const RobotPartsInstance* pi);
Ptr<WeaponDSData> getCsvData(const WeaponInstance* pi);
Ptr<ItemDSData> getCsvData(const ItemInstance* pi);
Ptr<RobotPartsInstance> getPartsDS(const RobotInstance& pi, Common::RobotPart m_part);

// While one lives, those look-ups go by an index of the tables.
class FastLookUps {
 public:
  FastLookUps();
  ~FastLookUps();
  FastLookUps(const FastLookUps&) = delete;
  FastLookUps& operator=(const FastLookUps&) = delete;

 private:
  bool isOutermost;
};

}  // namespace CommonSorting
