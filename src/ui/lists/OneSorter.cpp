/*
 * Shows one sorting criterion with its direction and lets the player change either. Both buttons
 * lead to setSortIdxOrder, which updates the row and reports to the SortPanel under the row's id.
 * The criterion itself is picked in the panel's list, which calls back with an index.
 */
#include "ui/lists/OneSorter.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/SortPanel.h"
#include "ui/widgets/captions.h"

COMPONENT(OneSorter, sortingBtn, OrderBtn, TitleLabel, arrow)

Ref<OneSorter> OneSorter::Create(Object& parent, CommonSorting::Sorters sorters, int32_t id,
                                 SortPanel& parentSort) {
  const auto made = BaseCreatable::Create(parent);
  OneSorter* row = made.get();
  row->nowSorterList = sorters;
  row->thisSorterId = id;
  row->parSort = &parentSort;
  // Ids count from 0 but the text keys from 1.
  row->TitleLabel->text = Localize::Get(engine::formatText("[SORTT{0:0000}]", id + 1));
  ButtonAddSound::addNormalBtnSound(row->sortingBtn)->clicked.add(row, [row] {
    // A new criterion keeps the direction already chosen.
    row->parSort->showExsortPanel([row](int32_t index) { row->setSortIdxOrder(index, row->noworder); });
  });
  ButtonAddSound::addNormalBtnSound(row->OrderBtn)->clicked.add(row, [row] {
    row->setSortIdxOrder(row->nowIdx, -row->noworder);
  });
  return made;
}

void OneSorter::setSortIdxOrder(int32_t sortidx, int32_t sortOrder) {
  // A negative index becomes huge in the cast, so it falls back to 0 like one past the end. The
  // list must hold at least one criterion, as entry 0 is then read.
  nowIdx = static_cast<size_t>(sortidx) < nowSorterList.size() ? sortidx : 0;
  noworder = sortOrder;
  const std::string_view criterion = nowSorterList[static_cast<size_t>(nowIdx)].displayName;
  caption(sortingBtn, std::string(criterion));
  caption(OrderBtn, noworder >= 1 ? "[SORTO0001]" : "[SORTO0002]");
  if (arrow) arrow->setLocalAngles({0, 0, noworder >= 1 ? -90.0f : 90.0f});
  parSort->onSorterChange(thisSorterId, nowIdx, noworder);
}
