// Shows a mesh at the place of its object.
#pragma once

#include "engine/view/SurfaceView.h"
#include "engine/view/meshFile.h"

namespace engine {

class MeshView : public SurfaceView {
 public:
  MeshPtr mesh;  // a template that names no materials takes those of the mesh

  void collect(std::vector<Surface>& out) override {
    if (mesh) add(out, *mesh, object().worldMatrix());
  }
  void onCreated() override {
    if (mesh && materials.empty()) materials = mesh->materials;
  }
};

}  // namespace engine
