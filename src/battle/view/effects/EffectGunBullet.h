// A bullet that is seen: its whole object flies.
#pragma once

#include "battle/view/effects/EffectBullet.h"

class EffectGunBullet : public EffectBullet {
 public:
  float detonationDistance = 0.5f;  // how far it looks ahead

  static void drawPoint(engine::Vec3 pt, engine::Color cl);  // for developers: a star in the scene view

 protected:
  void CreateDetector() override {}
  Object* mover() const override { return &object(); }
  float reach(float) const override { return detonationDistance; }
};
