// The light of the battle's land: a warm low sun from the left, blue shade, fires, and haze that thickens
// past the map's edge. It is worked out once for each map.
#pragma once

#include "battle/flow/land/Land.h"
#include "engine/shapes/ShapeLight.h"

class LandLight : public engine::ShapeLight {
 public:
  LandLight(const Land& land, const engine::ShapeTree& tree, const std::vector<engine::Flame>& flames);

  engine::Color hazed(engine::Vec3 light, engine::Vec3 at) const;  // as it is seen

 private:
  const Land& land_;
};

// What the eye meets far away in a direction: slate, and the ember glow over the burning land.
engine::Vec3 horizon(engine::Vec3 way);
