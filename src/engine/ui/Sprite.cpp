#include "engine/ui/Sprite.h"

#include "engine/draw/text.h"

#include <cmath>

namespace engine {

COMPONENT(Sprite, atlas, sprite, type, flip, takeNaturalSize)

// To change along when the atlas comes to forward to another one.
void Sprite::listen() {
  if (heard_ == *atlas) return;
  // Taken off the old atlas before the new one is remembered, or changes of the old one would
  // still refresh this sprite.
  if (heard_) heard_->changed.removeAll(this);
  heard_ = atlas;
  if (heard_) heard_->changed.add(this, &Sprite::refresh);
}

bool Sprite::hasSprite(const std::string& name) const { return *atlas && (*atlas)->piece(name); }

void Sprite::takeNaturalSize() {
  const Atlas::Piece* piece = *atlas ? (*atlas)->piece(sprite) : nullptr;
  if (piece)
    resize(static_cast<int>(std::lround(piece->size().x)), static_cast<int>(std::lround(piece->size().y)));
}

Paint Sprite::paint() const {
  return hasSprite(sprite) ? Paint{(*atlas)->texture(), *blend} : missingPaint();
}

void Sprite::draw(std::vector<Quad>& out) {
  listen();
  const Atlas::Piece* piece = *atlas ? (*atlas)->piece(sprite) : nullptr;
  if (!piece) {
    if (!sprite->empty()) drawMissing(out, rect(), sprite, color);
    // Returns before the mirroring, so the name in the frame stays readable.
    return;
  }
  const Rect uv = (*atlas)->uv(piece->place);
  switch (*type) {
    case Type::sliced:
      drawSliced(out, *piece);
      break;
    case Type::tiled:
      drawTiled(out, *piece);
      break;
    case Type::filled:
      drawFilled(out, uv);
      break;
    case Type::simple:
      out.push_back(makeQuad(rect(), uv, color));
  }
  const Rect whole = rect();
  const bool sideways = *flip == Flip::horizontally || *flip == Flip::both;
  const bool upside = *flip == Flip::vertically || *flip == Flip::both;
  for (Quad& quad : out)
    for (Corner& corner : quad) {
      // Mirrors about the middle: with x 10 and width 100, a corner at 10 goes to 110 and one at
      // 110 to 10. Each corner keeps its place in the texture, which turns the picture round.
      if (sideways) corner.at.x = 2 * whole.x + whole.width - corner.at.x;
      if (upside) corner.at.y = 2 * whole.y + whole.height - corner.at.y;
    }
}

// Nine parts: the corners keep their size, the rest stretches.
void Sprite::drawSliced(std::vector<Quad>& out, const Atlas::Piece& piece) const {
  const Rect place = rect();
  // `inner` measures the borders in the texture, `border` on the widget: 20 at a scale of 2 become
  // 10.
  const Vec4 inner = piece.border, border = inner / piece.scale;
  // Where there is no room for both borders, they share what there is.
  const float narrow = std::min(1.0f, place.width / std::max(1.0f, border.x + border.z));
  // Borders of 30 and 30 in a height of 40 give 40 / 60, so each gets 20 and the middle row
  // nothing. The 1 keeps a piece without borders from dividing by zero.
  const float low = std::min(1.0f, place.height / std::max(1.0f, border.y + border.w));
  const float x[] = {place.x, place.x + border.x * narrow, place.right() - border.z * narrow, place.right()};
  const float y[] = {place.y, place.y + border.y * low, place.top() - border.w * low, place.top()};
  const Rect part = piece.place;
  const float u[] = {part.x, part.x + inner.x, part.right() - inner.z, part.right()};
  const float v[] = {part.y, part.y + inner.y, part.top() - inner.w, part.top()};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      const Rect to{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
      const Rect from{u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
      if (to.width > 0 && to.height > 0) out.push_back(makeQuad(to, (*atlas)->uv(from), color));
    }
}

void Sprite::drawTiled(std::vector<Quad>& out, const Atlas::Piece& piece) const {
  const Rect place = rect(), part = piece.place;
  if (part.width < 1 || part.height < 1) return;
  const Vec2 size = piece.size();
  constexpr float mostTiles = 10'000;  // an atlas or template from outside may ask for any number
  // Asked as "not less", so that a result that is no number also ends in the single stretched
  // quad. A place of 1000 by 1000 with tiles of 10 by 10 makes exactly 10,000 and is stretched
  // too.
  if (!(place.width / size.x * (place.height / size.y) < mostTiles))
    return void(out.push_back(makeQuad(place, (*atlas)->uv(part), color)));
  for (float y = 0; y < place.height; y += size.y)
    for (float x = 0; x < place.width; x += size.x) {
      // The last tile of a line is cut, not squeezed: a width of 100 with tiles of 40 leaves 20
      // for the third, which at a scale of 2 shows 40 of the texture.
      const Vec2 shown = glm::min(size, Vec2(place.width - x, place.height - y)), from = shown * piece.scale;
      out.push_back(makeQuad({place.x + x, place.y + y, shown.x, shown.y},
                             (*atlas)->uv({part.x, part.y, from.x, from.y}), color));
    }
}

Paint missingPaint() { return {Font::atlas()}; }

void drawMissing(std::vector<Quad>& out, const Rect& place, const std::string& name, Color color) {
  // The full block is solid all over: its centre serves as a plain colour.
  const Rect block = Font::standard()->glyph(U'█', 16).uv;
  const Rect solid{block.center().x, block.center().y, 0, 0};
  auto box = [&](Rect part, float light) {
    out.push_back(makeQuad(part, solid, {color.r * light, color.g * light, color.b * light, color.a}));
  };
  box(place, 0.25f);
  // A quarter of the shorter side at most, so that opposite lines never meet: a side of 4 gets
  // lines of 1.
  const float line = std::min(2.0f, std::min(place.width, place.height) / 4);
  box({place.x, place.y, place.width, line}, 0.6f);
  box({place.x, place.top() - line, place.width, line}, 0.6f);
  box({place.x, place.y, line, place.height}, 0.6f);
  box({place.right() - line, place.y, line, place.height}, 0.6f);

  TextStyle style;
  style.size = std::min(16.0f, place.height * 0.6f);
  style.room = {place.width - 2 * line, 0};
  style.maxLines = 1;
  style.fit = TextStyle::Fit::shrink;
  style.align = TextStyle::Align::center;
  style.colorCodes = false;
  style.color = color;
  // The frame stands without a name where letters would be too small, as with a height of 6, which
  // gives a size of 3.6.
  if (style.size < 4 || style.room.x < 4) return;
  const TextBlock text = layOut(name, style);
  for (Quad quad : text.quads) {
    for (Corner& corner : quad) corner.at += Vec3(place.x + line, place.center().y + text.size.y / 2, 0);
    out.push_back(quad);
  }
}

}  // namespace engine
