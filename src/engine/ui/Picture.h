// A whole texture, or a part of it, as a widget: banners, portraits, pictures from the server.
#pragma once

#include "engine/ui/Atlas.h"
#include "engine/ui/FilledWidget.h"

namespace engine {

class Picture : public FilledWidget {
 public:
  Watched<TexturePtr, Widget, Change::order> texture{this};
  Look<Rect> part{this, {0, 0, 1, 1}};  // of the texture
  Look<std::string> missingName{this};  // shown in a frame while there is no texture
  Watched<Blend, Widget, Change::order> blend{this, Blend::alpha};

  void takeNaturalSize();

 protected:
  void draw(std::vector<Quad>& out) override;
  Paint paint() const override;
};

}  // namespace engine
