// Shows a mesh at the place of its object.
#pragma once

#include "engine/core/Object.h"
#include "engine/draw/Renderer.h"

namespace engine {

// The base of all that stands in the space that cameras see.
class SurfaceView : public Component {
 public:
  virtual void collect(std::vector<Surface>& out) = 0;

  static std::vector<Ref<SurfaceView>>& all();  // the active ones

  void onEnabled() override { all().emplace_back(this); }
  void onDisabled() override { std::erase(all(), Ref<SurfaceView>(this)); }
};

class MeshView : public SurfaceView {
 public:
  MeshPtr mesh;
  std::vector<MaterialPtr> materials;  // one draws all of the mesh

  void collect(std::vector<Surface>& out) override;
};

// {"box": [x, y, z]} or {"quad": [width, height]}
template <>
struct Setting<MeshPtr> {
  static void read(MeshPtr& field, const Json& json, const Binder& binder);
  static void repoint(MeshPtr&, const Remap&) {}
};

// {"shader": "Unlit/Texture", "texture": "ui/common", "color": "RRGGBB", "offset": [u, v], "scale": [u, v]}
template <>
struct Setting<MaterialPtr> {
  static void read(MaterialPtr& field, const Json& json, const Binder& binder);
  static void repoint(MaterialPtr&, const Remap&) {}
};

}  // namespace engine
