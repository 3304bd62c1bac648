// What else stands on the stage besides pictures: areas to tap, and models.
#pragma once

#include "engine/view/MeshView.h"
#include "story/stage/AbstractObject.h"

namespace Novel {

// A dark, see-through rectangle.
class ClickableObject : public AbstractObject {
 public:
  void set(const Params& said) override;
  void show(float time, Ease ease, float alpha) override;
  void hide(float time, Ease ease, float alpha) override;
  void setColider() override { addArea({1, 1}); }
  int drawOrder() const override { return view ? view->materials.front()->queue : 0; }

 private:
  Ref<engine::MeshView> view;
};

// A model with an animator, whose flags scripts set. It keeps the size and the side on which it was made;
// hidden, it waits far away.
class SdObject : public AbstractObject {
 public:
  void set(const Params& said) override;
  void show(float, Ease, float) override { stand(true); }
  void hide(float, Ease, float) override { stand(false); }
  void setScale(Vec3) override {}
  void playAnim(const std::string& state) override { setFlag(state, true); }
  void stopAnim(const std::string& state) override { setFlag(state, false); }
  void setColider() override;
  int drawOrder() const override { return 2000; }

 private:
  void stand(bool shown);
  void setFlag(const std::string& name, bool value) const;

  float show_x_position = 0;
};

}  // namespace Novel
