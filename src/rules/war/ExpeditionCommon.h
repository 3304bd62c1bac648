// The rules of normal expeditions, which have nothing to do with the war. Everything is read from the store.
#pragma once

#include "core/prelude.h"
#include "engine/text/DateTime.h"

#include <vector>

struct ExpeditionChapterDS;
struct ExpeditionDS;
struct NormalExpeditionData;
struct PilotDSData;
struct PilotInstance;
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

// What the server answers when a team is called back.
enum class ResponseStopExpedition : int32_t {
  Success,
  InvaildUID,
  NonAssetLoaded,
  NotRunning,
  NODS,
  Finished
};
enum class ExpedSelectPageType : int32_t { War, Normal, Emergency };  // what the expedition screen shows
enum ExpedType : int32_t { Normal = 1, Emergency = 2 };               // of a chapter

// --- the player's, each with a record while he may send a team there ---

bool isRunning(const NormalExpeditionData& expedition);
bool isTeamExpedtioning(int32_t teamNumber);
List<NormalExpeditionData> getAllRunningExpedition();
List<NormalExpeditionData> getAllFinishedExpedition();  // whose time is up
Ptr<NormalExpeditionData> getNormalExpeditionDataById(int32_t expeditionID);
Ptr<ExpeditionChapterDS> getExpeditionChapterByID(int32_t chapterID);
List<ExpeditionDS> getExpeditionsByChaperID(int32_t chapterID);
List<ExpeditionDS> getExpeditionsByChapterType(int32_t type);
List<ExpeditionChapterDS> getExpeditionsChaptersByType(int32_t type);

// --- what is open ---

ResponseStartExpedition isExpeditionChapterVaildToShowR(const Ptr<ExpeditionChapterDS>& chapter);
bool isExpeditionChapterVaildToShow(const Ptr<ExpeditionChapterDS>& chapter);
bool isExpeditionVaildToShow(const Ptr<ExpeditionDS>& row);                      // in the list
engine::DateTime getExpeditionEndTime(const Ptr<ExpeditionChapterDS>& chapter);  // when it closes; local
engine::DateTime getExpeditionEndTime(const Ptr<ExpeditionDS>& row);             // when its chapter does

// --- what is asked of a team ---

// One of its places, as far as expeditions ask: the client tells it from its store, the server from its own
// tables.
struct Unit {
  bool isComplete = false;
  int32_t place = 0;  // 0 leads
  int64_t power = 0;
  int32_t robotType = 0, robotCountry = 0, robotLandform = 0;
  Ptr<PilotInstance> pilot{};
  Ptr<PilotDSData> pilotRow{};

  bool meets(ConditionType type, int32_t value) const;
};
ResponseStartExpedition judgeTeam(const ExpeditionDS& row, const std::vector<Unit>& team, int32_t& reasons);

// Whether a place, or enough places of a team, meet a condition.
bool vaildExpeditionCondOne(const Ptr<TeamSlot>& slot, ConditionType type, int32_t value);
bool vaildExpeditionCond(const List<TeamSlot>& slots, ConditionType type, int32_t value, int32_t count);

// With a negative team number: whether any team could start it. `reasons` gets ExpNotStartReasons.
ResponseStartExpedition isExpeditionVaildToStart(int32_t expeditionID, int32_t teamNumber, int32_t& reasons);

}  // namespace ExpeditionCommon
