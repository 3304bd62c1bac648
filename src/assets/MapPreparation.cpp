/*
 * Loads a map's scene in addition to those present, from its bundle if one is listed, else without
 * one. StartPrepare waits for the scene and finds its root by the name "Map"; OnPrepared then
 * hangs that root under a new GameMap object and has the tiles made from its GridDefine. Without a
 * root or a grid it ends in HandleError.
 */
#include "assets/MapPreparation.h"

#include "assets/AssetBundleManager.h"
#include "battle/flow/GridDefine.h"
#include "battle/flow/MapDefine.h"
#include "battle/flow/MapNav.h"
#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "engine/view/Collider.h"

using engine::Engine;

MapPreparation::MapPreparation(const std::string& assetID, int32_t direction, Ptr<MapDefine> mapDefine)
    : AssetPreparation("map", assetID), mapDirection(direction), mapDefine(std::move(mapDefine)) {}

void MapPreparation::Process(OnCompleted callback) {
  AssetPreparation::Process(std::move(callback));
  // Kept for StartPrepare, where a null bundle is an error only if one was listed.
  loadFromBundle = AssetBundleManager::Instance()->HasAssetBundle(groupID, assetID);
  if (loadFromBundle)
    RequestBundle(engine::toLower(assetID));
  else
    OnAssetReady(AssetBundleManager::RESULT_SUCCESS, nullptr);
}

namespace {

// What a scene names is looked for in its bundle, too.
struct OpenBundle {
  // Keeps the bundle open for as long as this object lives; with a null bundle both ends do
  // nothing.
  explicit OpenBundle(engine::BundlePtr opened) : bundle(std::move(opened)) {
    if (bundle) Engine::get().resources.open(bundle);
  }
  OpenBundle(const OpenBundle&) = delete;
  ~OpenBundle() {
    if (bundle) Engine::get().resources.close(bundle);
  }
  const engine::BundlePtr bundle;
};

}  // namespace

Task MapPreparation::StartPrepare(engine::BundlePtr bundle) {
  if (loadFromBundle && !bundle) co_return HandleError(Common::ERROR_ASSET_IS_EMPTY);
  {
    // The bundle must stay open until the scene is loaded. The block closes it right after that,
    // or when the task is dropped midway.
    const OpenBundle open(std::move(bundle));
    const auto load = Engine::get().scenes.load(assetID, engine::Scenes::Mode::added);
    while (!load.done()) co_await engine::endOfFrame();
  }
  go = Engine::get().world.find("Map");
  if (!go) {
    Engine::get().scenes.unload(assetID);  // or each new attempt would leave one more
    co_return HandleError(Common::ERROR_ASSET_FORMAT_INVALID);
  }
  OnPrepared();
}

void MapPreparation::OnPrepared() {
  const Ref<GridDefine> grid = go->component<GridDefine>();
  if (!grid) {
    Engine::get().scenes.unload(mapDefine->terrainName);
    return HandleError(Common::ERROR_ASSET_FORMAT_INVALID);
  }
  const Ref<Object> map = Object::make("GameMap");
  // With its new name, this root is no longer what a later search for "Map" comes upon.
  go->rename(mapDefine->terrainName);
  go->setLocalScale({1, 1, 1});
  go->layer = Common::LAYER_TERRAIN;
  go->setParent(map.get());
  MapNav::CreateMap(*Object::make("MapNav", go.get()), mapDefine, *grid);
  if (const auto ground = go->component<engine::MeshCollider>()) ground->setEnabled(true);
  // Turned last, so that the grid, made under the unturned root, turns along with it; direction 3
  // makes 270 degrees.
  go->setLocalAngles({0, static_cast<float>(mapDirection) * 90, 0});
  AssetPreparation::OnPrepared();
}
