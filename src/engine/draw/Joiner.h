// Joins small meshes that stand still into one for each material, so that hundreds of tiles go out in one
// draw call.
//
// A surface is taken in when it is seen a second time in the same place; what moves stays alone. Which of the
// joined ones are drawn, and in which order, is chosen anew for every picture.
#pragma once

#include "engine/draw/Surface.h"

#include <unordered_map>
#include <vector>

namespace engine {

class Joiner {
 public:
  class Batch {
   public:
    int number = 0;  // from 1 on
    Mesh mesh;       // in the world

    // What is drawn of it next: each part is begun and added to, and all are finished before the first is
    // drawn.
    size_t begin();  // returns the part's number
    void add(const std::vector<uint32_t>& triangles);
    void finish();

   private:
    friend class Joiner;
    void take(const Surface& surface, std::vector<uint32_t>& triangles);

    std::vector<Vec3> points_;
    std::vector<Vec2> uvs_;
    std::vector<Color> colors_;
    std::vector<uint32_t> triangles_, partEnds_;
    size_t taken_ = 0, lost_ = 0;  // corners of surfaces: all that were taken in, and those that are gone
  };
  struct Piece {
    Batch* batch = nullptr;
    std::vector<uint32_t> triangles;  // in the batch
  };

  void beginFrame();
  const Piece* find(const Surface& surface);  // null while it stays alone

 private:
  struct Key {
    const Material* material;
    uint64_t version;  // of the mesh
    size_t part;
    Mat4 transform;
    bool operator==(const Key&) const = default;
  };
  struct Hash {
    size_t operator()(const Key& key) const;
  };
  struct Entry {
    Piece piece;
    int seen = 0;
  };
  void sweep();

  int frame_ = 0, made_ = 0;
  std::unordered_map<Key, Entry, Hash> entries_;
  std::unordered_map<const Material*, Batch> batches_;
};

}  // namespace engine
