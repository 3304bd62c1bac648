#include "engine/draw/Mesh.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

struct Vertex {
  Vec3 point, normal;
  Vec2 uv;
  uint32_t color;
};

void describeVertex() {
  const auto attribute = [](int place, int count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                          reinterpret_cast<void*>(offset));
  };
  attribute(0, 3, GL_FLOAT, offsetof(Vertex, point));
  attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
  attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
  attribute(3, 3, GL_FLOAT, offsetof(Vertex, normal));
}

template <class T>
void send(GLenum kind, const std::vector<T>& content) {
  const size_t bytes = content.size() * sizeof(T);
  glBufferData(kind, static_cast<GLsizeiptr>(bytes), content.data(), GL_STATIC_DRAW);
  ++drawCount().uploads;
  drawCount().uploadedBytes += bytes;
}

}  // namespace

struct Mesh::OnCard {
  gpu::Handle vertices{gpu::Handle::Kind::buffer}, triangles{gpu::Handle::Kind::buffer},
      layout{gpu::Handle::Kind::vertexArray};
};

Mesh::Mesh() : onCard_(new OnCard) {}
Mesh::~Mesh() = default;

Mesh::Mesh(const Mesh& other)
    : name(other.name),
      facing(other.facing),
      points_(other.points_),
      normals_(other.normals_),
      uvs_(other.uvs_),
      colors_(other.colors_),
      triangles_(other.triangles_),
      onCard_(new OnCard) {}

MeshPtr Mesh::quad(Vec2 size) {
  const float x = size.x / 2, y = size.y / 2;
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints({{-x, -y, 0}, {-x, y, 0}, {x, y, 0}, {x, -y, 0}});
  mesh->setUvs({{0, 0}, {0, 1}, {1, 1}, {1, 0}});
  mesh->setTriangles({0, 1, 2, 0, 2, 3});
  mesh->computeNormals();
  return mesh;
}

// Six sides with corners of their own, so that each shows the whole texture.
MeshPtr Mesh::box(Vec3 size) {
  constexpr Vec3 outwards[] = {{0, 0, -1}, {0, 0, 1}, {-1, 0, 0}, {1, 0, 0}, {0, -1, 0}, {0, 1, 0}};
  std::vector<Vec3> points;
  std::vector<Vec2> uvs;
  std::vector<uint32_t> triangles;
  for (const Vec3& out : outwards) {
    const Vec3 up = out.y != 0 ? Vec3(0, 0, out.y) : Vec3(0, 1, 0), right = cross(out, up);
    const auto first = static_cast<uint32_t>(points.size());
    for (const Vec2& uv : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
      points.push_back((out + right * (uv.x * 2 - 1) + up * (uv.y * 2 - 1)) * size * 0.5f);
      uvs.push_back(uv);
    }
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
  }
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints(std::move(points));
  mesh->setUvs(std::move(uvs));
  mesh->setTriangles(std::move(triangles));
  mesh->computeNormals();
  return mesh;
}

void Mesh::setPoints(std::vector<Vec3> points) {
  points_ = std::move(points);
  changed_ = boundsStale_ = wholeStale_ = true;
}
void Mesh::setNormals(std::vector<Vec3> normals) {
  normals_ = std::move(normals);
  changed_ = boundsStale_ = true;
}
void Mesh::setUvs(std::vector<Vec2> uvs) {
  uvs_ = std::move(uvs);
  changed_ = true;
}
void Mesh::setColors(std::vector<Color> colors) {
  colors_ = std::move(colors);
  changed_ = true;
}
void Mesh::setTriangles(std::vector<uint32_t> triangles) {
  triangles_ = std::move(triangles);
  changed_ = wholeStale_ = true;
}

void Mesh::clear() {
  setPoints({});
  setNormals({});
  setUvs({});
  setColors({});
  setTriangles({});
}

bool Mesh::isWhole() const {
  if (std::exchange(wholeStale_, false))
    isWhole_ = triangles_.size() % 3 == 0 && std::all_of(triangles_.begin(), triangles_.end(),
                                                         [this](uint32_t i) { return i < points_.size(); });
  return isWhole_;
}

Box Mesh::bounds() const {
  if (!std::exchange(boundsStale_, false)) return bounds_;
  if (points_.empty()) return bounds_ = {};
  Vec3 low = points_[0], high = low;
  float rim = 0;
  for (const Vec3& point : points_) {
    low = min(low, point);
    high = max(high, point);
  }
  if (facing != Facing::fixed)
    for (const Vec3& normal : normals_) rim = std::max(rim, length(normal));
  return bounds_ = {(low + high) * 0.5f, high - low + Vec3(2 * rim)};
}

void Mesh::computeNormals() {
  std::vector<Vec3> normals(points_.size());
  for (size_t i = 0; i < triangles_.size() && isWhole(); i += 3) {
    const uint32_t a = triangles_[i], b = triangles_[i + 1], c = triangles_[i + 2];
    const Vec3 out =
        cross(points_[b] - points_[a], points_[c] - points_[a]);  // the larger, the more it counts
    for (const uint32_t corner : {a, b, c}) normals[corner] += out;
  }
  for (Vec3& normal : normals)
    if (const float size = length(normal); size > 0) normal /= size;
  setNormals(std::move(normals));
}

void Mesh::send() const {
  std::vector<Vertex> vertices(points_.size());
  const auto fits = [&](const auto& list) { return list.size() == points_.size(); };
  const bool hasNormals = fits(normals_), hasUvs = fits(uvs_), hasColors = fits(colors_);
  for (size_t i = 0; i < points_.size(); ++i)
    vertices[i] = {points_[i], hasNormals ? normals_[i] : Vec3(0), hasUvs ? uvs_[i] : Vec2(0),
                   hasColors ? packed(colors_[i]) : ~0u};
  engine::send(GL_ARRAY_BUFFER, vertices);
  engine::send(GL_ELEMENT_ARRAY_BUFFER, triangles_);
}

void Mesh::draw() {
  if (triangles_.empty() || !isWhole()) return;
  ++drawCount().calls;
  drawCount().triangles += static_cast<int>(triangles_.size() / 3);
  if (!gpu::isReady()) return;

  const bool isNew = onCard_->layout.renew() | onCard_->vertices.renew() | onCard_->triangles.renew();
  glBindVertexArray(onCard_->layout.id());
  if (isNew || std::exchange(changed_, false)) {
    glBindBuffer(GL_ARRAY_BUFFER, onCard_->vertices.id());
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, onCard_->triangles.id());
    send();
    if (isNew) describeVertex();
    changed_ = false;
  }
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(triangles_.size()), GL_UNSIGNED_INT, nullptr);
}

}  // namespace engine
