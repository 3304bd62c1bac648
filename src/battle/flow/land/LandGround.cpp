/*
 * Turns the tiles of a Land into meshes and one shared texture, all within the constructor. Each
 * tile is first built into the shape of its piece; the whole land then goes into a tree for the
 * rays, and only after that can light be worked out. Tops get their places in the texture before
 * they are baked, because both the baking and the joining read those places. Baking and joining
 * run in parallel, as each job writes only its own texels or its own mesh. The sky comes last, as
 * one more mesh on the same texture.
 */
#include "battle/flow/land/LandGround.h"

#include "engine/core/inParallel.h"
#include "engine/core/rehearsal.h"
#include "engine/math/noise.h"
#include "engine/shapes/ShapeMesh.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

constexpr int pieceSide = 7;          // tiles along a mesh
constexpr int fine = 20, coarse = 6;  // texels along a tile: on the map, and past its edge
constexpr int textureWidth = 1024;

// Rounds up, so that a last, narrower piece takes the rest: 10 tiles with a rim of 7 on both sides
// are 24, and (24 + 6) / 7 gives 4 pieces.
int piecesAlong(int tiles) { return (tiles + 2 * Land::rim + pieceSide - 1) / pieceSide; }

// Ripples on water, cracks that glow in embers, and elsewhere a little unevenness.
Vec3 grained(char form, Vec3 lit, Vec2 at) {
  // The noise is sampled about three times as densely along the second axis as along the first,
  // which draws the ripples out into long streaks; the second term adds bright crests where the
  // finer noise is high.
  if (form == Land::water || form == Land::ford)
    return lit * (0.80f + 0.35f * noise(at * Vec2(1.1f, 3.2f)) +
                  0.16f * smoothStep(0.62f, 0.8f, noise(at * Vec2(2.3f, 7) + Vec2(5))));
  lit *= 0.96f + 0.08f * noise(at * 2.7f);
  // A crack runs where the noise passes through 0.5. It glows most right there and fades to
  // nothing 0.06 to either side.
  if (form == Land::embers)
    lit += Vec3(1.6f, 0.42f, 0.08f) * (1 - smoothStep(0, 0.06f, std::abs(noise(at * 2.4f) - 0.5f)));
  return lit;
}

// Points between the last two of the four white rows that placeTops leaves and the two before
// them, so that blending with neighbouring texels still gives white. Vertex colours then show
// unchanged.
Vec2 whiteOf(Vec2 textureSize) { return {0.5f, (textureSize.y - 2) / textureSize.y}; }

// Mist lies about the land as far as one sees, and goes over into the sky.
MeshPtr makeSky(Vec3 middle, Vec2 white) {
  constexpr int turns = 40;
  constexpr std::pair<float, float> rings[] = {{5, -0.6f}, {13, -0.6f}, {25, -0.6f}, {60, -0.6f}, {60, 4},
                                               {56, 12},   {50, 24},    {30, 44},    {0, 52}};  // far, high
  std::vector<Vec3> points;
  std::vector<Color> colors;
  std::vector<uint32_t> triangles;
  for (const auto& [far, high] : rings) {
    // The outermost step has no ring above it to join to. Comparing floats for equality works
    // here, as 52 is exact and no other ring has that height.
    const bool isLast = high == 52;
    for (int i = 0; i <= turns; ++i) {
      const float turn = static_cast<float>(i) * 6.2831853f / turns;
      // Heights below zero count as zero for the colour, so the floor of mist has the same colour
      // as the horizon in that direction.
      const Vec3 way(std::sin(turn) * far, std::max(0.0f, high), std::cos(turn) * far);
      // Each ring has turns + 1 points, the last on the place of the first, so the point above k
      // is 41 further on.
      const auto k = static_cast<uint32_t>(points.size()), up = k + turns + 1;
      points.push_back(middle + Vec3(way.x, high, way.z));
      colors.push_back(shown(horizon(way)));
      if (i == turns || isLast) continue;
      for (const uint32_t corner : {k, up, up + 1, k, up + 1, k + 1}) triangles.push_back(corner);
    }
  }
  auto mesh = std::make_shared<Mesh>();
  mesh->setPoints(std::move(points));
  // The points have been moved into the mesh, so their number must be taken from there.
  mesh->setUvs(std::vector<Vec2>(mesh->points().size(), white));
  mesh->setColors(std::move(colors));
  mesh->setTriangles(std::move(triangles));
  return mesh;
}

}  // namespace

LandGround::LandGround(const Land& land) : land_(land) {
  smalls_.resize(static_cast<size_t>(piecesAlong(land.width()) * piecesAlong(land.height())));
  for (int y = -Land::rim; y < land.height() + Land::rim; ++y)
    for (int x = -Land::rim; x < land.width() + Land::rim; ++x) {
      // Tiles are built one after another, since they add to shared shapes and to one list of
      // flames.
      const int piece = pieceOf(x, y);
      const TileTop top = buildTile(land, x, y, smalls_[static_cast<size_t>(piece)], flames_);
      tops_.push_back({top, top.isInside ? fine : coarse, piece});
    }

  const Shape all = everything();
  const ShapeTree tree(all);
  const LandLight light(land, tree, flames_);
  const auto rays = [&](int suns, int domes) {
    return isRehearsal ? light.rays(1, 1) : light.rays(suns, domes);
  };
  const LandLight::Rays many = rays(8, 20), few = rays(4, 12);
  // placeTops sorts tops_ and sets each column and row while the image is made, so it must be done
  // before the parallel work starts. The image begins white, which the last rows keep.
  Image image(textureWidth, placeTops(), {1, 1, 1, 1});
  inParallel(tops_.size(),
             [&](size_t i) { bakeTop(image, tops_[i], light, tops_[i].isInside ? many : few); });
  const Vec2 size(image.width, image.height);
  // Sized beforehand so that each job fills its own slot; the sky may be added only once all of
  // them are done.
  meshes.resize(smalls_.size());
  inParallel(smalls_.size(), [&](size_t i) { meshes[i] = join(static_cast<int>(i), size, light, few); });
  meshes.push_back(makeSky(land.middle(), whiteOf(size)));
  texture = Texture::make(std::move(image), "ground");
}

// Adding the rim makes both coordinates start at zero. On a map 10 tiles wide, tile (3, 0) gives 7
// / 7 * 4 + 10 / 7, which is piece 5.
int LandGround::pieceOf(int x, int y) const {
  return (y + Land::rim) / pieceSide * piecesAlong(land_.width()) + (x + Land::rim) / pieceSide;
}

// The rays need the tops as well as the small shapes, so each top is put in as two triangles that
// face up.
Shape LandGround::everything() const {
  Shape all;
  for (const Shape& shape : smalls_) all.insert(all.end(), shape.begin(), shape.end());
  for (const Top& top : tops_) {
    const float h = top.half;
    const Vec3 a = top.at + Vec3(-h, 0, -h), b = top.at + Vec3(-h, 0, h), c = top.at + Vec3(h, 0, h);
    const Vec3 d = top.at + Vec3(h, 0, -h);
    all.push_back({a, b, c, {0, 1, 0}, top.color});
    all.push_back({a, c, d, {0, 1, 0}, top.color});
  }
  return all;
}

// Row by row from the bottom, the large ones first. The last rows stay white, for what has no texture.
int LandGround::placeTops() {
  // Sorting by size keeps rows of equal height together. The order of tiles is lost by it, which
  // is why each top carries its piece.
  std::stable_sort(tops_.begin(), tops_.end(), [](const Top& a, const Top& b) { return a.grain > b.grain; });
  int x = 0, y = 0, high = 0;
  for (Top& top : tops_) {
    // A row holds 51 tops of 20 texels, 1020 in all; the 52nd would end at 1040 and so opens the
    // next row.
    if (x + top.grain > textureWidth) {
      x = 0;
      y += high;
      high = 0;
    }
    top.column = x;
    top.row = y;
    x += top.grain;
    high = std::max(high, top.grain);
  }
  return y + high + 4;
}

void LandGround::bakeTop(Image& image, const Top& top, const LandLight& light,
                         const LandLight::Rays& rays) const {
  const int n = top.grain;
  // The outermost texels lie on the edge, so that what is between them never shows a neighbour's.
  const auto place = [&](int i, int j) {
    const Vec2 part = (Vec2(i, j) / static_cast<float>(n - 1) * 2.0f - Vec2(1)) * top.half * 0.995f;
    return top.at + Vec3(part.x, 0, part.y);
  };
  std::vector<Vec3> received;
  for (int i = 0; i < n * n; ++i) received.push_back(light.received(rays, place(i % n, i / n), {0, 1, 0}));

  for (int j = 0; j < n; ++j)
    for (int i = 0; i < n; ++i) {
      Vec3 sum(0);  // smoothed, as the sun has only a few rays
      float weights = 0;
      // Neighbours are taken only from this top. The weights add up to 16 in the middle, 12 at an
      // edge and 9 in a corner, so the sum is divided by what was really counted.
      for (int y = std::max(0, j - 1); y <= std::min(n - 1, j + 1); ++y)
        for (int x = std::max(0, i - 1); x <= std::min(n - 1, i + 1); ++x) {
          const float weight = (x == i ? 2.0f : 1.0f) * (y == j ? 2.0f : 1.0f);
          sum += received[static_cast<size_t>(y * n + x)] * weight;
          weights += weight;
        }
      const Vec3 at = place(i, j);
      image.set(top.column + i, top.row + j,
                light.hazed(grained(top.form, top.color * sum / weights, {at.x, at.z}), at));
    }
}

MeshPtr LandGround::join(int piece, Vec2 textureSize, const LandLight& light,
                         const LandLight::Rays& rays) const {
  ShapeMesh mesh;
  for (const Top& top : tops_) {
    if (top.piece != piece) continue;
    const auto first = static_cast<uint32_t>(mesh.points.size());
    for (const Vec2& corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
      // The corners run in the same order as in everything(), and the half texel puts them on
      // texel centres: a top of 20 texels at column 20 reaches from 20.5 to 39.5.
      mesh.points.push_back(top.at + Vec3(corner.x * 2 - 1, 0, corner.y * 2 - 1) * top.half);
      mesh.uvs.push_back(
          (Vec2(top.column, top.row) + Vec2(0.5f) + corner * static_cast<float>(top.grain - 1)) /
          textureSize);
      mesh.colors.push_back({1, 1, 1, 1});
    }
    for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) mesh.triangles.push_back(first + corner);
  }

  // What glows is lit by itself and takes no rays. The light is sampled at the inward point, but
  // the haze at the corner itself.
  const auto look = [&](const Face& face, Vec3 corner, Vec3 inward) {
    return light.hazed(
        face.color * (face.glow > 0 ? Vec3(face.glow) : light.received(rays, inward, face.normal)), corner);
  };
  mesh.add(smalls_[static_cast<size_t>(piece)], whiteOf(textureSize), look);
  return mesh.finish();
}
