// A picture from an atlas: plain, stretched between its borders, tiled, or shown in part.
#pragma once

#include "engine/ui/Atlas.h"
#include "engine/ui/FilledWidget.h"

namespace engine {

class Sprite : public FilledWidget {
 public:
  enum class Type { simple, sliced, tiled, filled };
  enum class Flip { none, horizontally, vertically, both };

  Watched<AtlasPtr, Widget, Change::order> atlas{this};
  Watched<std::string, Widget, Change::look> sprite{this};
  Look<Type> type{this, Type::simple};
  Look<Flip> flip{this, Flip::none};

  bool hasSprite(const std::string& name) const;
  void takeNaturalSize();  // that of the picture, in its own pixels

 protected:
  void draw(std::vector<Quad>& out) override;
  Paint paint() const override;

 private:
  void listen();
  void refresh() { changed(Change::order); }
  void drawSliced(std::vector<Quad>& out, const Atlas::Piece& piece) const;
  void drawTiled(std::vector<Quad>& out, const Atlas::Piece& piece) const;

  AtlasPtr heard_;
};

// What stands in for a picture that is missing: a frame with its name. Painted with the letters' texture.
void drawMissing(std::vector<Quad>& out, const Rect& place, const std::string& name, Color color);
Paint missingPaint();

}  // namespace engine
