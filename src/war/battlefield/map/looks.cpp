/*
 * Changes a view's texture by copying its first material and looking the copy up by its written
 * description, so equal descriptions share one object.
 */
#include "war/battlefield/map/looks.h"

#include "engine/core/Engine.h"

#include <unordered_map>

using engine::Material;

namespace {

struct Looks {
  std::unordered_map<std::string, engine::MaterialPtr> all;  // by their descriptions
};

}  // namespace

void show(engine::SurfaceView& view, const engine::TexturePtr& texture) {
  if (!texture || view.materials.empty()) return;
  Material look = *view.materials.front();
  look.texture = texture;
  // A new description gets a null entry here, which the next line fills.
  engine::MaterialPtr& shared = engine::module<Looks>().all[engine::describe(look).write()];
  if (!shared) shared = std::make_shared<Material>(std::move(look));
  view.materials = {shared};
}
