/*
 * Builds a square whose four points all lie at the origin, while its corners travel as normals for
 * the facing mode to spread out.
 */
#include "war/battlefield/map/LensFlare.h"

using engine::Vec2;
using engine::Vec3;

COMPONENT(LensFlare, size)

void LensFlare::onCreated() {
  std::vector<Vec3> corners;
  std::vector<Vec2> uvs;
  for (const Vec2& corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
    // Centred on the origin: with size 2 the corners run from -1 to 1.
    corners.emplace_back((corner - Vec2(0.5f)) * size, 0.0f);
    uvs.push_back(corner);
  }
  mesh.facing = engine::Mesh::Facing::specks;
  mesh.setPoints(std::vector<Vec3>(4));
  mesh.setNormals(corners);
  mesh.setUvs(uvs);
  mesh.setTriangles({0, 1, 2, 0, 2, 3});
}

void LensFlare::collect(std::vector<engine::Surface>& out) { add(out, mesh, object().worldMatrix()); }
