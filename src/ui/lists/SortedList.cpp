/*
 * Picks the choice by which a list is sorted and filtered, and opens the dialog where the player
 * changes it.
 */
#include "ui/lists/SortedList.h"

#include "core/texts/Localize.h"
#include "ui/lists/SortPanel.h"

Ptr<sortFilterPrefer> SortedList::choice() const {
  const Ptr<sortFilterPrefer> saved = SortingSaver::loadSortPreference(name_);
  // The default is built afresh on each call and not saved here.
  return saved ? saved : SortingSaver::defSortPreference(sorters_, SortingSaver::usualSort);
}

Ref<SortPanel> SortedList::open(Object& host, const std::string& titleKey, OwnedAction changed) const {
  const auto dialog = SortPanel::Create(host, name_, sorters_, offered_, 2, SortingSaver::usualSort);
  dialog->setTitle(Localize::Get(titleKey));
  dialog->setOnFinishCB(std::move(changed));
  return dialog;
}
