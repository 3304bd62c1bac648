/*
 * Loads are queued with rising numbers and opened in that order by the next step(), which then
 * marks each number as finished for the Load handles that poll it. The list of loaded scenes is
 * never left empty: a single load clears it and refills it at once, and unload() refuses to take
 * the last one.
 */
#include "engine/core/Scenes.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"

#include <algorithm>

namespace engine {

Scenes::Load Scenes::load(std::string name, Mode mode) {
  requests_.push_back({std::move(name), mode, ++lastRequest_});
  Load load;
  load.scenes_ = this;
  load.number_ = lastRequest_;
  return load;
}

void Scenes::step() {
  // A load that is asked for while a scene starts comes in the next frame.
  for (const Request& request : std::exchange(requests_, {})) {
    open(request);
    finished_ = request.number;
  }
}

void Scenes::open(const Request& request) {
  if (request.mode == Mode::single) {
    Engine::get().world.destroyRoots(false);
    loaded_.clear();
  }
  loaded_.push_back({++lastId_, request.name});
  // The file's root objects take the current id, so an added scene is current just while it opens;
  // afterwards new objects go to the former one again.
  const int former = std::exchange(current_, lastId_);
  // A broken file leaves an empty scene.
  guarded("scene " + request.name, [&] { Engine::get().templates.openScene(request.name); });
  if (request.mode == Mode::added) current_ = former;
}

void Scenes::unload(const std::string& name) {
  auto scene = std::ranges::find(loaded_, name, &Scene::name);
  if (scene == loaded_.end()) return;
  if (loaded_.size() == 1) return logWarning("the only scene stays: " + name);
  for (const auto& root : Engine::get().world.roots())
    if (root->scene() == scene->id && !root->survivesSceneChange()) root->destroy();
  loaded_.erase(scene);
  // If the current scene went, the oldest one left takes over.
  if (std::ranges::find(loaded_, current_, &Scene::id) == loaded_.end()) current_ = loaded_.front().id;
}

const std::string& Scenes::active() const {
  for (const Scene& scene : loaded_)
    if (scene.id == current_) return scene.name;
  return loaded_.front().name;
}

bool Scenes::isLoaded(const std::string& name) const {
  return std::ranges::find(loaded_, name, &Scene::name) != loaded_.end();
}

}  // namespace engine
