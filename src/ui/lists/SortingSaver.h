// Remembers on the device how the player has last sorted and filtered each list, by the names of the
// catalogues: what a catalogue lacks is skipped, so that two lists may share a choice.
#pragma once

#include "ui/lists/CommonSorting.h"

struct SubFilterPrefer {
  Text name{};                   // of a filter group
  std::vector<Text> subNodes{};  // of its options that are switched off
};
RECORD(SubFilterPrefer, name, subNodes)

struct sortFilterPrefer {
  List<SubFilterPrefer> allFilter{};
  std::vector<Text> sortMethod{};    // the names of the criteria; the first one decides first
  std::vector<int32_t> sortOrder{};  // 1 or −1 for each
};
RECORD(sortFilterPrefer, allFilter, sortMethod, sortOrder)

namespace SortingSaver {

// Criteria of a catalogue by their places, with their orders.
using DefSort = std::vector<std::pair<int32_t, int32_t>>;
inline const DefSort usualSort{{0, 1}, {0, 1}};

Ptr<sortFilterPrefer> loadSortPreference(const std::string& psortName);  // null when nothing is stored
void saveSortPreference(const std::string& psortName, const sortFilterPrefer& choice);
void ClearAllSortPrefer();  // those of CommonSorter::sortName

Ptr<sortFilterPrefer> defSortPreference(CommonSorting::Sorters SorterList, const DefSort& defSort);

// In a catalogue; null when there is none.
const CommonSorting::FilterDisplayGroup* getFilterGroupByName(CommonSorting::Filters FilterList,
                                                              std::string_view name);
const CommonSorting::FilterDisplayNode* getFilterByName(const CommonSorting::FilterDisplayGroup* fgg,
                                                        std::string_view name);
const CommonSorting::FilterDisplayNode* getFilterByName(CommonSorting::Filters FilterList,
                                                        std::string_view groupname, std::string_view name);

struct Choice {
  std::vector<CommonSorting::DSorter> sorter;
  std::vector<CommonSorting::Filter> filter;
};
Choice getSortAndFilterFN(const sortFilterPrefer& saveData, CommonSorting::Sorters SorterList,
                          CommonSorting::Filters FilterList);

}  // namespace SortingSaver

namespace CommonSorting {

// The list as a saved choice wants it.
template <class Sequence>
auto SortAndFilterListWithLoadPre(const sortFilterPrefer& savePre, Sorters SorterList, Filters FilterList,
                                  const Sequence& list) {
  const SortingSaver::Choice chosen = SortingSaver::getSortAndFilterFN(savePre, SorterList, FilterList);
  return SortAndFilterList(list, chosen.sorter, chosen.filter);
}

}  // namespace CommonSorting
