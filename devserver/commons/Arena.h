// The arena's ranks and the records of its fights.
#pragma once

#include "wire/battle/arena.h"
#include "wire/battle/replays.h"

namespace devserver {

struct Arena {
  std::vector<int64_t> ranking{};    // ids, the best one first
  List<PvpRankInfo> lastRanking{};   // the first of the day before
  int64_t day{};                     // a time of the day that the ranking belongs to
  List<BattleRecordSlim> records{};  // as long as their battles can be watched
};
RECORD(Arena, ranking, lastRanking, day, records)

}  // namespace devserver
