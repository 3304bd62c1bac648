// Finds what a ray meets in a shape of many thousand triangles: for shadows and for light that is thrown
// back.
//
// The shape must outlive it. Any number of threads may ask at once.
#pragma once

#include "engine/shapes/Shape.h"

namespace engine {

class ShapeTree {
 public:
  explicit ShapeTree(const Shape& faces);

  const Face* nearest(Vec3 from, Vec3 way, float reach) const { return hit(from, way, reach, false); }
  bool isFree(Vec3 from, Vec3 way, float reach) const { return !hit(from, way, reach, true); }

 private:
  struct Node {
    Vec3 low, high;
    int first, second, count;  // a leaf has faces, another two nodes
  };
  int build(int from, int to);
  const Face* hit(Vec3 from, Vec3 way, float reach, bool any) const;

  const Shape& faces_;
  std::vector<int> order_;
  std::vector<Node> nodes_;
};

}  // namespace engine
