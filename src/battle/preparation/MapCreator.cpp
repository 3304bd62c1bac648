/*
 * Creates the loader of one map as a child of the given parent, loads the map's scene out of its
 * bundle and finishes with the object called "Map", or fails if the bundle is null or no such
 * object is found.
 */
#include "battle/preparation/MapCreator.h"

#include "battle/preparation/ScenePreparation.h"
#include "core/Common.h"
#include "engine/core/Engine.h"

COMPONENT(MapCreator)

Ref<MapCreator> MapCreator::Create(Object& parent, const std::string& gID, const std::string& mID) {
  const auto creator = Object::make("MapCreator - " + mID, &parent)->add<MapCreator>();
  creator->Setup(gID, mID);
  return creator;
}

Task MapCreator::StartCreation(engine::BundlePtr bundle) {
  if (!bundle) co_return fail(Common::ERROR_ASSET_IS_EMPTY);
  co_await ScenePreparation::addScene(asset(), std::move(bundle));
  const Ref<Object> map = engine::Engine::get().world.find("Map");
  map ? finish(map) : fail(Common::ERROR_ASSET_FORMAT_INVALID);
}
