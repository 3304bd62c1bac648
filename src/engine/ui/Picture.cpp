#include "engine/ui/Picture.h"

#include "engine/ui/Sprite.h"

namespace engine {

COMPONENT(Picture, texture, part, missingName, blend, takeNaturalSize)

void Picture::takeNaturalSize() {
  if (*texture) resize((*texture)->width(), (*texture)->height());
}

Paint Picture::paint() const { return *texture ? Paint{*texture, *blend} : missingPaint(); }

void Picture::draw(std::vector<Quad>& out) {
  if (*texture)
    drawFilled(out, part);
  else if (!missingName->empty())
    drawMissing(out, rect(), missingName, color);
}

}  // namespace engine
