// What lies on the canvas of the story, with the message window: texts and buttons. The canvas goes off with
// the window.
#pragma once

#include "engine/ui/Label.h"
#include "story/stage/AbstractObject.h"

namespace Novel {

class CanvasObject : public AbstractObject {
 public:
  // Keeps as far from the edge of a screen that is higher as it is on a wide one.
  void setPosition(Vec3 place) override;
  void setLocalPosition(Vec3 place) override;  // from its anchor
  Vec3 localPosition() const override;
  void setAnchor(const std::string& word) override { anchor = engine::pivotPoint(anchorOf(word)); }
  void show(float time, Ease ease, float alpha) override;
  void hide(float time, Ease ease, float alpha) override;

  Ref<engine::Label> label;

 protected:
  static float edgeShift();  // of a screen that is higher than a wide one
  static engine::Pivot anchorOf(const std::string& word);
  void init(const std::string& kind);
  void moveAnchor(const std::string& word);  // it keeps its distance from its anchor
  void recordPlace() const;                  // a save brings it back to where it is now
  Vec3 anchorPlace() const;                  // on the canvas
  void write(const std::string& text);       // as much of it as "cut" allows
  virtual void setAlpha(float alpha) { label->setAlpha(alpha); }

  engine::Vec2 anchor{0.5f, 0.5f};
};

class TextObject : public CanvasObject {
 public:
  void set(const Params& said) override;
};

}  // namespace Novel
