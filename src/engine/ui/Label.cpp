/*
 * Shows text by gathering the label's fields into a TextStyle and giving that to the text layout.
 * Measuring, reading back the shown lines and drawing all go through style, so they agree on font,
 * room and overflow. When look or shape changes, a label that grows with its text first resizes
 * its box, and only then does Widget hear of the change.
 */
#include "engine/ui/Label.h"

#include "engine/ui/UiRoot.h"

#include <cmath>

namespace engine {

COMPONENT(Label, text, fontSize, bold, overflow, align, maxLines, colorCodes, spacing, effect, effectColor,
          effectDistance, gradient, gradientTop, gradientBottom, magnified)

TextStyle Label::style() const {
  TextStyle style;
  style.font = Font::standard(bold ? Font::Weight::bold : Font::Weight::regular);
  style.size = fontSize;
  style.spacing = spacing;
  style.align = align;
  style.maxLines = maxLines;
  // A room of 0 sets no limit on that side. A box that grows both ways is open in both, one that
  // grows downward keeps its width so that lines still wrap.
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
  style.pixelsPerUnit = magnified / UiRoot::unitsPerPixelAbove(object());
  return style;
}

Vec2 Label::textSize() const { return measure(*text, style()); }

Vec2 Label::roomFor(std::string_view other) const {
  TextStyle open = style();
  // Only the room is opened; font, spacing and the rest stay as the label has them.
  open.room = {0, 0};
  return measure(other, open);
}

std::string Label::shownText() const {
  std::string all;
  for (const std::string& line : layOut(*text, style()).lines) all += (all.empty() ? "" : "\n") + line;
  return all;
}

void Label::changed(Change change) {
  if (change == Change::look || change == Change::shape) fitBox();
  Widget::changed(change);
}

// A box that grows with its text has its new size at once, for whoever lays it out next.
void Label::fitBox() {
  const bool grows = *overflow == Overflow::grow || *overflow == Overflow::growDownward;
  // Resizing can report a change of shape, which leads back here; the flag ends that round. Before
  // creation nothing is measured, as style needs the UiRoot above the object.
  if (!grows || !isCreated() || std::exchange(fitting_, true)) return;
  // Rounded up, since the box has whole units and cutting off the fraction would make it smaller
  // than its text.
  const Vec2 size = glm::ceil(textSize());
  resize(*overflow == Overflow::grow ? static_cast<int>(size.x) : *width, static_cast<int>(size.y));
  fitting_ = false;
}

void Label::draw(std::vector<Quad>& out) {
  TextBlock block = layOut(*text, style());
  // The lines stand in the box as the widget stands on its pivot.
  const Rect box = rect();
  // With a box 100 high and 40 of text, 60 is free: a pivot at the top starts the text at the top
  // edge, one in the middle 30 lower, one at the bottom 60 lower. Text taller than the box makes
  // this negative and sticks out by the same rule.
  const float free = box.height - block.size.y;
  const Vec3 corner{box.x, box.top() - free * (1 - pivotPoint(pivot).y), 0};
  for (Quad& quad : block.quads) {
    for (Corner& at : quad) at.at += corner;
    out.push_back(quad);
  }
}

}  // namespace engine
