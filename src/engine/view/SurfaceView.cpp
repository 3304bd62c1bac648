/*
 * Lists the enabled views and turns a mesh into surfaces by pairing its parts with materials.
 */
#include "engine/view/SurfaceView.h"

#include "engine/core/ActiveList.h"

namespace engine {
COMPONENT(SurfaceView, materials, opacity)

const std::vector<Ref<SurfaceView>>& SurfaceView::all() { return module<ActiveList<SurfaceView>>().all(); }
void SurfaceView::onEnabled() { module<ActiveList<SurfaceView>>().add(*this); }
void SurfaceView::onDisabled() { module<ActiveList<SurfaceView>>().remove(*this); }

void SurfaceView::add(std::vector<Surface>& out, Mesh& mesh, const Mat4& transform) const {
  const size_t parts = mesh.partEnds().size();
  // Three parts with two materials take materials 0, 1 and 1. Without parts, each material draws
  // the whole mesh. The last test keeps size() - 1 from wrapping round when there are no
  // materials.
  for (size_t i = 0; i < std::max(parts, materials.size()) && !materials.empty(); ++i) {
    const MaterialPtr& material = materials[std::min(i, materials.size() - 1)];
    if (!material || (parts && i >= parts)) continue;
    out.push_back({&mesh, material.get(), transform, object().layer, opacity, parts ? i : Mesh::allParts});
  }
}

}  // namespace engine
