/*
 * Shows a long list through a few rows: a fill stores the entries, gives the pool's rows their
 * indices from near the start and moves the panel there. In onLateStep the distance scrolled is
 * compared with that of the last frame, and recycle sends rows left behind a pool's length onwards
 * or back. That distance is derived from the panel's offset, in units of rows, so dragging, jumps
 * and the slider all meet in scrolledRows. A callback may fill the list again in the middle of a
 * fill; nRepoID counts the fills, and a loop that finds it changed stops.
 */
#include "ui/lists/InfiniteListPopulator.h"

#include "core/async/HelpDelayer.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/UiRoot.h"
#include "engine/view/Collider.h"
#include "ui/lists/InfiniteItemBehavior.h"

#include <cmath>

COMPONENT(InfiniteListPopulator, table, draggablePanel, scrollIndicator, scrollIndicator_Slider, emptyLabel,
          movement, cellHeightOrWidth, extraBuffer, loop, growsWithScreen, enableLog)

using engine::Vec3;

namespace {

constexpr float jumpDelay = 0.1f, relativeDelay = 0.11f;
constexpr float endless = 1e7f;  // in either direction, for lists that loop

// Halves go up below zero too (2.5 gives 3, −2.5 gives −2), so a looping list that runs back past
// its start changes its selection at even distances.
int32_t nearest(float value) { return static_cast<int32_t>(std::floor(value + 0.5f)); }

// Whoever touches a row may drag the list.
void makeDraggable(Object& row) {
  for (const auto& area : row.componentsInChildren<engine::Collider>(true))
    GetOrAddComponent<engine::ScrollDrag>(*area);
}

}  // namespace

void InfiniteListPopulator::onCreated() {
  table->setEnabled(false);  // it would lay the rows out anew
  if (scrollIndicator_Slider)
    scrollIndicator_Slider->changed.add(this, &InfiniteListPopulator::onSliderChange);
  if (const auto root = object().componentInParents<engine::UiRoot>())
    root->resized.add(this, &InfiniteListPopulator::grow);
}

// Up and down alike, as the bars at the screen's edges move away from its middle.
void InfiniteListPopulator::grow() {
  engine::Panel* view = panel();
  if (!growsWithScreen || !view || !isVertical()) return;
  // `grown` holds what earlier calls have added, so a call with an unchanged screen comes to 0. A
  // screen 100 units above the standard adds 100 once, and a return to the standard takes them off
  // again.
  const float more = engine::UiRoot::sizeAbove(object()).y - engine::UiRoot::standardRoom.y - grown;
  if (more == 0) return;
  grown += more;
  view->region.height += more;
  rowParent().setLocalPosition(rowParent().localPosition() + Vec3(0, more / 2, 0));
  if (const auto bar = scrollIndicator ? scrollIndicator->object().component<engine::Widget>() : nullptr)
    bar->height = *bar->height + static_cast<int>(more);
  if (nRepoID == 0) return;
  // Read before the rebuild, which can only start at a whole row; moveToIndex then brings the
  // fraction back, within the range that the new height leaves.
  const float first = scrolledRows();
  InitTableViewImp(dataList, static_cast<int32_t>(first));
  moveToIndex(std::clamp(first, 0.0f, std::max(0.0f, scrollRange())));
}

void InfiniteListPopulator::onLateStep() {
  // Moves made by moveToIndex are noticed here as well, so the selection and the scroll bar follow
  // even where the caller did not update them.
  const float rows = scrolledRows();
  if (rows == seenRows) return;
  recycle(rows > std::exchange(seenRows, rows));
  checkSelectionChange();
  UpdateScrollBar();
}

engine::Panel* InfiniteListPopulator::panel() const {
  return draggablePanel ? draggablePanel->panel() : nullptr;
}

Object& InfiniteListPopulator::rowParent() const { return table->object(); }

Ref<Object> InfiniteListPopulator::instantiateRow(const std::string& prefabPath) const {
  return engine::Engine::get().templates.instantiate(prefabPath, &rowParent());
}

// --- the rows ---

void InfiniteListPopulator::calcPoolSize() {
  const engine::Panel* view = panel();
  if (!view) return;
  const engine::Rect clip = view->clipRect();
  // In a window of 517 units with rows 94 apart, 5.5 rows fit; a buffer of 5 makes that 10.5, and
  // RefreshPool asks for 10 rows. However small the window, one row counts as fitting.
  poolSize = std::max(1.0f, (isVertical() ? clip.height : clip.width) / cellHeightOrWidth) +
             static_cast<float>(extraBuffer);
}

float InfiniteListPopulator::getPageItemCnt() {
  if (!panel()) return 1;
  calcPoolSize();
  return getVisiblePoolSize();
}

void InfiniteListPopulator::RefreshPool() {
  if (!panel() || !CreateItemCB) return;
  if (!(cellHeightOrWidth > 0))
    return engine::logError(name() + ": a list needs a distance between its rows");
  calcPoolSize();
  for (const auto& row : std::exchange(itemsPool, {}))
    if (row) row->object().destroyNow();  // or it would be seen for a frame
  for (int i = 0; i < static_cast<int>(poolSize); ++i)
    engine::guarded(name() + ": a row", [this] { addRow(); });
}

void InfiniteListPopulator::addRow() {
  const Ref<Object> object = CreateItemCB();
  // It stays hidden until `show` has an entry for it.
  object->setActive(false);
  object->setParent(&rowParent(), Object::Keep::local);
  const auto row = GetOrAddComponent<InfiniteItemBehavior>(*object);
  makeDraggable(*object);
  row->listPopulator = this;
  row->itemNumber = static_cast<int32_t>(itemsPool.size());
  itemsPool.push_back(row);
}

void InfiniteListPopulator::place(InfiniteItemBehavior& row, int32_t index) {
  Vec3 at = row.object().localPosition();
  (isVertical() ? at.y : at.x) = static_cast<float>(isVertical() ? -index : index) * cellHeightOrWidth;
  row.object().setLocalPosition(at);
}

void InfiniteListPopulator::show(InfiniteItemBehavior& row, int32_t index) {
  // The index is set even when no entry lies there: the row is then hidden, but recycle can still
  // count back from it to an entry.
  row.itemDataIndex = index;
  row.realDataIndex = circuiarIdx(index, dataList.size());
  row.object().rename("item" + std::to_string(index));
  place(row, index);
  const bool hasEntry = loop || index < dataList.size();
  row.object().setActive(hasEntry);
  if (!hasEntry) return;
  row.Inited = true;
  std::any entry = dataList[row.realDataIndex];
  if (InitItemCB) engine::guarded(name() + ": a row's content", [&] { InitItemCB(entry, row.object()); });
}

// --- filling ---

void InfiniteListPopulator::InitTableView(ListData inDataList, int32_t inStartIndex, bool saveRelativePos) {
  // Taken before the fill, which moves the list. It is a share of the range, not a row: with 5
  // rows fitting, row 6 of 20 entries gives 6 / 15 = 0.4, and in a new list of 30 that leads to
  // row 10.
  const float relative = getRelativeIdx();
  // A list that has not shrunk keeps the rows and FirstApperList, so indices already told to
  // FirstApperItemCB are not told again; a shorter one starts afresh.
  if (itemsPool.empty() || inDataList.size() < dataList.size())
    InitTableViewImp(std::move(inDataList), inStartIndex);
  else
    UpdateDatas(std::move(inDataList), inStartIndex);
  if (saveRelativePos) setRelativeIdx(relative);
}

void InfiniteListPopulator::InitTableViewImp(ListData inDataList, int32_t inStartIndex) {
  FirstApperList.clear();
  RefreshPool();
  fill(std::move(inDataList), inStartIndex);
}

void InfiniteListPopulator::UpdateDatas(ListData inDataList, int32_t inStartIndex) {
  fill(std::move(inDataList), inStartIndex);
}

void InfiniteListPopulator::RefreshTableView() {
  if (enableLog && originalData.empty())
    engine::logWarning("InfiniteListPopulator.InitTableView() trying to refresh with no data");
  InitTableView(originalData, startIndex, false);
}

void InfiniteListPopulator::sayWhenEmpty(const std::string& text) {
  // Without a label tellsWhenEmpty stays false, so `fill` may use the label unchecked, and
  // InitTableViewShortCut still gives an empty list its one row.
  if (!emptyLabel) return;
  emptyLabel->text = text;
  tellsWhenEmpty = true;
}

void InfiniteListPopulator::fill(ListData inDataList, int32_t inStartIndex) {
  originalData = dataList = std::move(inDataList);
  if (tellsWhenEmpty) emptyLabel->object().setActive(dataList.empty());
  InitDataFromIdx(inStartIndex);
  lastSelectIdx = -1;  // the selection is told in any case
  RepositionList();
  // RepositionList leaves early when the list is empty or inactive, and this call tells the
  // selection then too. Otherwise lastSelectIdx keeps it from being told twice.
  checkSelectionChange();
}

void InfiniteListPopulator::InitDataFromIdx(int32_t inStartIndex) {
  ++nRepoID;
  const int32_t count = dataList.size();
  const float visible = getPageItemCnt();
  startIndex = inStartIndex;
  // Of 20 entries with 5 fitting, a start at 18 is drawn back to 15, so that the last page is
  // full.
  if (!loop && static_cast<float>(startIndex) > static_cast<float>(count) - visible)
    startIndex = std::max(0, count - static_cast<int32_t>(std::nearbyint(visible)));
  int32_t first = startIndex - 1;
  if (!loop) {  // half the buffer before the start, and more when less than that follows
    // With a buffer of 5, half is 2. A start at 15 of 20 with 5 fitting leaves nothing behind the
    // window, so missing is 2 and first becomes 13 − 2 = 11.
    const int32_t half = extraBuffer / 2;
    const int32_t missing = static_cast<int32_t>(
        static_cast<float>(half) - (static_cast<float>(count) - (static_cast<float>(startIndex) + visible)));
    first = std::max(0, std::max(0, startIndex - half) - std::max(0, missing));
  }
  if (count == 0) return;
  // The loop walks a copy, as a callback that fills the list again may exchange itemsPool.
  for (const int32_t fill = nRepoID; const auto& row : std::vector(itemsPool)) {
    if (fill != nRepoID) return;  // what a row shows has led to another fill
    if (row->Inited && UnInitItemCB) UnInitItemCB(row->object());
    show(*row, first);
    // Rows filled by recycle do not pass here, so scrolling tells no first appearance. The index
    // is noted even when there is no callback.
    if (fill == nRepoID && row->object().isActiveSelf() && FirstApperList.insert(first).second &&
        FirstApperItemCB) {
      std::any entry = dataList[row->realDataIndex];
      engine::guarded(name() + ": a row's first content", [&] { FirstApperItemCB(entry, row->object()); });
    }
    ++first;
  }
}

void InfiniteListPopulator::RepositionList() {
  if (!draggablePanel) return engine::logError("RepositionList draggablePanel is null)");
  // A spring or momentum still at work would carry the panel away from its new place.
  draggablePanel->disableSpring();
  draggablePanel->setMomentum(Vec3(0));
  if (onRepositionBeforeIdxChange)
    engine::guarded(name() + ": before it moves", [this] { onRepositionBeforeIdxChange(); });
  giveBounds();
  moveToIndex(static_cast<float>(startIndex));
  if (dataList.empty() || !object().isActive()) return;
  checkSelectionChange();
  if (onReposition) engine::guarded(name() + ": after it has moved", [this] { onReposition(); });
}

// As if all rows were there. At rest, the first or the last one touches the window's edge.
void InfiniteListPopulator::giveBounds() {
  const engine::Panel* view = panel();
  if (!view) return;
  engine::Rect all = view->clipRect();
  const bool isSoft = view->clipping == engine::Panel::Clipping::soft;
  const engine::Vec2 soft = isSoft ? view->softness : engine::Vec2(0);
  all = {all.x - view->offset.x + soft.x, all.y - view->offset.y + soft.y, all.width - 2 * soft.x,
         all.height - 2 * soft.y};
  // With 20 entries, 5 fitting and 94 units between them, 15 × 94 = 1410 are hidden. Vertically, y
  // falls by as much as the height grows, so y + height, the edge at the first row, stays.
  const float hidden = std::max(0.0f, scrollRange() * cellHeightOrWidth);
  if (isVertical()) all.y -= hidden;
  (isVertical() ? all.height : all.width) += hidden;
  if (loop) all = {-endless, -endless, 2 * endless, 2 * endless};
  draggablePanel->setBounds(all);
}

// --- moving ---

// The panel's window moves against the content, so it tells how far that has gone.
float InfiniteListPopulator::scrolledRows() const {
  const engine::Panel* view = panel();
  if (!view || !(cellHeightOrWidth > 0)) return 0;
  return (isVertical() ? -view->offset.y : view->offset.x) / cellHeightOrWidth;
}

void InfiniteListPopulator::moveToIndex(float pgidx) {
  // Only the difference is moved: from row 3 to 7.5 at 94 units a row, the content goes up by 423.
  // Rows are recycled before their visibility is checked, or it would be judged by places they are
  // about to leave.
  const float rows = pgidx - scrolledRows();
  if (!panel()) return;
  draggablePanel->moveRelative(isVertical() ? Vec3(0, rows * cellHeightOrWidth, 0)
                                            : Vec3(-rows * cellHeightOrWidth, 0, 0));
  recycle(rows > 0);
  forceAllCheckVisible();
}

void InfiniteListPopulator::moveFix(engine::Vec2 offset) {
  if (!panel()) return;
  draggablePanel->moveRelative(Vec3(offset, 0));
  draggablePanel->restrictWithinBounds(true);
  // Only the direction of the offset counts here, as the momentum's length is 0.01 in any case. A
  // zero offset has no direction to normalize.
  if (offset != engine::Vec2(0)) draggablePanel->setMomentum(Vec3(normalize(offset) / 100.0f, 0));
}

// Rows that lie well outside the window go to the other end, in the direction in which the player scrolls.
void InfiniteListPopulator::recycle(bool onwards) {
  const float rows = scrolledRows();
  // A fill gives the rows consecutive indices, and steps of the pool's length keep their
  // remainders apart, so no two rows meet on one index.
  const auto step = static_cast<int32_t>(itemsPool.size());
  const int32_t count = dataList.size();
  if (count == 0 || (!loop && static_cast<float>(count) <= poolSize)) return;
  const int32_t spare = extraBuffer / 4 + 1;  // stay before and behind the window
  // At 7.3 rows, with 5 fitting and a buffer of 5, spare is 2 and the indices 5 to 14 stay. These
  // are ten, as many as the pool has rows; on the way onwards, the row at 3 goes to 13.
  const int32_t low = static_cast<int32_t>(std::floor(rows)) - spare;
  const int32_t high = static_cast<int32_t>(std::ceil(rows + getVisiblePoolSize())) - 1 + spare;
  for (const int32_t fill = nRepoID; const auto& row : std::vector(itemsPool)) {
    if (fill != nRepoID) return;
    int32_t index = row->itemDataIndex;
    if (onwards)
      while (index < low && (loop || index + step < count)) index += step;
    else
      while (index > high && (loop || index >= step)) index -= step;
    if (index != row->itemDataIndex) show(*row, index);
  }
}

void InfiniteListPopulator::JumpToIndex(int32_t inStartIndex, bool noJumpIfShowing) {
  if (noJumpIfShowing && IsIndexShowing(inStartIndex)) return;
  HelpDelayer::Instance()->SafeDelayDo(this, jumpDelay, [this, inStartIndex] {
    // This may draw the start back, and RepositionList goes to the result. Unlike `fill`, a jump
    // keeps lastSelectIdx, so the selection is told only if it changes.
    InitDataFromIdx(inStartIndex);
    RepositionList();
  });
}

// At once, and again when a window that has just opened has its size, unless something has happened
// meanwhile.
void InfiniteListPopulator::setRelativeIdx(float idx) {
  const auto go = [this, idx] {
    moveToIndex(std::max(0.0f, scrollRange()) * idx);
    checkSelectionChange();
  };
  go();
  // The distance is read after the first move, so scrolling, a new fill or a drag since then
  // cancels the second.
  HelpDelayer::Instance()->SafeDelayDo(
      this, relativeDelay, [this, go, fill = nRepoID, rows = scrolledRows()] {
        if (fill == nRepoID && rows == scrolledRows() && !draggablePanel->isDragging()) go();
      });
}

// --- where the player is ---

int32_t InfiniteListPopulator::getSelectedIndex() const {
  // A looping list of 20 that stands at −0.6 rows rounds to −1, which circuiarIdx turns into 19.
  return circuiarIdx(nearest(scrolledRows()), dataList.size());
}

float InfiniteListPopulator::getRelativeIdx() const {
  const float range = scrollRange();
  return range > 0 ? std::clamp(scrolledRows() / range, 0.0f, 1.0f) : 0;
}

bool InfiniteListPopulator::IsIndexShowing(int32_t idx) const {
  const int32_t first = getSelectedIndex();
  const float end = static_cast<float>(first) + getVisiblePoolSize(),
              count = static_cast<float>(dataList.size());
  const auto index = static_cast<float>(idx);
  // In a looping list of 20 that stands at 18 with 5 fitting, end is 23: the first part finds 18
  // and 19, the second 0, 1 and 2.
  return (idx >= first && index < std::min(end, loop ? count : end)) ||
         (loop && idx >= 0 && index < end - count);
}

void InfiniteListPopulator::checkSelectionChange() {
  const int32_t selected = getSelectedIndex();
  if (selected == lastSelectIdx) return;
  // Noted before the callback runs, so that a callback which moves the list is not told the same
  // index again.
  lastSelectIdx = selected;
  std::any entry = selected < dataList.size() ? dataList[selected] : std::any();
  if (onSelectionChange)
    engine::guarded(name() + ": the selection", [&] { onSelectionChange(selected, std::move(entry)); });
  UpdateScrollBar();
}

void InfiniteListPopulator::UpdateScrollBar() {
  // While this is set, onSliderChange ignores the values written below; otherwise showing the
  // position could move the list.
  internalChangeScrollIng = true;
  if (scrollIndicator) {
    scrollIndicator->setAlpha(scrollRange() > 0 ? 1 : 0);  // there is more than fits
    scrollIndicator->value = getRelativeIdx();
    // With 5 of 20 entries fitting, the bar takes a quarter of its length. An empty list counts as
    // one entry, which avoids a division by zero.
    scrollIndicator->setSize(
        std::min(1.0f, getVisiblePoolSize() / static_cast<float>(std::max(1, dataList.size()))));
  }
  if (scrollIndicator_Slider) scrollIndicator_Slider->value = getRelativeIdx();
  internalChangeScrollIng = false;
}

void InfiniteListPopulator::onSliderChange(float value) {
  // Before the first fill there is nothing to move. When everything fits, the range is held at 0
  // and the list stays at its start.
  if (internalChangeScrollIng || nRepoID == 0) return;
  moveToIndex(std::max(0.0f, scrollRange()) * value);
}

void InfiniteListPopulator::forceAllCheckVisible() {
  for (const auto& row : itemsPool)
    if (row->object().isActive()) row->CheckVisibilty();
}
