// Shows a mesh at the place of its object.
#pragma once

#include "engine/view/SurfaceView.h"

namespace engine {

class MeshView : public SurfaceView {
 public:
  MeshPtr mesh;

  void collect(std::vector<Surface>& out) override {
    if (mesh) add(out, *mesh, object().worldMatrix());
  }
};

// {"box": [x, y, z]} or {"quad": [width, height]}
template <>
struct Setting<MeshPtr> {
  static void read(MeshPtr& field, const Json& json, const Binder& binder);
  static void repoint(MeshPtr&, const Remap&) {}
};

}  // namespace engine
