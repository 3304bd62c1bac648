/*
 * Finds the faces that a ray meets, by way of a binary tree of boxes. The faces stay where they
 * are: build() sorts only their indices in order_, and a leaf names a run of those. hit() serves
 * two questions, the nearest face within reach or just any face, and answers with a pointer into
 * faces_, or null.
 */
#include "engine/shapes/ShapeTree.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <optional>

namespace engine {
namespace {

Vec3 least(Vec3 a, Vec3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
Vec3 most(Vec3 a, Vec3 b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }

// Distances may be negative here, for faces behind the start; hit() sorts them out.
std::optional<float> distanceTo(const Face& face, Vec3 from, Vec3 way) {
  const Vec3 e = face.b - face.a, f = face.c - face.a, h = cross(way, f), s = from - face.a, k = cross(s, e);
  const float det = dot(e, h);
  if (std::abs(det) < 1e-12f) return std::nullopt;
  const float u = dot(s, h) / det, v = dot(way, k) / det;
  if (u < 0 || v < 0 || u + v > 1) return std::nullopt;
  return dot(f, k) / det;
}

}  // namespace

ShapeTree::ShapeTree(const Shape& faces) : faces_(faces), order_(faces.size()) {
  std::iota(order_.begin(), order_.end(), 0);
  if (!order_.empty()) build(0, static_cast<int>(order_.size()));
}

// Halves the faces along the longest side of the space that they fill.
int ShapeTree::build(int from, int to) {
  const auto faceAt = [this](int i) -> const Face& {
    return faces_[static_cast<size_t>(order_[static_cast<size_t>(i)])];
  };
  // Begins as a leaf, with first and count as a run in order_. If it is split, count becomes 0,
  // and first and second are indices of nodes.
  Node node{Vec3(1e9f), Vec3(-1e9f), from, 0, to - from};
  for (int i = from; i < to; ++i) {
    const Face& face = faceAt(i);
    node.low = least(node.low, least(face.a, least(face.b, face.c)));
    node.high = most(node.high, most(face.a, most(face.b, face.c)));
  }
  const size_t at = nodes_.size();
  nodes_.push_back(node);
  if (to - from <= 4) return static_cast<int>(at);

  const Vec3 size = node.high - node.low;
  const int axis = size.x > size.y ? (size.x > size.z ? 0 : 2) : (size.y > size.z ? 1 : 2);
  // The middle of the count, so both halves shrink even if all faces share one place, and the
  // recursion ends.
  const int middle = (from + to) / 2;
  const auto place = [&](int i) {
    const Face& face = faces_[static_cast<size_t>(i)];
    return face.a[axis] + face.b[axis] + face.c[axis];
  };
  std::nth_element(order_.begin() + from, order_.begin() + middle, order_.begin() + to,
                   [&](int p, int q) { return place(p) < place(q); });
  const int first = build(from, middle), second = build(middle, to);
  // Written by index only now, because the calls to build() may have moved nodes_. With 6 faces,
  // nodes 1 and 2 become leaves of 3 each.
  nodes_[at].first = first;
  nodes_[at].second = second;
  nodes_[at].count = 0;
  return static_cast<int>(at);
}

const Face* ShapeTree::hit(Vec3 from, Vec3 way, float reach, bool any) const {
  const Face* found = nullptr;
  // The tiny addend turns a component of 0 into 1e-12, which keeps the inverse finite and the
  // products below free of NaN.
  const Vec3 inverse = 1.0f / (way + Vec3(1e-12f));
  // Each level leaves at most one more node waiting, and halving an int's worth of faces takes
  // about 30 levels, so 64 places are enough.
  int waiting[64], count = 0;
  if (!nodes_.empty()) waiting[count++] = 0;
  while (count > 0) {
    const Node& node = nodes_[static_cast<size_t>(waiting[--count])];
    const Vec3 p = (node.low - from) * inverse, q = (node.high - from) * inverse;
    const Vec3 in = least(p, q), out = most(p, q);
    // reach shrinks with each hit, so boxes behind the nearest face so far are passed over too.
    if (std::max({in.x, in.y, in.z, 0.0f}) > std::min({out.x, out.y, out.z, reach})) continue;
    if (node.count == 0) {
      waiting[count++] = node.first;
      waiting[count++] = node.second;
      continue;
    }
    for (int i = node.first; i < node.first + node.count; ++i) {
      const Face& face = faces_[static_cast<size_t>(order_[static_cast<size_t>(i)])];
      const auto distance = distanceTo(face, from, way);
      // The lower limit also keeps a ray from hitting the face it starts on.
      if (!distance || *distance < 1e-4f || *distance > reach) continue;
      found = &face;
      reach = *distance;
      // This face need not be the nearest, which is enough to know that the way is blocked.
      if (any) return found;
    }
  }
  return found;
}

}  // namespace engine
