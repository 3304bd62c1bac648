/*
 * Keeps a list of the ids of one unit's abnormal statuses and shows a page of it at a time. Setup
 * links the unit, listens for added and removed statuses and takes in those already there; Reset
 * undoes all of it so that the bar can serve another unit. UpdateStatusDisplay moves on to the
 * next page, while UpdateDisplay only redraws the current one.
 */
#include "battle/view/hud/UnitStatusBar.h"

#include "battle/combat/IStatusOwner.h"
#include "battle/combat/Status.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/details/StatusIcon.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/ui/Grid.h"

COMPONENT(UnitStatusBar, gridIcons)

Ref<UnitStatusBar> UnitStatusBar::Create(Object& parent) {
  const auto bar = GetOrAddComponent<UnitStatusBar>(
      *engine::Engine::get().templates.instantiate("prefabs/UI/Unit Status Bar", &parent));
  bar->Init();
  return bar;
}

void UnitStatusBar::Init() {
  while (statusIcons.size() < ICON_NUM) statusIcons.push_back(StatusIcon::Create(gridIcons->object(), false));
  gridIcons->place();
}

void UnitStatusBar::Setup(Unit& unit) {
  link(unit);
  BattleEvent::abnormalStatusAddedEvent.add(this, &UnitStatusBar::OnStatusAdded);
  BattleEvent::abnormalStatusRemovedEvent.add(this, &UnitStatusBar::OnStatusRemoved);
  // These were added before the bar listened, so they go through the same handler by hand, which
  // drops doubles and statuses with another holder.
  for (const auto& status : unit.Get_statusList())
    if (status->category == Common::StatusCategory::Abnormal && status->owner)
      OnStatusAdded(*status->owner, status);
  UpdateStatusDisplay();
}

void UnitStatusBar::Reset() {
  BattleEvent::abnormalStatusAddedEvent.remove(this, &UnitStatusBar::OnStatusAdded);
  BattleEvent::abnormalStatusRemovedEvent.remove(this, &UnitStatusBar::OnStatusRemoved);
  unlink();
  statusIDs.clear();
  shownIndex = nextIndex = 0;
  UpdateDisplay();
}

bool UnitStatusBar::isOurs(IStatusOwner& o) const {
  return linkedUnit && o.GetHolder() == static_cast<IStatusHolder*>(linkedUnit.get());
}

void UnitStatusBar::OnStatusAdded(IStatusOwner& o, Ptr<Status> s) {
  if (!isOurs(o) || std::ranges::find(statusIDs, s->ID()) != statusIDs.end()) return;
  statusIDs.push_back(s->ID());
  // An addition turns the page too: when a fifth id joins four on show, nextIndex is 4 and the bar
  // moves to the page with the new one.
  UpdateStatusDisplay();
}

void UnitStatusBar::OnStatusRemoved(IStatusOwner& o, Ptr<Status> s) {
  // A status that still has stacks left keeps its icon.
  if (!isOurs(o) || s->stackCount >= 1) return;
  std::erase(statusIDs, s->ID());
  // The page may have vanished: with five ids and shownIndex 4, losing one leaves four, so the bar
  // returns to the first page.
  if (shownIndex >= statusIDs.size()) shownIndex = nextIndex = 0;
  UpdateDisplay();
}

void UnitStatusBar::UpdateStatusDisplay() {
  // With six ids the pages start at 0 and 4; nextIndex is then 8, past the end, and the bar starts
  // over at 0.
  shownIndex = nextIndex < statusIDs.size() ? nextIndex : 0;
  UpdateDisplay();
  nextIndex = shownIndex + ICON_NUM;
}

void UnitStatusBar::UpdateDisplay() {
  for (size_t i = 0; i < statusIcons.size(); ++i) {
    if (shownIndex + i < statusIDs.size())
      statusIcons[i]->Setup(statusIDs[shownIndex + i], BAR_ICON_SIZE);
    else
      statusIcons[i]->Reset();
  }
  gridIcons->place();  // closes up
}
