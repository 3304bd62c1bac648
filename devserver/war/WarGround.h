// The ground of the war: its strongholds, the routes between them, and who may go where.
//
// PKU's share of a stronghold runs from 0 to its full strength. At either end it changes hands.
#pragma once

#include "devserver/World.h"
#include "devserver/commons/Wars.h"
#include "war/battlefield/BattlefieldCommon.h"

struct WarStrongholdDS;

namespace devserver {

class WarGround {
 public:
  static constexpr int32_t PKU = 1, USH = 2;

  WarGround(const World& world, Wars& wars) : world_(world), wars_(wars) {}

  void lay(int64_t end) const;  // all strongholds as a session finds them

  Ptr<Stronghold> at(int32_t area) const;  // null when there is none
  int32_t baseOf(int32_t nation) const;    // 0 once it is lost
  int32_t ownerOf(int32_t area) const { return at(area)->data->status; }
  const Text& nameOf(int32_t area) const;
  bool isSafe(int32_t area, int32_t nation) const;  // nothing of it is left to win
  void gain(int32_t area, int32_t nation, int32_t points) const;

  // Of a team that stands in `from`, or comes to the map when that is 0.
  BattlefieldCommon::StrongholdActionResult judgeWay(int32_t nation, int32_t from, int32_t to) const;
  // The next stronghold on the way to one that is fought for; `taste` chooses among those. 0 for none.
  int32_t wayToFront(int32_t nation, int32_t from, int64_t taste) const;

 private:
  Ptr<WarStrongholdDS> rowOf(int32_t area) const;

  const World& world_;
  Wars& wars_;
};

}  // namespace devserver
