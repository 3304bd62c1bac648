// What a weapon reaches from each tile that its unit can stand on, and whom it would hit.
#include "battle/flow/MapNav.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"

#include <algorithm>

using Common::RangeType;

namespace {

// Lengths come from a server's table, and a line from a tile to itself never leaves the map.
int32_t withinMap(int32_t length) { return std::min(length, MapNav::instance->Length()); }

int32_t sign(int32_t n) { return (n > 0) - (n < 0); }

// Collects tiles by their place, each once. A blocker is never hit.
class Shape {
 public:
  std::vector<TileNode*> tiles;

  // A tile that is already collected still counts as added, so a line that stays on one tile does
  // not break off.
  bool add(int32_t x, int32_t y) {  // false off the map and on a blocker
    TileNode* tile = MapNav::instance->at(x, y);
    if (!tile || tile->IsBlocker()) return false;
    if (std::find(tiles.begin(), tiles.end(), tile) == tiles.end()) tiles.push_back(tile);
    return true;
  }
};

// Leads from one tile in the direction from `s` to `n`, which can be a diagonal one.
std::vector<TileNode*> lineFrom(const TileNode& start, const TileNode& s, const TileNode& n, int32_t length) {
  // Only the direction matters, not the distance: an offset of (3, -2) becomes a step of (1, -1).
  const int32_t stepX = sign(n.gridX - s.gridX), stepY = sign(n.gridY - s.gridY);
  Shape line;
  // Counts from 0, so the start tile is part of the line: length 3 from (2, 5) with step (1, 0)
  // gives (2, 5), (3, 5) and (4, 5). A blocker or the map's edge ends it, and a blocked start
  // leaves it empty.
  for (int32_t i = 0; i < withinMap(length); ++i)
    if (!line.add(start.gridX + i * stepX, start.gridY + i * stepY)) break;
  return line.tiles;
}

// Each row lies one axis step beyond the last one, and is wider by a tile on both sides.
struct Fan {
  Shape shape;
  TileNode* first = nullptr;
  TileNode* last;

  // The axis step is the whole offset from `s` to `n`. With `s` at (5, 5) and `n` at (6, 5), the
  // rows are (6, 5), then (7, 4) to (7, 6), then (8, 3) to (8, 7).
  Fan(TileNode& s, const TileNode& n, int32_t rows) : last(&s) {
    const int32_t ax = n.gridX - s.gridX, ay = n.gridY - s.gridY;
    for (int32_t i = 0; i < withinMap(rows); ++i) {
      const int32_t x = last->gridX, y = last->gridY;
      TileNode* axis = MapNav::instance->at(x + ax, y + ay);
      // The fan ends where its axis leaves the map, and `last` stays on the farthest axis tile
      // reached. A blocker on the axis is left out of the shape but does not end the fan.
      if (!axis) return;
      for (int32_t j = 0; j < i; ++j) shape.add(x + ax + ay + j * ay, y + ax + ay + j * ax);
      for (int32_t j = 0; j < i; ++j) shape.add(x + ax - ay - j * ay, y + ay - ax - j * ax);
      // The axis tile goes in after its sides, so unless it is a blocker it ends the list; a burst
      // in `ActionGunVolley::Fire` aims at the last tile of its area.
      shape.add(axis->gridX, axis->gridY);
      if (i == 0) first = axis;
      last = axis;
    }
  }
};

}  // namespace

// The tiles in range.

void Weapon::CalcValidAttackArea(const std::vector<TileNode*>& validMovement, bool force) {
  // Clearing comes before the readiness check, so a weapon that is not ready does not keep old
  // ranges.
  ClearValidArea();
  if (!isReady() && !force) return;
  // The unit cannot stand where another one does, but its own tile counts as free.
  for (TileNode* n : validMovement)
    if (n && (!n->unit || n->unit == unit)) rangeMap.set(n->index, rangeFrom(*n));
}

std::vector<TileNode*> Weapon::rangeFrom(TileNode& n) const {
  // Only `Line` is limited to lines here; `SelfLine` can be aimed at whatever lies between the
  // minimum and maximum range.
  if (rangeType() != RangeType::Line) return n.GetAllInRange(minRange(), maxRange());
  std::vector<TileNode*> line;
  MapNav::instance->GetNodeLineRange(n, minRange(), maxRange(), line);
  return line;
}

// A tile that was not worked out gives an empty range. The reference is good only until the ranges
// are cleared.
const std::vector<TileNode*>& Weapon::GetRangeArea(const TileNode& n) const {
  static const std::vector<TileNode*> none;
  const auto* range = rangeMap.find(n.index);
  return range ? *range : none;
}

bool Weapon::CanTarget(const TileNode& n, const TileNode& tgt) const {
  const auto& range = GetRangeArea(n);
  return std::find(range.begin(), range.end(), &tgt) != range.end();
}

// The units to hit.

void Weapon::CalcValidTarget(bool force) {
  // Walks the ranges that `CalcValidAttackArea` has stored, so that must run first.
  ClearDamageArea();
  ClearValidTarget();
  if (!isReady() && !force) return;
  // An area can reach beyond the weapon's range. With range 1 to 3, a blast aimed at distance 3
  // may catch a unit at distance 4, which is then not listed unless forced. A unit without a tile
  // gets -1, which fails for minimum ranges of 0 and up.
  const auto isNear = [this](const Unit& target, const TileNode& n) {
    const int32_t distance = target.node ? target.node->GetTileNodeDistance(n) : -1;
    return distance >= minRange() && distance <= maxRange();
  };
  for (const auto& [index, range] : rangeMap) {
    TileNode& n = *MapNav::instance->nodes.at(static_cast<size_t>(index));
    std::vector<ValidTarget>& found = validTgtMap[index];
    for (TileNode* aim : range) {
      if (!aim->unit) continue;
      // The list keeps each area so that `ClearDamageArea` can empty them all later.
      const auto& area = damageAreaList.emplace_back(GetDamageArea(n, *aim));
      for (const ValidTarget& target : area->targets)
        if (force || isNear(*target.unit, n)) found.push_back(target);
    }
    if (n.gridX == TraceX && n.gridY == TraceY)
      Debug::Log("weapon ", wID, " of ", unit->uid, " has ", found.size(), " targets from ", n.toString());
  }
}

// Whoever still holds one of them is to see that it is out of date.
void Weapon::ClearDamageArea() {
  for (const auto& area : damageAreaList) {
    area->targets.clear();
    area->area.clear();
  }
  damageAreaList.clear();
}

const std::vector<ValidTarget>& Weapon::GetTargets(const TileNode& n) const {
  static const std::vector<ValidTarget> none;
  const auto* targets = validTgtMap.find(n.index);
  return targets ? *targets : none;
}

// A unit that several aims would hit appears once for each of them.
std::vector<Ref<Unit>> Weapon::GetTargetUnits(const TileNode& n) const {
  std::vector<Ref<Unit>> units;
  for (const ValidTarget& target : GetTargets(n)) units.push_back(target.unit);
  return units;
}

bool Weapon::CanTarget(const TileNode& n, const Unit& tgt) const {
  const auto& targets = GetTargets(n);
  return std::any_of(targets.begin(), targets.end(), [&](const auto& target) { return target.unit == &tgt; });
}

// Finds the tiles from which `tgt` can be hit, out of those that `CalcValidTarget` has filled.
// `maxMove` is compared with the tile distance from `srcNode`; no path is searched here.
std::vector<TileNode*> Weapon::GetValidAttackNodes(const Unit& tgt, const TileNode& srcNode,
                                                   int32_t maxMove) const {
  std::vector<TileNode*> nodes;
  for (const auto& [index, targets] : validTgtMap) {
    TileNode* n = MapNav::instance->nodes.at(static_cast<size_t>(index));
    if (n->GetTileNodeDistance(srcNode) <= maxMove && CanTarget(*n, tgt)) nodes.push_back(n);
  }
  return nodes;
}

// The area that one aim hits.

Ptr<DamageArea> Weapon::GetDamageArea(TileNode& s, TileNode& n) const {
  // `s` is the tile the weapon is used from, and `n` the tile it is aimed at.
  const int32_t size = rangeValue();
  switch (static_cast<RangeType>(rangeType())) {
    case RangeType::Target:
      return CreateDamageArea(n.GetNeighbours(size), &n, nullptr);
    case RangeType::Self:
      return CreateDamageArea(s.GetNeighbours(size), &s, nullptr);
    case RangeType::Map: {
      std::vector<TileNode*> all = MapNav::instance->nodes;
      // The map's list can have empty places, and `CreateDamageArea` reads each tile without a
      // check.
      std::erase(all, nullptr);
      return CreateDamageArea(std::move(all), nullptr, nullptr);
    }
    case RangeType::Line:
    case RangeType::SelfLine: {
      // `Line` starts at the aimed tile and leads away from the user, `SelfLine` starts at the
      // user. From (2, 2) aimed at (4, 2) with size 3, the first covers x 4 to 6 and the second x
      // 2 to 4.
      auto line = lineFrom(rangeType() == RangeType::Line ? n : s, s, n, size);
      // Read before the line is moved away in the next statement.
      TileNode* first = line.empty() ? nullptr : line.front();
      return CreateDamageArea(std::move(line), first, nullptr);
    }
    case RangeType::Sector: {
      Fan fan(s, n, size);
      return CreateDamageArea(std::move(fan.shape.tiles), fan.first, fan.last);
    }
    default:
      return CreateDamageArea({&n}, &n, nullptr);
  }
}

Ptr<DamageArea> Weapon::CreateDamageArea(std::vector<TileNode*> area, TileNode* start, TileNode* end) const {
  const auto made = std::make_shared<DamageArea>();
  made->beginNode = start;
  made->lastNode = end;
  made->area = std::move(area);
  for (const TileNode* n : made->area) {
    const Ref<Unit>& there = n->unit;
    // The weapon's own unit is never a target, not even of a heal.
    if (!there || there == unit || there->IsDead()) continue;
    // A heal takes units of its own side, and other weapons take those of another side.
    if ((there->side == unit->side) == isHeal()) made->targets.push_back({made, there});
  }
  return made;
}
