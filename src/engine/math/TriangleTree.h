// Finds the triangle of a mesh that a ray meets first, without trying them all: boxes within boxes lead
// there.
#pragma once

#include "engine/math/rays.h"

#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace engine {

class TriangleTree {
 public:
  TriangleTree() = default;
  // Triangles that name points which are not there are left out.
  TriangleTree(std::span<const Vec3> points, std::span<const uint32_t> triangles);

  std::optional<float> hit(const Ray& ray) const;  // the distance along the ray; triangles have two sides

 private:
  using Triangle = std::array<Vec3, 3>;
  struct Node {
    Vec3 center, size;
    // Of a leaf: its triangles. Else `count` is 0, one half follows this node, and the other is node `first`.
    uint32_t first, count;
  };
  void build(uint32_t begin, uint32_t end);

  std::vector<Triangle> triangles_;
  std::vector<Node> nodes_;
};

}  // namespace engine
