/*
 * Builds the battle's tile grid from the map's landforms and the scene's tile positions, and
 * answers questions about it. Init creates the tiles and then links neighbours; lookups turn a
 * column and row into an index, row by row, and give null or -1 outside. The two maps of lit tiles
 * are what the Hide calls walk through.
 */
#include "battle/flow/MapNav.h"

#include "battle/flow/GridDefine.h"
#include "battle/flow/MapDefine.h"
#include "core/Debug.h"

COMPONENT(MapNav)

MapNav& MapNav::CreateMap(Object& owner, Ptr<MapDefine> mDefine, const GridDefine& gDefine) {
  MapNav& map = *owner.add<MapNav>();
  map.Init(std::move(mDefine), gDefine);
  return map;
}

void MapNav::Init(Ptr<MapDefine> mDefine, const GridDefine& gDefine) {
  MovementShown.clear();
  AtkShown.clear();
  mapDefine = std::move(mDefine);
  nodesXCount = gDefine.xCount;
  nodesYCount = gDefine.yCount;
  loadPictures();
  nodes.assign(static_cast<size_t>(nodesXCount * nodesYCount), nullptr);

  // The shortest of the three lists decides. A map of 120 tiles in a 10 by 10 scene yields 100 and
  // a warning; slots beyond the count stay null.
  const size_t count = std::min({mapDefine->tiles.size(), nodes.size(), gDefine.tiles.size()});
  if (count < mapDefine->tiles.size())
    Debug::LogWarning("the map has ", mapDefine->tiles.size(), " tiles, its scene has room for ", count);
  for (size_t i = 0; i < count; ++i) {
    const auto index = static_cast<int32_t>(i);
    // With 10 columns, index 23 becomes column 3, row 2.
    nodes[i] = &TileNode::Create(object(), index, mapDefine->tiles[i], index % nodesXCount,
                                 index / nodesXCount, gDefine.tiles[i]);
    nodes[i]->SetEnable(false);
  }
  // A second pass, because the tiles to the right and in the next row don't exist yet while one is
  // being made.
  for (TileNode* node : nodes)
    if (node)
      node->neighbours = {at(node->gridX - 1, node->gridY), at(node->gridX + 1, node->gridY),
                          at(node->gridX, node->gridY - 1), at(node->gridX, node->gridY + 1)};
}

void MapNav::loadPictures() {
  tilePictures = engine::Atlas::load("TileNode");
  tileMaterial = std::make_shared<engine::Material>();
  tileMaterial->useShader("Unlit/Transparent");
  if (tilePictures) tileMaterial->texture = tilePictures->texture();
  tileMaterial->queue = 2550;  // on the ground, under the shadows
}

Ref<TileNode> MapNav::operator[](int32_t index) const {
  return index >= 0 && index < Length() ? nodes[static_cast<size_t>(index)] : nullptr;
}

int32_t MapNav::GetTileNodeIndex(int32_t gridX, int32_t gridY) const {
  // Both axes are checked, as the index alone would wrap: with 10 columns, column -1 of row 1
  // would give 9, the end of row 0.
  const bool isInside = gridX >= 0 && gridX < nodesXCount && gridY >= 0 && gridY < nodesYCount;
  return isInside ? gridX + gridY * nodesXCount : -1;
}

TileNode* MapNav::at(int32_t gridX, int32_t gridY) const {
  const int32_t index = GetTileNodeIndex(gridX, gridY);
  return index < 0 ? nullptr : nodes[static_cast<size_t>(index)];
}

// No tile lies farther off than Length, so the clamp loses nothing and keeps a huge range from
// looping long. A distance of 0 adds the tile itself four times, once per direction.
void MapNav::GetNodeLineRange(const TileNode& s, int32_t min, int32_t max,
                              std::vector<TileNode*>& found) const {
  // Whatever the weapon's row says: it comes from a server.
  for (int32_t d = std::max(min, -Length()); d <= std::min(max, Length()); ++d)
    for (TileNode* node : {at(s.gridX + d, s.gridY), at(s.gridX - d, s.gridY), at(s.gridX, s.gridY + d),
                           at(s.gridX, s.gridY - d)})
      if (node) found.push_back(node);
}

void MapNav::HideAttackArea() {
  const auto shown = AtkShown;  // which each of them leaves
  for (const auto& [index, node] : shown) node->HideAttack();
}

void MapNav::HideMovementArea() {
  const auto shown = MovementShown;
  for (const auto& [index, node] : shown) node->Hide(TileNode::TILE_STATE_MOVE);
}

void MapNav::SetEnable(bool b) {
  for (TileNode* node : nodes)
    if (node) node->SetEnable(b);
}
