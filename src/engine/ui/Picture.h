// A whole texture, or a part of it, as a widget: banners, portraits, pictures from the server.
#pragma once

#include "engine/ui/Atlas.h"
#include "engine/ui/FilledWidget.h"

namespace engine {

class Picture : public FilledWidget {
 public:
  Watched<TexturePtr, Widget, Change::order> texture{this};
  Look<Rect> part{this, {0, 0, 1, 1}};  // of the texture
  // While there is no texture nothing is seen, or, if asked for:
  Watched<bool, Widget, Change::order> plain{this, false};  // the colour alone, as for covers
  Look<std::string> missingName{this};                      // a frame with a name
  // A sprite that gives the picture its shape, such as cut corners.
  Watched<AtlasPtr, Widget, Change::order> atlas{this};
  Watched<std::string, Widget, Change::order> mask{this};

  void takeNaturalSize();

 protected:
  void draw(std::vector<Quad>& out) override;
  Paint paint() const override;

 private:
  Mask shape() const;
  void refine();
};

}  // namespace engine
