// Where a unit can go and whom it can reach from there, and how the map shows it.
#include "battle/combat/DamageArea.h"
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitAI.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/hud/ActionTargetManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "ui/panels/Lessons.h"

// The comparison with `isFriend` serves both cases: units of the same side when it is true, of
// another side when it is false. A unit without a tile has nobody near it.
std::vector<Ref<Unit>> Unit::GetUnits(bool isFriend) const {
  std::vector<Ref<Unit>> found;
  if (!node) return found;
  for (const TileNode* tile : node->GetNeighbours(Common::UNIT_NEAR_RANGE))
    if (tile->unit && (tile->unit->side == side) == isFriend) found.push_back(tile->unit);
  return found;
}

// The list is emptied first, so a unit without a tile ends up with nowhere to go instead of
// keeping old tiles.
void Unit::CalcMovementArea() {
  validLocation.clear();
  if (node) node->ShowNeighbours(*this, validLocation);
  if (uid == MovementAreaTrace) Debug::Log("unit ", uid, " can go to ", validLocation.size(), " tiles");
}

// Without a bonus row, or for a landform that the row doesn't list, the cost is 0.
int32_t Unit::GetLandformConsume(int32_t landformID) const {
  if (!unitInfo->bonus) return 0;
  const auto& costs = unitInfo->bonus->landCost;
  const auto found = costs.find(landformID);
  return found == costs.end() ? 0 : found->second;
}

// The movement area comes first because the attack area is worked out from its tiles. A unit that
// has acted keeps the tiles it had.
void Unit::CalcArea() {
  if (!isActed) CalcMovementArea();
  CalcAttackArea(false);
}

// A weapon must also be tried from where the unit stands, so `node` and `curNode` join the list
// when missing. If both are the same missing tile, six tiles become seven, not eight. They stay in
// `validLocation`, so the movement area shows them too.
void Unit::CalcAttackArea(bool force) {
  for (const Ref<TileNode>& own : {node, curNode})
    if (own && std::find(validLocation.begin(), validLocation.end(), own.get()) == validLocation.end())
      validLocation.push_back(own.get());
  for (const auto& weapon : armedWeapons) weapon->CalcValidAttackArea(validLocation, force);
}

// Forcing does the attack areas again before the targets.
void Unit::CalcValidTarget(bool force) {
  if (force) CalcAttackArea(true);
  for (const auto& weapon : armedWeapons) weapon->CalcValidTarget(force);
}

// What the map shows.

void Unit::ShowActionDetail() {
  // A unit that has acted gets no further than its weapon's range: no movement area and no
  // targets.
  ShowAttackArea(equipIndex);
  if (isActed) return;
  HideDamageArea();
  ShowMovementArea();
  const Ref<Weapon> weapon = GetCurWeapon();
  if (weapon && !isActive) weapon->CalcValidTarget(false);
  ShowTargets();
}

void Unit::HideActionDetail() {
  HideMovePath();
  HideMovementArea();
  HideAttackAreaInfo();
}

void Unit::ShowMovementArea() {
  const bool isFree = Lessons::now().IsBattleTutorialFinished();  // a lesson opens what it wants tapped
  for (TileNode* tile : validLocation) {
    tile->Show(TileNode::TILE_STATE_MOVE);
    if (isFree) tile->SetEnable(true);
  }
}
void Unit::HideMovementArea() { MapNav::instance->HideMovementArea(); }

// The old range goes first, so a weapon that is missing or not ready leaves the map without one
// and `attackArea` empty.
void Unit::ShowAttackArea(int32_t iWeapon) {
  HideAttackArea();
  const Ref<Weapon> weapon = GetWeapon(iWeapon);
  if (!weapon || !weapon->isReady() || !curNode) return;
  attackArea = weapon->GetRangeArea(*curNode);
  for (TileNode* tile : attackArea) tile->ShowAttack(weapon->isHeal());
}
void Unit::HideAttackArea() {
  if (!attackArea.empty()) MapNav::instance->HideAttackArea();
  attackArea.clear();
}

void Unit::ShowDamageArea(Ptr<DamageArea> da) {
  // Both names share one area, but only `damageArea` is dropped when the highlight goes.
  // FireWeapon still aims at `targetArea` after that.
  damageArea = targetArea = std::move(da);
  if (!damageArea) return;
  for (TileNode* tile : damageArea->area) tile->Show(TileNode::TILE_STATE_AREA);
}
void Unit::HideDamageArea() {
  if (damageArea)
    for (TileNode* tile : damageArea->area) tile->Hide(TileNode::TILE_STATE_AREA);
  damageArea = nullptr;  // `targetArea` stays
}

void Unit::HideAttackAreaInfo() {
  if (equipIndex == -1) return;
  HideDamageArea();
  HideAttackArea();
  HideTargets();
}

void Unit::ShowNodeAttackArea(int32_t iWeapon) {
  HideActionDetail();
  ShowAttackArea(iWeapon);
}
// Undoes ShowNodeAttackArea: that weapon's range is taken off, then the range of the equipped
// weapon, the movement area and the path come back. The range has to go first, since the two may
// share tiles.
void Unit::HideNodeAttackArea(int32_t iWeapon) {
  const Ref<Weapon> weapon = GetWeapon(iWeapon);
  if (weapon && curNode)
    for (TileNode* tile : weapon->GetRangeArea(*curNode)) tile->HideAttack();
  ShowAttackArea(equipIndex);
  ShowMovementArea();
  ShowMovePath();
}

void Unit::ShowTargets() {
  if (curNode) ShowTargets(*curNode, equipIndex);
}
void Unit::ShowTargets(const TileNode& n, int32_t iWeapon) {
  if (const Ref<Weapon> weapon = GetWeapon(iWeapon))
    ActionTargetManager::instance->ShowTargets(weapon->isHeal(), *this, weapon->GetTargets(n));
}
void Unit::HideTargets() { ActionTargetManager::instance->HideTargets(); }

void Unit::ShowMovePath() {
  for (TileNode* tile : displayPath) tile->Show(TileNode::TILE_STATE_PATH);
}
void Unit::HideMovePath() {
  for (TileNode* tile : displayPath) tile->Hide(TileNode::TILE_STATE_PATH);
}

// Plans from `node`, which must be set. If no way is found, an error is logged and `destination`
// keeps its former value.
void Unit::ShowMovePath(TileNode& tgt, bool ignoreCost) {
  HideMovePath();
  Debug::Log("Unit ShowMovePath clear displayPath");
  displayPath.clear();
  if (!UnitAI::FindPath(*this, *node, tgt, displayPath, ignoreCost))
    return Debug::LogError("move path cannot find!!! start = ", node->name(), " | end = ", tgt.name());
  Debug::Log("Unit ShowMovePath Insert 0");
  // FindPath leaves out the start, so it is put in front here: a way of B, C from tile A is shown
  // as A, B, C.
  displayPath.insert(displayPath.begin(), node.get());
  destination = &tgt;
  ShowMovePath();
}

// Tile indexes in walking order; after ShowMovePath the first is the tile the unit sets out from.
std::vector<int32_t> Unit::GetMovePath() const {
  std::vector<int32_t> indexes;
  for (const TileNode* tile : displayPath) indexes.push_back(tile->index);
  return indexes;
}

void Unit::PrintAttackArea(const std::string& tag) const {
  std::string tiles = attackArea.empty() ? " null" : "";
  for (const TileNode* tile : attackArea) tiles += "," + tile->toString();
  Debug::Log(tag, "|", uid, "|Show attackArea:", tiles);
}
