/*
 * Puts strongholds, ships, robots and route dots together from simple shapes about the origin,
 * with the ground at height 0, and bakes light into their corner colours. What goes into walls
 * keeps its own colour; what goes into banners is white or nearly so, for the texture to tint. The
 * light and haze are those of the ground, so that both look alike when a scene joins them.
 */
#include "buildings.h"

#include "Ground.h"
#include "engine/math/angles.h"

#include <cmath>

using namespace engine;

namespace {

constexpr uint32_t stone = 0x99A1AF, foundation = 0x4A515E;

Part column(Vec3 at, float below, float above, float high, Vec3 color) {
  return {.at = at,
          .angles{0, 30, 0},
          .size{2 * below, high, 2 * below},
          .top = Vec2(above / below),
          .color = color,
          .bevel = 0,
          .sides = 6,
          .standsOpen = true};
}
Part block(Vec3 at, Vec3 size, float yaw, Vec3 color, float bevel = 0.14f) {
  return {.at = at, .angles{0, yaw, 0}, .size = size, .color = color, .bevel = bevel, .standsOpen = true};
}

Building tower() {
  Building made{"Tower", {}, {}};
  add(made.walls, column({0, 0.30f, 0}, 0.26f, 0.20f, 0.50f, linear(stone)));
  add(made.banners, column({0, 0.60f, 0}, 0.28f, 0.24f, 0.10f, Vec3(1)));
  return made;
}

Building base() {
  Building made{"Base", {}, {}};
  add(made.walls, column({0, 0.36f, 0}, 0.48f, 0.40f, 0.55f, linear(stone)));
  add(made.walls, column({0, 0.80f, 0}, 0.26f, 0.20f, 0.45f, linear(0xA9B1BF)));
  add(made.banners, column({0, 1.06f, 0}, 0.30f, 0.26f, 0.10f, Vec3(1)));
  for (int i = 0; i < 6; ++i) {
    // Six posts stand at 30, 90 and so on to 330 degrees. Each is turned by the angle that it is
    // moved out by, so one side faces straight outwards.
    const float turn = static_cast<float>(i) * 60 + 30;
    const Vec3 out = fromAngles({0, turn, 0}) * Vec3(0.62f, 0, 0);
    add(made.walls, block(out + Vec3(0, 0.30f, 0), {0.17f, 0.45f, 0.17f}, turn, linear(0x8A919E)));
    add(made.banners, block(out + Vec3(0, 0.55f, 0), {0.19f, 0.07f, 0.19f}, turn, Vec3(1)));
  }
  return made;
}

Building fortress() {
  Building made{"Fortress", {}, {}};
  Part house = block({0, 0.28f, 0}, {0.72f, 0.40f, 0.72f}, 20, linear(stone));
  house.top = Vec2(0.85f);
  add(made.walls, house);
  add(made.walls, block({0, 0.56f, 0}, {0.42f, 0.26f, 0.42f}, 20, linear(0xA4ACBA)));
  add(made.banners, block({0, 0.72f, 0}, {0.48f, 0.08f, 0.48f}, 20, Vec3(1)));
  // Turned by 145 degrees and tilted by 12, the barrel points out over a corner region of the
  // house instead of lying along a wall.
  Part cannon = block({0.25f, 0.55f, -0.25f}, {0.08f, 0.08f, 0.5f}, 145, linear(0x3A4250));
  cannon.angles.x = -12;
  add(made.walls, cannon);
  return made;
}

// A dart of four sides; its upper ones have the owner's colour.
void addDart(Building& to) {
  const Vec3 nose(0, 0.3f, 0.26f), left(-0.14f, 0.28f, -0.16f), right(0.14f, 0.28f, -0.16f);
  const Vec3 ridge(0, 0.37f, -0.08f), keel(0, 0.23f, -0.08f);
  const auto side = [](Shape& shape, Vec3 a, Vec3 b, Vec3 c, uint32_t color) {
    Vec3 normal = normalize(cross(b - a, c - a));
    // A normal that points towards the dart's inside is flipped, and two corners are swapped with
    // it so that their order still agrees. Callers can therefore name corners in either order.
    if (dot(normal, (a + b + c) / 3.0f - Vec3(0, 0.3f, 0)) < 0) {
      std::swap(b, c);
      normal = -normal;
    }
    shape.push_back({a, b, c, normal, linear(color)});
  };
  side(to.banners, nose, left, ridge, 0xFFFFFF);
  side(to.banners, nose, right, ridge, 0xFFFFFF);
  // Each wing adds a face at the back and one underneath, which closes the dart with six triangles
  // in all.
  for (const Vec3& wing : {left, right}) {
    side(to.walls, wing, ridge, keel, 0x4A515E);
    side(to.walls, nose, wing, keel, 0x848C9A);
  }
}

}  // namespace

// Lit as it stands on level ground: the sun comes from the same side for all of them.
MeshPtr Building::mesh() const {
  Shape all = walls;
  all.insert(all.end(), banners.begin(), banners.end());
  // This square of soil, 8 by 8, takes part in the light only. It is not added to the mesh, as the
  // real ground lies there in a scene.
  const Vec3 soil = linear(0x5C5A58), up(0, 1, 0);
  all.push_back({{-4, 0, -4}, {-4, 0, 4}, {4, 0, 4}, up, soil});
  all.push_back({{-4, 0, -4}, {4, 0, 4}, {4, 0, -4}, up, soil});
  const ShapeTree tree(all);
  const std::vector<Flame> none;
  const ShapeLight light(evening, tree, none);
  const auto rays = light.rays(8, 32);

  ShapeMesh mesh;
  mesh.add(walls, {0.25f, 0.5f}, [&](const Face& face, Vec3, Vec3 inward) {
    return seen(face.color * light.received(rays, inward, face.normal));
  });
  // Banners shine, a little less where they look down or away from the sun.
  mesh.add(banners, {0.75f, 0.5f}, [&](const Face& face, Vec3, Vec3) {
    // Both products lie between -1 and 1, so brightness stays between 0.8 and 1. No rays are used,
    // which keeps the owner's colour clear even in shadow.
    const float bright = 0.9f + 0.05f * face.normal.y + 0.05f * dot(face.normal, evening.sunWay);
    return Color{bright, bright, bright, 1};
  });
  return mesh.finish();
}

Building stronghold(int kind) {
  // A kind other than 1 or 2 gives a tower.
  Building made = kind == 1 ? base() : kind == 2 ? fortress() : tower();
  const float wide = kind == 1 ? 1.25f : kind == 2 ? 1.05f : 0.8f;
  // The foundation reaches from -0.02 to 0.10, so its lower edge is hidden in the ground. A base
  // needs the widest, 0.62 * 1.25 = 0.775, because its posts stand 0.62 from the middle.
  add(made.walls, column({0, 0.04f, 0}, 0.62f * wide, 0.58f * wide, 0.12f, linear(foundation)));
  return made;
}

Building ship() {
  Building made{"Ship", {}, {}};
  addDart(made);
  return made;
}

Building robot() {
  Building made{"Robot", {}, {}};
  // Legs and arms are mirrored about x = 0. The legs end at 0.18, where the body begins, and the
  // head sits on the body at 0.38.
  for (const float side : {-1.0f, 1.0f}) {
    add(made.walls, block({side * 0.07f, 0.09f, 0}, {0.08f, 0.18f, 0.1f}, 0, linear(0x565F6B), 0));
    add(made.walls, block({side * 0.17f, 0.3f, 0.03f}, {0.06f, 0.17f, 0.16f}, 0, linear(0x848C9A), 0));
  }
  add(made.banners, block({0, 0.28f, 0}, {0.24f, 0.2f, 0.16f}, 0, Vec3(1), 0));
  add(made.walls, block({0, 0.42f, 0.02f}, {0.1f, 0.08f, 0.1f}, 0, linear(0xC9D6E2), 0));
  return made;
}

// Flat, as its line lays it down.
Building dot() {
  Building made{"Dot", {}, {}};
  // Four triangles fan out from corner 0 to fill the hexagon: 0-1-2, 0-2-3, 0-3-4 and 0-4-5. The
  // minus in the angle makes their order agree with the normal that points up.
  for (int i = 1; i < 5; ++i) {
    const auto corner = [](int k) {
      const float turn = static_cast<float>(-k) * 6.2831853f / 6;
      return Vec3(std::cos(turn), 0, std::sin(turn)) * 0.29f;
    };
    made.banners.push_back({corner(0), corner(i), corner(i + 1), {0, 1, 0}, Vec3(1)});
  }
  return made;
}
