/*
 * Makes a loaded map scene ready for battle. The base waits on isReady while the land is baked,
 * then calls OnPrepared, which puts the terrain under a new "GameMap" object, lays MapNav over it
 * and turns it. A scene without a fitting grid is refused before anything in it is changed.
 */
#include "battle/preparation/MapPreparation.h"

#include "battle/flow/GridDefine.h"
#include "battle/flow/MapDefine.h"
#include "battle/flow/MapNav.h"
#include "battle/flow/land/BattleLand.h"
#include "core/Common.h"
#include "engine/view/Collider.h"

MapPreparation::MapPreparation(const std::string& assetID, int32_t direction, Ptr<MapDefine> mapDefine)
    : ScenePreparation("map", assetID, "Map"), mapDirection(direction), mapDefine(std::move(mapDefine)) {}

// Whether each tile of the map has its place in the scene. The scene may be larger than the map.
static bool fits(const MapDefine& map, const GridDefine& grid) {
  // Multiplied in 64 bits, so large counts cannot overflow; a grid of 24 by 32 needs at least 768
  // tiles.
  const int64_t places = int64_t{grid.xCount} * grid.yCount;
  return map.width <= grid.xCount && map.height <= grid.yCount && places <= std::ssize(grid.tiles);
}

// Without a root or a land there is nothing to wait for; a missing root is then refused by
// StartPrepare.
bool MapPreparation::isReady() {
  const Ref<BattleLand> land = go ? go->component<BattleLand>() : nullptr;
  if (land) land->bake();
  return !land || land->isBaked();
}

void MapPreparation::OnPrepared() {
  const Ref<GridDefine> grid = go->component<GridDefine>();
  if (!grid || !fits(*mapDefine, *grid)) return refuse();
  const Ref<Object> map = Object::make("GameMap");
  go->rename(mapDefine->terrainName);
  go->setLocalScale({1, 1, 1});
  go->layer = Common::LAYER_TERRAIN;
  go->setParent(map.get());
  MapNav::CreateMap(*Object::make("MapNav", go.get()), mapDefine, *grid);
  if (const auto ground = go->component<engine::MeshCollider>()) ground->setEnabled(true);
  // MapNav is a child of the terrain and turns with it; a direction of 3 gives 270 degrees.
  go->setLocalAngles({0, static_cast<float>(mapDirection) * 90, 0});
  AssetPreparation::OnPrepared();
}
