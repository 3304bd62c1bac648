// The grid of the running battle: all tiles, and which of them are lit up.
#pragma once

#include "battle/flow/TileNode.h"
#include "core/async/OnePerScene.h"
#include "engine/core/OrderedMap.h"
#include "engine/draw/Material.h"
#include "engine/ui/Atlas.h"

class GridDefine;
struct MapDefine;

class MapNav : public OnePerScene<MapNav> {
 public:
  static MapNav& CreateMap(Object& owner, Ptr<MapDefine> mDefine, const GridDefine& gDefine);
  void Init(Ptr<MapDefine> mDefine, const GridDefine& gDefine);

  std::vector<TileNode*> nodes;  // by index; null where the map has no tile
  int32_t nodesXCount = 0, nodesYCount = 0;
  Ptr<MapDefine> mapDefine;

  Ref<TileNode> operator[](int32_t index) const;  // null outside
  int32_t Length() const { return static_cast<int32_t>(nodes.size()); }
  int32_t GetTileNodeIndex(int32_t gridX, int32_t gridY) const;  // -1 outside
  Ref<TileNode> GetTileNode(int32_t gridX, int32_t gridY) const { return at(gridX, gridY); }
  TileNode* at(int32_t gridX, int32_t gridY) const;  // the same, for walks over many tiles
  // Adds the tiles straight ahead in the four directions, from `min` to `max` away.
  void GetNodeLineRange(const TileNode& s, int32_t min, int32_t max, std::vector<TileNode*>& found) const;

  void HideAttackArea();
  void HideMovementArea();
  void SetEnable(bool b);  // whether tiles take taps

  engine::OrderedMap<int32_t, TileNode*> MovementShown, AtkShown;  // kept by the tiles, by index

  // How all tiles are lit up.
  engine::AtlasPtr tilePictures;  // null when it is missing
  engine::MaterialPtr tileMaterial;

 private:
  void loadPictures();
};
