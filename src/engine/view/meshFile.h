// Meshes as files: every array of a mesh, its bones, and the materials of its parts.
//
// Our tools write them; they also come from servers, in bundles, so what is read is checked.
#pragma once

#include "engine/core/Setting.h"
#include "engine/draw/Mesh.h"

#include <string>
#include <string_view>

namespace engine {

std::string encodeMesh(const Mesh& mesh);   // its textures go by their names
MeshPtr decodeMesh(std::string_view file);  // throws when it is broken
Json headOfMesh(std::string_view file);     // the same; only its bones and materials, and on any thread

// `content/meshes/<path>.mesh`; null when it is missing or broken. The same one is read once and shared.
MeshPtr loadMesh(const std::string& path);

// A path as above, {"box": [x, y, z]} or {"quad": [width, height]}
template <>
struct Setting<MeshPtr> {
  static void read(MeshPtr& field, const Json& json, const Binder& binder);
  static void repoint(MeshPtr&, const Remap&) {}
};

}  // namespace engine
