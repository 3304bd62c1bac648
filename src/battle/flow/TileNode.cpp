/*
 * Builds the map's tiles, works out which tiles lie in range or can be reached by a unit, and
 * draws the coloured squares on them. Create makes a tile from a prefab and UpdateType gives it a
 * landform row, from which walls, step costs and blocked lines of fire follow. The list-building
 * searches follow the neighbour pointers and keep their marks in arrays addressed by a tile's
 * index, so each index must be unique and below the size of MapNav's nodes. MapNav::instance must
 * be set before any search or highlight. Show and Hide change state bits, and update picks one
 * picture from them.
 */
#include "battle/flow/TileNode.h"

#include "battle/combat/EnchantmentSkill.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/view/Collider.h"
#include "engine/view/MeshView.h"
#include "wire/master/enemies.h"

#include <algorithm>
#include <cstdlib>
#include <set>

using engine::Vec3;

COMPONENT(TileNode)

TileNode& TileNode::Create(Object& parent, int32_t idx, int32_t type, int32_t gX, int32_t gY, Vec3 pos) {
  Ref<Object> made = engine::Engine::get().templates.instantiate("prefabs/TileNode", &parent);
  TileNode& tile = *made->component<TileNode>();
  tile.index = idx;
  tile.gridX = gX;
  tile.gridY = gY;
  made->setPosition(pos);
  made->rename("node_" + std::to_string(idx));
  made->setLayer(Common::LAYER_TILE_NODE);
  tile.UpdateType(type);
  return tile;
}

std::string TileNode::toString() const {
  return std::to_string(index) + "_" + std::to_string(gridX) + "_" + std::to_string(gridY);
}

// An unknown type falls back to the first row, and an empty table to a default row, so that dsData
// can be read without a null check afterwards. One value above 0 is enough to make a tile no wall:
// Land 0, Air 1, Water 0 can still be flown over.
void TileNode::UpdateType(int32_t type) {
  tileType = type;
  const auto rows = DataManager::instance()->GetLandformDataList();
  dsData = rows.first(&LandformDSData::ID, type);
  if (!dsData) dsData = rows.empty() ? make<LandformDSData>() : *rows.begin();
  isWall = dsData->Land <= 0 && dsData->Air <= 0 && dsData->Water <= 0;
}

bool TileNode::CanStandOn(int32_t moveType) const {
  if (isWall) return false;
  // GetCost answers 1 for Special on every landform, which would let it stand anywhere, so Land
  // decides instead.
  return moveType == Common::Landform::Special ? dsData->Land > 0 : GetCost(moveType) > 0;
}

float TileNode::GetCost(int32_t moveType) const { return GetCost(*dsData, moveType); }

float TileNode::GetCost(const LandformDSData& land, int32_t moveType) {
  switch (static_cast<Common::Landform>(moveType)) {
    case Common::Landform::Normal:
      return land.Land;
    case Common::Landform::Air:
      return land.Air;
    case Common::Landform::Water:
      return land.Water;
    case Common::Landform::Special:
      return 1;
    default:
      // An unknown move type gets a cost that fails every test for above 0, so the tile counts as
      // closed to it.
      return -1;
  }
}

// Stricter than isWall: each value must be exactly -1. A landform of 0, 0, 0 is a wall that nobody
// enters, yet it does not stop a line of fire.
bool TileNode::IsBlocker() const { return dsData->Land == -1 && dsData->Air == -1 && dsData->Water == -1; }

void TileNode::UnLinkWith(const Unit& u) {
  // A unit that has already been replaced on this tile must not clear its successor, hence the
  // comparison.
  if (unit == &u) unit = nullptr;
}

// What an enchantment does to the unit may change the list.
void TileNode::UnitDeployed(Unit& u) {
  for (const auto& skill : std::vector(enchantments))
    if (skill) u.ExecuteEnchantmentSkill(*skill);
}

void TileNode::UnitLeft(Unit& u) {
  for (const auto& skill : std::vector(enchantments))
    if (skill) u.UnexecuteEnchantmentSkill(*skill);
}

// A skill that is already listed is ignored, so it does not act twice on the unit standing here.
// Units that arrive later get it through UnitDeployed.
void TileNode::AddEnchantment(EnchantmentSkill& skill, bool statusCreate) {
  if (std::find(enchantments.begin(), enchantments.end(), &skill) != enchantments.end()) return;
  enchantments.push_back(&skill);
  if (unit && unit->isAvailable && statusCreate) unit->ExecuteEnchantmentSkill(skill);
}

void TileNode::RemoveEnchantment(EnchantmentSkill& skill, bool statusRemove) {
  // The effect on the unit is undone before the skill leaves the list. The skill is unlisted even
  // when nothing had to be undone.
  if (unit && !skill.affectedStatusID.empty() && statusRemove) unit->UnexecuteEnchantmentSkill(skill);
  std::erase_if(enchantments, [&](const auto& held) { return held == &skill; });
}

// Ranges come from a server's tables, and what lies beyond the map takes time all the same.
static int32_t withinMap(int32_t range) { return std::min(range, MapNav::instance->Length()); }

int32_t TileNode::GetTileNodeDistance(const TileNode& goal) const {
  return std::abs(goal.gridX - gridX) + std::abs(goal.gridY - gridY);
}

// Each round holds the tiles at the end of walks of exactly that many steps, through walls as
// well, and turning back is allowed. So this tile is not in range of itself at radius 0 or 1, but
// is at radius 2, by a step out and back.
bool TileNode::IsInRange(const TileNode& targetNode, int32_t radius) const {
  std::set<const TileNode*> reached{this};
  for (radius = withinMap(radius); radius > 0; --radius) {
    std::set<const TileNode*> next;
    for (const TileNode* tile : reached)
      for (const TileNode* n : tile->neighbours)
        if (n) next.insert(n);
    if (next.count(&targetNode)) return true;
    reached = std::move(next);
  }
  return false;
}

// Depth first, as the order of the list is that in which a walk reaches the tiles. `left` has the steps that
// were left when a tile was entered, for a wall when its walk was over: walls are walked through but never
// listed, and without this each way around them would be tried.
void TileNode::walk(int32_t steps, std::vector<TileNode*>& out, std::vector<int32_t>& left) {
  const auto self = static_cast<size_t>(index);
  if (!isWall) {
    // Below 0 means never listed, so this test must come before the steps are stored. At range 3
    // on open ground, the tile at y - 1 is first entered by way of x - 1 with 0 steps left, then
    // directly with 2: it is walked again but listed once.
    if (left[self] < 0) out.push_back(this);
    left[self] = steps;
  }
  // This also ends the walk: with 0 steps left an unentered neighbour holds -1, which is not below
  // 0 - 1.
  for (TileNode* n : neighbours)
    if (n && left[static_cast<size_t>(n->index)] < steps - 1) n->walk(steps - 1, out, left);
  if (isWall) left[self] = std::max(left[self], steps);
}

std::vector<TileNode*> TileNode::GetNeighbours(int32_t range) {
  std::vector<TileNode*> found;
  std::vector<int32_t> left(MapNav::instance->nodes.size(), -1);
  walk(withinMap(range), found, left);
  return found;
}

// Taking the inner tiles out of the full walk keeps that walk's order. For 2 to 3, everything
// within 1 step is removed from everything within 3.
std::vector<TileNode*> TileNode::GetAllInRange(int32_t minRadius, int32_t maxRadius) {
  std::vector<TileNode*> found = GetNeighbours(maxRadius);
  // A walk of -1 steps would still list its own tile, which would then be struck out of a range
  // that starts at 0.
  if (minRadius == 0) return found;
  std::vector<bool> isInner(MapNav::instance->nodes.size());
  for (const TileNode* inner : GetNeighbours(minRadius - 1))
    isInner[static_cast<size_t>(inner->index)] = true;
  std::erase_if(found, [&](const TileNode* tile) { return isInner[static_cast<size_t>(tile->index)]; });
  return found;
}

std::vector<TileNode*> TileNode::GetNeighboursBFS(int32_t radius) {
  std::vector<TileNode*> found, ring{this};
  std::vector<bool> isSeen(MapNav::instance->nodes.size());
  // Runs radius + 1 times, as the first ring is this tile alone: 0 gives just this tile, and a
  // negative radius gives nothing.
  for (radius = withinMap(radius); radius >= 0; --radius) {
    std::vector<TileNode*> next;
    for (TileNode* tile : ring) {
      // A ring can hold a tile several times, and those of earlier rings too. They are dropped
      // here, when the ring is read.
      if (isSeen[static_cast<size_t>(tile->index)]) continue;
      isSeen[static_cast<size_t>(tile->index)] = true;
      if (!tile->isWall) found.push_back(tile);
      for (TileNode* n : tile->neighbours)
        if (n) next.push_back(n);
    }
    ring = std::move(next);
  }
  return found;
}

// Where a unit can go: each tile with the move points that were left when it was entered.
struct TileNode::Flood {
  const Unit& unit;
  std::vector<TileNode*>& out;
  // By tile index; -1 marks a tile not yet entered.
  std::vector<float> left;
  bool ignoreCost = false;  // each step takes one point

  float after(float points, const TileNode& n) const {
    if (ignoreCost) return points - 1;
    const auto more = static_cast<float>(unit.GetLandformConsume(n.tileType));
    // The landform's extra from the unit may bring the cost to 0 or below. The minimum makes every
    // step lose points: a cost of 1 with an extra of -1 takes 3 points to 2.999. If a step could
    // gain points, the flood would go round in circles without end.
    return points - std::max(0.001f, n.GetCost(unit.moveType) + more);
  }
};

// The output should come in empty: the first flood lists this tile itself, and a size above 1 is
// read as proof that at least one step was possible.
void TileNode::ShowNeighbours(const Unit& u, std::vector<TileNode*>& output) {
  Flood reached{u, output, std::vector<float>(MapNav::instance->nodes.size(), -1)};
  const auto points = static_cast<float>(u.unitInfo->move);
  flood(points, reached);
  if (output.size() > 1 || points <= 0) return;
  reached.ignoreCost = true;  // one that can afford no step can still take one
  // The marks of the first flood remain, so this tile is not listed twice. One point leaves 0 for
  // each neighbour, which is enough to enter it but not to go on. Closed landforms and tiles held
  // by the other side still stay out.
  flood(1, reached);
}

void TileNode::flood(float points, Flood& reached) {
  float& left = reached.left[static_cast<size_t>(index)];
  if (left < 0) reached.out.push_back(this);
  left = points;
  for (TileNode* n : neighbours) {
    if (!n || n->GetCost(reached.unit.moveType) <= 0) continue;
    // Units of the other side bar the way. Those of the same side are passed through, and their
    // tiles are listed too.
    if (n->unit && n->unit->side != reached.unit.side) continue;
    const float rest = reached.after(points, *n);
    if (rest >= 0 && rest > reached.left[static_cast<size_t>(n->index)]) n->flood(rest, reached);
  }
}

// A square that follows the ground, a little above it, and shows one of the tile pictures.
struct TileNode::Plane {
  Ref<engine::MeshView> view;

  Plane(TileNode& tile, const char* name, float lift) {
    view = Object::make(name, &tile.object())->add<engine::MeshView>();
    view->object().setLayer(Common::LAYER_TILE_NODE);
    view->mesh = std::make_shared<engine::Mesh>();
    // The corners stay 0.01 inside a tile of size 1, which leaves a thin gap between neighbouring
    // squares. The ground is found in world space, while the mesh belongs to a child of the tile,
    // hence toLocal.
    std::vector<Vec3> corners;
    for (auto [x, z] : {std::pair{-0.49f, -0.49f}, {-0.49f, 0.49f}, {0.49f, 0.49f}, {0.49f, -0.49f}})
      corners.push_back(
          tile.object().toLocal(onGround(tile.object().position() + Vec3(x, 0, z)) + Vec3(0, lift, 0)));
    view->mesh->setPoints(std::move(corners));
    view->mesh->setTriangles({0, 1, 2, 0, 2, 3});
    view->materials = {MapNav::instance->tileMaterial};
  }

  void show(const char* picture) {  // null hides it
    view->object().setActive(picture != nullptr);
    const engine::AtlasPtr& pictures = MapNav::instance->tilePictures;
    const auto* piece = picture && pictures ? pictures->piece(picture) : nullptr;
    if (!piece) return;
    const engine::Rect r = pictures->uv(piece->place);
    // In the order in which the constructor laid the corners, or the picture would be turned.
    view->mesh->setUvs({{r.x, r.y}, {r.x, r.top()}, {r.right(), r.top()}, {r.right(), r.y}});
  }

 private:
  // The ray starts 100 above and is 200 long, so it finds terrain up to 100 above or below the
  // point. Without a hit the point itself is used.
  static Vec3 onGround(Vec3 point) {
    const auto hits = engine::castRay({point + Vec3(0, 100, 0), {0, -1, 0}}, Common::LAYER_MASK_TERRAIN, 200);
    return hits.empty() ? point : hits.front().point;
  }
};

// Defined here because the unique_ptr members need the full Plane, which the header only declares.
TileNode::TileNode() = default;
TileNode::~TileNode() = default;

void TileNode::Show(int32_t state) {
  if (state == TILE_STATE_MOVE) MapNav::instance->MovementShown.set(index, this);
  totalState |= state;
  update();
}

void TileNode::Hide(int32_t state) {
  if (state == TILE_STATE_MOVE) MapNav::instance->MovementShown.erase(index);
  if ((totalState & state) == state) totalState &= ~state;
  update();
}

void TileNode::update() {
  // The first match wins, so the order is the priority: with 0x1001 set the tile is orange, and
  // once the area bit goes it turns blue. The attack bit has no entry, as ShowAttack draws on a
  // plane of its own.
  static constexpr std::pair<int32_t, const char*> pictures[]{{TILE_STATE_AREA, "Orange"},
                                                              {TILE_STATE_PATH, "Yellow"},
                                                              {TILE_STATE_MOVE, "blue"},
                                                              {TILE_STATE_HEAL, "Green"}};
  const char* shown = nullptr;
  for (const auto& [state, picture] : pictures)
    if (!shown && totalState & state) shown = picture;
  if (!normal && shown) normal = std::make_unique<Plane>(*this, "nor plane", 0.05f);
  if (normal) normal->show(shown);
}

void TileNode::ShowAttack(bool isHeal) {
  MapNav::instance->AtkShown.set(index, this);
  // Lifted by 0.07 against 0.05 for the other plane, so both can be shown at once with this one on
  // top.
  if (!attack) attack = std::make_unique<Plane>(*this, "atk plane", 0.07f);
  attack->show(isHeal ? "green_square" : "red_square");
}

void TileNode::HideAttack() {
  MapNav::instance->AtkShown.erase(index);
  if (attack) attack->show(nullptr);
}

void TileNode::SetEnable(bool e) {
  isEnable = e;
  if (auto collider = component<engine::Collider>()) collider->setEnabled(e);
}
