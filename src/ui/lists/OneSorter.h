// A line of the sort dialog: a criterion and its direction.
#pragma once

#include "ui/lists/CommonSorting.h"
#include "ui/panels/BaseCreatable.h"

namespace engine {
class Button;
class Label;
}  // namespace engine
class SortPanel;

class OneSorter : public BaseCreatable<OneSorter> {
 public:
  static constexpr auto prefabPath = "prefabs/Sort/oneSorter";
  Ref<engine::Button> sortingBtn, OrderBtn;
  Ref<engine::Label> TitleLabel;
  Maybe<Object> arrow;  // points left; it is turned

  static Ref<OneSorter> Create(Object& parent, CommonSorting::Sorters sorters, int32_t id,
                               SortPanel& parentSort);
  void setSortIdxOrder(int32_t sortidx, int32_t sortOrder);

 private:
  CommonSorting::Sorters nowSorterList;
  int32_t thisSorterId = 0, nowIdx = 0, noworder = 1;
  Ref<SortPanel> parSort;
};
