/*
 * Builds the meshes of lines and trails when surfaces are collected. A line's mesh is set again
 * only when its points, widths or colours differ from those drawn last.
 */
#include "engine/view/LineView.h"

#include "engine/core/Engine.h"

namespace engine {

COMPONENT(LineView, points, worldSpace, startWidth, endWidth, startColor, endColor)
COMPONENT(TrailView, seconds, minStep, startWidth, endWidth, startColor, endColor, clear)

void LineView::collect(std::vector<Surface>& out) {
  std::vector<LinePoint> line;
  for (size_t i = 0; i < points.size(); ++i) {
    // Runs from 0 at the first point to 1 at the last: of five points the third gets 2 / 4 = 0.5.
    // A lone point takes 0, as it would divide by zero.
    const float part = points.size() > 1 ? static_cast<float>(i) / static_cast<float>(points.size() - 1) : 0;
    line.push_back({points[i], glm::mix(startWidth, endWidth, part), mix(startColor, endColor, part)});
  }
  if (line != drawn_) setLine(mesh_, drawn_ = std::move(line));
  add(out, mesh_, worldSpace ? Mat4(1) : object().worldMatrix());
}

void TrailView::onEnabled() {
  SurfaceView::onEnabled();
  clear();
}

void TrailView::onLateStep() { move(object().position(), Engine::get().clock.delta()); }

void TrailView::collect(std::vector<Surface>& out) {
  draw(mesh_);
  add(out, mesh_, Mat4(1));
}

}  // namespace engine
