// Ranks, opponents and fights of the arena.
#pragma once

#include "wire/record.h"

// A player in a ranking or among the opponents.
struct PvpRankInfo {
  int64_t UID{};  // the player's account id
  Text nickname{};
  int32_t teamPower{};      // shown behind "[00083]"
  int32_t leaderPilotID{};  // pilot id of that arena team's leader
  int32_t leaderRobotID{};  // body part of the leader's robot, for its picture
  int32_t rank{};           // position in the ranking
  int32_t PilotLv{};        // the leader pilot's level
  int32_t ReinNum{};        // the leader pilot's reinforcement count
  int32_t GrowType{};       // the leader pilot's growth type
};
RECORD(PvpRankInfo, UID, nickname, teamPower, leaderPilotID, leaderRobotID, rank, PilotLv, ReinNum, GrowType)

// Asks for opponents or for a ranking.
struct RequestPvpRankInfo {
  int32_t type{};  // 0 the opponents offered for a fight, otherwise an ArenaCommon::rankType
};
RECORD(RequestPvpRankInfo, type)

struct ResponsePvpRankInfoList {
  List<PvpRankInfo> ranklist{};  // the entries in display order
};
RECORD(ResponsePvpRankInfoList, ranklist)

// Attacks another player's arena team; the server computes the fight.
struct RequestPvpFight {
  int64_t acctID{};  // the opponent's account id (UID of the chosen PvpRankInfo)
  Text targetNickName{};
};
RECORD(RequestPvpFight, acctID, targetNickName)

// What the fight changed for the player.
struct ResponsePvpFightResult {
  bool win{};            // the player won
  int32_t preRank{};     // not read
  int32_t resultRank{};  // not read
  int32_t pvpExp{};      // arena experience gained
  int32_t pvpPoint{};    // arena points gained
};
RECORD(ResponsePvpFightResult, win, preRank, resultRank, pvpExp, pvpPoint)

// Nothing sends it.
struct RequestPreFightInfo {
  int32_t battleUnitID{};  // attacking unit
  int32_t targetBattleUnitID{};
  int32_t weaponIndex{};  // weapon slot of the attacker
};
RECORD(RequestPreFightInfo, battleUnitID, targetBattleUnitID, weaponIndex)

// What an attack would do to both sides.
struct ResponsePreFightInfo {
  int32_t battleUnitID{};                       // attacking unit
  int32_t battleUnitDam{};                      // damage of the attacker
  int32_t battleUnitHit{};                      // hit rate of the attacker
  std::vector<int32_t> battleUnitStatusList{};  // statuses of the attacker
  int32_t targetBattleUnitID{};
  int32_t targetUnitDam{};                      // damage of the target
  int32_t targetUnitHit{};                      // hit rate of the target
  std::vector<int32_t> targetUnitStatusList{};  // statuses of the target
};
RECORD(ResponsePreFightInfo, battleUnitID, battleUnitDam, battleUnitHit, battleUnitStatusList,
       targetBattleUnitID, targetUnitDam, targetUnitHit, targetUnitStatusList)
