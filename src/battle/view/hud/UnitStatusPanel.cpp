/*
 * Fills a shelf of icons from a list of statuses and fades the panel in and out. The state becomes
 * Holding only when the fade in has ended, so taps before that do nothing.
 */
#include "battle/view/hud/UnitStatusPanel.h"

#include "battle/combat/Status.h"
#include "battle/view/details/StatusIcon.h"
#include "battle/view/hud/FadingPanel.h"

COMPONENT(UnitStatusPanel, gridStatus, cacheRoot, fading, OnClick)

void UnitStatusPanel::onCreated() {
  OnePerScene::onCreated();
  icons.fill(CACHED_ICON_NUM, cacheRoot, gridStatus,
             [](Object& parent) { return StatusIcon::Create(parent, true); });
  fading->ended.add(this, [this](bool isIn) { state = isIn ? State::Holding : State::Waiting; });
}

void UnitStatusPanel::Show(List<Status> statusList) {
  icons.clear();
  // The stable form keeps the given order within the debuffs and within the rest.
  std::stable_partition(statusList.begin(), statusList.end(), [](const Ptr<Status>& status) {
    return status->Type() != static_cast<int32_t>(Common::StatusType::Debuff);
  });
  // Once the shelf has no icon left, the remaining statuses are skipped; debuffs stand last and so
  // are the first to be cut.
  for (const auto& status : statusList)
    if (const auto icon = icons.next()) icon->Setup(status, true, StatusIcon::defaultSize);
  icons.place();
  fading->open();
  state = State::Showing;
}

void UnitStatusPanel::OnClick() {
  if (state == State::Holding) fading->close();
}
