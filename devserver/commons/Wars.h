// The nations' war for the strongholds of the front: who holds what, who takes part, and how earlier sessions
// have ended for those who have not heard of it yet.
#pragma once

#include "wire/battle/rankings.h"
#include "wire/battle/replays.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/strongholdResults.h"
#include "wire/battle/war.h"

namespace devserver {

struct Stronghold {
  Ptr<StrongHoldAreaData> data{};
  int32_t kind{};                   // 0 normal, 1 a nation's base, 2 a fortress
  std::vector<int32_t> routes{};    // the numbers of those next to it
  std::vector<int64_t> visitors{};  // all who have had teams there, be they gone by now
};
RECORD(Stronghold, data, kind, routes, visitors)

// A deployment whose price a player has been told. When he asks for the same again by then, he agrees.
struct WarOffer {
  int32_t team{}, area{};
  int64_t until{};
};
RECORD(WarOffer, team, area, until)

// Somebody on the map. Players give their own orders; the world's people fight as they like.
struct Warrior {
  Ptr<StrongholdPlayerInfo> info{};
  List<StrongholdTeamData> teams{};  // that are on the map
  int64_t score{};
  bool isPlayer{};  // his client has the map, and is told of every change to it
  Ptr<WarOffer> offer{};
};
RECORD(Warrior, info, teams, score, isPlayer, offer)

// A client that is not told how a session ended goes on believing that its player's teams are at the front.
struct WarEnd {
  int64_t account{};
  int32_t score{};
  Ptr<ResponseSHCB_Ranking> ranking{};
  Ptr<StrongholdBattleResult> result{};
};
RECORD(WarEnd, account, score, ranking, result)

// For whom somebody fights, and in which session. That of a guild's chairman holds for all its members.
struct Allegiance {
  int64_t account{};
  int32_t country{};
  int32_t session{};  // the last one that he has booked, counted from 1 since the war began
};
RECORD(Allegiance, account, country, session)

struct WarScore {
  int64_t account{};
  int64_t week{}, month{};
};
RECORD(WarScore, account, week, month)

struct Wars {
  int64_t begin{};                       // of this session, in seconds since 1970
  int64_t time{};                        // up to which everything has happened
  int32_t seed{};                        // of all luck in it
  Ptr<StrongholdBattleResult> result{};  // as it stands
  List<Stronghold> strongholds{};        // in the order of their numbers, which begin at 1
  List<Warrior> warriors{};
  List<BattleRecordSlim> records{};  // of the players' fights, as long as they can be watched
  List<WarEnd> ends{};
  List<Allegiance> allegiances{};
  List<WarScore> scores{};
  Ptr<WarWorldInfo> lands{};                   // null until the war begins, like the others
  Ptr<WorldWarWeekInfo> week{}, formerWeek{};  // this one as it stands, and how the last one ended
  int32_t cells{};                             // of the five of the front that PKU holds
};
RECORD(Wars, begin, time, seed, result, strongholds, warriors, records, ends, allegiances, scores, lands,
       week, formerWeek, cells)

}  // namespace devserver
