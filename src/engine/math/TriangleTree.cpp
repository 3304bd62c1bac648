/*
 * Copies the triangles of a mesh and reorders the copy into a binary tree of boxes, in which each
 * node covers one unbroken run of the array. build() makes the tree once, from the constructor.
 * hit() then walks it with a small stack and passes over boxes that the ray misses or enters
 * behind the nearest hit so far.
 */
#include "engine/math/TriangleTree.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr uint32_t leafSize = 4;

// Where a triangle lies along an axis, for sorting: a number that is none would break the order.
float placeOf(const std::array<Vec3, 3>& corners, int axis) {
  const float sum = corners[0][axis] + corners[1][axis] + corners[2][axis];
  return std::isfinite(sum) ? sum : 0;
}

}  // namespace

TriangleTree::TriangleTree(std::span<const Vec3> points, std::span<const uint32_t> triangles) {
  triangles_.reserve(triangles.size() / 3);
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    const uint32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
    if (std::max({a, b, c}) < points.size()) triangles_.push_back({points[a], points[b], points[c]});
  }
  if (!triangles_.empty()) build(0, static_cast<uint32_t>(triangles_.size()));
}

void TriangleTree::build(uint32_t begin, uint32_t end) {
  // Starts from a real corner, so the run must hold at least one triangle.
  Vec3 low = triangles_[begin][0], high = low;
  for (uint32_t i = begin; i < end; ++i)
    for (const Vec3& corner : triangles_[i]) {
      low = min(low, corner);
      high = max(high, corner);
    }
  const Vec3 size = high - low;
  const size_t self = nodes_.size();
  // A little larger than exact: a ray that grazes an edge must not slip past by rounding.
  nodes_.push_back({(low + high) * 0.5f, size + (abs(low) + abs(high)) * 1e-6f, begin, end - begin});
  if (end - begin <= leafSize) return;

  const int axis = size.x > size.y ? (size.x > size.z ? 0 : 2) : (size.y > size.z ? 1 : 2);
  const uint32_t middle = (begin + end) / 2;
  // Splitting by count and not by place keeps the halves equal even when many triangles share one
  // spot, which keeps the tree shallow.
  std::nth_element(triangles_.begin() + begin, triangles_.begin() + middle, triangles_.begin() + end,
                   [&](const Triangle& p, const Triangle& q) { return placeOf(p, axis) < placeOf(q, axis); });
  build(begin, middle);
  // The node is reached by its index, as build() may have moved nodes_ in memory. The next free
  // slot becomes the root of the second half: with 5 triangles, node 1 is a leaf of 2, first
  // becomes 2, and node 2 is a leaf of 3.
  nodes_[self].count = 0;
  nodes_[self].first = static_cast<uint32_t>(nodes_.size());
  build(middle, end);
}

std::optional<float> TriangleTree::hit(const Ray& ray) const {
  std::optional<float> nearest;
  std::array<uint32_t, 64> waiting{};  // each level leaves one behind, and each halves the triangles
  size_t count = 0;
  if (!nodes_.empty()) waiting[count++] = 0;
  while (count) {
    const uint32_t at = waiting[--count];
    const Node& node = nodes_[at];
    const auto entered = hitBox(ray, node.center, node.size);
    // Nothing inside a box is nearer than the point where the ray enters it.
    if (!entered || (nearest && *entered > *nearest)) continue;
    if (node.count == 0) {
      waiting[count++] = node.first;
      waiting[count++] = at + 1;
    }
    for (uint32_t i = node.first; i < node.first + node.count; ++i) {
      const auto hit = hitTriangle(ray, triangles_[i][0], triangles_[i][1], triangles_[i][2]);
      if (hit && (!nearest || *hit < *nearest)) nearest = hit;
    }
  }
  return nearest;
}

}  // namespace engine
