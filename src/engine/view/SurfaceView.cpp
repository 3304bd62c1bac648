#include "engine/view/SurfaceView.h"

#include "engine/core/ActiveList.h"
#include "engine/ui/Atlas.h"

namespace engine {
COMPONENT(SurfaceView, materials, opacity)

const std::vector<Ref<SurfaceView>>& SurfaceView::all() { return module<ActiveList<SurfaceView>>().all(); }
void SurfaceView::onEnabled() { module<ActiveList<SurfaceView>>().add(*this); }
void SurfaceView::onDisabled() { module<ActiveList<SurfaceView>>().remove(*this); }

void SurfaceView::add(std::vector<Surface>& out, Mesh& mesh, const Mat4& transform) const {
  for (const MaterialPtr& material : materials)
    if (material) out.push_back({&mesh, material.get(), transform, object().layer, opacity});
}

void Setting<MaterialPtr>::read(MaterialPtr& field, const Json& json, const Binder& binder) {
  field = std::make_shared<Material>();
  field->useShader(json.get("shader", "Unlit/Texture"));
  if (const Json* texture = json.find("texture")) field->texture = loadPicture(texture->asText());
  if (const Json* color = json.find("color")) Setting<Color>::read(field->color, *color, binder);
  if (const Json* offset = json.find("offset")) Setting<Vec2>::read(field->textureOffset, *offset, binder);
  if (const Json* scale = json.find("scale")) Setting<Vec2>::read(field->textureScale, *scale, binder);
}

}  // namespace engine
