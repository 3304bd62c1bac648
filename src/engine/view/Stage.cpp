#include "engine/view/Stage.h"

#include "engine/core/Engine.h"
#include "engine/ui/Panel.h"
#include "engine/view/Camera.h"
#include "engine/view/MeshView.h"

namespace engine {

Stage::Stage() { Engine::get().during(Phase::draw).add(this, &Stage::draw); }

void Stage::draw() {
  if (display_) display_->clear({0, 0, 0, 1});
  surfaces_.clear();
  for (const auto& view : SurfaceView::all()) view->collect(surfaces_);
  const auto panels = Panel::all();
  for (const auto& camera : Camera::all()) {
    View view;
    view.view = camera->view();
    view.projection = camera->projection();
    view.viewport = camera->pixels();
    view.layers = camera->layers;
    view.clearsColor = camera->clear == Camera::Clear::color;
    view.clearsDepth = camera->clear != Camera::Clear::nothing;
    view.background = camera->background;
    renderer_.draw(view, surfaces_);
    for (const auto& panel : panels)
      if (camera->draws(panel->object().layer)) panel->draw(view);
  }
  if (display_) display_->present();
}

}  // namespace engine
