// The light that falls on a shape: a sun with soft shadows, the sky, fires, and some of what stands near
// throws back. It is worked out once, and kept in textures or at corners.
#pragma once

#include "engine/shapes/ShapeTree.h"

namespace engine {

struct Flame {
  Vec3 at, color;
};

struct Weather {
  Vec3 sunWay, sunColor;              // the way to it
  Vec3 rimWay{0, 1, 0}, rimColor{0};  // a weak light from another side
  Vec3 skyLow, skyHigh;
  float shadowLength = 7;
};

class ShapeLight {
 public:
  // With more rays the shadows are softer.
  struct Rays {
    std::vector<Vec3> sun, dome;
  };
  Rays rays(int suns, int domes) const;

  ShapeLight(const Weather& weather, const ShapeTree& tree, const std::vector<Flame>& flames)
      : weather_(weather), tree_(tree), flames_(flames) {}

  Vec3 received(const Rays& rays, Vec3 at, Vec3 normal) const;

 private:
  Vec3 skyLight(Vec3 way) const;
  Vec3 thrownBack(const Rays& rays, Vec3 at, Vec3 normal) const;

  const Weather weather_;
  const ShapeTree& tree_;
  const std::vector<Flame>& flames_;
};

}  // namespace engine
