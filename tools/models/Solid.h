// What all models are put together from: tapered boxes with bevelled edges, and cylinders.
//
// Each is convex, so that a ray needs nothing but its planes; and each has six sides, which lie flat in the
// model's texture, so that the same picture fits it with and without bevels.
#pragma once

#include "engine/draw/Mesh.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

using engine::Color;
using engine::Vec2;
using engine::Vec3;

// Its place is seen from the model, which faces +z, its angles are in degrees.
struct Shape {
  std::string joint{};  // that carries it
  Vec3 at{}, size{}, angles{};
  Color color{};
  Vec2 top{1, 1};      // width and depth at the upper end, in parts of those at the lower
  Vec2 lean{};         // by which the upper end is moved
  float bevel = 0.2f;  // in parts of the smallest size
  bool isRound = false;
  bool glows = false;
  int corners = 12;  // of a round one
};

struct Ray {
  Vec3 from, along;
};
struct Hit {
  float distance;
  Vec3 normal;
};

class Solid {
 public:
  explicit Solid(Shape shape);

  struct Triangle {
    std::array<Vec3, 3> corners;  // as the shape itself sees them
    int side;                     // by the axis that it faces most: -x, +x, -y, +y, -z, +z
  };
  enum class Detail { full, battle };
  std::vector<Triangle> triangles(Detail detail) const;

  const Shape& shape() const { return shape_; }
  Vec3 low() const { return low_; }
  Vec3 high() const { return high_; }
  Vec3 toModel(Vec3 own) const;
  Vec3 turnToModel(Vec3 own) const { return turn_ * own; }

  std::optional<Hit> hit(const Ray& ray) const;  // from outside, in the model

 private:
  struct Plane {
    Vec3 normal;
    float distance;
  };
  using Ring = std::vector<Vec3>;
  std::vector<Ring> rings(Detail detail) const;
  Ring ring(float height, float inset, int corners) const;

  Shape shape_;
  engine::Quat turn_;
  Vec3 low_, high_, middle_;
  float radius_ = 0;
  std::vector<Plane> planes_;
};
