/*
 * Traces rays from the eye back to the light and turns what they gather into a picture. draw makes
 * one View, whose constructor lays the hills as triangles and puts them and the things into a
 * single tree, and then lets threads take rows of pixels. For each pixel they ask the view for
 * several looks and write the mean into a Sheet. The view is not changed once it is built and no
 * two threads write the same pixel, so they share both without a lock. Glow and colour come last,
 * as they need the whole sheet.
 */
#include "Landscape.h"

#include "engine/math/TriangleTree.h"
#include "engine/math/noise.h"

#include <atomic>
#include <cmath>
#include <thread>

using engine::chance;
using engine::smoothStep;

namespace {

constexpr int fineness = 3;  // looks across and down each pixel
// Each of them costs a ray to the sky and up to one more for the sun and for each fire. With 3
// fires that is at most 50 rays a look, or 450 a pixel.
constexpr int lights = 10;   // ways of the light that are tried for each look

// Light is added up as it is, and made a colour at the end.
Vec3 lightOf(Color color) { return pow(Vec3(color.r, color.g, color.b), Vec3(2.2f)); }
// Bright light is bent towards white, not cut off: a light of 1 becomes 0.8, then 0.75 on the
// curve, and is shown as 0.88. For very strong light the curve nears 2.51 / 2.43, a little above
// 1, hence the clamp.
Color colorOf(Vec3 light) {
  light *= 0.8f;
  const Vec3 held = light * (light * 2.51f + 0.03f) / (light * (light * 2.43f + 0.59f) + 0.14f);
  const Vec3 shown = pow(clamp(held, Vec3(0), Vec3(1)), Vec3(1 / 2.2f));
  return {shown.r, shown.g, shown.b, 1};
}

// What falls from above, away from the sun.
Vec3 skylight(Vec3 way) {
  return mix(Vec3(0.12f, 0.13f, 0.2f), Vec3(0.26f, 0.36f, 0.58f), smoothStep(-0.2f, 0.8f, way.y));
}

// Keeps only a reference to the place, which must outlive the view and stay as it is while threads
// look.
class View {
 public:
  // The eye must not look straight up or down: right_ comes from a cross product with the upright
  // axis, which would then have no length.
  View(const Landscape& place, int width, int height)
      : place_(place),
        width_(static_cast<float>(width)),
        height_(static_cast<float>(height)),
        ahead_(normalize(place.target - place.eye)),
        right_(normalize(cross(Vec3(0, 1, 0), ahead_))),
        up_(cross(ahead_, right_)),
        reach_(std::tan(glm::radians(place.view / 2))) {
    // The things must be there before the ground is laid, since layGround also puts their
    // triangles into the common tree.
    for (const Shape& thing : place.things) things_.emplace_back(thing);
    layGround();
  }

  // At a point of the picture, in pixels from its lower left corner.
  Vec3 see(Vec2 at, int seed) const {
    // Pixels become -1 to 1, then slopes against the way ahead. With a view of 46 degrees reach_
    // is tan 23 = 0.42, so in a picture twice as wide as high the right edge lies at 0.85 and the
    // upper one at 0.42.
    const Vec2 from = (at / Vec2(width_, height_) * 2.0f - 1.0f) * Vec2(reach_ * width_ / height_, reach_);
    return follow({place_.eye, normalize(ahead_ + right_ * from.x + up_ * from.y)}, seed);
  }

 private:
  struct Surface {
    float distance;
    Vec3 normal;
    Color color;
    bool glows = false, isWater = false;
  };

  // Makes a net of 105 by 79 points around the origin of the place, not around the eye: about -32
  // to 32 in x and -10 to 38 in z. Beyond it there is no ground to hit.
  void layGround() {
    constexpr int left = -52, right = 52, back = -16, front = 62;
    constexpr float step = 0.62f;
    std::vector<Vec3> points;
    std::vector<uint32_t> triangles;
    for (int j = back; j <= front; ++j)
      for (int i = left; i <= right; ++i) {
        const Vec2 off(chance(i, -j) - 0.5f, 0.5f - chance(-j, i));  // or it would look like a net
        const Vec2 at = (Vec2(i, j) + off * 0.4f) * step;
        // The height is asked for at the moved spot, so that each point lies on the ground itself.
        points.emplace_back(at.x, place_.height(at), at.y);
      }
    // Holds only while the points above are added row by row with i as the inner loop. A row has
    // 105 points, so the first one of the second row has index 105.
    const auto index = [](int i, int j) {
      return static_cast<uint32_t>((j - back) * (right - left + 1) + i - left);
    };
    // Both triangles of a cell share its diagonal, and the pair picks the third corner. They are
    // wound opposite ways, so the winding does not tell which side is up.
    for (int j = back; j < front; ++j)
      for (int i = left; i < right; ++i)
        for (const auto& [a, b] : {std::pair(1, 0), {0, 1}})
          triangles.insert(triangles.end(), {index(i, j), index(i + 1, j + 1), index(i + a, j + b)});
    // Built before the things are added, so this tree holds the hills alone. groundAt relies on
    // that.
    ground_ = {points, triangles};

    // Shade needs no more than the way to whatever is nearest.
    for (const Solid& thing : things_)
      for (const auto& triangle : thing.triangles(Solid::Detail::full))
        for (const Vec3& corner : triangle.corners) {
          // The index is taken before the point is added, when the size is still the place it will
          // get.
          triangles.push_back(static_cast<uint32_t>(points.size()));
          points.push_back(thing.toModel(corner));
        }
    all_ = {points, triangles};
  }

  std::optional<Surface> groundAt(const Ray& ray) const {
    const auto distance = ground_.hit({ray.from, ray.along});
    if (!distance) return {};
    // Two more rays close by tell how the facet lies.
    constexpr float beside = 0.004f;
    const Vec3 here = ray.from + ray.along * *distance;
    // Moves the ray a little sideways and gives the step from the first hit to the new one. Two
    // such steps lie in the facet, so their cross product is its normal. A moved ray that misses
    // the hills borrows the first distance.
    const auto near = [&](Vec3 way) {
      const Vec3 from = ray.from + way * beside;
      return from + ray.along * ground_.hit({from, ray.along}).value_or(*distance) - here;
    };
    const Vec3 normal = normalize(cross(near(up_), near(right_)));
    // The ground is a height over x and z, so its normal has to point up, whichever way the cross
    // product came out.
    return Surface{*distance, normal.y < 0 ? -normal : normal, place_.soil(here)};
  }

  std::optional<Surface> thingAt(const Ray& ray) const {
    std::optional<Surface> nearest;
    for (const Solid& thing : things_)
      if (const auto hit = thing.hit(ray); hit && (!nearest || hit->distance < nearest->distance))
        nearest = {hit->distance, hit->normal, thing.shape().color, thing.shape().glows};
    return nearest;
  }

  // The common tree tells how far the nearest thing is; only then is it worth finding out what it
  // is.
  std::optional<Surface> surfaceAt(const Ray& ray) const {
    const auto distance = all_.hit({ray.from, ray.along});
    // A level ray divides by zero. The result is infinite or not a number, fails one of the tests
    // below, and so meets no water.
    const float toWater = (place_.water - ray.from.y) / ray.along.y;
    if (toWater > 0 && toWater < distance.value_or(1e9f))
      return Surface{toWater, {0, 1, 0}, {0.10f, 0.16f, 0.24f, 1}, false, true};
    if (!distance) return {};
    const auto ground = groundAt(ray);
    // The hills are in both trees, so where they are nearest both distances agree. A larger ground
    // distance means that a thing stands before them.
    return ground && ground->distance <= *distance ? ground : thingAt(ray);
  }

  Vec3 follow(const Ray& ray, int seed) const {
    const auto seen = surfaceAt(ray);
    if (!seen) return skyAt(ray.along);
    const Vec3 point = ray.from + ray.along * seen->distance;
    // The share of haze grows with the way: at a thickness of 0.022 it is 0.48 after 30 units and
    // 0.89 after 100. The sky was returned above and gets none.
    const float hidden = 1 - std::exp(-place_.thickness * seen->distance);
    const Vec3 own = lightOf(seen->color);
    // What glows takes no light from elsewhere. Its factor lifts it over the 1 at which addGlow
    // starts: a channel of 0.8 is 0.61 as light, 1.96 here and 2.45 after the usual exposure, if
    // no haze lies before it.
    Vec3 light = seen->glows ? own * 3.2f : own * lightAt(point, seen->normal, seed);
    if (seen->isWater) light += mirrored(point, ray.along, seed);
    return mix(light, place_.haze, hidden);
  }

  // The sky and the hills behind, in small waves.
  Vec3 mirrored(Vec3 point, Vec3 along, int seed) const {
    const float wave = engine::noise(Vec2(point.x * 1.5f, point.z * 7)) - 0.5f;
    // The part that comes from the seed differs from look to look, so the mean over a pixel blurs
    // the mirrored picture slightly.
    const Vec3 normal = normalize(Vec3(wave * 0.03f, 1, wave * 0.10f + (chance(seed, 5) - 0.5f) * 0.02f));
    const Vec3 away = reflect(along, normal);
    // Water mirrors little from above and fully at a flat angle: 0.12 when away points straight
    // up, 0.17 at a height of 0.5, and 1 along the surface.
    const float strength = 0.12f + 0.88f * std::pow(1 - std::max(0.0f, away.y), 4.0f);
    const auto distance = all_.hit({point + Vec3(0, 0.01f, 0), away});
    // Whatever is hit shows as one dark tone and is not followed further, so a look never goes on
    // from mirror to mirror.
    return (distance ? place_.haze * 0.5f : skyAt(away)) * strength;
  }

  // By where it would stand in the picture.
  Vec3 skyAt(Vec3 way) const {
    // Undoes the steps of see, so x and y run from 0 to 1 across the picture. Mirrored ways may
    // point beside or behind it; the lower bound keeps the division sound for them.
    const float depth = std::max(0.1f, dot(way, ahead_));
    const float x = dot(way, right_) / depth / reach_ * height_ / width_ * 0.5f + 0.5f;
    const float y = dot(way, up_) / depth / reach_ * 0.5f + 0.5f;
    Vec3 sky = mix(Vec3(0.62f, 0.24f, 0.10f), Vec3(0.05f, 0.075f, 0.15f), smoothStep(0.45f, 0.95f, y));
    const Vec2 cloud(x * 4 + 2, (1 - y) * 13);
    sky *= 0.75f + 0.45f * (engine::noise(cloud) * 0.57f + engine::noise(cloud * 2.1f) * 0.43f);
    // The glow of the sun has a fixed place in the picture, 0.42 across and 0.54 up. A change of
    // toSun moves light and shade, but not this.
    const float away = length(Vec2((x - 0.42f) * 1.5f, y - 0.54f)) * 4;
    return sky + Vec3(1.2f, 0.44f, 0.13f) * std::exp(-away * away);
  }

  // The way must have length 1, as the hit is compared with a true distance. A hit at or behind
  // the goal does not shade it.
  bool isOpen(Vec3 from, Vec3 way, float distance) const {
    const auto hit = all_.hit({from, way});
    return !hit || *hit >= distance;
  }

  Vec3 lightAt(Vec3 point, Vec3 normal, int seed) const {
    // Lifted off the surface, or the rays would hit the very facet they start from.
    const Vec3 from = point + normal * 0.004f;
    // The helper axis is changed for steep normals, since a cross product of nearly parallel
    // vectors has hardly any length.
    const Vec3 across = normalize(cross(normal, std::abs(normal.y) < 0.9f ? Vec3(0, 1, 0) : Vec3(1, 0, 0)));
    const Vec3 along = cross(normal, across);
    const Vec3 toSun = normalize(place_.toSun);
    Vec3 sum{0, 0, 0};
    for (int i = 0; i < lights; ++i) {
      // Evenly spread over the looks of all pixels near by.
      const float part = glm::fract(chance(seed, 1) + (static_cast<float>(i) + 0.5f) / lights);
      const float angle = 6.2831853f * glm::fract(chance(seed, 2) + static_cast<float>(i) * 0.618034f);
      const Vec2 disc = Vec2(std::cos(angle), std::sin(angle)) * std::sqrt(part);
      // The root spreads the points evenly over a disc, and lifting them to the half sphere puts
      // more of them near the normal. That already weighs the sky by its angle, so the sum below
      // needs no such factor. A blocked way still gives a little haze, to keep corners from going
      // black.
      const Vec3 above = across * disc.x + along * disc.y + normal * std::sqrt(1 - part);
      sum += isOpen(from, above, 1e9f) ? skylight(above) : place_.haze * 0.35f;
      // Aiming at slightly different points of the sun makes the edges of its shade soft.
      const Vec3 sun = normalize(toSun + Vec3(disc.x, disc.y, 0) * 0.06f);
      if (const float facing = dot(normal, sun); facing > 0 && isOpen(from, sun, 1e9f))
        sum += place_.sunlight * facing;
      for (const Landscape::Fire& fire : place_.fires) {
        const Vec3 way = fire.at + Vec3(disc.x, part - 0.5f, disc.y) * 0.25f - from;
        const float distance = length(way), facing = dot(normal, way) / distance;
        // The 0.02 keeps the light finite close to a fire. A strength of 1 straight ahead gives
        // 0.25 at a distance of 2 and drops below the limit of 0.01 at about 10, from where no ray
        // is spent on it.
        const float strength = fire.strength * facing / (distance * distance + 0.02f);
        if (strength > 0.01f && isOpen(from, way / distance, distance)) sum += fire.color * strength;
      }
    }
    return sum / static_cast<float>(lights);
  }

  const Landscape& place_;
  float width_, height_;
  Vec3 ahead_, right_, up_;
  float reach_;
  std::vector<Solid> things_;
  engine::TriangleTree ground_, all_;
};

class Sheet {
 public:
  Sheet(int width, int height)
      : width_(width), height_(height), light_(static_cast<size_t>(width * height)) {}

  Vec3& at(int x, int y) { return light_[static_cast<size_t>(y * width_ + x)]; }

  // Fires and lamps shine beyond their edges.
  void addGlow() {
    // Each round starts from the sheet with the earlier glow already added, so the order of the
    // radii matters.
    for (const int radius : {6, 20, 50}) {
      Sheet glow = *this;
      for (Vec3& light : glow.light_)
        light *= std::clamp((std::max({light.x, light.y, light.z}) - 1) * 1.2f, 0.0f, 1.0f);
      // One pass across and one down give the same as a full square: at radius 50 that is 202
      // samples a pixel instead of 10201.
      glow.blur(radius, {1, 0});
      glow.blur(radius, {0, 1});
      for (size_t i = 0; i < light_.size(); ++i) light_[i] += glow.light_[i] * 0.2f;
    }
  }

 private:
  void blur(int radius, glm::ivec2 way) {
    // Reads from a copy, because the sheet is overwritten while its neighbours are still needed.
    const Sheet before = *this;
    for (int y = 0; y < height_; ++y)
      for (int x = 0; x < width_; ++x) {
        Vec3 sum{0, 0, 0};
        float weights = 0;
        for (int i = -radius; i <= radius; ++i) {
          const int px = std::clamp(x + way.x * i, 0, width_ - 1),
                    py = std::clamp(y + way.y * i, 0, height_ - 1);
          const float part = static_cast<float>(i) / static_cast<float>(radius);
          const float weight = std::exp(-3 * part * part);
          sum += before.light_[static_cast<size_t>(py * width_ + px)] * weight;
          weights += weight;
        }
        // Dividing by the weights keeps an even area as bright as it was. At the border the
        // outermost pixel is counted again instead of darkness.
        at(x, y) = sum / weights;
      }
  }

  int width_, height_;
  std::vector<Vec3> light_;
};

}  // namespace

engine::Image draw(const Landscape& place, int width, int height) {
  const View view(place, width, height);
  Sheet sheet(width, height);
  std::atomic<int> next = 0;
  std::vector<std::jthread> threads;
  // The library may answer 0 when it does not know the number of cores.
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
    threads.emplace_back([&] {
      // Each thread takes the next free row, so slow rows do not hold up the others, and the
      // atomic counter gives a row to one thread only.
      for (int y = next++; y < height; y = next++)
        for (int x = 0; x < width; ++x) {
          Vec3 sum{0, 0, 0};
          for (int look = 0; look < fineness * fineness; ++look) {
            const Vec2 within =
                (Vec2(look % fineness, look / fineness) + 0.5f) / static_cast<float>(fineness);
            // The seed depends on pixel and look alone, so the picture is the same however the
            // rows fall to the threads. Pixel 5 of row 2 at a width of 100 has the seeds 1845 to
            // 1853. Nine times the number of pixels must fit into an int.
            sum += view.see(Vec2(x, y) + within, (y * width + x) * fineness * fineness + look);
          }
          sheet.at(x, y) = sum / static_cast<float>(fineness * fineness) * place.exposure;
        }
    });
  // Destroying the threads waits for them. Glow must not start before the last row is written.
  threads.clear();
  sheet.addGlow();
  engine::Image picture(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) picture.set(x, y, colorOf(sheet.at(x, y)));
  return picture;
}
