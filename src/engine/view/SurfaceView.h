// The base of all that stands in the space that cameras see: meshes, lines, trails, particles.
#pragma once

#include "engine/core/Object.h"
#include "engine/draw/Renderer.h"
#include "engine/tween/motions.h"
#include "engine/view/materials.h"

#include <vector>

namespace engine {

class SurfaceView : public Component, public Fading {
 public:
  // Each draws all of it, or, where it comes in parts, one of them; the last one serves all parts after it.
  std::vector<MaterialPtr> materials;
  float opacity = 1;  // shows with materials that blend

  float alpha() const override { return opacity; }
  void setAlpha(float alpha) override { opacity = alpha; }
  bool passesDown() const override { return false; }

  virtual void collect(std::vector<Surface>& out) = 0;

  static const std::vector<Ref<SurfaceView>>& all();  // the active ones

  void onEnabled() override;
  void onDisabled() override;

 protected:
  void add(std::vector<Surface>& out, Mesh& mesh, const Mat4& transform) const;
};

}  // namespace engine
