// Shapes that rays can hit: touches find buttons with them, and battles find tiles.
#pragma once

#include "engine/core/Object.h"
#include "engine/draw/Mesh.h"
#include "engine/math/rays.h"
#include "engine/view/meshFile.h"

#include <optional>
#include <vector>

namespace engine {

class Collider : public Component {
 public:
  // The distance at which a ray in world space meets the shape.
  std::optional<float> hit(const Ray& world) const;
  // What it takes up in its object's space; nothing when it cannot say.
  virtual std::optional<Box> bounds() const { return std::nullopt; }

  void onEnabled() override;
  void onDisabled() override;

 protected:
  virtual std::optional<float> hitLocal(const Ray& local) const = 0;

 private:
  mutable Mat4 place_{0}, toLocal_{0};  // where the object stood last, and the way back from there
};

class BoxCollider : public Collider {
 public:
  Vec3 center{0, 0, 0};
  Vec3 size{1, 1, 1};

  std::optional<Box> bounds() const override { return Box{center, size}; }

 protected:
  std::optional<float> hitLocal(const Ray& local) const override { return hitBox(local, center, size); }
};

class MeshCollider : public Collider {
 public:
  MeshPtr mesh;

  std::optional<Box> bounds() const override { return mesh ? std::optional(mesh->bounds()) : std::nullopt; }

 protected:
  std::optional<float> hitLocal(const Ray& local) const override {
    return mesh ? mesh->hit(local) : std::nullopt;
  }
};

struct RayHit {
  Ref<Collider> collider;
  Vec3 point{0, 0, 0};
  float distance = 0;
};

// All hits on objects of the given layers, nearest first.
std::vector<RayHit> castRay(const Ray& ray, uint32_t layers = ~0u, float length = 1e9f);

}  // namespace engine
