#include "engine/view/MeshView.h"

#include "engine/core/Engine.h"

namespace engine {
namespace {

struct SurfaceViews {
  std::vector<Ref<SurfaceView>> active;
};

}  // namespace

std::vector<Ref<SurfaceView>>& SurfaceView::all() { return module<SurfaceViews>().active; }

void MeshView::collect(std::vector<Surface>& out) {
  if (!mesh) return;
  for (const MaterialPtr& material : materials)
    if (material) out.push_back({mesh.get(), material.get(), object().worldMatrix(), object().layer});
}

}  // namespace engine
