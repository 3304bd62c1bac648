#include "ui/effects/CustomCursor.h"

#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/view/MeshView.h"

#include <cmath>
#include <limits>

COMPONENT(CustomCursor, atlas, m_Sprite, m_SpriteScale, m_SoftBodyScale, m_SoftBodyRotation, m_RadiusPoints,
          m_VertexDensity, m_SphereRadius, m_DistanceExponent)

using engine::Vec2, engine::Vec3;

void CustomCursor::Init() {
  const engine::Atlas::Piece* piece = atlas ? atlas->piece(m_Sprite) : nullptr;
  if (!piece) return Debug::LogWarning("Cursor: ", name(), " does not have a valid sprite");
  const Vec2 size = piece->size() * m_SpriteScale;
  buildGrid(*piece, size);
  weigh(size);
}

void CustomCursor::buildGrid(const engine::Atlas::Piece& piece, Vec2 size) {
  const float cell = std::min(size.x, size.y) / static_cast<float>(m_VertexDensity);
  const auto columns = static_cast<uint32_t>(std::ceil(size.x / cell)),
             rows = static_cast<uint32_t>(std::ceil(size.y / cell));
  const engine::Rect part = atlas->uv(piece.place);
  std::vector<Vec2> uvs;
  std::vector<uint32_t> triangles;
  rest.clear();
  for (uint32_t x = 0; x < columns; ++x)
    for (uint32_t y = 0; y < rows; ++y) {
      const Vec2 way{static_cast<float>(x) / static_cast<float>(columns - 1),
                     static_cast<float>(y) / static_cast<float>(rows - 1)};
      rest.emplace_back((way - 0.5f) * size, 0);
      uvs.emplace_back(part.x + part.width * way.x, part.y + part.height * way.y);
      if (x + 1 == columns || y + 1 == rows) continue;
      const uint32_t a = x * rows + y, b = a + rows;
      triangles.insert(triangles.end(), {a, a + 1, b + 1, b, a, b + 1});
    }
  const auto view = GetOrAddComponent<engine::MeshView>(*this);
  view->mesh = std::make_shared<engine::Mesh>();
  view->mesh->setPoints(shown = rest);
  view->mesh->setUvs(std::move(uvs));
  view->mesh->setTriangles(std::move(triangles));
  for (const auto& material : view->materials) material->texture = atlas->texture();
}

// By inverse distance, among the centre and all points of the ring.
void CustomCursor::weigh(Vec2 size) {
  std::vector<Vec2> points{{0, 0}};
  const float turn = m_SoftBodyRotation * 0.017453292f,
              step = 6.2831855f / static_cast<float>(m_RadiusPoints);
  for (int32_t i = 0; i < m_RadiusPoints; ++i) {
    const float angle = step * static_cast<float>(i);
    const Vec2 at =
        Vec2(std::cos(angle), std::sin(angle)) * (size.x * 0.5f * (1 - 2 * m_SphereRadius)) * m_SoftBodyScale;
    points.emplace_back(at.x * std::cos(turn) - at.y * std::sin(turn),
                        at.x * std::sin(turn) + at.y * std::cos(turn));
  }
  stretchPoint = points[1];
  weights.clear();
  for (const Vec3& vertex : rest) {
    float sum = 0, own = 0;
    for (const Vec2& point : points) {
      const float distance = std::pow(glm::length(Vec2(vertex) - point), m_DistanceExponent);
      const float pull = distance > 0 ? 1 / distance : std::numeric_limits<float>::max();
      sum += pull;
      if (&point == &points[1]) own = pull;
    }
    weights.push_back(own / sum);
  }
}

void CustomCursor::Stretch(float distance) {
  const float length = glm::length(stretchPoint);
  if (length > 0) pull(stretchPoint / length * distance * 1.1f);
}

void CustomCursor::pull(Vec2 offset) {
  if (rest.empty()) return;
  for (size_t i = 0; i < rest.size(); ++i) shown[i] = rest[i] + Vec3(offset * weights[i], 0);
  component<engine::MeshView>()->mesh->setPoints(shown);
}
