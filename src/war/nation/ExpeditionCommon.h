// The rules of normal expeditions, which have nothing to do with the war. Everything is read from the store.
#pragma once

#include "core/prelude.h"

struct ExpeditionChapterDS;
struct TeamSlot;

namespace ExpeditionCommon {

// Whether an expedition can start; the server answers with the same numbers.
enum class ResponseStartExpedition : int32_t {
  Success,
  In_Expedition,
  In_StrongHold,
  Expedition_Running_By_SomeTeam,
  EmptyDS,
  EmptyDS2,
  ChapterClose,
  ChapterCloseTime1,
  ChapterCloseTime2,
  EmptyTeam,
  NoCanBattleUnit,
  NoLeader,
  NoLeader2,
  LeaderNotMatchLV,
  TeamTotalPointNoEnough,
  Cond1NoEnough,
  Cond2NoEnough,
  Expedition_Non_Available
};

// What a condition asks of some of the team's units.
enum class ConditionType : int32_t {
  None,
  Robot_Type,
  Robot_Country,
  Robot_Landform,
  Pilot_KeyID,
  Pilot_Sex,
  Pilot_Race,
  Pilot_Country
};

// What a team fails by; the numbers add up.
enum ExpNotStartReason : int32_t { None = 0, PilotLV = 1, Cond1 = 2, Cond2 = 4, TeamPower = 8 };

bool isTeamExpedtioning(int32_t teamNumber);

ResponseStartExpedition isExpeditionChapterVaildToShowR(const Ptr<ExpeditionChapterDS>& chapter);
bool vaildExpeditionCondOne(const Ptr<TeamSlot>& slot, ConditionType type, int32_t value);
bool vaildExpeditionCond(const List<TeamSlot>& slots, ConditionType type, int32_t value, int32_t count);
// With a negative team number: whether any team could start it. `reasons` gets ExpNotStartReasons.
ResponseStartExpedition isExpeditionVaildToStart(int32_t expeditionID, int32_t teamNumber, int32_t& reasons);

}  // namespace ExpeditionCommon
