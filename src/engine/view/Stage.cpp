/*
 * Draws a frame in the engine's draw phase. Viewports come first, each into its own target, then
 * the cameras that draw on the screen, through the display when there is one. Both ways end in
 * drawThrough, which reads panels_ and refills surfaces_, so the panels have to be gathered before
 * the first window.
 */
#include "engine/view/Stage.h"

#include "engine/core/Engine.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Viewport.h"
#include "engine/view/Camera.h"
#include "engine/view/SurfaceView.h"

namespace engine {

Stage::Stage() { Engine::get().during(Phase::draw).add(this, &Stage::drawFrame); }

void Stage::drawFrame() {
  if (rests) return;
  renderer_.beginFrame();
  panels_ = Panel::all();
  for (const auto& window : Viewport::all()) drawWindow(*window);
  const auto draw = [this] {
    for (const auto& camera : Camera::all())
      if (camera->drawsOnScreen) drawThrough(*camera, camera->pixels(), nullptr);
  };
  display_ ? display_->show(draw) : draw();
}

void Stage::drawWindow(Viewport& window) {
  const Camera* camera = window.look();
  if (!camera) return;
  const Vec2 size = window.pixels();
  const auto places = window.target().show(static_cast<int>(size.x), static_cast<int>(size.y), [&] {
    drawThrough(*camera, {0, 0, size.x, size.y}, window.subtree.get());
  });
  if (!display_) return;
  const Rect shown = camera->pixels();
  // The places come in the window's pixels and are passed on in those of the screen: a target 100
  // wide that is shown 200 wide doubles x and width.
  const Vec2 scale = Vec2(shown.width, shown.height) / size;
  for (const Rect& place : places)
    display_->spoil({shown.x + place.x * scale.x, shown.y + place.y * scale.y, place.width * scale.x,
                     place.height * scale.y});
}

void Stage::drawThrough(const Camera& camera, Rect place, const Object* subtree) {
  View view;
  view.view = camera.view();
  view.projection = camera.projection();
  view.viewport = place;
  view.layers = camera.layers;
  view.clearsColor = camera.clear == Camera::Clear::color;
  view.background = camera.background;
  auto isSeen = [&](const Component& one) {
    return camera.layers.has(one.object().layer) && (!subtree || one.object().isWithin(*subtree));
  };
  surfaces_.clear();
  for (const auto& surface : SurfaceView::all())
    if (isSeen(*surface)) surface->collect(surfaces_);
  view.clearsDepth = camera.clear != Camera::Clear::nothing && !surfaces_.empty();  // panels need none
  renderer_.draw(view, surfaces_, {0, Material::overWidgets});
  for (const auto& panel : panels_)
    if (isSeen(*panel)) panel->draw(view);
  // The second pass adds the surfaces that belong above the panels; clearing again would wipe what
  // the first pass and the panels drew.
  view.clearsColor = view.clearsDepth = false;
  renderer_.draw(view, surfaces_, {Material::overWidgets, INT32_MAX});
}

}  // namespace engine
