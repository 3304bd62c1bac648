// A line in space, such as a beam, with its flat side to whoever looks at it.
#pragma once

#include "engine/draw/lines.h"
#include "engine/view/SurfaceView.h"

namespace engine {

class LineView : public SurfaceView {
 public:
  std::vector<Vec3> points;
  bool worldSpace = true;  // else the points move with the object
  float startWidth = 1, endWidth = 1;
  Color startColor, endColor;

  void collect(std::vector<Surface>& out) override;

 private:
  Mesh mesh_;
  std::vector<LinePoint> drawn_;
};

// What the object leaves behind as it moves. Switched on, it begins anew.
class TrailView : public SurfaceView, public Trail {
 public:
  void collect(std::vector<Surface>& out) override;
  void onEnabled() override;
  void onLateStep() override;

 private:
  Mesh mesh_;
};

}  // namespace engine
