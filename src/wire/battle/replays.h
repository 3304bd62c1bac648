// Stored battles, and lines of the battle log.
#pragma once

#include "wire/record.h"

// A stored battle in short.
struct BattleRecordSlim {
  int64_t UID{};          // id of the stored battle
  Text BattleName{};      // shown in the war's lists
  int64_t ownerUID{};     // account of the side that started the battle (the owner)
  int64_t create_time{};  // when the battle was fought, Unix time in seconds
  int32_t result{};       // outcome for the owner: 1 won, 2 lost; the war's lists show 0 as lost, too
  int32_t type{};         // 0 arena, 2 expedition, 3 stronghold
  int64_t targetUID{};    // account of the other side
  Text ownerNickName{};   // owner's nickname
  Text targetNickName{};  // other side's nickname
  int32_t ownerRank{};    // index into Common::PVPWarRatingsIcon
  int32_t targetRank{};   // other side's rank grade
};
RECORD(BattleRecordSlim, UID, BattleName, ownerUID, create_time, result, type, targetUID, ownerNickName,
       targetNickName, ownerRank, targetRank)

struct BattleRecordList {
  List<BattleRecordSlim> list{};  // summaries, new or changed
};
RECORD(BattleRecordList, list)

// Asks for a stored battle, which comes as a BattleResult.
struct RequestBattleReplay {
  int64_t UID{};  // UID of the summary
};
RECORD(RequestBattleReplay, UID)

// A line of the battle log.
struct LogBattleD {
  int64_t UID{};          // id of the line; UID mod 1000 gives the milliseconds of its time
  int64_t acctID{};       // account
  int64_t ID{};           // the log group that the line belongs to
  int32_t type{};         // kind of line
  int32_t unitID{};       // unit the line is about
  int32_t target{};       // target of the action
  Text msg{};             // text of the line
  int64_t create_time{};  // time of the line, Unix seconds
};
RECORD(LogBattleD, UID, acctID, ID, type, unitID, target, msg, create_time)

struct ResponseBattleDLog {
  List<LogBattleD> addList{};  // the lines
};
RECORD(ResponseBattleDLog, addList)
