/*
 * Builds the quads for the shown part of a picture. A straight fill cuts one quad, while a radial
 * one that is not yet full is made of slices around the middle.
 */
#include "engine/ui/FilledWidget.h"

#include <cmath>

namespace engine {

COMPONENT(FilledWidget, fillDirection, fillAmount, fillFromEnd, blend)

void FilledWidget::drawFilled(std::vector<Quad>& out, const Rect& uv) const {
  const float amount = glm::clamp(*fillAmount, 0.0f, 1.0f);
  Rect place = rect(), part = uv;
  if (place.width <= 0 || place.height <= 0 || amount <= 0) return;
  if (*fillDirection == Fill::radial && amount < 1) return drawRadial(out, uv, amount);
  auto cut = [&](float& from, float& length) {
    // From the end, a start of 100 and a length of 200 at 0.25 become 250 and 50. Place and uv are
    // cut by the same share, so the picture is cropped and not squeezed.
    if (fillFromEnd) from += length * (1 - amount);
    length *= amount;
  };
  if (*fillDirection == Fill::vertical) {
    cut(place.y, place.height);
    cut(part.y, part.height);
  } else {
    cut(place.x, place.width);
    cut(part.x, part.width);
  }
  out.push_back(makeQuad(place, part, color));
}

// Slices from the middle to the rim, up to the next corner or to where the hand points.
void FilledWidget::drawRadial(std::vector<Quad>& out, const Rect& uv, float amount) const {
  const Rect place = rect();
  const uint32_t paint = packed(color);
  auto corner = [&](Vec2 at) {  // from −1 to 1 on each side
    const Vec2 part = (at + 1.0f) * 0.5f;
    return Corner{{place.x + part.x * place.width, place.y + part.y * place.height, 0},
                  {uv.x + part.x * uv.width, uv.y + part.y * uv.height},
                  paint};
  };
  auto rim = [&](float turn) {
    const float angle = turn * 6.2831853f;
    const Vec2 way{fillFromEnd ? -std::sin(angle) : std::sin(angle), std::cos(angle)};
    // Dividing by the larger part moves the point from the circle out to the square's edge: an
    // eighth of a turn gives exactly the corner (1, 1).
    return corner(way / std::max(std::abs(way.x), std::abs(way.y)));
  };
  float from = 0;
  for (const float next : {0.125f, 0.375f, 0.625f, 0.875f, 1.0f}) {
    const float to = std::min(next, amount);
    // At 0.5 the slices end at 0.125, 0.375 and 0.5, and later rounds add nothing. The last corner
    // is doubled because a quad needs four.
    if (to > from) out.push_back({corner({0, 0}), rim(from), rim(to), rim(to)});
    from = to;
  }
}

}  // namespace engine
