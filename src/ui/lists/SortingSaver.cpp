/*
 * Keeps a player's sorting and filtering choice as JSON in the preferences, and turns it back into
 * the functions that do the work. A choice holds names rather than functions, so
 * getSortAndFilterFN looks them up in the catalogues it is given. Loading, saving and clearing
 * must agree on the key, which is why all three build it with keyOf.
 */
#include "engine/system/Preferences.h"
#include "net/CJSONConvet.h"
#include "ui/lists/CommonFilter.h"
#include "ui/lists/CommonSorter.h"

#include <algorithm>

// clang-format off
#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next header
#include "ui/lists/SortingSaver.h"
// clang-format on

namespace SortingSaver {
namespace {

std::string keyOf(std::string_view name) { return std::string(name) + "_Sort_Filter_Prefer"; }

// The result points into the caller's catalogue and is good only as long as that array lives. Of
// two nodes with the same name the first is found.
template <class Node>
const Node* named(std::span<const Node> nodes, std::string_view name) {
  const auto found = std::ranges::find(nodes, name, &Node::name);
  return found == nodes.end() ? nullptr : &*found;
}

}  // namespace

Ptr<sortFilterPrefer> loadSortPreference(const std::string& psortName) {
  const std::string stored = engine::preferences().getText(keyOf(psortName));
  return stored.empty() ? nullptr : CJSONConvet::DeserializeObject<Ptr<sortFilterPrefer>>(stored);
}

void saveSortPreference(const std::string& psortName, const sortFilterPrefer& choice) {
  engine::preferences().setText(keyOf(psortName), CJSONConvet::SerializeObject(choice));
  engine::preferences().save();
}

// A choice saved under a name outside sortName survives this.
void ClearAllSortPrefer() {
  for (const auto name : CommonSorter::sortName) engine::preferences().remove(keyOf(name));
}

Ptr<sortFilterPrefer> defSortPreference(CommonSorting::Sorters SorterList, const DefSort& defSort) {
  const auto made = make<sortFilterPrefer>();
  for (const auto& [index, order] : defSort) {
    // A place outside the catalogue is left out together with its order, so the two vectors stay
    // equally long. With usualSort the first criterion goes in twice, each time with order 1; an
    // empty catalogue gives a choice without criteria.
    if (index < 0 || static_cast<size_t>(index) >= SorterList.size()) continue;
    made->sortMethod.emplace_back(SorterList[static_cast<size_t>(index)].name);
    made->sortOrder.push_back(order);
  }
  return made;
}

const CommonSorting::FilterDisplayGroup* getFilterGroupByName(CommonSorting::Filters FilterList,
                                                              std::string_view name) {
  return named(FilterList, name);
}
const CommonSorting::FilterDisplayNode* getFilterByName(const CommonSorting::FilterDisplayGroup* fgg,
                                                        std::string_view name) {
  return fgg ? named(fgg->subNode, name) : nullptr;
}
const CommonSorting::FilterDisplayNode* getFilterByName(CommonSorting::Filters FilterList,
                                                        std::string_view groupname, std::string_view name) {
  return getFilterByName(getFilterGroupByName(FilterList, groupname), name);
}

Choice getSortAndFilterFN(const sortFilterPrefer& saveData, CommonSorting::Sorters SorterList,
                          CommonSorting::Filters FilterList) {
  Choice choice;
  for (const auto& saved : saveData.allFilter) {
    const auto* group = saved ? getFilterGroupByName(FilterList, saved->name) : nullptr;
    if (!group) continue;
    std::vector<CommonSorting::DFilterFN> off;
    for (const Text& name : saved->subNodes)
      if (const auto* option = getFilterByName(group, name)) off.push_back(CommonFilter::EQFN(option->value));
    // A group with nothing switched off, or only with options that the catalogue lacks, adds no
    // filter and so holds nothing back.
    if (!off.empty())
      choice.filter.emplace_back(group->realFilter, CommonFilter::NotContainFNFN(std::move(off)));
  }
  // The shorter vector sets the limit, because stored data may hold unequal ones: three names with
  // two orders give two criteria at most. An unknown name is passed over, and the next known one
  // moves up in rank.
  for (size_t i = 0; i < std::min(saveData.sortMethod.size(), saveData.sortOrder.size()); ++i)
    if (const auto* criterion = named(SorterList, saveData.sortMethod[i]))
      choice.sorter.push_back({criterion->realSorter, saveData.sortOrder[i]});
  return choice;
}

}  // namespace SortingSaver
