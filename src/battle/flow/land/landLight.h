// The light of the battle's land: a warm low sun from the left, blue shade, fires, and haze that thickens
// past the map's edge. It is worked out once for each map.
#pragma once

#include "battle/flow/land/Land.h"
#include "engine/shapes/ShapeTree.h"

struct Flame {
  engine::Vec3 at, color;
};

class LandLight {
 public:
  // With more rays the shadows are softer.
  struct Rays {
    std::vector<engine::Vec3> sun, dome;
    Rays(int suns, int domes);
  };

  LandLight(const Land& land, const engine::ShapeTree& tree, const std::vector<Flame>& flames)
      : land_(land), tree_(tree), flames_(flames) {}

  engine::Vec3 received(const Rays& rays, engine::Vec3 at, engine::Vec3 normal) const;
  engine::Color hazed(engine::Vec3 light, engine::Vec3 at) const;  // as it is seen

 private:
  engine::Vec3 thrownBack(const Rays& rays, engine::Vec3 at, engine::Vec3 normal) const;

  const Land& land_;
  const engine::ShapeTree& tree_;
  const std::vector<Flame>& flames_;
};

// What the eye meets far away in a direction: slate, and the ember glow over the burning land.
engine::Vec3 horizon(engine::Vec3 way);
