/*
 * Keeps a list of the enabled colliders and tests a ray against those whose layer is in the mask.
 * A shape answers in its object's own space, so the ray is carried there first.
 */
#include "engine/view/Collider.h"

#include "engine/core/Engine.h"

#include <algorithm>

namespace engine {
namespace {

struct Colliders {
  std::vector<Ref<Collider>> active;
};

}  // namespace

COMPONENT(BoxCollider, center, size)
COMPONENT(MeshCollider, mesh)

void Collider::onEnabled() { module<Colliders>().active.emplace_back(this); }

void Collider::onDisabled() {
  auto& active = module<Colliders>().active;
  auto at = std::ranges::find(active, Ref<Collider>(this));
  if (at == active.end()) return;
  *at = active.back();  // their order means nothing
  active.pop_back();
}

std::optional<float> Collider::hit(const Ray& world) const {
  // The inverse is kept until the object's matrix differs, so many rays against a resting object
  // cost one inversion.
  if (const Mat4& place = object().worldMatrix(); place != place_) {
    place_ = place;
    toLocal_ = inverse(place);
  }
  return hitLocal(world.transformed(toLocal_));
}

std::vector<RayHit> castRay(const Ray& ray, uint32_t layers, float length) {
  std::vector<RayHit> hits;
  for (const auto& collider : module<Colliders>().active) {
    // Bit n stands for layer n: a mask of 5 lets layers 0 and 2 through.
    if (!(layers >> collider->object().layer & 1)) continue;
    if (auto distance = collider->hit(ray); distance && *distance <= length)
      hits.push_back({collider, ray.at(*distance), *distance});
  }
  std::ranges::stable_sort(hits, {}, &RayHit::distance);
  return hits;
}

}  // namespace engine
