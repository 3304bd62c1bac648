// Where a ray meets boxes, triangles and planes. For a whole mesh see TriangleTree.
#pragma once

#include "engine/math/vector.h"

#include <optional>

namespace engine {

struct Ray {
  Vec3 origin{0, 0, 0};
  Vec3 direction{0, 0, 1};  // of length 1 where distances are to be world distances

  Vec3 at(float distance) const { return origin + direction * distance; }
  Ray transformed(const Mat4& matrix) const;  // distances along it keep their meaning
};

// Distances along the ray, from 0 on; a ray that starts inside a box hits it at 0.
std::optional<float> hitBox(const Ray& ray, Vec3 center, Vec3 size);
std::optional<float> hitTriangle(const Ray& ray, Vec3 a, Vec3 b, Vec3 c);  // either side
std::optional<float> hitPlane(const Ray& ray, Vec3 point, Vec3 normal);

}  // namespace engine
