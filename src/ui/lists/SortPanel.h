// The dialog in which the player chooses how a list is sorted and what it leaves out. A SortedList opens it.
//
// Confirmed, the choice is saved under the list's name, and then whoever asked is told. The dialog goes when
// he is gone, as the home button closes his screen.
#pragma once

#include "core/async/OwnedAction.h"
#include "ui/lists/SortingSaver.h"
#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Grid;
class Label;
class ScrollView;
class Table;
}  // namespace engine
class OneFilter;
class OneSorter;

class SortPanel : public BaseUIPanel<SortPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Sort/Sort Panel";

  Ref<engine::Table> filterGridObject;  // the groups
  Ref<engine::ScrollView> filterdragPanel;
  Ref<engine::Grid> sortGridObject;    // the criteria chosen
  Ref<engine::Grid> sortEXGridObject;  // those to choose from
  Ref<Object> sortExPart;
  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> BackButton, BlockerCancelButton, DefButton, ConfirmButton, offButton;

  static Ref<SortPanel> Create(Object& parent, const std::string& name, CommonSorting::Sorters sorters,
                               CommonSorting::Filters filters, int32_t useSortCount,
                               SortingSaver::DefSort defSort);
  Ref<SortPanel> setTitle(const std::string& title);
  Ref<SortPanel> setOnFinishCB(OwnedAction cb);
  static void HidePanel() { RemovePanel(); }

  // From its rows.
  void showExsortPanel(std::function<void(int32_t index)> onSelectCB);
  void onSorterChange(int32_t idx, int32_t sortidx, int32_t order);
  void onFilterChange(std::string_view groupn, std::string_view option, bool enable);  // true: it is off now

  sortFilterPrefer getSortPrefer() const;
  void saveSortPreference() const { SortingSaver::saveSortPreference(sortName, getSortPrefer()); }
  SortingSaver::Choice getSortAndFilterFN() const {  // as it stands, saved or not
    return SortingSaver::getSortAndFilterFN(getSortPrefer(), nowSorterList, nowFilterList);
  }
  const CommonSorting::FilterDisplayGroup* getFilterGroupByName(std::string_view name) const {
    return SortingSaver::getFilterGroupByName(nowFilterList, name);
  }
  const CommonSorting::FilterDisplayNode* getFilterByName(std::string_view groupname,
                                                          std::string_view name) const {
    return SortingSaver::getFilterByName(nowFilterList, groupname, name);
  }

  void OninitDo() override;
  void onStep() override;

 private:
  void setupList();
  void setDisplayAsSave(const sortFilterPrefer& saved);
  void onDefClick();
  void onConfirmClick();
  void onOffButton();

  std::string sortName = "defSort";
  CommonSorting::Sorters nowSorterList;
  CommonSorting::Filters nowFilterList;
  SortingSaver::DefSort defSortSave, sorterOrder;
  std::vector<Ref<OneSorter>> allOneSorter;
  std::vector<Ref<OneFilter>> filterRows;
  List<SubFilterPrefer> nowUsingFilter;  // the groups that were touched, in that order
  OwnedAction onFinshishSelectCB;
  bool isAsked = false;
};
