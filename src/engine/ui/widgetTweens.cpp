#include "engine/ui/widgetTweens.h"

#include <cmath>

namespace engine {

COMPONENT(TweenAlpha, from, to)
COMPONENT(TweenColor, from, to)
COMPONENT(TweenSize, from, to)

namespace {

Widget* widgetOf(const Object& object) {
  const auto widgets = object.components<Widget>();
  return widgets.empty() ? nullptr : widgets.front().get();
}

}  // namespace

float TweenAlpha::value() const {
  for (const auto& component : object().components<Component>())
    if (const auto* fading = dynamic_cast<const Fading*>(component.get())) return fading->alpha();
  return 1;
}
void TweenAlpha::setValue(float alpha) {
  for (const auto& component : object().components<Component>())
    if (auto* fading = dynamic_cast<Fading*>(component.get())) fading->setAlpha(alpha);
}

Vec4 TweenColor::value() const {
  const Widget* widget = widgetOf(object());
  return widget ? Vec4(widget->color->r, widget->color->g, widget->color->b, widget->color->a) : Vec4(1);
}
void TweenColor::setValue(Vec4 color) {
  if (Widget* widget = widgetOf(object())) widget->color = Color{color.r, color.g, color.b, color.a};
}

Vec2 TweenSize::value() const {
  const Widget* widget = widgetOf(object());
  return widget ? Vec2(*widget->width, *widget->height) : Vec2(0);
}
void TweenSize::setValue(Vec2 size) {
  if (Widget* widget = widgetOf(object()))
    widget->resize(static_cast<int>(std::lround(size.x)), static_cast<int>(std::lround(size.y)));
}

}  // namespace engine
