// A surface of triangles in space, built from arrays. A corner is seen clockwise from the front.
#pragma once

#include "engine/draw/View.h"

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

class Mesh {
 public:
  Mesh();
  ~Mesh();
  Mesh(const Mesh& other);  // a copy of the arrays
  Mesh& operator=(const Mesh&) = delete;

  static MeshPtr box(Vec3 size);
  static MeshPtr quad(Vec2 size);  // upright, seen from the front of a camera that looks forward

  std::string name;
  // Whether it turns to the camera that draws it. The points of a line then lie on its middle, and their
  // normals run along it, half its width long; those of specks lie in their middles, and their normals lead
  // to the corners as the camera sees them.
  enum class Facing { fixed, line, specks } facing = Facing::fixed;

  // An array of another length than the points counts as missing.
  const std::vector<Vec3>& points() const { return points_; }
  const std::vector<Vec3>& normals() const { return normals_; }
  const std::vector<Vec2>& uvs() const { return uvs_; }
  const std::vector<Color>& colors() const { return colors_; }
  const std::vector<uint32_t>& triangles() const { return triangles_; }
  void setPoints(std::vector<Vec3> points);
  void setNormals(std::vector<Vec3> normals);
  void setUvs(std::vector<Vec2> uvs);
  void setColors(std::vector<Color> colors);
  void setTriangles(std::vector<uint32_t> triangles);
  void clear();

  bool isWhole() const;  // every triangle names points that are there; no other mesh is drawn or hit by rays
  Box bounds() const;
  void computeNormals();

  void draw();  // for Renderer, which has set how

 private:
  struct OnCard;
  void send() const;

  std::vector<Vec3> points_, normals_;
  std::vector<Vec2> uvs_;
  std::vector<Color> colors_;
  std::vector<uint32_t> triangles_;
  mutable Box bounds_;
  mutable bool isWhole_ = true;
  mutable bool boundsStale_ = true, wholeStale_ = true;
  bool changed_ = true;
  std::unique_ptr<OnCard> onCard_;
};

}  // namespace engine
