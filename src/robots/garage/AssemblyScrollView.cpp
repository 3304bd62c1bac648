/*
 * Holds the uids and the marked one, from which the row callback dresses a row whenever the list
 * asks for it.
 */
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
  // Kept for rows that are set up later; the loop reaches just the present ones.
  marked_ = uid;
  for (const auto& item : list->getAllChild())
    if (const auto row = item->component<ButtonAssemblyItem>()) row->setAsSelected(row->itemID == uid);
}

// The whole row, which the end of the window may cut.
void AssemblyScrollView::jumpTo(int64_t uid) {
  const auto found = std::ranges::find(items_, uid);
  if (found == items_.end()) return;
  const auto first = static_cast<float>(list->getSelectedIndex()), fit = list->getVisiblePoolSize(),
             index = static_cast<float>(found - items_.begin()), count = static_cast<float>(items_.size());
  // The first test also keeps the divisor above zero. With 10 rows, 4 visible and index 6, (7 - 4)
  // / (10 - 4) gives 0.5, where rows 3 to 6 show; index 1 would give a negative value and is
  // clamped to 0.
  if (count > fit && (index < first || index + 1 > first + fit))
    list->setRelativeIdx(std::clamp((index + 1 - fit) / (count - fit), 0.0f, 1.0f));
}
