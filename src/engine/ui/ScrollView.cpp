/*
 * Scrolls by moving the panel's object one way and its clipping region the other, so that the
 * window stays put while the content slides. ScrollDrag hands touches to press and drag, which
 * move the content and gather momentum; the late step lets momentum and wheel run out, pulls the
 * content back at the edges and reports when it rests. shouldMove_ gates both dragging and the
 * late step. Bars and position follow each other, and writingBars_ keeps one's change from coming
 * back as the other's.
 */
#include "engine/ui/ScrollView.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PanelSpring.h"
#include "engine/ui/ProgressBar.h"
#include "engine/view/Camera.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(ScrollView, movement, dragEffect, restrictWithinPanel, disableDragIfFits, smoothDragStart,
          softEdges, scrollWheelFactor, momentumAmount, dampenStrength, horizontalScrollBar,
          verticalScrollBar, showScrollBars, customMovement, contentPivot, resetPosition)
COMPONENT(ScrollDrag, scrollView, draggablePanel)

namespace {

// Halves to even, as everywhere where a scrolled place is put on whole units.
Vec3 wholeUnits(Vec3 place) { return {std::nearbyint(place.x), std::nearbyint(place.y), place.z}; }

}  // namespace

Panel* ScrollView::panel() const { return object().existing<Panel>(); }

bool ScrollView::canMoveHorizontally() const {
  return movement == Movement::horizontal || movement == Movement::unrestricted ||
         (movement == Movement::custom && customMovement.x != 0);
}
bool ScrollView::canMoveVertically() const {
  return movement == Movement::vertical || movement == Movement::unrestricted ||
         (movement == Movement::custom && customMovement.y != 0);
}

Rect ScrollView::bounds() {
  if (!boundsKnown_) {
    // Measured in the view's own space, which travels with the content, so scrolling alone does
    // not make the kept result stale.
    bounds_ = boundsOf(object(), object()).value_or(Rect());
    boundsKnown_ = true;
  }
  return bounds_;
}

void ScrollView::setBounds(const Rect& given) {
  bounds_ = given;
  boundsKnown_ = boundsGiven_ = true;
}

bool ScrollView::shouldMoveHorizontally() {
  const Panel* view = panel();
  // Soft edges take room on both sides. The excess is rounded, so without them content 400.4 wide
  // still fits a window of 400, while 400.5 does not.
  const float margin = view && view->clipping == Panel::Clipping::soft ? 2 * view->softness.x : 0;
  return view && std::lround(bounds().width + margin - view->clipRect().width) > 0;
}
bool ScrollView::shouldMoveVertically() {
  const Panel* view = panel();
  const float margin = view && view->clipping == Panel::Clipping::soft ? 2 * view->softness.y : 0;
  return view && std::lround(bounds().height + margin - view->clipRect().height) > 0;
}

bool ScrollView::shouldMove() {
  const Panel* view = panel();
  if (!disableDragIfFits || !view) return true;
  const Rect content = bounds(), clip = view->clipRect();
  // Edges are compared here, not sizes: content smaller than the window can still be dragged once
  // it sticks out on one side.
  return (canMoveHorizontally() && (content.x < clip.x || content.right() > clip.right())) ||
         (canMoveVertically() && (content.y < clip.y || content.top() > clip.top()));
}

void ScrollView::setMomentum(Vec3 momentum) {
  momentum_ = momentum;
  // Without this a view at rest would skip the momentum in its late step.
  shouldMove_ = true;
}

void ScrollView::onFirstActive() {
  // Constrain still shows everything, but it makes clips() true, which the code that keeps the
  // content within its bounds asks for.
  if (Panel* view = panel(); view && view->clipping == Panel::Clipping::none)
    view->clipping = Panel::Clipping::constrain;
  for (const auto& [bar, moves] : {std::pair(horizontalScrollBar, shouldMoveHorizontally()),
                                   std::pair(verticalScrollBar, shouldMoveVertically())}) {
    if (!bar) continue;
    bar->changed.add(this, [this](float) { followBars(); });
    bar->setAlpha(showScrollBars == ShowCondition::always || moves ? 1 : 0);
  }
  updateScrollBars();
}

// --- touches ---

void ScrollView::press(bool down) {
  Input& input = module<Input>();
  // Kept from going negative when a release comes whose press was not counted.
  fingers_ = std::max(0, fingers_ + (down ? 1 : -1));
  // The content stays with the finger that drags it, and with one that still rests on it.
  if (dragId_ != input.currentId && input.touch(dragId_)) return;
  if (down) dragId_ = noTouch;  // one that held it when it was switched off has left
  // One of several resting fingers has left and none of them drags: the view stays pressed for the
  // others.
  if (!down && dragId_ == noTouch && fingers_ > 0) return;
  if (smoothDragStart && down) {
    dragStarted_ = false;
    dragOffset_ = {0, 0};
  }
  if (!isActive()) return;
  if (!down) dragId_ = noTouch;
  invalidateBounds();
  shouldMove_ = shouldMove();
  if (!shouldMove_) return;
  pressed_ = down;
  if (down) {
    momentum_ = Vec3(0);
    wheel_ = 0;
    disableSpring();
    // The touched point and the view's facing define a plane. Drag cuts the finger's ray with it,
    // so the content stays under the finger even when the view is tilted or seen in perspective.
    lastPoint_ = planePoint_ = input.lastPoint;
    planeNormal_ = object().rotation() * Vec3(0, 0, -1);
    // Rounding halves to even treats both signs alike: an offset of −10.5 and a position of 10.5
    // become −10 and 10, so their sum, and with it the window, stays where it was.
    if (Panel* view = panel()) view->offset = Vec2(wholeUnits(Vec3(view->offset, 0)));
    object().setLocalPosition(wholeUnits(object().localPosition()));
    if (!smoothDragStart) {
      dragStarted_ = true;
      dragOffset_ = {0, 0};
      dragStarted.raise();
    }
    return;
  }
  // With smoothDragStart, a press that never moved has started no drag, so it must not raise
  // dragFinished either.
  if (settle(true) || !dragStarted_) return;
  if (restrictWithinPanel && panel() && panel()->clips())
    restrictWithinBounds(dragEffect == DragEffect::none, canMoveHorizontally(), canMoveVertically());
  dragFinished.raise();
}

void ScrollView::drag() {
  if (!pressed_ || !isActive() || !shouldMove_) return;
  Input& input = module<Input>();
  // A press leaves the drag without an owner; the first finger that moves takes it and keeps it
  // until it is released.
  const bool begins = dragId_ == noTouch;
  if (begins) dragId_ = input.currentId;
  Touch* touch = input.touch(dragId_);
  if (!touch) touch = input.touch(dragId_ = Input::mouse);
  if (!touch || !input.lastCamera) return;
  touch->clickRule = Touch::ifStill;
  // The movement made before the drag began is subtracted from then on. When a finger takes the
  // content in this same call, its previous and current points agree, so the content starts from
  // rest instead of jumping after the finger.
  if (smoothDragStart && !dragStarted_) {
    dragStarted_ = true;
    dragOffset_ = touch->movement;
    dragStarted.raise();
  }
  const auto pointAt = [&](Vec2 pixel) -> std::optional<Vec3> {
    const Ray ray = input.lastCamera->rayThrough(pixel);
    const auto distance = hitPlane(ray, planePoint_, planeNormal_);
    return distance ? std::optional(ray.at(*distance)) : std::nullopt;
  };
  const auto point = pointAt(touch->position - (smoothDragStart ? dragOffset_ : Vec2(0)));
  // The ray may miss the plane; the content then waits and lastPoint_ is kept.
  if (!point) return;
  // Another finger than this one may have been the last to come.
  if (begins) lastPoint_ = pointAt(touch->position - touch->movement).value_or(lastPoint_);
  Vec3 way = *point - std::exchange(lastPoint_, *point);
  if (way != Vec3(0)) {
    // The way is turned into the view's own axes before the filter, so that a turned view is
    // limited along its own x and y and not the world's.
    const Quat turn = object().rotation();
    way = turn * filtered(inverse(turn) * way);
  }
  // The mix comes to the old momentum plus 0.67 of the gain: with a momentumAmount of 35, a way of
  // 10 adds 10 × 0.35 × 0.67, about 2.3.
  momentum_ = dragEffect == DragEffect::none
                  ? Vec3(0)
                  : glm::mix(momentum_, momentum_ + way * (0.01f * momentumAmount), 0.67f);
  const bool soft = softEdges && dragEffect == DragEffect::momentumAndSpring && panel();
  // Once the content is more than one unit out of bounds it follows at half the finger's speed,
  // and the momentum is halved with each further step.
  if (soft && glm::length(panel()->constrainOffset(bounds())) > 1) {
    moveAbsolute(way * 0.5f);
    momentum_ *= 0.5f;
  } else {
    moveAbsolute(way);
  }
}

Vec3 ScrollView::filtered(Vec3 local) const {
  switch (movement) {
    case Movement::horizontal:
      return {local.x, 0, 0};
    case Movement::vertical:
      return {0, local.y, 0};
    case Movement::unrestricted:
      return {local.x, local.y, 0};
    default:
      return {local.x * customMovement.x, local.y * customMovement.y, 0};
  }
}

void ScrollView::scroll(float steps) {
  if (!isActive() || scrollWheelFactor == 0) return;
  disableSpring();
  // The late step clears shouldMove_ when the view comes to rest, so the wheel has to wake it.
  shouldMove_ = shouldMove_ || shouldMove();
  // Turning the wheel the other way drops what is left of the old direction, so the content
  // reverses without first using that up.
  if ((wheel_ < 0) != (steps < 0)) wheel_ = 0;
  wheel_ += scrollWheelFactor * steps;
}

void ScrollView::pan(Vec2 delta) {
  // The content is not moved directly: the sliders change their value, and followBars hears of it.
  // A bar that is no slider is passed over.
  for (const auto& bar : {horizontalScrollBar, verticalScrollBar})
    if (auto slider = refCast<Slider>(bar)) slider->onPan(delta);
}

// --- frames ---

void ScrollView::onLateStep() {
  const float seconds = Engine::get().clock.realDelta();
  fadeBars(seconds);
  if (!shouldMove_) return;
  if (pressed_) {
    wheel_ = 0;
    // The returned way is dropped because only drag moves held content. The momentum still fades,
    // so a finger that pauses before it lets go does not throw the content.
    dampenMomentum(momentum_, 9, seconds);
    return;
  }
  if (glm::length(momentum_) > 0.0001f || wheel_ != 0) {
    // The wheel pushes x and y alike; the filter leaves the axes along which the view moves.
    momentum_ -= object().rotation() * filtered(Vec3(wheel_ * 0.05f));
    wheel_ = springStep(wheel_, 0, 20, seconds);
    // The spring only creeps towards zero, while the condition above waits for exactly zero before
    // the view may rest.
    if (std::abs(wheel_) < 1e-5f) wheel_ = 0;
    moveAbsolute(dampenMomentum(momentum_, dampenStrength, seconds));
    if (restrictWithinPanel && panel() && panel()->clips() && !settle(false))
      restrictWithinBounds(false, canMoveHorizontally(), canMoveVertically());
    momentumMoved.raise();
    return;
  }
  wheel_ = 0;
  momentum_ = Vec3(0);
  // The spring moves the object by itself; the view counts as stopped only after it has arrived.
  if (PanelSpring::isRunning(object())) return;
  shouldMove_ = false;
  stoppedMoving.raise();
}

void ScrollView::fadeBars(float seconds) {
  if (showScrollBars == ShowCondition::always || (!horizontalScrollBar && !verticalScrollBar)) return;
  // Under whenDragging a bar is wanted while a finger holds the content or momentum remains; under
  // the other conditions that get here, the size of the content alone decides.
  const bool wanted =
      showScrollBars != ShowCondition::whenDragging || dragId_ != noTouch || glm::length(momentum_) > 0.01f;
  auto fade = [&](ProgressBar& bar, bool seen) {
    // A bar appears within a sixth of a second and vanishes within a third.
    const float alpha = glm::clamp(bar.alpha() + seconds * (seen ? 6.0f : -3.0f), 0.0f, 1.0f);
    if (alpha != bar.alpha()) bar.setAlpha(alpha);
  };
  if (verticalScrollBar) fade(*verticalScrollBar, wanted && shouldMoveVertically());
  if (horizontalScrollBar) fade(*horizontalScrollBar, wanted && shouldMoveHorizontally());
}

// --- moving ---

void ScrollView::disableSpring() { PanelSpring::stop(object()); }

bool ScrollView::restrictWithinBounds(bool instant, bool horizontal, bool vertical) {
  Panel* view = panel();
  if (!view) return false;
  Vec3 correction(view->constrainOffset(bounds()), 0);
  if (!horizontal) correction.x = 0;
  if (!vertical) correction.y = 0;
  // This is a squared length, so corrections below about 0.32 units are left alone.
  if (glm::dot(correction, correction) <= 0.1f) return false;
  if (instant || dragEffect != DragEffect::momentumAndSpring) {
    moveRelative(correction);
    // Only a corrected axis loses its momentum; the content may go on sliding along the other.
    for (int axis = 0; axis < 3; ++axis)
      if (std::abs(correction[axis]) > 0.01f) momentum_[axis] = 0;
    wheel_ = 0;
  } else {
    PanelSpring::start(object(), wholeUnits(object().localPosition() + correction), 8);
  }
  return true;
}

void ScrollView::moveRelative(Vec3 local) {
  // A move by 5 lowers the offset by 5, which cancels out for the window. The bounds stay valid,
  // so the bars are updated without measuring again.
  object().setLocalPosition(object().localPosition() + local);
  if (Panel* view = panel()) view->offset -= Vec2(local);
  updateScrollBars(false);
}

void ScrollView::moveAbsolute(Vec3 world) {
  // Subtracting the converted origin removes the object's position and leaves a pure displacement.
  const Vec3 local = object().toLocal(world) - object().toLocal(Vec3(0));
  if (std::isfinite(local.x + local.y + local.z)) moveRelative(local);  // else its window has no size yet
}

void ScrollView::setDragAmount(float x, float y, bool updateBars) {
  Panel* view = panel();
  if (!view) return;
  disableSpring();
  const Rect content = bounds(), clip = view->clipRect();
  if (content.width == 0 || content.height == 0) return;
  const Vec2 soft = view->clipping == Panel::Clipping::soft ? view->softness : Vec2(0);
  const Vec2 half{clip.width / 2, clip.height / 2}, center = clip.center();
  // The place for the window's middle; x counts from the left, y from the top. For content from 0
  // to 1000 and a window of 200 without soft edges, x = 0.25 gives a mix of 100 and 900, which is
  // 300.
  Vec2 to{glm::mix(content.x + half.x - soft.x, content.right() - half.x + soft.x, x),
          glm::mix(content.top() - half.y + soft.y, content.y + half.y - soft.y, y)};
  if (!canMoveHorizontally()) to.x = center.x;
  if (!canMoveVertically()) to.y = center.y;
  // The object moves against the region by the same amount, so the window stays on the screen.
  // With updateBars only the region is set, which suits a view that already stands at the wanted
  // place.
  if (!updateBars) object().setLocalPosition(object().localPosition() + Vec3(center - to, 0));
  view->offset = to - Vec2(view->region.x, view->region.y);
  if (updateBars) updateScrollBars(dragId_ == noTouch);
}

void ScrollView::resetPosition() {
  if (!isActive()) return;
  invalidateBounds();
  const Vec2 at = pivotPoint(contentPivot);
  // The first call moves the content; the second finds the window already there and brings the
  // bars up to date. The pivot counts y from below, setDragAmount from above, hence 1 − y.
  setDragAmount(at.x, 1 - at.y, false);
  setDragAmount(at.x, 1 - at.y, true);
}

// --- bars ---

void ScrollView::updateScrollBars(bool recalculateBounds) {
  const Panel* view = panel();
  if (!view) return;
  if (recalculateBounds) {
    invalidateBounds();
    if (horizontalScrollBar || verticalScrollBar) shouldMove_ = shouldMove();
  }
  if (!horizontalScrollBar && !verticalScrollBar) return;
  const Rect content = bounds(), clip = view->clipRect();
  const Vec2 soft = view->clipping == Panel::Clipping::soft ? view->softness : Vec2(0),
             center = clip.center();
  auto half = [](float length, float softness) {
    // The length is rounded and its half rounded down to a whole unit: 401.2 gives 401, then 200,
    // less the softness.
    const int whole = static_cast<int>(std::lround(length));
    return static_cast<float>((whole - whole % 2) / 2) - softness;
  };
  const float across = half(clip.width, soft.x), along = half(clip.height, soft.y);
  if (horizontalScrollBar && content.width > 0)
    writeBar(*horizontalScrollBar, content.x, content.right(), center.x - across, center.x + across, false);
  if (verticalScrollBar && content.height > 0)
    writeBar(*verticalScrollBar, content.y, content.top(), center.y - along, center.y + along, true);
}

void ScrollView::writeBar(ProgressBar& bar, float contentLow, float contentHigh, float viewLow,
                          float viewHigh, bool inverted) {
  // The former state is restored rather than cleared, because updatePosition gets here with the
  // flag already set and still needs it.
  const bool outer = std::exchange(writingBars_, true);
  const float size = contentHigh - contentLow;
  const float below = viewLow - contentLow, above = contentHigh - viewHigh;
  // Content from 0 to 1000 seen from 200 to 400 hides 0.2 below and 0.6 above: the value is 0.2 /
  // 0.8 = 0.25, or 0.75 inverted, and the thumb's size 0.2. Where the content is smaller than the
  // window both differences tend to be negative, and the sign turns them round.
  const float sign = size > viewHigh - viewLow ? 1.0f : -1.0f;
  const float a = glm::clamp(sign * below / size, 0.0f, 1.0f),
              b = glm::clamp(sign * above / size, 0.0f, 1.0f);
  float hidden = a + b;
  bar.value = hidden > 0.001f ? (inverted ? 1 - a / hidden : a / hidden) : inverted ? 0.0f : 1.0f;
  // For small content the shares are divided by the size again, which keeps the thumb nearly full:
  // 100 units in the middle of a window of 200 give 0.005 twice and a thumb of 0.99.
  if (sign < 0) hidden = glm::clamp(a / size, 0.0f, 1.0f) + glm::clamp(b / size, 0.0f, 1.0f);
  if (auto* withThumb = dynamic_cast<ScrollBar*>(&bar)) withThumb->setSize(1 - hidden);
  writingBars_ = outer;
}

void ScrollView::updatePosition() {
  if (writingBars_ || (!horizontalScrollBar && !verticalScrollBar)) return;
  // Held over both steps, so that the bars written at the end do not move the content again
  // through followBars. An axis without a bar takes its place from contentPivot.
  writingBars_ = true;
  invalidateBounds();
  const Vec2 at = pivotPoint(contentPivot);
  setDragAmount(horizontalScrollBar ? *horizontalScrollBar->value : at.x,
                verticalScrollBar ? *verticalScrollBar->value : 1 - at.y, false);
  updateScrollBars(true);
  writingBars_ = false;
}

void ScrollView::followBars() {
  // A change that the view itself wrote into a bar ends here; only one from elsewhere moves the
  // content.
  if (writingBars_) return;
  writingBars_ = true;
  setDragAmount(horizontalScrollBar ? *horizontalScrollBar->value : 0,
                verticalScrollBar ? *verticalScrollBar->value : 0, false);
  writingBars_ = false;
}

// --- what is touched ---

ScrollView* ScrollDrag::target() const {
  if (scrollView) return scrollView.get();
  if (draggablePanel) return draggablePanel.get();
  // While touches last, the view that got the press also gets the rest, even if the object has
  // meanwhile moved under another parent.
  return held_ ? held_.get() : object().componentInParents<ScrollView>().get();
}

void ScrollDrag::onPress(bool down) {
  const int touch = module<Input>().currentId;
  if (down)
    touches_.push_back(touch);
  else if (std::erase(touches_, touch) == 0)
    return;  // it was let go when the row went
  ScrollView* view = target();
  held_ = touches_.empty() ? nullptr : view;
  if (view) view->press(down);
}
void ScrollDrag::onDrag(Vec2) {
  if (ScrollView* view = target()) view->drag();
}
void ScrollDrag::onScroll(float steps) {
  if (ScrollView* view = target()) view->scroll(steps);
}
void ScrollDrag::onPan(Vec2 delta) {
  if (ScrollView* view = target()) view->pan(delta);
}
void ScrollDrag::onDisabled() {
  const Ref<ScrollView> view = std::exchange(held_, nullptr);
  Input& input = module<Input>();
  const int current = input.currentId;
  // An object switched off under a finger releases its touches itself, or the view would go on
  // counting them. Since press reads the finger from the input, currentId is set for each and put
  // back afterwards. The list is emptied first, so a release that still arrives is ignored in
  // onPress.
  for (const int touch : std::exchange(touches_, {})) {
    input.currentId = touch;
    if (view) view->press(false);
  }
  input.currentId = current;
}

}  // namespace engine
