/*
 * Walks through the positions of DisplaysOrder, each of which names a group, and keeps the objects
 * of one group active. The interval timer and the button both go through IndexAdd to setIndex,
 * which finds a position within the bounds, has ShowAsIdx swap the groups and fires onChange. The
 * first showing, from onFirstActive, fires no onChange. setDisplayIndex only stores the order and
 * its bounds; the display follows at the next setIndex.
 */
#include "ui/widgets/LoopBaseEnableObjects.h"

#include "core/async/HelpDelayer.h"
#include "ui/buttons/ButtonEnDisable.h"

#include <algorithm>
#include <numeric>

COMPONENT(LoopBaseEnableObjects, startIdx, MaxIdx, MinIdx, autoSwith, ignoreTimeSacle, interval,
          intervalStartOffset, DisplaysOrder, InIdxOnObject0, InIdxOnObject1, InIdxOnObject2, InIdxOnObject3,
          InIdxOnObject4, InIdxOnObject5, InIdxOnObject6, InIdxOnObject7, InIdxOnObject8, InIdxOnObject9,
          InIdxOnObject10, InIdxOnObject11, InIdxOnObject12, InIdxOnObject13, InIdxOnObject14,
          InIdxOnObject15, InIdxOnObject16, InIdxOnObject17, InIdxOnObject18, InIdxOnObject19,
          InIdxOnObject20)

namespace {

void setActive(const LoopBaseEnableObjects::Group& group, bool active) {
  for (const auto& object : group)
    if (object) object->setActive(active);
}

}  // namespace

LoopBaseEnableObjects::LoopBaseEnableObjects() : DisplaysOrder(groupCount) {
  std::iota(DisplaysOrder.begin(), DisplaysOrder.end(), 0);
}

auto LoopBaseEnableObjects::groups() const -> std::array<const Group*, groupCount> {
  return {&InIdxOnObject0,  &InIdxOnObject1,  &InIdxOnObject2,  &InIdxOnObject3,  &InIdxOnObject4,
          &InIdxOnObject5,  &InIdxOnObject6,  &InIdxOnObject7,  &InIdxOnObject8,  &InIdxOnObject9,
          &InIdxOnObject10, &InIdxOnObject11, &InIdxOnObject12, &InIdxOnObject13, &InIdxOnObject14,
          &InIdxOnObject15, &InIdxOnObject16, &InIdxOnObject17, &InIdxOnObject18, &InIdxOnObject19,
          &InIdxOnObject20};
}

void LoopBaseEnableObjects::Init() {
  // Called from ShowAsIdx, so the groups are switched off once before the first showing, even if
  // setIndex comes before onFirstActive.
  if (std::exchange(inited, true)) return;
  MaxIdx = std::min(MaxIdx, static_cast<int32_t>(groupCount));
  for (const Group* group : groups()) setActive(*group, false);
}

// Tests the group number at the position, not the position itself, which must lie within
// DisplaysOrder.
bool LoopBaseEnableObjects::isShown(int32_t position) const {
  const int32_t group = DisplaysOrder[static_cast<size_t>(position)];
  return group >= MinIdx && group < MaxIdx;
}

auto LoopBaseEnableObjects::getGOByIdx(int32_t idx) const -> Group {
  if (idx < 0 || idx >= getSeqMaxIdx()) return {};
  // A negative group number turns into a huge one here, so the single comparison below rejects it
  // too.
  const auto group = static_cast<size_t>(DisplaysOrder[static_cast<size_t>(idx)]);
  return group < groupCount ? *groups()[group] : Group();
}

void LoopBaseEnableObjects::ShowAsIdx() {
  Init();
  // The old group goes off before the new one comes on; an object that belongs to both therefore
  // ends up active.
  setActive(std::exchange(enabling_Obj, {}), false);
  if (MaxIdx == MinIdx) return;
  enabling_Obj = getGOByIdx(startIdx);
  setActive(enabling_Obj, true);
}

void LoopBaseEnableObjects::setIndex(int32_t idx) {
  const int32_t count = getSeqMaxIdx();
  startIdx = count == 0 ? 0 : idx % count;
  // Passes over groups outside the bounds: with order 0, 1, 2, 3 and MaxIdx 2, the step from
  // position 1 tries 2 and 3 and stops at 0. Counting the tries ends the search after one round
  // when no group fits.
  for (int32_t tried = 0; tried < count && !isShown(startIdx); ++tried) startIdx = (startIdx + 1) % count;
  ShowAsIdx();
  if (count != 0) onChange(startIdx);
}

void LoopBaseEnableObjects::setDisplayIndex(std::vector<int32_t> orders) {
  DisplaysOrder = std::move(orders);
  if (DisplaysOrder.empty()) return;
  // Needs at least one element, hence the return above. The order 4, 2, 2 gives MinIdx 2 and
  // MaxIdx 5.
  const auto [lowest, highest] = std::ranges::minmax(DisplaysOrder);
  MinIdx = lowest;
  MaxIdx = highest + 1;
}

void LoopBaseEnableObjects::onFirstActive() {
  if (const auto button = component<ButtonEnDisable>())
    button->onChange.add(this, [this](bool) { IndexAdd(); });
  ShowAsIdx();
  updateInterval();
}

void LoopBaseEnableObjects::updateInterval() {
  const auto& timers = HelpDelayer::Instance();
  // Stops what an earlier call began, so that two timers do not step the same display.
  timers->StopDelayDo(std::exchange(soffID, 0));
  timers->StopTimeInterval(std::exchange(intervalID, 0));
  if (!autoSwith) return;
  const auto start = [this] {
    if (interval > 0)
      intervalID = HelpDelayer::Instance()->SetTimeInterval_Safe(
          interval, this, [this] { IndexAdd(); }, ignoreTimeSacle);
  };
  if (intervalStartOffset == 0)
    start();
  else
    soffID = timers->SafeDelayDo(this, intervalStartOffset, start, ignoreTimeSacle);
}
