/*
 * Judges whether a unit can get from one tile to another with its move points. The constructor
 * adds up the points of parts and statuses, finds the kind of movement, and collects what statuses
 * save on each landform. After that nothing changes, and reaches spreads out from the start,
 * asking costOf about each tile it tries to enter.
 */
#include "devserver/MoveRange.h"

#include "battle/combat/StatusBonus.h"
#include "battle/flow/MapDefine.h"
#include "battle/flow/TileNode.h"
#include "core/enumerations.h"
#include "devserver/World.h"
#include "wire/battle/battle.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"

#include <algorithm>
#include <cstdlib>
#include <deque>

namespace devserver {

// Tables and map are kept by reference, so both must outlive this object.
MoveRange::MoveRange(const DSStuff& tables, const MapDefine& map, const BattleUnitData& unit,
                     int32_t comrades)
    : tables_(tables), map_(map) {
  addRobot(unit);
  addStatuses(comrades);
}

// Parts of several kinds make an ordinary robot.
void MoveRange::addRobot(const BattleUnitData& unit) {
  // Adds the part's points and returns its landform, or 0 for an unknown part.
  const auto add = [this](int32_t id) {
    const auto part = row(tables_.RobotPartsDSDataList, &RobotPartsDSData::ID, id);
    if (part) points_ += part->Move;
    return part ? part->Landform : 0;
  };
  moveType_ = add(unit.robotPlace1_ID);
  // The call stands in the condition so that every part adds its points, even once the type is
  // settled as Normal.
  for (const int32_t id : {unit.robotPlace2_ID, unit.robotPlace3_ID, unit.robotPlace4_ID})
    if (add(id) != moveType_) moveType_ = static_cast<int32_t>(Common::Landform::Normal);
  // Parts that come with weapons add points, but their landform does not change the type of
  // movement.
  for (const int32_t id : {unit.weapon1ID_ID, unit.weapon2ID_ID, unit.weapon3ID_ID})
    if (const auto weapon = row(tables_.WeaponDSDataList, &WeaponDSData::ID, id))
      add(weapon->AdditionalPartID);
}

// Only gains count: a status that slows the unit or makes land dearer adds nothing. One of the
// form Continue counts once, others once for each comrade, so 2 points with three comrades make 6.
void MoveRange::addStatuses(int32_t comrades) {
  for (const auto& status : tables_.StatusDSDataList) {
    const bool isSingle = status->Form == static_cast<int32_t>(Common::StatusForm::Continue);
    points_ += std::max(0, status->RobotMove) * (isSingle ? 1 : comrades);
    StatusBonus bonus;
    bonus.UpdateLandCost(status->LandID, status->LandMoveConsume);
    for (const auto& [land, cost] : bonus.landCost) savings_[land] += std::max(0, -cost);
  }
}

// Since 0 means that the tile cannot be entered, savings never bring an open tile below 0.001. A
// cost of 2 with savings of 3 gives 0.001.
float MoveRange::costOf(int32_t tile) const {
  constexpr float least = 0.001f;
  const int32_t id = map_.tiles.at(static_cast<size_t>(tile));
  const auto land = row(tables_.LandformDSDataList, &LandformDSData::ID, id);
  const float cost = land ? TileNode::GetCost(*land, moveType_) : 0;
  if (cost <= 0) return 0;
  const auto saving = savings_.find(id);
  return std::max(least, cost - static_cast<float>(saving == savings_.end() ? 0 : saving->second));
}

// A step to the next tile is always possible.
bool MoveRange::reaches(int32_t from, int32_t to) const {
  // The -1 marks tiles not reached yet, so that arriving with exactly 0 points still counts.
  std::vector<float> left(map_.tiles.size(), -1);  // points, where it has come
  left.at(static_cast<size_t>(from)) = static_cast<float>(points_);
  std::deque<int32_t> open{from};
  for (; !open.empty(); open.pop_front()) {
    const int32_t tile = open.front(), x = tile % map_.width, y = tile / map_.width;
    const auto enter = [&](int32_t nextX, int32_t nextY) {
      if (nextX < 0 || nextY < 0 || nextX >= map_.width || nextY >= map_.height) return;
      const int32_t next = nextX + nextY * map_.width;
      const float cost = costOf(next), rest = left[static_cast<size_t>(tile)] - cost;
      float& best = left[static_cast<size_t>(next)];
      // A tile is queued again when a cheaper way to it turns up, as its neighbours may then be
      // reached with more left. Each step costs something, so the search ends. With 5 points and
      // tiles of cost 2, it goes 5, 3, 1 and stops.
      if (cost > 0 && rest >= 0 && rest > best) best = rest, open.push_back(next);
    };
    enter(x - 1, y), enter(x + 1, y), enter(x, y - 1), enter(x, y + 1);
  }
  const int32_t steps =
      std::abs(from % map_.width - to % map_.width) + std::abs(from / map_.width - to / map_.width);
  // Staying in place counts as well, while a diagonal neighbour is two steps away and needs the
  // points.
  return steps <= 1 || left.at(static_cast<size_t>(to)) >= 0;
}

}  // namespace devserver
