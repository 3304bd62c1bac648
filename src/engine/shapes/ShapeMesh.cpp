#include "engine/shapes/ShapeMesh.h"

#include <algorithm>

namespace engine {

// Corners that triangles of one flat side share are lit and stored once.
void ShapeMesh::add(const Shape& shape, Vec2 uv, const Look& look) {
  size_t side = points.size();  // where the last flat side begins
  Vec3 normal(0);
  for (const Face& face : shape) {
    if (length(normal - face.normal) > 1e-4f) side = points.size();
    normal = face.normal;
    const Vec3 middle = (face.a + face.b + face.c) / 3.0f;
    for (const Vec3& corner : {face.a, face.b, face.c}) {
      const auto shared = std::find(points.begin() + static_cast<ptrdiff_t>(side), points.end(), corner);
      triangles.push_back(static_cast<uint32_t>(shared - points.begin()));
      if (shared != points.end()) continue;
      points.push_back(corner);
      uvs.push_back(uv);
      colors.push_back(look(face, corner, corner + (middle - corner) * 0.12f));
    }
  }
}

MeshPtr ShapeMesh::finish() {
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints(std::move(points));
  mesh->setUvs(std::move(uvs));
  mesh->setColors(std::move(colors));
  mesh->setTriangles(std::move(triangles));
  return mesh;
}

}  // namespace engine
