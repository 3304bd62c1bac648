/*
 * Keeps a mesh's arrays in memory and copies them to the graphics card when it is drawn. Setters
 * only store an array, mark what has gone stale and take a new version; bounds, wholeness and the
 * ray tree are worked out again when next asked for. Drawing checks wholeness first, then bind
 * sends the stale arrays, so a mesh may be filled in several steps. Points have a buffer of their
 * own, apart from normals, uvs and colors.
 */
#include "engine/draw/Mesh.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>
#include <atomic>

namespace engine {
namespace {

// All of a corner but its place: of a mesh that bones move, only that is sent again.
struct Look {
  Vec3 normal;
  Vec2 uv;
  uint32_t color;
};

// Reads from the array buffer bound now and is recorded in the vertex array bound now, so both
// must be bound before. Bytes are scaled to 0 to 1, so a color byte of 255 arrives as 1.0; floats
// pass unchanged.
void attribute(int place, int count, GLenum type, GLsizei stride, size_t offset) {
  glEnableVertexAttribArray(place);
  glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, stride,
                        reinterpret_cast<void*>(offset));
}

template <class T>
void send(GLenum kind, const std::vector<T>& content) {
  const size_t bytes = content.size() * sizeof(T);
  glBufferData(kind, static_cast<GLsizeiptr>(bytes), content.data(), GL_STATIC_DRAW);
  ++drawCount().uploads;
  drawCount().uploadedBytes += bytes;
}

// Counts from 1 across all meshes, so a tree version of 0 matches no mesh. The atomic keeps
// numbers unique even when meshes change on several threads.
uint64_t nextVersion() {
  static std::atomic<uint64_t> last = 0;
  return ++last;
}

}  // namespace

struct Mesh::OnCard {
  gpu::Handle points{gpu::Handle::Kind::buffer}, looks{gpu::Handle::Kind::buffer},
      triangles{gpu::Handle::Kind::buffer}, layout{gpu::Handle::Kind::vertexArray};
};

Mesh::Mesh() : version_(nextVersion()), onCard_(new OnCard) {}
Mesh::~Mesh() = default;

// The stale flags are not copied but start as true, so the copy works out its own bounds and fills
// its own buffers.
Mesh::Mesh(const Mesh& other)
    : name(other.name),
      materials(other.materials),
      facing(other.facing),
      points_(other.points_),
      normals_(other.normals_),
      uvs_(other.uvs_),
      colors_(other.colors_),
      weights_(other.weights_),
      bones_(other.bones_),
      triangles_(other.triangles_),
      partEnds_(other.partEnds_),
      version_(nextVersion()),
      onCard_(new OnCard) {}

MeshPtr Mesh::quad(Vec2 size) {
  const float x = size.x / 2, y = size.y / 2;
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints({{-x, -y, 0}, {-x, y, 0}, {x, y, 0}, {x, -y, 0}});
  mesh->setUvs({{0, 0}, {0, 1}, {1, 1}, {1, 0}});
  // Both triangles run clockwise seen from negative z, which makes computeNormals yield (0, 0,
  // -1).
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
    // Up must not be parallel to out, or the cross product would be zero; so the top and bottom
    // sides take the z axis instead of y.
    const Vec3 up = out.y != 0 ? Vec3(0, 0, out.y) : Vec3(0, 1, 0), right = cross(out, up);
    const auto first = static_cast<uint32_t>(points.size());
    for (const Vec2& uv : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
      // The uv's 0 and 1 become -1 and 1 along right and up. On the first side, uv (0, 0) gives
      // (-1, -1, -1), which is then scaled by half the size.
      points.push_back((out + right * (uv.x * 2 - 1) + up * (uv.y * 2 - 1)) * size * 0.5f);
      uvs.push_back(uv);
    }
    // Each side adds four points, so the second starts at 4 and its triangles are 4, 5, 6 and 4,
    // 6, 7.
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
  }
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints(std::move(points));
  mesh->setUvs(std::move(uvs));
  mesh->setTriangles(std::move(triangles));
  mesh->computeNormals();
  return mesh;
}

void Mesh::change(bool& stale) {
  stale = true;
  version_ = nextVersion();
}

void Mesh::setPoints(std::vector<Vec3> points) {
  // Moving points without changing their number cannot break an index, so the costly check is
  // skipped then. The |= keeps a check that is already due.
  wholeStale_ |= points.size() != points_.size();
  points_ = std::move(points);
  boundsStale_ = true;
  change(pointsStale_);
}
void Mesh::setNormals(std::vector<Vec3> normals) {
  normals_ = std::move(normals);
  // On meshes that turn to the camera, normals carry the width, so the bounds depend on them.
  boundsStale_ = true;
  change(looksStale_);
}
void Mesh::setUvs(std::vector<Vec2> uvs) {
  uvs_ = std::move(uvs);
  change(looksStale_);
}
void Mesh::setColors(std::vector<Color> colors) {
  colors_ = std::move(colors);
  change(looksStale_);
}
void Mesh::setWeights(std::vector<Weights> weights) {
  weights_ = std::move(weights);
  // Weights and bones are not sent to the card; they only matter to the wholeness check and to
  // posed.
  change(wholeStale_);
}
void Mesh::setBones(std::vector<Bone> bones) {
  bones_ = std::move(bones);
  change(wholeStale_);
}
void Mesh::setTriangles(std::vector<uint32_t> triangles, std::vector<uint32_t> partEnds) {
  triangles_ = std::move(triangles);
  partEnds_ = std::move(partEnds);
  wholeStale_ = true;
  change(trianglesStale_);
}

void Mesh::clear() {
  setPoints({});
  setNormals({});
  setUvs({});
  setColors({});
  setWeights({});
  setBones({});
  setTriangles({});
}

bool Mesh::isWhole() const {
  // The answer is kept until a setter marks it stale, which makes calling this before each draw or
  // ray cheap.
  if (!std::exchange(wholeStale_, false)) return isWhole_;
  const auto isThere = [this](uint32_t point) { return point < points_.size(); };
  // All four bones must exist, even those whose part is 0. A default entry names bone 0 four
  // times, so it still needs one bone in the list.
  const auto isBound = [this](const Weights& weights) {
    return std::ranges::all_of(weights.bones, [this](uint16_t bone) { return bone < bones_.size(); });
  };
  uint32_t before = 0;
  // Ends must be multiples of 3, never fall, and finish at the last corner: {6, 6, 12} passes for
  // 12 corners, with an empty second part.
  const auto follows = [&](uint32_t end) { return end % 3 == 0 && std::exchange(before, end) <= end; };
  return isWhole_ = triangles_.size() % 3 == 0 && std::ranges::all_of(triangles_, isThere) &&
                    std::ranges::all_of(weights_, isBound) && std::ranges::all_of(partEnds_, follows) &&
                    (partEnds_.empty() || before == triangles_.size());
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
  // The longest normal can point anywhere once the mesh turns, so it is added at both ends of each
  // axis: a length of 0.5 widens every side by 1.
  return bounds_ = {(low + high) * 0.5f, high - low + Vec3(2 * rim)};
}

std::optional<float> Mesh::hit(const Ray& ray) const {
  if (!isWhole()) return std::nullopt;
  // Any change gives a new version, so the tree is rebuilt once at the next ray, and not again
  // until another change.
  if (std::exchange(treeVersion_, version_) != version_) tree_ = TriangleTree(points_, triangles_);
  return tree_.hit(ray);
}

// Points and triangles must be set before. Corners shared by triangles get a mean weighted by
// area, since the cross product's length is twice the area. A mesh that is not whole gets zero
// normals, as its indices cannot be followed.
void Mesh::computeNormals() {
  std::vector<Vec3> normals(points_.size());
  for (size_t i = 0; i < triangles_.size() && isWhole(); i += 3) {
    const uint32_t a = triangles_[i], b = triangles_[i + 1], c = triangles_[i + 2];
    const Vec3 out =
        cross(points_[b] - points_[a], points_[c] - points_[a]);  // the larger, the more it counts
    for (const uint32_t corner : {a, b, c}) normals[corner] += out;
  }
  // A point that no triangle uses keeps a zero normal; dividing by its length would give NaN.
  for (Vec3& normal : normals)
    if (const float size = length(normal); size > 0) normal /= size;
  setNormals(std::move(normals));
}

// Needs isBound and a matrix for every bone that has a part above or below 0. With parts 0.75 and
// 0.25 on bones that shift x by 4 and by 0, a point moves by 3.
std::vector<Vec3> Mesh::posed(std::span<const Mat4> bones) const {
  std::vector<Vec3> posed(points_.size());
  for (size_t i = 0; i < posed.size(); ++i) {
    const Weights& weights = weights_[i];
    const Vec4 point(points_[i], 1);
    Vec4 sum(0);
    for (size_t k = 0; k < 4; ++k)
      if (weights.parts[k] != 0) sum += bones[weights.bones[k]] * point * weights.parts[k];
    posed[i] = sum;
  }
  return posed;
}

void Mesh::sendLooks() const {
  std::vector<Look> looks(points_.size());
  const auto fits = [&](const auto& list) { return list.size() == points_.size(); };
  const bool hasNormals = fits(normals_), hasUvs = fits(uvs_), hasColors = fits(colors_);
  // Missing arrays are filled in: normals and uvs with zero, colors with opaque white, which
  // leaves the texture's and material's color as it is.
  for (size_t i = 0; i < points_.size(); ++i)
    looks[i] = {hasNormals ? normals_[i] : Vec3(0), hasUvs ? uvs_[i] : Vec2(0),
                hasColors ? packed(colors_[i]) : ~0u};
  send(GL_ARRAY_BUFFER, looks);
}

// Leaves the mesh's arrays bound.
void Mesh::bind() {
  OnCard& card = *onCard_;
  // The single | is needed: with || the first new handle would keep the others from being renewed.
  const bool isNew = card.layout.renew() | card.points.renew() | card.looks.renew() | card.triangles.renew();
  // Comes first because the vertex array records the attributes and the triangle buffer bound
  // after it.
  glBindVertexArray(card.layout.id());
  if (std::exchange(pointsStale_, false) || isNew) {
    glBindBuffer(GL_ARRAY_BUFFER, card.points.id());
    send(GL_ARRAY_BUFFER, points_);
    if (isNew) attribute(0, 3, GL_FLOAT, sizeof(Vec3), 0);
  }
  if (std::exchange(looksStale_, false) || isNew) {
    glBindBuffer(GL_ARRAY_BUFFER, card.looks.id());
    sendLooks();
    if (isNew) {
      // These places match the layout locations in the renderer's vertex shader.
      attribute(1, 2, GL_FLOAT, sizeof(Look), offsetof(Look, uv));
      attribute(2, 4, GL_UNSIGNED_BYTE, sizeof(Look), offsetof(Look, color));
      attribute(3, 3, GL_FLOAT, sizeof(Look), offsetof(Look, normal));
    }
  }
  if (std::exchange(trianglesStale_, false) || isNew) {
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, card.triangles.id());
    send(GL_ELEMENT_ARRAY_BUFFER, triangles_);
  }
}

std::pair<size_t, size_t> Mesh::range(size_t part) const {
  // allParts is beyond any list, so it lands here. With ends {6, 12}, part 1 is {6, 12}, while
  // part 2 gives all 12 corners.
  if (part >= partEnds_.size()) return {0, triangles_.size()};
  return {part > 0 ? partEnds_[part - 1] : 0, partEnds_[part]};
}

void Mesh::draw(size_t part) {
  const auto [begin, end] = range(part);
  if (begin == end || !isWhole()) return;
  // Counted before the card is asked for, so the numbers also hold when there is none.
  ++drawCount().calls;
  drawCount().triangles += static_cast<int>((end - begin) / 3);
  if (!gpu::isReady()) return;
  bind();
  // The offset is in bytes: a part that starts at corner 6 starts at byte 24.
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(end - begin), GL_UNSIGNED_INT,
                 reinterpret_cast<void*>(begin * sizeof(uint32_t)));
}

}  // namespace engine
