// How a stronghold session goes and ends.
#pragma once

#include "wire/record.h"

struct ChatMsg;

// The score between the nations.
struct StrongholdBattleResult {
  int64_t UID{};             // row id on the server
  int64_t PKUAccumPoints{};  // points gathered by the nation PKU
  int64_t USHAccumPoints{};  // points gathered by the nation USH
  int32_t instance{};        // index of the session, from 0; screens show one more
  int32_t winner{};          // the winning nation, WarCountry; 0 while the battle goes on
  int32_t resultType{};      // not read
  int32_t finish{};          // not read
  int64_t resultTime{};      // not read
};
RECORD(StrongholdBattleResult, UID, PKUAccumPoints, USHAccumPoints, instance, winner, resultType, finish,
       resultTime)

// The score has changed.
struct ResponseSHCB_AddStrongholdBattleResult {
  Ptr<StrongholdBattleResult> curResult{};  // the result; present in every push
};
RECORD(ResponseSHCB_AddStrongholdBattleResult, curResult)

// A fight between two teams.
struct StrongholdSingleBattleReport {
  int32_t areaID{};                 // region id of the stronghold fought over
  Text attackerName{};              // name of the attacking player
  int32_t attackerPilotIndex{};     // PilotDSData.ID, for the picture; 0 shows a placeholder
  int32_t attackerLV{};             // attacker's level
  int32_t attackerCountry{};        // attacker's nation, WarCountry
  Text defenderName{};              // name of the defending player
  int32_t defenderPilotIndex{};     // PilotDSData.ID, for the picture; 0 shows a placeholder
  int32_t defenderLV{};             // defender's level
  int32_t defenderCountry{};        // defender's nation, WarCountry
  bool bIsDefenderNPC{};            // the defender is a computer-controlled garrison
  bool bAttackerWinner{};           // the attacker won
  int32_t remainBloodPercent{};     // the player's team's remaining strength after the fight
  int32_t defenderWarrating{};      // defender's war rating (index of its rank badge)
  bool bIsBigNPCBoss{};             // the defender is the big computer-controlled boss of the stronghold
  int32_t warratingExpGain{};       // war-rating experience gained
  int32_t contriPtsGain{};          // contribution points gained
  int32_t attackerWinningStreak{};  // attacker's run of won fights
  int32_t defenderWinningStreak{};  // defender's run of won fights
};
RECORD(StrongholdSingleBattleReport, areaID, attackerName, attackerPilotIndex, attackerLV, attackerCountry,
       defenderName, defenderPilotIndex, defenderLV, defenderCountry, bIsDefenderNPC, bAttackerWinner,
       remainBloodPercent, defenderWarrating, bIsBigNPCBoss, warratingExpGain, contriPtsGain,
       attackerWinningStreak, defenderWinningStreak)

// A fight that one of the player's teams was in.
struct ResponseSHCB_LocalAreaBattleResult {
  bool bWin{};                                 // the player's side won
  int32_t pointAdded{};                        // points the fight added
  int32_t team{};                              // the player's team slot
  int32_t areaID{};                            // region id of the stronghold
  bool bAttacker{};                            // the player's team attacked; otherwise it defended
  Ptr<StrongholdSingleBattleReport> report{};  // the fight; present in every push
};
RECORD(ResponseSHCB_LocalAreaBattleResult, bWin, pointAdded, team, areaID, bAttacker, report)

// The session is over.
struct ResponseSHCB_FinishStronghold {
  bool bDailyFinish{};      // not read
  int32_t winnerCountry{};  // the winning nation, WarCountry
};
RECORD(ResponseSHCB_FinishStronghold, bDailyFinish, winnerCountry)

// The players' scores: two lists in the same order.
struct ResponseSHCB_Ranking {
  std::vector<int64_t> acctIDList{};  // account ids
  std::vector<int64_t> scoreList{};   // the score of the account at the same index
};
RECORD(ResponseSHCB_Ranking, acctIDList, scoreList)

// New lines of the session's chat.
struct ChannelMsg {
  List<ChatMsg> channelMsgList{};
};
RECORD(ChannelMsg, channelMsgList)

// Fights of others.
struct ResponseSHCB_WarReport {
  List<StrongholdSingleBattleReport> reportList{};  // in the order in which they are shown
};
RECORD(ResponseSHCB_WarReport, reportList)
