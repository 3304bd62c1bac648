#include "engine/view/Stage.h"

#include "engine/core/Engine.h"
#include "engine/draw/Font.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Viewport.h"
#include "engine/view/Camera.h"
#include "engine/view/SurfaceView.h"

namespace engine {

Stage::Stage() { Engine::get().during(Phase::draw).add(this, &Stage::drawFrame); }

void Stage::drawFrame() {
  if (rests) return;
  if (display_) display_->begin();
  renderer_.beginFrame();
  panels_ = Panel::all();
  for (const auto& window : Viewport::all()) drawWindow(*window);
  const uint32_t letters = Font::atlasVersion();
  std::vector<Sight> sights = lookAround();
  if (letters != Font::atlasVersion()) sights = lookAround();  // the first texts have lost theirs
  if (!display_) return draw(sights, {View().limit});

  const Vec2 size(display_->width(), display_->height());
  sights.insert(sights.begin(), ground(size, {0, 0, 0, 1}));
  const std::vector<Rect> places = findChanges(sights, display_->changes, size);
  draw(sights, places);
  if (!places.empty()) display_->present();
}

std::vector<Stage::Sight> Stage::lookAround() const {
  std::vector<Sight> sights;
  for (const auto& camera : Camera::all())
    if (camera->drawsOnScreen) sights.push_back(look(*camera, camera->pixels(), nullptr));
  return sights;
}

void Stage::drawWindow(Viewport& window) {
  const Camera* camera = window.look();
  if (!camera) return;
  const Vec2 size = window.pixels();
  const std::vector<Sight> sights{ground(size, {0, 0, 0, 0}),
                                  look(*camera, {0, 0, size.x, size.y}, window.subtree.get())};
  Target& target = window.target();
  target.begin(static_cast<int>(size.x), static_cast<int>(size.y));
  const std::vector<Rect> places = findChanges(sights, target.changes, size);
  draw(sights, places);
  target.end(places);
  if (!display_) return;
  const Rect onScreen = camera->pixels();
  const Vec2 scale = Vec2(onScreen.width, onScreen.height) / size;
  for (const Rect& place : places)
    display_->changes.spoil({onScreen.x + place.x * scale.x, onScreen.y + place.y * scale.y,
                             place.width * scale.x, place.height * scale.y});
}

// What is seen where no camera draws.
Stage::Sight Stage::ground(Vec2 size, Color color) {
  Sight ground;
  ground.view.viewport = {0, 0, size.x, size.y};
  ground.view.clearsColor = true;
  ground.view.background = color;
  return ground;
}

Stage::Sight Stage::look(const Camera& camera, Rect place, const Object* subtree) const {
  Sight sight;
  sight.view.view = camera.view();
  sight.view.projection = camera.projection();
  sight.view.viewport = place;
  sight.view.layers = camera.layers;
  sight.view.clearsColor = camera.clear == Camera::Clear::color;
  sight.view.clearsDepth = camera.clear != Camera::Clear::nothing;
  sight.view.background = camera.background;
  auto isSeen = [&](const Component& one) {
    return camera.layers.has(one.object().layer) && (!subtree || one.object().isWithin(*subtree));
  };
  for (const auto& surface : SurfaceView::all())
    if (isSeen(*surface)) surface->collect(sight.surfaces);
  for (const auto& panel : panels_)
    if (isSeen(*panel)) sight.panels.push_back(&panel->drawn());
  return sight;
}

namespace {

constexpr Queues belowPanels{0, Material::overWidgets}, abovePanels{Material::overWidgets, INT32_MAX};

}  // namespace

std::vector<Rect> Stage::findChanges(const std::vector<Sight>& sights, Changes& changes, Vec2 size) {
  changes.begin(static_cast<int>(size.x), static_cast<int>(size.y));
  for (const auto& [view, surfaces, panels] : sights) {
    renderer_.tell(view, surfaces, belowPanels, changes);
    for (const Canvas* panel : panels) panel->tell(view, changes);
    renderer_.tell(view, surfaces, abovePanels, changes);
  }
  const std::vector<Rect> places = changes.end();
  // With several samples for each pixel, drivers do not agree on where a limit cuts.
  if (!places.empty() && display_ && display_->smoothEdges) return {Rect(0, 0, size.x, size.y)};
  return places;
}

void Stage::draw(const std::vector<Sight>& sights, const std::vector<Rect>& places) {
  for (const Rect& place : places)
    for (const auto& [seen, surfaces, panels] : sights) {
      View view = seen;
      view.limit = place;
      renderer_.draw(view, surfaces, belowPanels);
      for (Canvas* panel : panels) panel->draw(view);
      view.clearsColor = view.clearsDepth = false;
      renderer_.draw(view, surfaces, abovePanels);
    }
}

}  // namespace engine
