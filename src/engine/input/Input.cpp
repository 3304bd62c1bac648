#include "engine/input/Input.h"

#include "engine/core/Engine.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Widget.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"

#include <algorithm>
#include <tuple>

namespace engine {
namespace {

constexpr double doubleClickTime = 0.35;

// A cover that should catch touches is nearly transparent, not fully.
bool isInvisible(const Object& object) {
  const auto* widget = object.existing<Widget>();
  return widget && widget->visibleAlpha() < 0.001f;
}

// An object without a widget of its own lies as high as the topmost one below it.
std::pair<int, uint32_t> drawnOrder(const Object& object) {
  if (const auto* widget = object.existing<Widget>()) return widget->order();
  std::pair<int, uint32_t> top;
  for (const auto& widget : object.componentsInChildren<Widget>()) top = std::max(top, widget->order());
  return top;
}

}  // namespace

Input::Input() {
  Engine::get().during(Phase::input).add(&self_, [this] { step(); });
  Engine::get().during(Phase::fixed).add(&self_, [this] {
    fixed_.advance(Engine::get().clock.realTime());
    inFixedStep_ = true;
  });
}

// --- from the device ---

void Input::signal(Signal signal) {
  pointer_ = signal.position;
  pointerIsMouse_ = signal.id == mouse;  // a finger that is lifted is nowhere
  byController_ = false;
  frame_.waiting.push_back(signal);
  fixed_.waiting.push_back(signal);
}

void Input::press(int id, Vec2 position) { signal({Signal::press, id, position}); }
void Input::move(int id, Vec2 position) { signal({Signal::move, id, position}); }
void Input::release(int id) { signal({Signal::release, id, pointer_}); }
void Input::scroll(float steps) { scrolled_ += steps; }
void Input::key(Key key) {
  keys_.push_back(key);
  if (key == Key::left) pan({-1, 0});
  if (key == Key::right) pan({1, 0});
  if (key == Key::up) pan({0, 1});
  if (key == Key::down) pan({0, -1});
}
void Input::pan(Vec2 way) {
  panned_ += way;
  byController_ = true;
}
void Input::type(std::string text) { text_ += text; }

// --- what the steps see ---

// A touch shows one phase a step: a press and its release that came together are seen one after the other.
void Input::View::advance(double now) {
  std::erase_if(touches, [](const Touch& touch) { return touch.phase == Touch::ended; });
  for (Touch& touch : touches) {
    touch.phase = Touch::held;
    touch.delta = {0, 0};
  }
  std::vector<Signal> later;  // once one has to wait, all that follow it from the same finger do
  for (const Signal& signal : waiting)
    if (std::ranges::find(later, signal.id, &Signal::id) != later.end() || !take(signal, now))
      later.push_back(signal);
  waiting = std::move(later);
}

// False when it has to wait for the next step, since its touch has shown something else in this one.
bool Input::View::take(const Signal& signal, double now) {
  const auto touch = std::ranges::find(touches, signal.id, &Touch::id);
  if (touch == touches.end()) {  // the mouse moves without a pressed button, too
    if (signal.kind == Signal::press)
      touches.push_back({.id = signal.id, .position = signal.position, .since = now});
    return true;
  }
  if (touch->phase == Touch::ended) return signal.kind != Signal::press;
  switch (signal.kind) {
    case Signal::press:
      return true;  // it is pressed already
    case Signal::release:
      if (touch->phase != Touch::held) return false;
      touch->phase = Touch::ended;
      return true;
    case Signal::move:
      if (touch->phase == Touch::began) return false;
      touch->phase = Touch::moved;
      touch->delta += signal.position - touch->position;
      touch->movement += signal.position - touch->position;
      touch->position = signal.position;
      return true;
  }
  return true;
}

const std::vector<Touch>& Input::touches() const { return inFixedStep_ ? fixed_.touches : frame_.touches; }

const Touch* Input::touch(int id) const {
  auto touch = std::ranges::find(touches(), id, &Touch::id);
  return touch == touches().end() ? nullptr : &*touch;
}
Touch* Input::touch(int id) { return const_cast<Touch*>(std::as_const(*this).touch(id)); }

// --- events ---

void Input::step() {
  const Clock& clock = Engine::get().clock;
  inFixedStep_ = false;
  frame_.advance(clock.realTime());
  // While the game stands still, nobody looks in fixed steps: later, the taps on its menu are long over.
  if (clock.scale <= 0) fixed_.advance(clock.realTime());
  // By index and copy: a handler may start a nested look at the touches, but none adds or removes one.
  for (size_t i = 0; i < frame_.touches.size(); ++i) deliver(frame_.touches[i]);
  if (frame_.touches.empty()) hover(pointerIsMouse_ ? objectAt(pointer_) : nullptr);
  if (float steps = std::exchange(scrolled_, 0.0f); steps != 0)
    notify(hovered_, &TouchReceiver::onScroll, steps);
  if (const Vec2 way = std::exchange(panned_, Vec2(0)); way != Vec2(0))
    notify(selected_ ? selected_ : hovered_, &TouchReceiver::onPan, way);
  for (Key key : std::exchange(keys_, {})) {
    if (key == Key::back) guarded("back key", [&] { backPressed.raise(); });
    guarded("key", [&] { keyPressed.raise(key); });
  }
  if (!text_.empty()) guarded("typing", [&] { typed.raise(std::exchange(text_, {})); });
}

void Input::deliver(Touch& touch) {
  currentId = touch.id;
  touch.current = objectAt(touch.position);
  if (touch.phase == Touch::began) {
    touch.pressed = touch.current;
    guarded("touch", [&] { touchBegan.raise(touch); });
    if (touch.pressed != selected_) select(touch.pressed);
    notify(touch.pressed, &TouchReceiver::onPress, true);
    return;
  }
  if (touch.phase == Touch::moved) {
    if (!touch.dragging && glm::length(touch.movement) >= dragThreshold) {
      touch.dragging = true;
      notify(touch.pressed, &TouchReceiver::onDragStart);
    }
    if (touch.dragging) notify(touch.pressed, &TouchReceiver::onDrag, touch.delta);
  }
  // Whoever acts on a long press takes the click. Any other button may be held for as long as one likes.
  const Clock& clock = Engine::get().clock;
  const double heldFor = clock.realTime() - touch.since;
  const bool isDue = heldFor >= longPressTime && heldFor - clock.realDelta() < longPressTime;
  if (isDue && !touch.dragging && !touch.longPressed) notify(touch.pressed, &TouchReceiver::onLongPress);
  if (touch.phase == Touch::ended) release(touch);
}

void Input::release(Touch& touch) {
  notify(touch.pressed, &TouchReceiver::onPress, false);
  if (touch.dragging) {
    notify(touch.pressed, &TouchReceiver::onDragEnd);
    if (touch.pressed && touch.current && touch.current != touch.pressed)
      notify(touch.current, &TouchReceiver::onDrop, *touch.pressed);
  }
  const bool still = glm::length(touch.movement) < clickThreshold;
  if (!touch.pressed || touch.pressed != touch.current || touch.longPressed) return;
  if (touch.clickRule == Touch::ifStill && !still) return;
  notify(touch.pressed, &TouchReceiver::onClick);
  const double now = Engine::get().clock.realTime();
  const bool second = lastClicked_ && lastClicked_ == touch.pressed && now - lastClick_ < doubleClickTime;
  if (second) notify(touch.pressed, &TouchReceiver::onDoubleClick);
  lastClicked_ = second ? nullptr : touch.pressed;
  lastClick_ = now;
}

void Input::hover(Ref<Object> object) {
  if (object == hovered_) return;
  notify(std::exchange(hovered_, object), &TouchReceiver::onHover, false);
  notify(hovered_, &TouchReceiver::onHover, true);
}

void Input::select(Ref<Object> object) {
  if (object == selected_) return;
  notify(std::exchange(selected_, object), &TouchReceiver::onSelect, false);
  notify(selected_, &TouchReceiver::onSelect, true);
}

Ref<Object> Input::objectAt(Vec2 position) {
  auto cameras = Camera::all();
  lastHit = nullptr;
  for (auto camera = cameras.rbegin(); camera != cameras.rend() && !lastHit; ++camera) {
    if (!(*camera)->takesTouches || !(*camera)->pixels().contains(position)) continue;
    std::tuple<int, std::pair<int, uint32_t>, float> top;
    for (const RayHit& hit : castRay((*camera)->rayThrough(position), (*camera)->layers)) {
      Object& object = hit.collider->object();
      const auto panel = object.componentInParents<Panel>();
      if ((panel && !panel->contains(hit.point)) || isInvisible(object)) continue;
      const std::tuple rank{panel ? panel->depth : 0, drawnOrder(object), -hit.distance};
      if (lastHit && rank <= top) continue;
      top = rank;
      lastHit = &object;
      lastPoint = hit.point;
      lastCamera = *camera;
    }
  }
  return lastHit;
}

}  // namespace engine
