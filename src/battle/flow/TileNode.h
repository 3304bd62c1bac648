// One tile of the battle's map: its landform, its neighbours, who stands on it, and how it is lit up.
//
// A tile counts as a wall when no kind of robot can enter it. Distances are counted in steps to one of the
// four neighbours. Tiles live as long as the map, so lists hold plain pointers to them.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

class EnchantmentSkill;
class Unit;
struct LandformDSData;

class TileNode : public Component {
 public:
  TileNode();
  ~TileNode() override;
  static constexpr float TILE_SIZE = 1;
  static TileNode& Create(Object& parent, int32_t idx, int32_t type, int32_t gX, int32_t gY,
                          engine::Vec3 pos);

  int32_t index = 0;  // gridX + gridY * the number of columns
  int32_t gridX = 0, gridY = 0;
  std::array<TileNode*, 4> neighbours{};  // x - 1, x + 1, y - 1, y + 1; null at the edge
  Ref<Unit> unit;                         // committed to this tile; only units write it
  std::string toString() const;

  // The landform. Move types are those of Common::Landform.
  void UpdateType(int32_t type);
  int32_t tileType = 0;
  Ptr<LandformDSData> dsData;
  bool isWall = true;
  bool CanStandOn(int32_t moveType) const;
  float GetCost(int32_t moveType) const;
  static float GetCost(const LandformDSData& land, int32_t moveType);  // above 0 where it can be entered
  bool IsBlocker() const;                                              // stops lines of fire

  // Units and enchantments.
  void UnLinkWith(const Unit& u);
  void UnitDeployed(Unit& u);  // the tile's enchantments act on it
  void UnitLeft(Unit& u);
  void AddEnchantment(EnchantmentSkill& skill, bool statusCreate);
  void RemoveEnchantment(EnchantmentSkill& skill, bool statusRemove);
  std::vector<Ref<EnchantmentSkill>> enchantments;

  // Ranges. The order of each list is part of the result.
  int32_t GetTileNodeDistance(const TileNode& goal) const;
  bool IsInRange(const TileNode& targetNode, int32_t radius) const;
  std::vector<TileNode*> GetNeighbours(int32_t range);                         // itself included
  std::vector<TileNode*> GetAllInRange(int32_t minRadius, int32_t maxRadius);  // a ring
  std::vector<TileNode*> GetNeighboursBFS(int32_t radius);                     // the nearest first
  void ShowNeighbours(const Unit& u, std::vector<TileNode*>& output);          // where a unit can go

  // How it is lit up, as bits.
  enum State : int32_t {
    TILE_STATE_NONE = 0,
    TILE_STATE_MOVE = 0x1,
    TILE_STATE_ATTACK = 0x10,
    TILE_STATE_HEAL = 0x100,
    TILE_STATE_AREA = 0x1000,
    TILE_STATE_PATH = 0x10000,
    TILE_STATE_ALL = 0x11111
  };
  void Show(int32_t state = TILE_STATE_NONE);
  void Hide(int32_t state = TILE_STATE_ALL);  // only when all these bits are set
  void ShowAttack(bool isHeal);
  void HideAttack();
  int32_t totalState = 0;

  void SetEnable(bool e);  // whether it takes taps
  bool isEnable = false;
  bool isVisible = false;  // nobody asks yet

 private:
  struct Plane;  // lies on the ground, and is made when it is first shown
  struct Flood;
  void walk(int32_t steps, std::vector<TileNode*>& out, std::vector<int32_t>& left);
  void flood(float points, Flood& flood);
  void update();

  std::unique_ptr<Plane> normal, attack;
};
