#include "engine/ui/ProgressBar.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"

#include <cmath>

namespace engine {

COMPONENT(ProgressBar, background, foreground, thumb, direction, steps, onChangeCalls, setValue)
COMPONENT(Slider)
COMPONENT(ScrollBar, setSize)

void ProgressBar::onCreated() {
  if (const auto& track = background ? background : foreground)
    if (auto box = boundsOf(track->object(), object())) full_ = *box;
  show();
}

void ProgressBar::setValue(float value) {
  value = glm::clamp(value, 0.0f, 1.0f);
  if (steps > 1) value = std::round(value * static_cast<float>(steps - 1)) / static_cast<float>(steps - 1);
  if (value == value_) return;
  value_ = value;
  show();
  for (const Call& call : std::vector(onChangeCalls)) call.run();
  changed.raise(value_);
}

float ProgressBar::alpha() const {
  return background ? background->alpha() : foreground ? foreground->alpha() : 1;
}
void ProgressBar::setAlpha(float alpha) {
  if (background) background->setAlpha(alpha);
  if (foreground) foreground->setAlpha(alpha);
}

void ProgressBar::show() {
  fill(0, value_);
  if (!thumb) return;
  const float at = isReverse() ? 1 - value_ : value_;
  Vec3 place = thumb->localPosition();
  (isUpright() ? place.y : place.x) = isUpright() ? full_.y + at * full_.height : full_.x + at * full_.width;
  thumb->setLocalPosition(place);
}

// Gives the foreground a part of the track, counted from where the value is 0.
void ProgressBar::fill(float from, float length) {
  if (!foreground) return;
  if (isReverse()) from = 1 - from - length;
  const Rect part = isUpright()
                        ? Rect{full_.x, full_.y + from * full_.height, full_.width, length * full_.height}
                        : Rect{full_.x + from * full_.width, full_.y, length * full_.width, full_.height};
  const Vec2 pivot = pivotPoint(foreground->pivot);
  foreground->resize(static_cast<int>(std::lround(part.width)), static_cast<int>(std::lround(part.height)));
  foreground->object().setActive(part.width >= 1 && part.height >= 1);
  if (&foreground->object() != &object())
    foreground->object().setLocalPosition({part.x + pivot.x * part.width, part.y + pivot.y * part.height, 0});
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
  setValue(value_ + (isReverse() ? -along : along) * step);
}

float Slider::valueAt(Vec3 world) const {
  const Vec3 at = object().toLocal(world);
  const float length = isUpright() ? full_.height : full_.width;
  const float along = length > 0 ? (isUpright() ? at.y - full_.y : at.x - full_.x) / length : 0;
  return isReverse() ? 1 - along : along;
}

void Slider::follow(Vec3 world) { setValue(valueAt(world)); }

void ScrollBar::setSize(float size) {
  size_ = glm::clamp(size, 0.0f, 1.0f);
  show();
}

void ScrollBar::show() { fill(value_ * (1 - size_), size_); }

// The middle of the thumb goes to the finger.
void ScrollBar::follow(Vec3 world) {
  if (size_ < 1) setValue((valueAt(world) - size_ / 2) / (1 - size_));
}

}  // namespace engine
