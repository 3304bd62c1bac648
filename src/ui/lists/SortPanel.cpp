/*
 * Runs the dialog for sorting and filtering a list. Create stores the criteria, filters and
 * defaults, builds the rows, and then lays a saved choice over them. The rows own the display and
 * report each change through onSorterChange and onFilterChange, so sorterOrder and nowUsingFilter
 * hold the current choice. Confirming turns these two into a sortFilterPrefer, saves it and calls
 * back; leaving by the back button saves nothing.
 */
#include "ui/lists/SortPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/OneFilter.h"
#include "ui/lists/OneSortItem.h"
#include "ui/lists/OneSorter.h"
#include "ui/widgets/captions.h"

#include <algorithm>

COMPONENT(SortPanel, filterGridObject, filterdragPanel, sortGridObject, sortEXGridObject, sortExPart,
          TitleLabel, BackButton, BlockerCancelButton, DefButton, ConfirmButton, offButton)
COMPONENT(OneSortItem, Btn, TitleLabel)

Ref<SortPanel> SortPanel::Create(Object& parent, const std::string& name, CommonSorting::Sorters sorters,
                                 CommonSorting::Filters filters, int32_t useSortCount,
                                 SortingSaver::DefSort defSort) {
  const auto dialog = BaseUIPanel::Create(parent);
  dialog->sortName = name;
  dialog->nowSorterList = sorters;
  dialog->nowFilterList = filters;
  dialog->defSortSave = std::move(defSort);
  // Exactly useSortCount lines are wanted: surplus defaults are cut, and missing ones become the
  // first criterion with order -1.
  dialog->defSortSave.resize(static_cast<size_t>(useSortCount), {0, -1});
  // Must be filled before setupList, which makes a row for each entry, and the rows write back
  // into it.
  dialog->sorterOrder = dialog->defSortSave;
  dialog->setupList();
  // The rows must exist by now, since the saved choice is applied through them.
  if (const auto saved = SortingSaver::loadSortPreference(name)) dialog->setDisplayAsSave(*saved);
  return dialog;
}

void SortPanel::OninitDo() {
  caption(TitleLabel, "[20070]");
  const auto setUp = [this](const Ref<engine::Button>& button, const char* text, void (SortPanel::*click)()) {
    if (text) caption(button, text);
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, click);
  };
  setUp(DefButton, "[20674]", &SortPanel::onDefClick);
  setUp(ConfirmButton, "[20675]", &SortPanel::onConfirmClick);
  setUp(offButton, "[20673]", &SortPanel::onOffButton);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &SortPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(BlockerCancelButton)->clicked.add(this, [this] {
    // Closes only the list of criteria; the dialog stays.
    PanelExit::hide(*sortExPart);
  });
  sortExPart->setActive(false);
}

void SortPanel::onStep() {
  // isAsked tells a callback that has lapsed from one that was never given. Without it a dialog
  // would close before setOnFinishCB had been called.
  if (isAsked && !onFinshishSelectCB) removeThis();
}

Ref<SortPanel> SortPanel::setTitle(const std::string& title) {
  TitleLabel->text = title;
  return this;
}

Ref<SortPanel> SortPanel::setOnFinishCB(OwnedAction cb) {
  onFinshishSelectCB = std::move(cb);
  isAsked = static_cast<bool>(onFinshishSelectCB);
  return this;
}

void SortPanel::setupList() {
  for (const auto& group : nowFilterList)
    filterRows.push_back(OneFilter::Create(filterGridObject->object(), group, *this));
  for (size_t i = 0; i < sorterOrder.size(); ++i) {
    const auto id = static_cast<int32_t>(i);
    allOneSorter.push_back(OneSorter::Create(sortGridObject->object(), nowSorterList, id, *this));
    // The row reports the same values back into this entry, which leaves the vector's size alone.
    allOneSorter.back()->setSortIdxOrder(sorterOrder[i].first, sorterOrder[i].second);
  }
  sortGridObject->place();
  filterGridObject->place();
  filterdragPanel->resetPosition();
}

// Everything is matched by name, so a choice still fits after criteria or options change places.
// Names no longer known are skipped, and the defaults stay for them.
void SortPanel::setDisplayAsSave(const sortFilterPrefer& saved) {
  for (const auto& group : saved.allFilter)
    for (const auto& row : filterRows)
      if (group && row->group().name == std::string_view(group->name))
        for (const Text& option : group->subNodes) row->setBtnClicked(option, true);
  // The shortest of the three sets the limit: three saved criteria in a dialog with two lines
  // apply only the first two.
  const size_t known = std::min({saved.sortMethod.size(), saved.sortOrder.size(), allOneSorter.size()});
  for (size_t i = 0; i < known; ++i) {
    const auto criterion = std::ranges::find(nowSorterList, std::string_view(saved.sortMethod[i]),
                                             &CommonSorting::SorterDisplayNode::name);
    if (criterion != nowSorterList.end())
      allOneSorter[i]->setSortIdxOrder(static_cast<int32_t>(criterion - nowSorterList.begin()),
                                       saved.sortOrder[i]);
  }
}

// --- the criteria to choose from ---

void SortPanel::showExsortPanel(std::function<void(int32_t index)> onSelectCB) {
  // The items are made anew at each opening, because their handlers hold the callback of the row
  // that asked.
  for (const auto& old : sortEXGridObject->object().children()) old->destroyNow();
  int32_t index = 0;
  for (const auto& criterion : nowSorterList) {
    const auto item = OneSortItem::Create(sortEXGridObject->object());
    item->object().rename(std::string(criterion.name));
    item->TitleLabel->text = Localize::Get(std::string(criterion.displayName));
    // The index is captured by value, so each item keeps its own place in nowSorterList while the
    // counter goes on.
    ButtonAddSound::addNormalBtnSound(item->Btn)->clicked.add(this, [this, onSelectCB, index] {
      PanelExit::hide(*sortExPart);
      onSelectCB(index);
    });
    ++index;
  }
  PanelExit::show(*sortExPart);
  sortEXGridObject->place();
}

// --- the choice ---

void SortPanel::onSorterChange(int32_t idx, int32_t sortidx, int32_t order) {
  // The row id is the position in sorterOrder; at() throws if it lies outside.
  sorterOrder.at(static_cast<size_t>(idx)) = {sortidx, order};
}

// Despite its name, enable is true when the option is left out.
void SortPanel::onFilterChange(std::string_view groupn, std::string_view option, bool enable) {
  auto group = std::ranges::find_if(nowUsingFilter,
                                    [&](const auto& used) { return std::string_view(used->name) == groupn; });
  if (group == nowUsingFilter.end()) {
    nowUsingFilter.push_back(make<SubFilterPrefer>({.name = groupn}));
    // push_back may move the elements, so the iterator is taken again.
    group = nowUsingFilter.end() - 1;
  }
  std::vector<Text>& off = (*group)->subNodes;
  // Removing the name first keeps it from being listed twice when the same state is reported
  // again. A group whose options are all back on stays with an empty list.
  std::erase(off, Text(option));
  if (enable) off.emplace_back(option);
}

sortFilterPrefer SortPanel::getSortPrefer() const {
  sortFilterPrefer choice{.allFilter = nowUsingFilter};
  for (const auto& [index, order] : sorterOrder) {
    // Names are stored instead of indices, which is what lets setDisplayAsSave find the criteria
    // again. The index is valid because setSortIdxOrder puts any other back to 0.
    choice.sortMethod.emplace_back(nowSorterList[static_cast<size_t>(index)].name);
    choice.sortOrder.push_back(order);
  }
  return choice;
}

void SortPanel::onOffButton() {
  // SelectAll marks every option as left out, so all switches end up off.
  for (const auto& row : filterRows) row->SelectAll();
}

void SortPanel::onDefClick() {
  for (const auto& row : filterRows) row->ResetToDef();
  // defSortSave and the rows have the same length, fixed in Create. The reset changes only the
  // dialog until it is confirmed.
  for (size_t i = 0; i < allOneSorter.size(); ++i)
    allOneSorter[i]->setSortIdxOrder(defSortSave[i].first, defSortSave[i].second);
}

void SortPanel::onConfirmClick() {
  saveSortPreference();
  onFinshishSelectCB();
  // Comes last because the callback is a member of this dialog and must live until its call
  // returns.
  removeThis();
}
