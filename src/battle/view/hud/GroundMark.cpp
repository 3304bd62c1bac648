/*
 * Builds a flat square with sides of 1, centred on its object, and has UI3DImageCombiner put the
 * picture on it.
 */
#include "battle/view/hud/GroundMark.h"

#include "engine/view/MeshView.h"
#include "robots/models/UI3DImageCombiner.h"

COMPONENT(GroundMark, picture)

void GroundMark::onCreated() {
  const auto mesh = std::make_shared<engine::Mesh>();
  mesh->name = "ScriptedMesh";
  mesh->setPoints({{0.5f, 0, -0.5f}, {-0.5f, 0, -0.5f}, {0.5f, 0, 0.5f}, {-0.5f, 0, 0.5f}});
  // Both triangles wind the same way, so their normals point to the same side.
  mesh->setTriangles({0, 1, 2, 3, 2, 1});
  mesh->computeNormals();
  object().add<engine::MeshView>()->mesh = mesh;
  if (!picture.empty()) show(picture);
}

void GroundMark::show(const std::string& name) { UI3DImageCombiner::ApplyImage(object(), name); }
