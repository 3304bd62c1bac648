/*
 * Builds a grid mesh from a sprite and bends it after a set of reference points. Init makes the
 * grid, then the points, then the weights that tie each vertex to each point, and the weights need
 * both of the others. From then on onStep compares the points with where they were at the last
 * step and rebuilds the mesh only when one has shifted against the centre. Point 0 is the centre
 * throughout, and offsets and weights use the same numbering as points.
 */
#include "ui/effects/CustomCursor.h"

#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/view/MeshView.h"

#include <cmath>
#include <limits>

COMPONENT(CustomCursor, atlas, m_Sprite, m_SpriteScale, m_SoftBodyScale, m_SoftBodyRotation, m_RadiusPoints,
          m_VertexDensity, m_SphereRadius, m_DistanceExponent, m_Mass, m_Drag, m_AngularDrag)

using engine::Vec2, engine::Vec3;

void CustomCursor::Init() {
  const engine::Atlas::Piece* piece = atlas ? atlas->piece(m_Sprite) : nullptr;
  if (!piece) return Debug::LogWarning("Cursor: ", name(), " does not have a valid sprite");
  const Vec2 size = piece->size() * m_SpriteScale;
  buildGrid(*piece, size);
  // With the default 1.4 the factor is -1.8: a width of 100 gives a radius of -90, so a ring point
  // lies opposite to its angle.
  addPoints(size.x * 0.5f * (1 - 2 * m_SphereRadius));
  weigh();
}

void CustomCursor::buildGrid(const engine::Atlas::Piece& piece, Vec2 size) {
  // A size of 100 by 50 with a density of 20 gives cells of 2.5, hence 40 columns and 20 rows. The
  // density must be at least 2, as columns - 1 and rows - 1 are divisors below.
  const float cell = std::min(size.x, size.y) / static_cast<float>(m_VertexDensity);
  const auto columns = static_cast<uint32_t>(std::ceil(size.x / cell)),
             rows = static_cast<uint32_t>(std::ceil(size.y / cell));
  const engine::Rect part = atlas->uv(piece.place);
  std::vector<Vec2> uvs;
  std::vector<uint32_t> triangles;
  rest.clear();
  for (uint32_t x = 0; x < columns; ++x)
    for (uint32_t y = 0; y < rows; ++y) {
      // Runs from 0 to exactly 1, so the outer vertices lie on the sprite's edges.
      const Vec2 way{static_cast<float>(x) / static_cast<float>(columns - 1),
                     static_cast<float>(y) / static_cast<float>(rows - 1)};
      rest.emplace_back((way - 0.5f) * size, 0);
      uvs.emplace_back(part.x + part.width * way.x, part.y + part.height * way.y);
      if (x + 1 == columns || y + 1 == rows) continue;
      // Vertices are stored column by column: with 20 rows, x = 1 and y = 3 give a = 23 and b =
      // 43, its neighbour in the next column. The cell becomes the triangles 23, 24, 44 and 43,
      // 23, 44.
      const uint32_t a = x * rows + y, b = a + rows;
      triangles.insert(triangles.end(), {a, a + 1, b + 1, b, a, b + 1});
    }
  const auto view = GetOrAddComponent<engine::MeshView>(*this);
  view->mesh = std::make_shared<engine::Mesh>();
  // shown gets the size of rest here, which UpdateMesh relies on when it writes by index.
  view->mesh->setPoints(shown = rest);
  view->mesh->setUvs(std::move(uvs));
  view->mesh->setTriangles(std::move(triangles));
  for (const auto& material : view->materials) material->texture = atlas->texture();
}

void CustomCursor::addPoints(float radius) {
  // The points hang beside the cursor and not below it, so that onStep can move the cursor to the
  // centre without dragging them along.
  parentOfPoints = Object::make("Cursor Reference Points", object().parent());
  addPoint({0, 0});
  const float turn = glm::radians(m_SoftBodyRotation), step = 6.2831855f / static_cast<float>(m_RadiusPoints);
  for (int32_t i = 0; i < m_RadiusPoints; ++i) {
    const float angle = step * static_cast<float>(i);
    // Scaled before it is turned, so an uneven scale makes an ellipse that is rotated as a whole.
    const Vec2 at = Vec2(std::cos(angle), std::sin(angle)) * radius * m_SoftBodyScale;
    addPoint({at.x * std::cos(turn) - at.y * std::sin(turn), at.x * std::sin(turn) + at.y * std::cos(turn)});
  }
  offsets.assign(points.size(), Vec3(0));
  if (points.size() > 1) stretchPoint = points[1].Body3D->object().localPosition();
}

void CustomCursor::addPoint(Vec2 place) {
  const Vec3 offset(place, 0);
  const auto made =
      Object::make(name() + " Ref Point " + std::to_string(points.size()), parentOfPoints.get());
  made->layer = object().layer;
  made->setPosition(object().toWorld(offset));
  made->setRotation(object().rotation());
  const auto body = made->add<engine::RigidBody>();
  body->mass = m_Mass;
  body->drag = m_Drag;
  body->angularDrag = m_AngularDrag;
  ReferencePoint& point = points.emplace_back(ReferencePoint{.InitialOffset = offset, .Body3D = body});
  // The centre is already in the list as the first entry, so it alone gets no joint.
  if (points.size() > 1) point.joint = {.connectedBody = points[0].Body3D, .connectedAnchor = offset};
}

// By inverse distance.
void CustomCursor::weigh() {
  weights.clear();
  for (const Vec3& vertex : rest) {
    const size_t first = weights.size();
    float sum = 0;
    for (const ReferencePoint& point : points) {
      // At distances 1 and 2 with exponent 8 the raw weights are 1 and 1/256, so the nearer point
      // gets about 0.996 after the division by the sum. A vertex right on a point has distance 0
      // and takes the largest float, which leaves the others next to nothing.
      const float distance = std::pow(glm::length(Vec2(vertex - point.InitialOffset)), m_DistanceExponent);
      sum += weights.emplace_back(distance > 0 ? 1 / distance : std::numeric_limits<float>::max());
    }
    for (size_t i = first; i < weights.size(); ++i) weights[i] /= sum;
  }
}

void CustomCursor::Reset() {
  if (points.size() > 1) points[1].Body3D->object().setLocalPosition(stretchPoint);
}

void CustomCursor::Stretch(float distance) {
  Reset();
  const float length = glm::length(stretchPoint);
  // Reckoned from the resting place, so repeated calls do not add up. With a rest length of 90 and
  // a distance of 100 the factor is 1 + 110 / 90, which puts the point at 200.
  if (points.size() > 1 && length > 1e-5f)
    points[1].Body3D->object().setLocalPosition(stretchPoint * (1 + distance * 1.1f / length));
}

void CustomCursor::onStep() {
  if (points.empty()) return;
  const Object& centre = CentralPoint().Body3D->object();
  object().setPosition(centre.position());
  object().setRotation(centre.rotation());
  bool hasMoved = false;
  for (size_t i = 1; i < points.size(); ++i) {
    // Measured in the centre's own frame, so moving or turning all points together does not bend
    // the grid.
    const Vec3 offset = centre.toLocal(points[i].Body3D->object().position()) - points[i].InitialOffset;
    // The exchange has to run for every point, even after one has moved; |= does not cut it short
    // as || would.
    hasMoved |= glm::length(offset - std::exchange(offsets[i], offset)) > 1e-5f;
  }
  if (hasMoved) UpdateMesh();
}

void CustomCursor::UpdateMesh() {
  for (size_t vertex = 0; vertex < rest.size(); ++vertex) {
    shown[vertex] = rest[vertex];
    // The centre is left out, as its offset is zero, but its share of the weights still counts:
    // vertices near it move less.
    for (size_t i = 1; i < points.size(); ++i)
      shown[vertex] += offsets[i] * weights[vertex * points.size() + i];
  }
  component<engine::MeshView>()->mesh->setPoints(shown);
}

void CustomCursor::onDestroyed() {
  // The points are not below the cursor's object, so they have to be removed separately.
  if (parentOfPoints) parentOfPoints->destroy();
}
