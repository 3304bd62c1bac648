/*
 * Draws a texture or a plain colour over the widget, cut to the shape of an atlas piece if one is
 * named. The paint and the quads are made by separate methods, which must choose by the same
 * condition, or the quads would be drawn with the wrong paint.
 */
#include "engine/ui/Picture.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"

namespace engine {

COMPONENT(Picture, texture, part, plain, missingName, atlas, mask, takeNaturalSize)

void Picture::takeNaturalSize() {
  if (*texture) resize((*texture)->width(), (*texture)->height());
}

Paint Picture::paint() const { return *texture || plain ? Paint{*texture, *blend, shape()} : missingPaint(); }

Mask Picture::shape() const {
  const Atlas::Piece* piece = *atlas ? (*atlas)->piece(mask) : nullptr;
  // The border is divided by the width and height below, so a widget without size gets no mask.
  if (!piece || *width <= 0 || *height <= 0) return {};
  const auto uv = [&](Rect place) { return (*atlas)->uv(place); };
  const Rect place = uv(piece->place);
  if (piece->border == Vec4(0))  // stretched as a whole: each half up to the middle
    return {(*atlas)->texture(), part, place, Vec4(0.5f),
            Vec4(place.width, place.height, place.width, place.height) / 2.0f};
  // Only the sizes of these two count: they are the border's widths in texture coordinates.
  const Rect low = uv({0, 0, piece->border.x, piece->border.y}),
             high = uv({0, 0, piece->border.z, piece->border.w});
  const auto w = static_cast<float>(*width), h = static_cast<float>(*height);
  // The border becomes a share of the widget: 12 units at scale 1 on a width of 120 make 0.1. The
  // floor keeps a side without border above zero.
  return {(*atlas)->texture(),
          part,
          place,
          glm::max(piece->border / piece->scale / Vec4(w, h, w, h), 1e-4f),
          {low.width, low.height, high.width, high.height}};
}

// Pictures come in one size and are shown in many: a large one would flicker in a small frame.
void Picture::refine() {
  // The width in screen pixels. A part 1024 texels wide shown on 256 pixels exceeds 1.5 × 256 =
  // 384 and gets mipmaps. The filter is set on the texture itself, not on this picture alone.
  const float pixels = static_cast<float>(*width) / UiRoot::unitsPerPixelAbove(object());
  if (*texture && static_cast<float>((*texture)->width()) * part->width > 1.5f * pixels)
    (*texture)->setFilter(Texture::Filter::mipmaps);
}

void Picture::draw(std::vector<Quad>& out) {
  refine();
  if (*texture || plain)
    drawFilled(out, part);
  else if (!missingName->empty())
    drawMissing(out, rect(), missingName, color);
}

}  // namespace engine
