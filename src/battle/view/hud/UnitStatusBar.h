// The abnormal statuses of a unit over it, four icons at a time.
#pragma once

#include "battle/view/hud/UnitBar.h"

#include <vector>

class IStatusOwner;
class Status;
class StatusIcon;

namespace engine {
class Grid;
}

class UnitStatusBar : public UnitBar {
 public:
  static constexpr size_t ICON_NUM = 4;         // on one page
  static constexpr int32_t BAR_ICON_SIZE = 30;  // in UI units
  static Ref<UnitStatusBar> Create(Object& parent);

  Ref<engine::Grid> gridIcons;

  void Setup(Unit& unit);
  void Reset();
  void Show(bool isShow) { show(isShow); }
  void UpdateStatusDisplay();  // the next page

 private:
  void Init();
  void OnStatusAdded(IStatusOwner& o, Ptr<Status> s);
  void OnStatusRemoved(IStatusOwner& o, Ptr<Status> s);
  bool isOurs(IStatusOwner& o) const;
  void UpdateDisplay();

  std::vector<Ref<StatusIcon>> statusIcons;
  std::vector<int32_t> statusIDs;  // in the order in which they came
  size_t shownIndex = 0;           // the first one of the page on show
  size_t nextIndex = 0;            // and of the one after it
};
