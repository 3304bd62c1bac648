// How far a player's unit may go in one step of a battle that the server decides. Only the client knows the
// statuses that it has by now, so it may have all that there are: no step is refused that any of them allows.
//
//   MoveRange(tables, map, *record.unitList[0], 3).reaches(from, to);
#pragma once

#include "wire/master/DSStuff.h"

#include <cstdint>
#include <map>
#include <vector>

struct BattleUnitData;
struct MapDefine;

namespace devserver {

class MoveRange {
 public:
  // Each of so many comrades may bring a status once.
  MoveRange(const DSStuff& tables, const MapDefine& map, const BattleUnitData& unit, int32_t comrades);

  bool reaches(int32_t from, int32_t to) const;  // by index, and whoever stands in the way

 private:
  void addRobot(const BattleUnitData& unit);
  void addStatuses(int32_t comrades);
  float costOf(int32_t tile) const;  // to enter it; 0 where it cannot

  const DSStuff& tables_;
  const MapDefine& map_;
  int32_t points_ = 0, moveType_ = 0;
  std::map<int32_t, int32_t> savings_{};  // by landform
};

}  // namespace devserver
