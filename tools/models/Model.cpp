/*
 * Gives each side of each shape a rectangle in one square texture, paints these from rays shot at
 * the shapes, and writes meshes whose corners point into them. The constructor settles the
 * rectangles in places_ once; texture and mesh only read them, which is why one picture fits the
 * full and the battle mesh. Light and shade are painted into the texture.
 */
#include "Model.h"

#include "engine/math/angles.h"
#include "engine/view/meshFile.h"

#include <algorithm>
#include <cmath>
#include <numeric>

using engine::Image;

namespace {

// Textures are packed side by side in battle, so each keeps a margin of its own.
constexpr int margin = 2, gap = 2;

// The order is kept: a solid is known by its index in the places, the texture coordinates and the
// mesh.
std::vector<Solid> solidsOf(const std::vector<Shape>& shapes) {
  std::vector<Solid> solids;
  for (const Shape& shape : shapes) solids.emplace_back(shape);
  return solids;
}

// The axes that lie in a side.
std::pair<int, int> axesOf(int side) {
  // Two sides share each axis, so half the number is the axis the side faces, and the other two
  // are returned. Side 3, +y, faces axis 1 and gives x across and z up.
  const int facing = side / 2;
  return {facing == 0 ? 2 : 0, facing == 1 ? 2 : 1};
}

// Evenly spread about the normal, more of them near it, and the same for every texel: no grain.
std::vector<Vec3> directions() {
  constexpr int count = 48;
  std::vector<Vec3> all;
  for (int i = 0; i < count; ++i) {
    const float part = (static_cast<float>(i) + 0.5f) / count, angle = static_cast<float>(i) * 2.39996f;
    // The root spreads the points evenly over a disc; raised to the half sphere they crowd around
    // the third axis, which openness lays along the normal.
    const float away = std::sqrt(part);
    all.emplace_back(std::cos(angle) * away, std::sin(angle) * away, std::sqrt(1 - part));
  }
  return all;
}

// A cold sky, and one warm lamp before the left shoulder.
Color light(Color color, Vec3 normal, float open) {
  const float sky = 0.45f + 0.75f * (0.5f + 0.5f * normal.y);
  const float lamp = std::max(0.0f, dot(normal, normalize(Vec3(-0.45f, 0.75f, 0.6f))));
  // Even a fully covered point keeps 0.35 of the light, so no corner turns black.
  const float shade = (0.35f + 0.65f * open) * 1.18f;
  const auto lit = [&](float part, float cold, float warm) {
    // A white, open top gets 0.36 of red from the sky and 0.57 from the lamp, times 1.18 is 1.09,
    // and is cut to 1.
    return std::pow(std::clamp(part * (cold * sky + warm * lamp) * shade, 0.0f, 1.0f), 0.95f);
  };
  return {lit(color.r, 0.30f, 0.80f), lit(color.g, 0.34f, 0.76f), lit(color.b, 0.42f, 0.68f), 1};
}

// Fills what is empty with the colours beside it, ring by ring.
void spread(Image& image, int rounds) {
  for (int round = 0; round < rounds; ++round) {
    // Without the copy a texel filled in this round would feed the next one, and colours would run
    // along the rows instead of growing by one ring.
    const Image before = image;
    for (int y = 0; y < image.height; ++y)
      for (int x = 0; x < image.width; ++x) {
        // Empty means an alpha of 0, so the picture must not be made opaque before this has run.
        if (before.pixel(x, y)[3]) continue;
        Color sum{0, 0, 0, 0};
        for (const auto& [dx, dy] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}}) {
          const int nx = x + dx, ny = y + dy;
          if (nx < 0 || ny < 0 || nx >= image.width || ny >= image.height || !before.pixel(nx, ny)[3])
            continue;
          const Color near = before.at(nx, ny);
          sum = {sum.r + near.r, sum.g + near.g, sum.b + near.b, sum.a + 1};
        }
        // Alpha served as the count of filled neighbours, so this is their mean. With none the
        // texel waits for a later round.
        if (sum.a > 0) image.set(x, y, {sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, 1});
      }
  }
}

}  // namespace

Model::Model(std::string name, const std::vector<Shape>& shapes, const std::vector<Shape>& near)
    : Model(std::move(name), shapes, near, 256, false) {}

Model Model::held(std::string name, const std::vector<Shape>& shapes) {
  return {std::move(name), shapes, {}, 128, true};
}

Model::Model(std::string name, const std::vector<Shape>& shapes, const std::vector<Shape>& near, int side,
             bool isHeld)
    : name_(std::move(name)), side_(side), isHeld_(isHeld), solids_(solidsOf(shapes)), near_(solidsOf(near)) {
  // Texels per unit of length, the same for all shapes, so that none looks coarser than another.
  // It shrinks by a twentieth until all sides fit: 600, 570, 541 and so on.
  float density = 600;
  while (!arrange(density)) density *= 0.95f;
}

// In rows, the highest sides first; false when they do not fit.
bool Model::arrange(float density) {
  // Each try starts anew, as the sizes depend on the density.
  places_.clear();
  for (size_t solid = 0; solid < solids_.size(); ++solid)
    for (int face = 0; face < 6; ++face) {
      const Vec3 size = solids_[solid].high() - solids_[solid].low();
      const auto [across, up] = axesOf(face);
      const auto texels = [&](int axis) {
        // A glowing side has one colour, so the least size is enough for it.
        return solids_[solid].shape().glows ? 2
                                            : std::max(2, static_cast<int>(std::ceil(size[axis] * density)));
      };
      // Six entries for each solid, in order of the sides: place() finds them by solid * 6 + side.
      // That is why only the indices are sorted below, never the places themselves.
      places_.push_back({solid, face, 0, 0, texels(across), texels(up)});
    }
  std::vector<size_t> order(places_.size());
  std::iota(order.begin(), order.end(), 0);
  // With the highest first, a row's first side sets its height and little is lost above the
  // others.
  std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return places_[i].height; });
  int x = margin, y = margin, rowHeight = 0;
  for (const size_t i : order) {
    Place& place = places_[i];
    if (x + place.width > side_ - margin) {
      x = margin;
      y += rowHeight + gap;
      rowHeight = 0;
    }
    place.x = x;
    place.y = y;
    x += place.width + gap;
    rowHeight = std::max(rowHeight, place.height);
    // Tested after the move to a new row, so it also catches a side too wide for any row. In 256
    // texels a width of 252 just fits between the margins and 253 does not.
    if (place.x + place.width > side_ - margin || y + rowHeight > side_ - margin) return false;
  }
  return true;
}

Vec2 Model::uv(size_t solid, int face, Vec3 own) const {
  const Solid& shown = solids_[solid];
  const Place& lies = place(solid, face);
  // The bounds come from the full shape. A battle mesh can reach past them, as a tapered box is
  // widest at its very end, which the full one bevels off; the clamp keeps such corners inside
  // their own rectangle.
  const Vec3 part = glm::clamp((own - shown.low()) / (shown.high() - shown.low()), 0.0f, 1.0f);
  const auto [across, up] = axesOf(face);
  return Vec2(static_cast<float>(lies.x) + part[across] * static_cast<float>(lies.width),
              static_cast<float>(lies.y) + part[up] * static_cast<float>(lies.height)) /
         static_cast<float>(side_);
}

// What is seen of the side from straight before it, the edges of its facets smoothed. Nothing beside its
// bevelled corners.
std::optional<Color> Model::colorAt(const Place& place, int x, int y) const {
  const Solid& solid = solids_[place.solid];
  if (solid.shape().glows) return solid.shape().color;
  const auto [across, up] = axesOf(place.side);
  const int facing = place.side / 2;
  const float outward = place.side % 2 ? 1.0f : -1.0f;
  Color sum{0, 0, 0, 0};
  // Below 0 means not measured yet.
  float open = -1;
  // Five looks in each texel, the middle first. Only those that hit are counted, so a facet's edge
  // is blended and the empty space beside it does not darken it.
  for (const Vec2& within :
       {Vec2(0.5f, 0.5f), Vec2(0.2f, 0.2f), Vec2(0.2f, 0.8f), Vec2(0.8f, 0.2f), Vec2(0.8f, 0.8f)}) {
    Vec3 part{0.5f, 0.5f, 0.5f};
    part[across] = (static_cast<float>(x) + within.x) / static_cast<float>(place.width);
    part[up] = (static_cast<float>(y) + within.y) / static_cast<float>(place.height);
    Vec3 from = solid.low() + (solid.high() - solid.low()) * part, along{0, 0, 0};
    // Starts a little outside the bounds and looks straight back in, since hit answers only to
    // rays from outside.
    from[facing] = (outward > 0 ? solid.high() : solid.low())[facing] + outward * 0.1f;
    along[facing] = -outward;
    const Ray ray{solid.toModel(from), solid.turnToModel(along)};
    const auto hit = solid.hit(ray);
    if (!hit) continue;
    // Measured once, at the first look that hits, and shared by the others, since it costs 48 rays
    // against all solids.
    if (open < 0) open = openness(ray.from + ray.along * hit->distance + hit->normal * 0.002f, hit->normal);
    const Vec3 n = hit->normal;
    // For a held model the normal is turned before it is lit: +z counts as the top and -y as the
    // front. The absolute value turns both flanks towards the lamp, so they look alike.
    const Color lit = light(solid.shape().color, isHeld_ ? Vec3(-std::abs(n.x), n.z, -n.y) : n, open);
    sum = {sum.r + lit.r, sum.g + lit.g, sum.b + lit.b, sum.a + 1};
  }
  if (sum.a == 0) return {};
  return Color{sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, 1};
}

float Model::openness(Vec3 point, Vec3 normal) const {
  static const auto about = directions();
  constexpr float reach = 0.3f;
  const Vec3 across = normalize(cross(normal, std::abs(normal.y) < 0.9f ? Vec3(0, 1, 0) : Vec3(1, 0, 0)));
  const Vec3 up = cross(normal, across);
  float open = 0;
  for (const Vec3& direction : about) {
    const Ray ray{point, across * direction.x + up * direction.y + normal * direction.z};
    // Anything farther than the reach leaves this as it is and counts as open.
    float nearest = reach;
    for (const auto* solids : {&solids_, &near_})
      for (const Solid& solid : *solids)
        if (const auto hit = solid.hit(ray)) nearest = std::min(nearest, hit->distance);
    // Something halfway, at 0.15, leaves 0.35 of that direction, and something touching leaves
    // nothing.
    open += nearest >= reach ? 1 : nearest / reach * 0.7f;
  }
  return open / static_cast<float>(about.size());
}

Image Model::texture() const {
  Image image(side_, side_);
  for (const Place& place : places_)
    for (int y = 0; y < place.height; ++y)
      for (int x = 0; x < place.width; ++x)
        if (const auto color = colorAt(place, x, y)) image.set(place.x + x, place.y + y, *color);
  // Carries the colours into bevelled corners and gaps, so that blending at the edge of a side
  // finds no empty texels. It needs alpha to tell what is empty, so the next line has to come
  // after it.
  spread(image, 24);
  for (size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
  return image;
}

size_t Model::triangleCount(Solid::Detail detail) const {
  size_t count = 0;
  for (const Solid& solid : solids_) count += solid.triangles(detail).size();
  return count;
}

std::string Model::mesh(Solid::Detail detail, const Skeleton& skeleton, const std::string& picture) const {
  engine::Mesh mesh;
  std::vector<engine::Bone> bones;
  std::vector<Vec3> points;
  std::vector<Vec2> uvs;
  std::vector<engine::Weights> weights;
  std::vector<uint32_t> triangles;
  // Corners become one point only if place, texture coordinates and bone all agree. Where two
  // sides meet they differ in the coordinates, and the point is kept twice.
  std::map<std::array<float, 6>, uint32_t> known;

  for (size_t i = 0; i < solids_.size(); ++i) {
    const Solid& solid = solids_[i];
    const std::string& carrier = solid.shape().joint;
    // Shapes on the same joint share a bone. Without a skeleton the list stays empty and the
    // number stays 0.
    size_t bone = 0;
    while (bone < bones.size() && bones[bone].name != carrier) ++bone;
    if (bone == bones.size() && !skeleton.empty()) {
      const auto joint = std::ranges::find(skeleton, carrier, &Joint::name);
      if (joint == skeleton.end()) throw std::invalid_argument(name_ + " hangs on no joint " + carrier);
      const engine::Mat4 place =
          translate(engine::Mat4(1), joint->at) * mat4_cast(engine::fromAngles(joint->angles));
      // The inverse leads from the model into the joint at rest, as the points are stored in the
      // model.
      bones.push_back({carrier, inverse(place)});
    }
    for (const auto& [corners, face] : solid.triangles(detail))
      for (const Vec3& corner : corners) {
        const Vec3 point = solid.toModel(corner);
        const Vec2 at = uv(i, face, corner);
        const auto [entry, isNew] =
            known.try_emplace({point.x, point.y, point.z, at.x, at.y, static_cast<float>(bone)},
                              static_cast<uint32_t>(points.size()));
        triangles.push_back(entry->second);
        if (!isNew) continue;
        points.push_back(point);
        uvs.push_back(at);
        // Each point hangs fully on one bone, so a shape moves stiffly and never bends.
        weights.push_back({{static_cast<uint16_t>(bone)}, {1}});
      }
  }
  mesh.setPoints(std::move(points));
  mesh.setUvs(std::move(uvs));
  if (!skeleton.empty()) {
    mesh.setWeights(std::move(weights));
    mesh.setBones(std::move(bones));
  }
  mesh.setTriangles(std::move(triangles));
  auto material = std::make_shared<engine::Material>();
  material->texture = engine::Texture::make(Image(1, 1), picture);
  mesh.materials = {material};
  return encodeMesh(mesh);
}
