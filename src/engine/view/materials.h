// Materials as templates and mesh files describe them:
//
//   {"shader": "Unlit/Texture", "texture": "ui/common", "color": "RRGGBB", "offset": [u, v], "scale": [u, v],
//    "queue": 2550}
#pragma once

#include "engine/core/Setting.h"
#include "engine/draw/Material.h"

namespace engine {

MaterialPtr readMaterial(const Json& json);
Json describe(const Material& material);  // its texture goes by its name

template <>
struct Setting<MaterialPtr> {
  static void read(MaterialPtr& field, const Json& json, const Binder&) { field = readMaterial(json); }
  static void repoint(MaterialPtr&, const Remap&) {}
};

}  // namespace engine
