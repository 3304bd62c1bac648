// The ground of a zone with all that grows on it, and its light, which is baked into one texture.
//
// It is a net of facets that is fine where the strongholds stand, and wider and wider towards its edge, where
// it lies in haze. The texture has as many texels for each of them.
#pragma once

#include "Zone.h"
#include "engine/draw/Image.h"
#include "engine/shapes/ShapeLight.h"
#include "engine/shapes/ShapeMesh.h"

class Ground {
 public:
  Ground(const Zone& zone, const engine::Shape& buildings);

  engine::Image texture() const;
  engine::MeshPtr mesh() const;

 private:
  struct Facets {
    engine::Vec3 corners[4];  // clockwise, seen from above
    engine::Vec3 normals[2], color;
    bool isWater;
  };
  void layFacets();
  void addWoods();
  engine::Vec3 soil(engine::Vec3 at) const;
  engine::Color colorAt(const Facets& facets, engine::Vec2 within, const engine::ShapeLight& light,
                        const engine::ShapeLight::Rays& rays) const;
  engine::Color hazed(engine::Vec3 light, engine::Vec3 at) const;

  const Zone& zone_;
  std::vector<Facets> facets_;
  engine::Shape things_, all_;
  std::vector<engine::Flame> flames_;
};

// The same low sun shines on all that stands there.
extern const engine::Weather evening;
engine::Color seen(engine::Vec3 light);
