// Small components for templates: they end, turn and dim what they stand on.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

// Destroys its object after a time.
class DelayDestroy : public Component {
 public:
  float delayTime = 0;
  void onFirstActive() override { object().destroyAfter(delayTime); }
};
class SelfDestruct : public Component {
 public:
  float selfdestruct_in = 4;
  void onFirstActive() override { object().destroyAfter(selfdestruct_in); }
};

// Turns its object towards another one.
class LookAt : public Component {
 public:
  Maybe<Object> target;
  void onStep() override {
    if (target) object().lookAt(target->position());
  }
};

// Give the materials of all below them their shaders anew: the first once, the second again and again in the
// first second, as parts of a model may follow.
class ApplyShader : public Component {
 public:
  void onFirstActive() override;
};
class BonerigApplyShader : public Component {
 public:
  void onFirstActive() override;
};

// Lowers a widget's alpha, or how far it is filled, in each fixed step in which something else has changed
// it.
class AnimateAlpha : public Component {
 public:
  void onCreated() override;
  void onFixedStep() override;

 private:
  Ref<engine::Widget> mWidget;
  float tmp = 0;  // as it was last seen
};
class AnimatedFill : public Component {
 public:
  Maybe<engine::Sprite> m_sprite;  // beside the picture of its own object
  void onCreated() override;
  void onFixedStep() override;

 private:
  Ref<engine::Picture> mWidget;
  float tmp = 0;
};

// Takes a call that clips make, and does nothing.
class AnimationEvent : public Component {
 public:
  void endTransBackground() {}
};
