#include "engine/view/MeshView.h"

namespace engine {

COMPONENT(MeshView, mesh)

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

}  // namespace engine
