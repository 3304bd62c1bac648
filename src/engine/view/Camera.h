// A view on the scene: what is drawn, where on the screen, and which world point lies under a pixel.
//
// Screen points are in pixels from the lower left corner, viewport points from 0 to 1 within the camera's
// area; their z is the distance from the camera along its view. Cameras draw in rising order.
#pragma once

#include "engine/core/Object.h"
#include "engine/core/layers.h"
#include "engine/math/rays.h"

#include <vector>

namespace engine {

class Camera : public Component {
 public:
  enum class Clear { color, depth, nothing };

  int order = 0;
  LayerMask layers;
  Rect area{0, 0, 1, 1};  // of the screen
  Clear clear = Clear::color;
  Color background{0, 0, 0, 1};
  bool orthographic = false;
  float size = 1;          // half the height of an orthographic view
  float fieldOfView = 60;  // degrees from bottom to top
  float near = 0.3f, far = 1000;
  float aspect = 0;           // width by height; 0 takes that of the area
  bool drawsOnScreen = true;  // else only where a Viewport shows what it sees
  bool takesTouches = false;  // what it draws can be touched: a camera of the user interface

  Mat4 view() const;
  Mat4 projection() const;
  Rect pixels() const;
  bool draws(int layer) const { return layers.has(layer); }

  Vec3 worldToViewport(Vec3 world) const;
  Vec3 viewportToWorld(Vec3 point) const;
  Vec3 worldToScreen(Vec3 world) const;
  Vec3 screenToWorld(Vec3 point) const;
  Ray rayThrough(Vec2 screen) const;

  static std::vector<Ref<Camera>> all();   // the active ones, in drawing order
  static Ref<Camera> forLayer(int layer);  // the last one that shows it on the screen; null when none does

  void onEnabled() override;
  void onDisabled() override;

 private:
  float ratio() const;
};

}  // namespace engine
