// Lines and trails in space: ribbons that turn their flat side to whichever camera draws them.
#pragma once

#include "engine/draw/Mesh.h"

#include <span>
#include <vector>

namespace engine {

struct LinePoint {
  Vec3 at;
  float width = 1;
  Color color;
  bool operator==(const LinePoint&) const = default;
};

// Makes the mesh the ribbon through these points, in world space. The texture runs along it once.
void setLine(Mesh& mesh, std::span<const LinePoint> points);

// What a moving thing leaves behind: it remembers where it was for some seconds.
class Trail {
 public:
  float seconds = 1;
  float minStep = 0.1f;                // a shorter way adds no point
  float startWidth = 1, endWidth = 1;  // start: at the thing itself
  Color startColor, endColor;

  void move(Vec3 to, float elapsed);
  void clear() { past_.clear(); }
  bool empty() const { return past_.size() < 2; }
  void draw(Mesh& mesh) const;

 private:
  struct Place {
    Vec3 at;
    float age;
  };
  std::vector<Place> past_;  // the oldest first
};

}  // namespace engine
