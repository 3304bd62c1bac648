#include "engine/ui/Label.h"

#include "engine/ui/UiRoot.h"

#include <cmath>

namespace engine {

COMPONENT(Label, text, fontSize, overflow, align, maxLines, colorCodes, spacing, effect, effectColor,
          effectDistance, gradient, gradientTop, gradientBottom)

TextStyle Label::style() const {
  TextStyle style;
  style.size = fontSize;
  style.spacing = spacing;
  style.align = align;
  style.maxLines = maxLines;
  const bool wide = *overflow == Overflow::grow, high = wide || *overflow == Overflow::growDownward;
  style.room = {wide ? 0.0f : static_cast<float>(*width), high ? 0.0f : static_cast<float>(*height)};
  style.fit = *overflow == Overflow::shrink  ? TextStyle::Fit::shrink
              : *overflow == Overflow::clamp ? TextStyle::Fit::clamp
                                             : TextStyle::Fit::none;
  style.colorCodes = colorCodes;
  style.color = color;
  style.hasGradient = gradient;
  style.gradientTop = gradientTop;
  style.gradientBottom = gradientBottom;
  style.effect = effect;
  style.effectColor = effectColor;
  style.effectDistance = effectDistance;
  style.pixelsPerUnit = 1 / UiRoot::unitsPerPixelAbove(object());
  return style;
}

Vec2 Label::textSize() const { return layOut(*text, style()).size; }

std::string Label::shownText() const {
  std::string all;
  for (const std::string& line : layOut(*text, style()).lines) all += (all.empty() ? "" : "\n") + line;
  return all;
}

void Label::draw(std::vector<Quad>& out) {
  TextBlock block = layOut(*text, style());
  if (*overflow == Overflow::grow) width = static_cast<int>(std::ceil(block.size.x));
  if (*overflow == Overflow::grow || *overflow == Overflow::growDownward)
    height = static_cast<int>(std::ceil(block.size.y));
  // The lines stand in the box as the widget stands on its pivot.
  const Rect box = rect();
  const float free = box.height - block.size.y;
  const Vec3 corner{box.x, box.top() - free * (1 - pivotPoint(pivot).y), 0};
  for (Quad& quad : block.quads) {
    for (Corner& at : quad) at.at += corner;
    out.push_back(quad);
  }
}

}  // namespace engine
