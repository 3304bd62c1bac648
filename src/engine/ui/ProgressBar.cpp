/*
 * Turns a value from 0 to 1 into the length of a foreground and the place of a thumb, and a
 * touched point back into a value. Touch handlers only assign the value; take then limits it,
 * redraws and tells the listeners, so player and code share one path. A scroll bar replaces show
 * and follow, because its foreground stands for a window that travels along the track.
 */
#include "engine/ui/ProgressBar.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Sprite.h"
#include "engine/view/Camera.h"

#include <cmath>

namespace engine {

COMPONENT(ProgressBar, background, foreground, thumb, direction, steps, onChangeCalls, room, value)
COMPONENT(Slider)
COMPONENT(ScrollBar, setSize)

void ProgressBar::onCreated() {
  // This must come before show, which resizes the foreground: measured later, the track would
  // already have shrunk to the value.
  if (room == Rect() && foreground) room = placeOf(*foreground, object());
  show();
}

void ProgressBar::take(float& held, float wanted) {
  wanted = wanted > 0 ? std::min(wanted, 1.0f) : 0;  // also what is not a number, as a share of nothing
  // Five steps allow 0, 0.25, 0.5, 0.75 and 1: a wanted 0.6 becomes round(2.4) / 4 = 0.5.
  if (steps > 1) wanted = std::round(wanted * static_cast<float>(steps - 1)) / static_cast<float>(steps - 1);
  // The new value is stored first, so that listeners already read it and creation can show it.
  if (wanted == std::exchange(held, wanted) || !isCreated()) return;
  show();
  // Runs over a copy, as a call may change the list meanwhile.
  for (const Call& call : std::vector(onChangeCalls)) call.run();
  changed.raise(wanted);
}

float ProgressBar::alpha() const {
  return background ? background->alpha() : foreground ? foreground->alpha() : 1;
}
void ProgressBar::setAlpha(float alpha) {
  if (background) background->setAlpha(alpha);
  // Widgets inherit the alpha of those above them. Setting 0.5 on both would show a foreground
  // inside the background at 0.25.
  const bool fadesAlong = background && foreground && foreground->object().isWithin(background->object());
  if (foreground && !fadesAlong) foreground->setAlpha(alpha);
}

Rect ProgressBar::track() const { return background ? placeOf(*background, object()) : room; }

void ProgressBar::show() {
  fill(0, value);
  if (!thumb) return;
  const Rect track = this->track();
  const float at = isReverse() ? 1 - value : value;
  put(*thumb, object(),
      isUpright() ? Vec2(track.center().x, track.y + at * track.height)
                  : Vec2(track.x + at * track.width, track.center().y));
}

// Gives the foreground a part of the track, counted from where the value is 0.
void ProgressBar::fill(float from, float length) {
  if (!foreground) return;
  if (auto* sprite = dynamic_cast<Sprite*>(foreground.get());
      sprite && *sprite->type == Sprite::Type::filled) {
    // A filled sprite keeps its size and place, and the start of the part is ignored.
    sprite->fillAmount = length;
    return;
  }
  const Rect track = this->track();
  // Seen from the other end, a part that starts at 0.2 and is 0.3 long starts at 0.5.
  if (isReverse()) from = 1 - from - length;
  const Rect part = isUpright()
                        ? Rect{track.x, track.y + from * track.height, track.width, length * track.height}
                        : Rect{track.x + from * track.width, track.y, length * track.width, track.height};
  const Vec2 pivot = pivotPoint(foreground->pivot);
  foreground->resize(static_cast<int>(std::lround(part.width)), static_cast<int>(std::lround(part.height)));
  // A foreground on the bar's own object is only resized, since moving it would move the whole
  // bar.
  if (&foreground->object() != &object())
    put(foreground->object(), object(), {part.x + pivot.x * part.width, part.y + pivot.y * part.height});
}

void Slider::onPress(bool down) {
  if (!down) return released.raise();
  follow(module<Input>().lastPoint);
}

void Slider::onDrag(Vec2) {
  const Input& input = module<Input>();
  const Touch* touch = input.touch(input.currentId);
  if (!touch || !input.lastCamera) return;
  const Ray ray = input.lastCamera->rayThrough(touch->position);
  if (auto distance = hitPlane(ray, object().position(), object().forward())) follow(ray.at(*distance));
}

void Slider::onPan(Vec2 delta) {
  const float step = steps > 1 ? 1.0f / static_cast<float>(steps - 1) : 0.1f;
  const float along = isUpright() ? delta.y : delta.x;
  value = value + (isReverse() ? -along : along) * step;
}

// The result lies outside 0 to 1 for a point beyond the track; the assignment to the value limits
// it.
float Slider::valueAt(Vec3 world) const {
  const Rect track = this->track();
  const Vec3 at = object().toLocal(world);
  const float length = isUpright() ? track.height : track.width;
  const float along = length > 0 ? (isUpright() ? at.y - track.y : at.x - track.x) / length : 0;
  return isReverse() ? 1 - along : along;
}

void Slider::follow(Vec3 world) { value = valueAt(world); }

void ScrollBar::setSize(float size) {
  size_ = glm::clamp(size, 0.0f, 1.0f);
  show();
}

// The window travels over the room it leaves free: value 0.5 and size 0.2 put it from 0.4 to 0.6.
void ScrollBar::show() { fill(value * (1 - size_), size_); }

// The middle of the thumb goes to the finger.
void ScrollBar::follow(Vec3 world) {
  // The inverse of show: at size 0.2 a finger at 0.3 gives (0.3 − 0.1) / 0.8 = 0.25. A window that
  // fills the track has nowhere to go, and the division would be by zero.
  if (size_ < 1) value = (valueAt(world) - size_ / 2) / (1 - size_);
}

}  // namespace engine
