/*
 * Turns the rows of a map into tile places, a stepped mesh for rays to hit and a ground to be
 * seen. The places and the collider are made at once on creation, from one Land whose middle is
 * the object's origin. The visible ground comes later: bake starts side work, isBaked takes over
 * its result, and collect adds nothing until that has happened.
 */
#include "battle/flow/land/BattleLand.h"

#include "battle/flow/GridDefine.h"
#include "engine/view/Collider.h"

using engine::Vec3;

COMPONENT(BattleLand, rows, ground)

void BattleLand::onCreated() {
  const Land land{rows};
  object().setLocalPosition(land.middle());
  const auto grid = object().add<GridDefine>();
  grid->xCount = land.width();
  grid->yCount = land.height();
  for (int y = 0; y < land.height(); ++y)
    for (int x = 0; x < land.width(); ++x) grid->tiles.push_back(land.place(x, y));
  addSteps(land);
}

// Without the gaps and bevels that one sees, so that highlights lie flat.
void BattleLand::addSteps(const Land& land) {
  std::vector<Vec3> points;
  std::vector<uint32_t> triangles;
  const auto square = [&](Vec3 a, Vec3 b, Vec3 c, Vec3 d) {
    const auto first = static_cast<uint32_t>(points.size());
    // The object stands at the land's middle, so that is taken off again to make the points local.
    for (const Vec3& corner : {a, b, c, d}) points.push_back(corner - land.middle());
    for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) triangles.push_back(first + corner);
  };
  for (int y = 0; y < land.height(); ++y)
    for (int x = 0; x < land.width(); ++x) {
      const Vec3 at = land.place(x, y), a = at + Vec3(-0.5f, 0, -0.5f), b = at + Vec3(-0.5f, 0, 0.5f);
      const Vec3 c = at + Vec3(0.5f, 0, 0.5f), d = at + Vec3(0.5f, 0, -0.5f);
      square(a, b, c, d);
      const auto wall = [&](Vec3 from, Vec3 to, int nextX, int nextY) {
        // Only the higher of two tiles builds the wall, so each step has one: between heights 3
        // and 1 it runs from 3 down to 1. At the map's edge it goes down by 1.
        const float foot = land.isInside(nextX, nextY) ? land.top(nextX, nextY) : at.y - 1;
        if (foot < at.y) square(from, to, {to.x, foot, to.z}, {from.x, foot, from.z});
      };
      wall(a, b, x - 1, y);
      wall(b, c, x, y + 1);
      wall(c, d, x + 1, y);
      wall(d, a, x, y - 1);
    }
  const auto steps = std::make_shared<engine::Mesh>();
  steps->setPoints(std::move(points));
  steps->setTriangles(std::move(triangles));
  object().add<engine::MeshCollider>()->mesh = steps;
}

void BattleLand::bake() {
  // Can be called every frame: nothing starts while work is running or meshes are there.
  if (meshes.empty() && !baking)
    baking = engine::SideWork([land = Land{rows, ground}] { return LandGround(land); });
}

// More than a question: the call that finds the work done also takes the meshes and makes their
// material.
bool BattleLand::isBaked() {
  if (!baking) return !meshes.empty();
  if (!baking.isDone()) return false;
  LandGround baked = baking.take();
  meshes = std::move(baked.meshes);
  const auto material = std::make_shared<engine::Material>();
  material->useShader("Unlit/Texture");
  material->texture = baked.texture;
  materials = {material};
  return true;
}

void BattleLand::collect(std::vector<engine::Surface>& out) {
  bake();
  if (!isBaked()) return;
  // The baked meshes count from the land's corner, so they are moved back by the middle before the
  // object's own placement.
  const engine::Mat4 place =
      object().worldMatrix() * glm::translate(engine::Mat4(1), -Land{rows}.middle());  // as the tiles count
  for (const auto& mesh : meshes) add(out, *mesh, place);
}
