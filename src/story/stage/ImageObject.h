// A picture, or a background. It has two layers, so that a new picture fades in over the old one.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/view/MeshView.h"
#include "story/stage/AbstractObject.h"

namespace Novel {

class ImageObject : public AbstractObject {
 public:
  void set(const Params& said) override;
  void show(float time, Ease ease, float alpha) override;
  void hide(float time, Ease ease, float alpha) override;
  void setColider() override;
  int drawOrder() const override { return fore.view ? fore.view->materials.front()->queue : 0; }

 private:
  struct Layer {
    Ref<engine::MeshView> view;
    void begin(Object& object);
    void show(const engine::TexturePtr& picture);
    void setOrder(int queue) const { view->materials.front()->queue = queue; }
    void setShade(float shade) const { view->materials.front()->color = {shade, shade, shade, 1}; }
  };
  void init();
  engine::TexturePtr choosePicture(const Params& said) const;
  void coverScreen() const;
  void setForeOrder(float order) const;
  void shift(bool shown, float shade);
  void settle();  // as it is at the end of a fade
  void finishAnimation();

  Layer fore, back;
  engine::TexturePtr targetSprite;
};

}  // namespace Novel
