/*
 * Copies small, still meshes into one mesh per material, in world coordinates. beginFrame opens a
 * frame, then find is asked for each surface and hands out its triangles in the batch once it is
 * joined. The caller puts the parts together with begin and add, and calls finish before drawing.
 * Every 64 frames a sweep drops what is no longer seen, and batches of which more than half is
 * gone.
 */
#include "engine/draw/Joiner.h"

#include <algorithm>

namespace engine {
namespace {

constexpr size_t largest = 512 * 3;  // corners; a larger mesh is worth a call of its own, and may be left out
constexpr int patience = 64;         // frames for which what is not seen is kept

// Keeps uvs and colours in step with the points, also for meshes that have none.
template <class T>
void append(std::vector<T>& to, const std::vector<T>& from, size_t count, T missing) {
  if (from.size() == count)
    to.insert(to.end(), from.begin(), from.end());
  else
    to.resize(to.size() + count, missing);
}

}  // namespace

size_t Joiner::Hash::operator()(const Key& key) const {
  static_assert(sizeof(Key) == 3 * sizeof(size_t) + sizeof(Mat4));  // no bytes without meaning
  return std::hash<std::string_view>()({reinterpret_cast<const char*>(&key), sizeof key});
}

void Joiner::beginFrame() {
  if (++frame_ % patience == 0) sweep();
}

void Joiner::sweep() {
  const auto isOld = [this](const auto& one) {
    const auto& [piece, seen] = one.second;
    const bool isOld = seen < frame_ - patience;
    if (isOld && piece.batch) piece.batch->lost_ += piece.triangles.size();
    return isOld;
  };
  std::erase_if(entries_, isOld);
  // What is still seen of a batch that goes is taken into a new one.
  const auto isHollow = [](const Batch& batch) { return batch.lost_ * 2 > batch.taken_; };
  // Pieces point into batches_, so they go before their batch. With 3000 corners taken, 1500 lost
  // still keeps it and more ends it. Its remaining surfaces count as new at the next find and join
  // again in a later frame.
  std::erase_if(entries_,
                [&](const auto& one) { return one.second.piece.batch && isHollow(*one.second.piece.batch); });
  std::erase_if(batches_, [&](const auto& one) { return isHollow(one.second); });
}

const Joiner::Piece* Joiner::find(const Surface& surface) {
  const Mesh& mesh = *surface.mesh;
  if (mesh.facing != Mesh::Facing::fixed || mesh.triangles().size() > largest || !mesh.isWhole())
    return nullptr;
  const auto [at, isNew] =
      entries_.try_emplace({surface.material, mesh.version(), surface.part, surface.transform});
  auto& [piece, seen] = at->second;
  // A second find in the same frame does not count as standing still.
  const bool stoodStill = !isNew && seen < frame_;
  seen = frame_;
  if (!piece.batch && stoodStill) {
    piece.batch = &batches_[surface.material];
    // Counts on, so a number is not used again after its batch is gone.
    if (!piece.batch->number) piece.batch->number = ++made_;
    piece.batch->take(surface, piece.triangles);
  }
  return piece.batch ? &piece : nullptr;
}

void Joiner::Batch::take(const Surface& surface, std::vector<uint32_t>& triangles) {
  const Mesh& mesh = *surface.mesh;
  // Shifts the mesh's indices: behind 100 points, index 2 becomes 102.
  const auto first = static_cast<uint32_t>(points_.size());
  const size_t count = mesh.points().size();
  for (const Vec3& point : mesh.points()) points_.emplace_back(surface.transform * Vec4(point, 1));
  append(uvs_, mesh.uvs(), count, Vec2(0));
  append(colors_, mesh.colors(), count, Color());
  const auto [begin, end] = mesh.range(surface.part);
  for (size_t i = begin; i < end; ++i) triangles.push_back(first + mesh.triangles()[i]);
  taken_ += triangles.size();
  // Mirroring turns the winding round; swapping two corners of each triangle turns it back.
  if (determinant(glm::mat3(surface.transform)) < 0)
    for (size_t i = 0; i < triangles.size(); i += 3) std::swap(triangles[i], triangles[i + 1]);
}

// Parts of 6 and 3 corners give the ends 6 and 9. add moves the last end, so it needs a begin
// before it.
size_t Joiner::Batch::begin() {
  partEnds_.push_back(static_cast<uint32_t>(triangles_.size()));
  return partEnds_.size() - 1;
}

void Joiner::Batch::add(const std::vector<uint32_t>& triangles) {
  triangles_.insert(triangles_.end(), triangles.begin(), triangles.end());
  partEnds_.back() = static_cast<uint32_t>(triangles_.size());
}

// What stays as it is, is not sent to the graphics card again.
void Joiner::Batch::finish() {
  // Points are only ever appended, so an equal number means that nothing has changed.
  if (mesh.points().size() != points_.size()) {
    mesh.setPoints(points_);
    mesh.setUvs(uvs_);
    mesh.setColors(colors_);
  }
  if (mesh.triangles() != triangles_ || mesh.partEnds() != partEnds_)
    mesh.setTriangles(triangles_, partEnds_);
  triangles_.clear();
  partEnds_.clear();
}

}  // namespace engine
