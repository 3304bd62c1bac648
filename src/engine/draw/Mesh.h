// A surface of triangles in space, built from arrays. A corner is seen clockwise from the front.
//
// Its triangles may come in parts, one for each material, and bones may carry its points: see SkinView.
#pragma once

#include "engine/draw/Material.h"
#include "engine/draw/View.h"
#include "engine/math/TriangleTree.h"

#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

class Mesh;
using MeshPtr = std::shared_ptr<Mesh>;

struct Box {
  Vec3 center, size;
};

struct Bone {
  std::string name;
  Mat4 bindPose{1};  // from the mesh to the bone, as they stood to each other when it was bound
};

// The bones that carry a point, by their places in the mesh's list, and how much each counts: 1 in all.
struct Weights {
  std::array<uint16_t, 4> bones{};
  std::array<float, 4> parts{};
  bool operator==(const Weights&) const = default;
};

class Mesh {
 public:
  Mesh();
  ~Mesh();
  Mesh(const Mesh& other);  // a copy of the arrays
  Mesh& operator=(const Mesh&) = delete;

  static MeshPtr box(Vec3 size);
  static MeshPtr quad(Vec2 size);  // upright, seen from the front of a camera that looks forward

  std::string name;
  std::vector<MaterialPtr> materials;  // that its file gives its parts; whoever shows it may have others
  // Whether it turns to the camera that draws it. The points of a line then lie on its middle, and their
  // normals run along it, half its width long; those of specks, four for each, lie in their middles, and
  // their normals lead to the corners as the camera sees them.
  enum class Facing { fixed, line, specks } facing = Facing::fixed;

  // An array of another length than the points counts as missing.
  const std::vector<Vec3>& points() const { return points_; }
  const std::vector<Vec3>& normals() const { return normals_; }
  const std::vector<Vec2>& uvs() const { return uvs_; }
  const std::vector<Color>& colors() const { return colors_; }
  const std::vector<Weights>& weights() const { return weights_; }
  const std::vector<Bone>& bones() const { return bones_; }
  const std::vector<uint32_t>& triangles() const { return triangles_; }
  // Where each part ends among them; empty when there is but one.
  const std::vector<uint32_t>& partEnds() const { return partEnds_; }
  void setPoints(std::vector<Vec3> points);
  void setNormals(std::vector<Vec3> normals);
  void setUvs(std::vector<Vec2> uvs);
  void setColors(std::vector<Color> colors);
  void setWeights(std::vector<Weights> weights);
  void setBones(std::vector<Bone> bones);
  void setTriangles(std::vector<uint32_t> triangles, std::vector<uint32_t> partEnds = {});
  void clear();

  // Every triangle names points that are there, and every point bones. No other mesh is drawn or hit by rays.
  bool isWhole() const;
  Box bounds() const;
  std::optional<float> hit(const Ray& ray) const;  // in the mesh's own space, from either side
  void computeNormals();
  bool isBound() const { return !weights_.empty() && weights_.size() == points_.size(); }
  // Where the points of a bound mesh stand when each bone moves what it carries by its matrix.
  std::vector<Vec3> posed(std::span<const Mat4> bones) const;
  // Another number after each change, and never that of another mesh.
  uint64_t version() const { return version_; }

  static constexpr size_t allParts = SIZE_MAX;
  std::pair<size_t, size_t> range(
      size_t part) const;             // among the triangles, from the first corner to the end
  void draw(size_t part = allParts);  // for Renderer, which has set how

 private:
  struct OnCard;
  void change(bool& stale);
  void sendLooks() const;
  void bind();

  std::vector<Vec3> points_, normals_;
  std::vector<Vec2> uvs_;
  std::vector<Color> colors_;
  std::vector<Weights> weights_;
  std::vector<Bone> bones_;
  std::vector<uint32_t> triangles_, partEnds_;
  mutable Box bounds_;
  mutable bool isWhole_ = true;
  mutable bool boundsStale_ = true, wholeStale_ = true;
  mutable TriangleTree tree_;  // made when the first ray comes
  mutable uint64_t treeVersion_ = 0;
  // What the graphics card has not been sent yet.
  bool pointsStale_ = true, looksStale_ = true, trianglesStale_ = true;
  uint64_t version_ = 0;
  std::unique_ptr<OnCard> onCard_;
};

}  // namespace engine
