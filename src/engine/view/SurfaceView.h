// The base of all that stands in the space that cameras see: meshes, lines, trails, particles.
#pragma once

#include "engine/core/Object.h"
#include "engine/draw/Renderer.h"
#include "engine/tween/motions.h"

#include <vector>

namespace engine {

class SurfaceView : public Component, public Fading {
 public:
  std::vector<MaterialPtr> materials;  // each draws all of it
  float opacity = 1;                   // shows with materials that blend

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

// {"shader": "Unlit/Texture", "texture": "ui/common", "color": "RRGGBB", "offset": [u, v], "scale": [u, v]}
template <>
struct Setting<MaterialPtr> {
  static void read(MaterialPtr& field, const Json& json, const Binder& binder);
  static void repoint(MaterialPtr&, const Remap&) {}
};

}  // namespace engine
