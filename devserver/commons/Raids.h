// The bosses that players have woken, and who fights them.
#pragma once

#include "wire/battle/raids.h"
#include "wire/battle/rankings.h"

namespace devserver {

// A boss stays until its owner wakes the next one of its kind, and all who fought it have read how it ended.
struct Raid {
  Ptr<StrongEnemyData> boss{};
  List<StrongEnemyBattleInfo> fights{};  // one for each player: the latest
  List<StrongEnemyMVPRank> ranking{};    // what each has done altogether
};
RECORD(Raid, boss, fights, ranking)

struct Raids {
  int64_t lastUID{};
  List<Raid> raids{};
  List<StrongEnemyBattleReport> reports{};
  List<Point> points{};
  int64_t lastStir{};  // when the world's people last did something, in seconds since 1970
  int64_t round{};     // when this one began
};
RECORD(Raids, lastUID, raids, reports, points, lastStir, round)

}  // namespace devserver
