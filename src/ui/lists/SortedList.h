// A list that the player sorts and filters. It remembers how, under a name.
//
//   const SortedList robots{"robot", CommonSorting::CommonRobotSorting, CommonSorting::CommonRobotFilter};
//   list->InitTableViewShortCut(robots.of(store->GetRobotInsList()));  // as he last chose
//   robots.openDialog(*host, "[20058A02]", this, [this] { setupList(); });  // after a new choice is saved
#pragma once

#include "core/async/OwnedAction.h"
#include "ui/lists/SortingSaver.h"

class SortPanel;

class SortedList {
 public:
  SortedList(std::string name, CommonSorting::Sorters sorters, CommonSorting::Filters filters)
      : SortedList(std::move(name), sorters, filters, filters) {}
  // The dialog may offer fewer filters than hold for the list.
  SortedList(std::string name, CommonSorting::Sorters sorters, CommonSorting::Filters offered,
             CommonSorting::Filters applied)
      : name_(std::move(name)), sorters_(sorters), offered_(offered), applied_(applied) {}

  template <class Sequence>
  auto of(const Sequence& items) const {
    return CommonSorting::SortAndFilterListWithLoadPre(*choice(), sorters_, applied_, items);
  }

  template <class... Action>
  Ref<SortPanel> openDialog(Object& host, const std::string& titleKey, Action... changed) const {
    return open(host, titleKey, OwnedAction(std::move(changed)...));
  }

 private:
  Ptr<sortFilterPrefer> choice() const;  // saved, or the usual one
  Ref<SortPanel> open(Object& host, const std::string& titleKey, OwnedAction changed) const;

  std::string name_;
  CommonSorting::Sorters sorters_;
  CommonSorting::Filters offered_, applied_;
};
