#include "robots/garage/AssemblyScrollView.h"

#include "core/texts/Localize.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"

#include <algorithm>

COMPONENT(AssemblyScrollView, list)

void AssemblyScrollView::OninitDo() {
  list->sayWhenEmpty(Localize::Get("[GARAGE_NONE]"));
  list->rows<ButtonAssemblyItem>([this](ButtonAssemblyItem& row, int64_t uid) {
    row.setUp(uid, inUse.contains(uid), type);
    row.setAsSelected(uid == marked_);
    row.listen(onChosen, onHeld);
  });
}

void AssemblyScrollView::fill(std::vector<int64_t> uids, int64_t marked) {
  items_ = std::move(uids);
  marked_ = marked;
  list->InitTableView(items_, 0, false);
}

void AssemblyScrollView::mark(int64_t uid) {
  marked_ = uid;
  for (const auto& item : list->getAllChild())
    if (const auto row = item->component<ButtonAssemblyItem>()) row->setAsSelected(row->itemID == uid);
}

void AssemblyScrollView::jumpTo(int64_t uid) {
  const auto found = std::ranges::find(items_, uid);
  if (found != items_.end() && found != items_.begin())
    list->JumpToIndex(static_cast<int32_t>(found - items_.begin()), true);
}
