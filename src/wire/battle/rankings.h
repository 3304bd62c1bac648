// Point balances of players and guilds, and the rankings made of them.
#pragma once

#include "wire/record.h"

// A balance of points.
struct Point {
  int64_t UID{};              // row id; the key
  int32_t ID{};               // a PointCommon::PointIDType
  int64_t OwnerUID{};         // the owner's account id (or guild id for guild points)
  int32_t OwnerType{};        // a PointCommon::PointOwnerType
  int64_t Value{};            // the balance
  int64_t lastUpdatedTime{};  // not read
  int32_t country{};          // not read
  int64_t expiredTime{};      // not read
};
RECORD(Point, UID, ID, OwnerUID, OwnerType, Value, lastUpdatedTime, country, expiredTime)

struct PointList {
  int64_t ownerUID{};                  // not read
  List<Point> pilotInsList{};          // rows to add or replace (the field bears this name)
  std::vector<int64_t> deletedList{};  // UID values of rows to remove
};
RECORD(PointList, ownerUID, pilotInsList, deletedList)

struct RequestRanking {
  int64_t rankingUpdateTime{};  // that of the ranking held, 0 without one
};
RECORD(RequestRanking, rankingUpdateTime)

// A place in a ranking.
struct RankingData {
  int32_t rankType{};
  int32_t OwnerType{};             // a PointCommon::PointOwnerType
  int64_t OwnerUID{};              // account id of the player, or id of the guild
  int32_t country{};               // the nation whose ranking this is, WarCountry
  int64_t Value{};                 // the score
  int32_t Ranking{};               // the position, 1 = first
  int64_t lastScoreUpdatedTime{};  // not read
  int64_t rankUpdateTime{};        // not read
  Text ownerName{};                // name of the player or guild
  int64_t ownerLv{};               // level of the player or guild
};
RECORD(RankingData, rankType, OwnerType, OwnerUID, country, Value, Ranking, lastScoreUpdatedTime,
       rankUpdateTime, ownerName, ownerLv)

// The score that a prize rank asks for now.
struct RankPrizeScore {
  int32_t rankPrizeType{};  // event id of the reward rows of the ranking (EventReward.EventID)
  int32_t rank{};           // the prize rank (EventReward.CondValue)
  int64_t score{};          // the score of the entry holding that rank now
};
RECORD(RankPrizeScore, rankPrizeType, rank, score)

struct ResponseRanking {
  int64_t curRankingUpdateTime{};         // version stamp of the rankings, sent back in the next request
  List<RankingData> personalRanking{};    // the player's own entries and those of the player's guild
  List<RankingData> topGuildRankList{};   // the top guild entries
  List<RankingData> topPlayerRankList{};  // the top player entries
  List<RankPrizeScore> prizeScoreList{};  // the score at each prize rank
};
RECORD(ResponseRanking, curRankingUpdateTime, personalRanking, topGuildRankList, topPlayerRankList,
       prizeScoreList)
