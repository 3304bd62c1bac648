/*
 * Brings a scroll view to rest on whole cells and turns its pages by springs. The end of a drag,
 * the end of movement and a fresh grid layout all lead to onDragFinish, which picks a target from
 * the position, the drag's start and the origin noted at first activation. MovePage serves
 * requests, the idle timer and the blocked move of delayMovePage. Setting tempStop suspends the
 * settling but not the page moves.
 */
#include "ui/lists/RestrictedReboundingSV.h"

#include "engine/core/Engine.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PanelSpring.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BlockerScripts.h"

#include <cmath>

COMPONENT(RestrictedReboundingSV, mainSV, grid, topItemWhenNotFullfill, autoFit, autoFitLimit, idleAutoScoll,
          idleTime, AutoScrollReverse, tempStop)

using engine::PanelSpring, engine::Vec3;

namespace {

constexpr float pageStrength = 13, restStrength = 8;

}  // namespace

float RestrictedReboundingSV::floorCeil(float val) { return std::floor(val + 0.5f); }
float RestrictedReboundingSV::reversefloorCeil(float val) {
  // Floor and ceiling together, less the nearest: 2.3 gives 2 + 3 - 2 = 3. A whole number gives
  // itself.
  return std::floor(val) + std::ceil(val) - floorCeil(val);
}

float RestrictedReboundingSV::cell() const { return isHorizontal() ? grid->cellWidth : grid->cellHeight; }

float RestrictedReboundingSV::movedAmount() const {
  const Vec3 at = mainSV->object().localPosition();
  return isHorizontal() ? at.x : at.y;
}

// The other axis is set to 0 and the depth is kept.
Vec3 RestrictedReboundingSV::placeAt(float amount) const {
  const float z = mainSV->object().localPosition().z;
  return isHorizontal() ? Vec3(amount, 0, z) : Vec3(0, amount, z);
}

void RestrictedReboundingSV::onFirstActive() {
  mainSV->dragStarted.add(this, &RestrictedReboundingSV::onDragBegin);
  mainSV->dragFinished.add(this, [this] { onDragFinish(true); });
  mainSV->stoppedMoving.add(this, [this] { onDragFinish(false); });
  grid->placed.add(this, [this] {
    if (!tempStop && grid->object().isActive()) run(settle());
  });
  gridStpos = mainSV->object().localPosition();
  // The panel's offset along the axis is added to the position: -200 with an offset of 200 gives
  // an origin of 0.
  if (const engine::Panel* panel = mainSV->panel())
    (isHorizontal() ? gridStpos.x : gridStpos.y) += isHorizontal() ? panel->offset.x : panel->offset.y;
}

Task RestrictedReboundingSV::settle() {
  co_await engine::seconds(0.1f);
  // A drag begun during the wait is left alone; its own end settles the view.
  if (!mainSV->isDragging()) onDragFinish(false);
}

void RestrictedReboundingSV::onDragBegin() { dragStPos = mainSV->object().localPosition(); }

void RestrictedReboundingSV::onDragFinish(bool fromDrag) {
  if (tempStop) return;
  // For vertical lists the view must also be able to move vertically, otherwise any other movement
  // would count as fitting.
  const bool fits = isHorizontal() ? !mainSV->shouldMoveHorizontally()
                                   : mainSV->canMoveVertically() && !mainSV->shouldMoveVertically();
  if (topItemWhenNotFullfill && fits) PanelSpring::start(mainSV->object(), gridStpos, restStrength);
  if (!autoFit || !(isHorizontal() || mainSV->movement == engine::ScrollView::Movement::vertical)) return;
  float target = pageAfter(fromDrag) * cell();
  // Horizontal pages lie at negative x and vertical ones at positive y, so a list that doesn't
  // loop is kept from resting before its start: a horizontal target of 300 becomes 0.
  if (const auto* list = object().existing<InfiniteListPopulator>(); list && !list->loop)
    target = isHorizontal() ? std::min(0.0f, target) : std::max(0.0f, target);  // the first page
  PanelSpring::start(mainSV->object(), placeAt(target), pageStrength);
}

// A drag turns the page in its own direction once it has gone far enough.
float RestrictedReboundingSV::pageAfter(bool fromDrag) const {
  const auto along = [this](Vec3 way) { return isHorizontal() ? way.x : way.y; };
  const Vec3 at = mainSV->object().localPosition();
  const float page = along(at - gridStpos) / cell(), dragged = along(at - dragStPos);
  // Horizontally this is the length of the drag in pages. Otherwise it is the distance to the
  // nearest page, which is at most 0.5, so a higher limit always leaves the nearest page.
  const float way = isHorizontal() ? dragged / cell() : floorCeil(page) - page;
  if (!fromDrag || std::abs(way) < autoFitLimit) return floorCeil(page);
  // With cells of 200, a limit of 0.3 and a drag from -200 to -270, page is -1.35 and way -0.35.
  // The result is -2, where rounding would go back to -1.
  return dragged < 0 ? std::floor(page) : std::ceil(page);
}

void RestrictedReboundingSV::MovePage(int32_t cnt, bool force, bool gotop) {
  // Unforced calls give way to a drag or a running spring, so they are dropped, not queued.
  if (!force && (mainSV->isDragging() || PanelSpring::isRunning(mainSV->object()))) return;
  const float way = static_cast<float>(cnt) * cell();
  // With gotop, cnt is the page itself, otherwise a step from the present position. At -400 with
  // cells of 200, -1 leads to -200 or to -600.
  PanelSpring::start(mainSV->object(), placeAt(gotop ? way : movedAmount() + way), pageStrength);
  const float push = static_cast<float>(cnt) * -0.01f;  // so that the view tells when it stands still again
  mainSV->setMomentum(mainSV->momentum() + (isHorizontal() ? Vec3(push, 0, 0) : Vec3(0, push, 0)));
}

void RestrictedReboundingSV::directMovePage(int32_t cnt) {
  Vec3 at = mainSV->object().localPosition();
  (isHorizontal() ? at.x : at.y) = static_cast<float>(cnt) * cell();
  // No spring is started, and unlike placeAt this keeps the other axis.
  mainSV->object().setLocalPosition(at);
}

void RestrictedReboundingSV::delayMovePage(int32_t cnt) {
  BlockerScripts::showDarkBlocker();
  isBringing = true;
  run(bringTo(cnt));
}

void RestrictedReboundingSV::endBringing() {
  // Both the end of bringTo and disabling the component come here; the flag makes sure that one
  // request hides the blocker once.
  if (std::exchange(isBringing, false)) BlockerScripts::hideBlocker();
}

Task RestrictedReboundingSV::bringTo(int32_t page) {
  co_await engine::seconds(0.1f);
  MovePage(page, true, true);
  // The comparison is exact, so the view must stand precisely on the page. After 30 tries, about
  // three seconds, the blocker goes regardless.
  for (int tries = 0; tries < 30 && getNPage() != static_cast<float>(page); ++tries) {  // it may not be there
    MovePage(page, false, true);
    co_await engine::seconds(0.1f);
  }
  endBringing();
}

void RestrictedReboundingSV::onStep() {
  if (!idleAutoScoll) return;
  // Movement restarts the count, including that of an automatic turn, so the idle time runs from
  // standstill.
  if (mainSV->momentum() != Vec3(0)) idletimePass = 0;
  idletimePass += engine::Engine::get().clock.realDelta();
  if (idletimePass < idleTime) return;
  idletimePass = 0;
  // Positive steps raise the position, so a horizontal list needs AutoScrollReverse to go on to
  // its later pages.
  MovePage(AutoScrollReverse ? -1 : 1, false, false);
}
