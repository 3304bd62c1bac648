// A model: its shapes, and the joints that carry them. It makes its meshes and its texture.
#pragma once

#include "Solid.h"
#include "engine/draw/Image.h"

#include <map>

// Joints by name, as the model stands at rest. One without a parent stands in the model itself.
struct Joint {
  std::string name, parent;
  Vec3 at{}, angles{};  // in the model
};
using Skeleton = std::vector<Joint>;

class Model {
 public:
  // What is near throws its shade on the model: the rest of a robot on one of its parts.
  Model(std::string name, const std::vector<Shape>& shapes, const std::vector<Shape>& near = {});
  // Lit as it is aimed, and alike from both sides.
  static Model held(std::string name, const std::vector<Shape>& shapes);

  const std::string& name() const { return name_; }
  engine::Image texture() const;
  // Bound to the skeleton, or without one a rigid mesh. Its material shows the picture of that name.
  std::string mesh(Solid::Detail detail, const Skeleton& skeleton, const std::string& picture) const;
  size_t triangleCount(Solid::Detail detail) const;

 private:
  Model(std::string name, const std::vector<Shape>& shapes, const std::vector<Shape>& near, int side,
        bool isHeld);
  // Where a side of a shape lies in the texture, in texels.
  struct Place {
    size_t solid;
    int side;
    int x, y, width, height;
  };
  bool arrange(float density);
  const Place& place(size_t solid, int side) const { return places_[solid * 6 + static_cast<size_t>(side)]; }
  Vec2 uv(size_t solid, int side, Vec3 own) const;
  std::optional<Color> colorAt(const Place& place, int x, int y) const;
  float openness(Vec3 point, Vec3 normal) const;

  std::string name_;
  int side_ = 256;  // of the texture, in texels
  bool isHeld_ = false;
  std::vector<Solid> solids_, near_;
  std::vector<Place> places_;
};
