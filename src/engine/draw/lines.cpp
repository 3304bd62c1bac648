/*
 * Turns points into ribbons. Each point becomes two mesh points at the same place, whose opposite
 * normals carry the direction and half the width. A trail ages and drops its places in `move`, and
 * `draw` makes a line of them from the newest to the oldest.
 */
#include "engine/draw/lines.h"

namespace engine {

void setLine(Mesh& mesh, std::span<const LinePoint> line) {
  std::vector<Vec3> points, normals;
  std::vector<Vec2> uvs;
  std::vector<Color> colors;
  std::vector<uint32_t> triangles;
  // A single point makes an empty mesh, which also keeps `count - 1` below from being 0.
  const size_t count = line.size() < 2 ? 0 : line.size();
  for (size_t i = 0; i < count; ++i) {
    const LinePoint& point = line[i];
    // From the neighbour before to the one after; the ends use themselves for the missing one.
    const Vec3 way = line[std::min(i + 1, count - 1)].at - line[i ? i - 1 : 0].at;
    const float size = length(way);
    const Vec3 along = size > 0 ? way * (point.width / 2 / size) : Vec3(0);
    for (const float side : {0.0f, 1.0f}) {
      points.push_back(point.at);
      normals.push_back(side > 0 ? along : -along);
      uvs.push_back({static_cast<float>(i) / static_cast<float>(count - 1), side});
      colors.push_back(point.color);
    }
    const auto next = static_cast<uint32_t>(i * 2);
    // For the second point, `next` is 2: triangles 0, 1, 3 and 0, 3, 2.
    if (i > 0) triangles.insert(triangles.end(), {next - 2, next - 1, next + 1, next - 2, next + 1, next});
  }
  mesh.facing = Mesh::Facing::line;
  // Texture places and triangles follow from the count alone, so they need no comparing.
  if (mesh.points() == points && mesh.normals() == normals && mesh.colors() == colors) return;
  mesh.setPoints(std::move(points));
  mesh.setNormals(std::move(normals));
  mesh.setUvs(std::move(uvs));
  mesh.setColors(std::move(colors));
  mesh.setTriangles(std::move(triangles));
}

void Trail::move(Vec3 to, float elapsed) {
  for (Place& place : past_) place.age += elapsed;
  const auto tooOld = [this](const Place& place) { return place.age > seconds; };
  past_.erase(past_.begin(), std::find_if_not(past_.begin(), past_.end(), tooOld));
  // The last place travels with the thing until it is far enough from the one before.
  if (past_.size() >= 2 && distance(past_[past_.size() - 2].at, to) < minStep)
    past_.back() = {to, 0};
  else
    past_.push_back({to, 0});
}

void Trail::draw(Mesh& mesh) const {
  std::vector<LinePoint> line;
  for (auto place = past_.rbegin(); place != past_.rend(); ++place) {
    const float part = seconds > 0 ? std::min(1.0f, place->age / seconds) : 1;
    line.push_back({place->at, startWidth + (endWidth - startWidth) * part, mix(startColor, endColor, part)});
  }
  setLine(mesh, line);
}

}  // namespace engine
