/*
 * Lets tweens read and write the alpha, colour and size of their own object. Without a fitting
 * component, reading gives a fixed default and writing does nothing.
 */
#include "engine/ui/widgetTweens.h"

#include <cmath>

namespace engine {

COMPONENT(TweenAlpha, from, to)
COMPONENT(TweenColor, from, to)
COMPONENT(TweenSize, from, to)

float TweenAlpha::value() const {
  const auto* fading = object().existing<Fading>();
  return fading ? fading->alpha() : 1;
}
void TweenAlpha::setValue(float alpha) {
  if (auto* fading = object().existing<Fading>()) fading->setAlpha(alpha);
}

Vec4 TweenColor::value() const {
  const auto* widget = object().existing<Widget>();
  return widget ? Vec4(widget->color->r, widget->color->g, widget->color->b, widget->color->a) : Vec4(1);
}
void TweenColor::setValue(Vec4 color) {
  // This writes alpha too, so it competes with a TweenAlpha that runs on the same widget.
  if (auto* widget = object().existing<Widget>()) widget->color = Color{color.r, color.g, color.b, color.a};
}

Vec2 TweenSize::value() const {
  const auto* widget = object().existing<Widget>();
  return widget ? Vec2(*widget->width, *widget->height) : Vec2(0);
}
void TweenSize::setValue(Vec2 size) {
  // Rounds to whole units: 99.6 becomes 100, where a bare cast would give 99. Steps that round to
  // the same size change nothing.
  if (auto* widget = object().existing<Widget>())
    widget->resize(static_cast<int>(std::lround(size.x)), static_cast<int>(std::lround(size.y)));
}

}  // namespace engine
