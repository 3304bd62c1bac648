// Shows a mesh that bones move: a robot's arm, bending with the skeleton below it or about it.
//
// Each bone of the mesh follows the object at its place in `bones`. Where that is null or gone, the points
// keep their rest pose and move with the view's own object.
#pragma once

#include "engine/view/SurfaceView.h"
#include "engine/view/meshFile.h"

namespace engine {

class SkinView : public SurfaceView {
 public:
  MeshPtr mesh;  // a template that names no materials takes those of the mesh
  std::vector<Ref<Object>> bones;

  // By the names that the mesh gives its bones: the object itself and all below, depth first. The first of a
  // name counts. A template that lists no bones finds them in the nearest object that has the first one
  // below.
  void findBones(Object& skeleton);

  void collect(std::vector<Surface>& out) override;
  void onCreated() override;

 private:
  std::unique_ptr<Mesh> posed_;
  uint64_t version_ = 0;      // of the mesh that `posed_` was made from
  std::vector<Mat4> places_;  // of the bones, as it was posed last
};

}  // namespace engine
