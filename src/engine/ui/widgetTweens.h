// The tweens of what only widgets have. Transparency is that of the widgets and panels of the tween's object.
#pragma once

#include "engine/tween/Tweener.h"
#include "engine/ui/Widget.h"

namespace engine {

class TweenAlpha : public ValueTween<float> {
 public:
  TweenAlpha() { from = to = 1; }
  float value() const override;
  void setValue(float alpha) override;
};

class TweenColor : public ValueTween<Vec4> {
 public:
  Vec4 value() const override;
  void setValue(Vec4 color) override;
};

class TweenSize : public ValueTween<Vec2> {  // width and height
 public:
  Vec2 value() const override;
  void setValue(Vec2 size) override;
};

}  // namespace engine
