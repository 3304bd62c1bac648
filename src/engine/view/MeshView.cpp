#include "engine/view/MeshView.h"

#include "engine/core/Engine.h"
#include "engine/ui/Atlas.h"

namespace engine {
namespace {

struct SurfaceViews {
  std::vector<Ref<SurfaceView>> active;
};

}  // namespace

COMPONENT(MeshView, mesh, materials)

std::vector<Ref<SurfaceView>>& SurfaceView::all() { return module<SurfaceViews>().active; }

void MeshView::collect(std::vector<Surface>& out) {
  if (!mesh) return;
  for (const MaterialPtr& material : materials)
    if (material) out.push_back({mesh.get(), material.get(), object().worldMatrix(), object().layer});
}

void Setting<MeshPtr>::read(MeshPtr& field, const Json& json, const Binder& binder) {
  if (const Json* box = json.find("box")) {
    Vec3 size{1, 1, 1};
    Setting<Vec3>::read(size, *box, binder);
    field = Mesh::box(size);
  } else {
    Vec2 size{1, 1};
    Setting<Vec2>::read(size, json["quad"], binder);
    field = Mesh::quad(size);
  }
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
