#include "ui/lists/SortedList.h"

#include "core/texts/Localize.h"
#include "ui/lists/SortPanel.h"

SortingSaver::Choice SortedList::choice() const {
  Ptr<sortFilterPrefer> saved = SortingSaver::loadSortPreference(name_);
  if (!saved) saved = SortingSaver::defSortPreference(sorters_, SortingSaver::usualSort);
  return SortingSaver::getSortAndFilterFN(*saved, sorters_, applied_);
}

Ref<SortPanel> SortedList::open(Object& host, const std::string& titleKey, OwnedAction changed) const {
  const auto dialog = SortPanel::Create(host, name_, sorters_, offered_, 2, SortingSaver::usualSort);
  dialog->setTitle(Localize::Get(titleKey));
  dialog->setOnFinishCB(std::move(changed));
  return dialog;
}
