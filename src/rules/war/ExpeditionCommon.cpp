/*
 * Looks up the player's expeditions and decides whether one may be shown and whether a team may
 * start it. isExpeditionVaildToStart asks in turn whether the team is away, whether the expedition
 * and its chapter are open, and whether the team meets the requirements. For the last step the
 * slots are turned into Units, so that judgeTeam works on values alone and needs no store.
 * Refusals come back as a Response, and judgeTeam adds a set of flags with the reasons.
 */
#include "rules/war/ExpeditionCommon.h"

#include "data/store/DataManager.h"
#include "rules/TimeCommon.h"
#include "rules/formulas.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/teams/GroupCommon.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <algorithm>

namespace ExpeditionCommon {
namespace {

using Response = ResponseStartExpedition;
enum Status : int32_t { waiting, running };
// Compared with a chapter's TimeType: window is checked against TimeStart and TimeEnd, daily
// against the IndeedTime pair, and other values set no limit of time.
enum TimeType : int32_t { always, window, daily };

// Where the server keeps no such expedition for the player, it cannot start.
Response checkExpedition(int32_t expeditionID, Ptr<ExpeditionDS>& row) {
  const auto record = getNormalExpeditionDataById(expeditionID);
  if (!record) return Response::Expedition_Non_Available;
  if (isRunning(*record)) return Response::Expedition_Running_By_SomeTeam;
  // row is filled once the record has passed, even if the chapter then turns out closed. Success
  // implies that it is not null, and isExpeditionVaildToStart relies on that.
  row = DataManager::instance()->GetExpeditionDSList().first(&ExpeditionDS::ID, expeditionID);
  return row ? isExpeditionChapterVaildToShowR(getExpeditionChapterByID(row->ChapterID)) : Response::EmptyDS;
}

// The condition gets the row itself, while the result keeps the pointers in the order of the
// store.
template <class Row, class Wanted>
List<Row> those(const Rows<Row>& rows, Wanted wanted) {
  List<Row> found;
  for (const auto& row : rows)
    if (wanted(*row)) found.push_back(row);
  return found;
}

// Needs a slot that is not null. Where robot or pilot is not found, their fields keep the defaults
// of Unit.
Unit unitOf(const Ptr<TeamSlot>& slot) {
  const auto store = DataManager::instance();
  Unit unit{.isComplete = GroupCommon::isTeamSlotComplete(slot),
            .place = slot->teamIndex,
            .power = slot->teamPower};
  if (const auto robot = store->GetRobotInsList().first(&RobotInstance::UID, slot->robotID)) {
    // The category is worked out from the robot's load.
    unit.robotType = Common::GetRobotCategory(AssemblyCommon::RobotgetLoad(*robot).Key);
    unit.robotCountry = AssemblyCommon::RobotGetNation(robot);
    unit.robotLandform = AssemblyCommon::RobotGetLandform(robot);
  }
  if (slot->pilotUID != 0) unit.pilot = store->GetPilotInsList().first(&PilotInstance::UID, slot->pilotUID);
  // Pilot and master row are looked up apart: without the row the pilot conditions fail, but
  // judgeTeam can still read the leader's level from the pilot.
  if (unit.pilot) unit.pilotRow = store->GetPilotDataList().first(&PilotDSData::ID, unit.pilot->pilotID);
  return unit;
}

template <class Team, class Meets>
bool isMetBy(const Team& team, ConditionType type, int32_t count, Meets meets) {
  // None is met by any team, even an empty one. Otherwise count is a minimum: if 2 units are asked
  // for, 2 or 3 matching ones pass and 1 fails.
  return type == ConditionType::None || std::ranges::count_if(team, meets) >= count;
}

}  // namespace

// --- the player's ---

bool isRunning(const NormalExpeditionData& expedition) { return expedition.Status == running; }

// Status decides, not FinishTime, so a team stays away after its time is up until the record's
// Status changes.
bool isTeamExpedtioning(int32_t teamNumber) {
  return DataManager::instance()->GetNormalExpeditionDataList().first(
             [=](const auto& row) { return row.TeamID == teamNumber && isRunning(row); }) != nullptr;
}

// Includes those whose time is up, as long as their Status still says running;
// getAllFinishedExpedition picks these out.
List<NormalExpeditionData> getAllRunningExpedition() {
  return those(DataManager::instance()->GetNormalExpeditionDataList(), &isRunning);
}

List<NormalExpeditionData> getAllFinishedExpedition() {
  return those(DataManager::instance()->GetNormalExpeditionDataList(),
               [now = ServerClock::utcNow()](const auto& record) {
                 return isRunning(record) && ServerClock::instant(record.FinishTime) < now;
               });
}

Ptr<NormalExpeditionData> getNormalExpeditionDataById(int32_t expeditionID) {
  return DataManager::instance()->GetNormalExpeditionDataList().first(&NormalExpeditionData::ExpeditionID,
                                                                      expeditionID);
}

Ptr<ExpeditionChapterDS> getExpeditionChapterByID(int32_t chapterID) {
  return DataManager::instance()->GetExpeditionChapterDSList().first(&ExpeditionChapterDS::ID, chapterID);
}

List<ExpeditionDS> getExpeditionsByChaperID(int32_t chapterID) {
  return those(DataManager::instance()->GetExpeditionDSList(),
               [=](const auto& row) { return row.ChapterID == chapterID; });
}

List<ExpeditionDS> getExpeditionsByChapterType(int32_t type) {
  return those(DataManager::instance()->GetExpeditionDSList(), [=](const auto& row) {
    // An expedition whose chapter cannot be found belongs to no type and is left out.
    const auto chapter = getExpeditionChapterByID(row.ChapterID);
    return chapter && chapter->Type == type;
  });
}

List<ExpeditionChapterDS> getExpeditionsChaptersByType(int32_t type) {
  return those(DataManager::instance()->GetExpeditionChapterDSList(),
               [=](const auto& chapter) { return chapter.Type == type; });
}

// --- what is open ---

Response isExpeditionChapterVaildToShowR(const Ptr<ExpeditionChapterDS>& chapter) {
  // EmptyDS2 stands for a missing chapter, while checkExpedition reports a missing expedition row
  // as EmptyDS.
  if (!chapter) return Response::EmptyDS2;
  if (chapter->Status == 0) return Response::ChapterClose;
  if (chapter->TimeType == window && !TimeCommon::WithInTime_DS(chapter->TimeStart, chapter->TimeEnd))
    return Response::ChapterCloseTime1;
  if (chapter->TimeType == daily &&
      !TimeCommon::WithInIndeedTime_DS(chapter->IndeedTimeStart, chapter->IndeedTimeEnd))
    return Response::ChapterCloseTime2;
  return Response::Success;
}

bool isExpeditionChapterVaildToShow(const Ptr<ExpeditionChapterDS>& chapter) {
  return isExpeditionChapterVaildToShowR(chapter) == Response::Success;
}

// One on which a team is away stays there after its chapter has closed.
bool isExpeditionVaildToShow(const Ptr<ExpeditionDS>& row) {
  // Without a record for the player nothing is shown, even if the chapter is open.
  const auto record = row ? getNormalExpeditionDataById(row->ID) : nullptr;
  if (!record) return false;
  return isRunning(*record) || isExpeditionChapterVaildToShow(getExpeditionChapterByID(row->ChapterID));
}

engine::DateTime getExpeditionEndTime(const Ptr<ExpeditionChapterDS>& chapter) {
  if (chapter && chapter->TimeType == daily)
    return TimeCommon::InIndeedTimeToDateTime(chapter->IndeedTimeEnd);
  if (chapter && chapter->TimeType == window) return ServerClock::getToTime(chapter->TimeEnd);
  // No chapter or no limit of time gives the present moment, so callers cannot read this as an end
  // that was set.
  return ServerClock::CurrentDateTime();
}
engine::DateTime getExpeditionEndTime(const Ptr<ExpeditionDS>& row) {
  return getExpeditionEndTime(row ? getExpeditionChapterByID(row->ChapterID) : nullptr);
}

// --- what is asked of a team ---

bool Unit::meets(ConditionType type, int32_t value) const {
  // A unit that cannot fight meets nothing, not even a condition on its pilot alone.
  if (!isComplete) return false;
  if (type == ConditionType::Robot_Landform) return robotLandform == value;
  if (type == ConditionType::Robot_Country) return robotCountry == value;
  if (type == ConditionType::Robot_Type) return robotType == value;
  // The robot conditions are settled above because they need no pilot row; what follows reads it.
  if (!pilotRow) return false;
  switch (type) {
    case ConditionType::Pilot_KeyID:
      return pilotRow->ID == value;
    case ConditionType::Pilot_Sex:
      return pilotRow->Sex == value;
    case ConditionType::Pilot_Race:
      return pilotRow->Race == value;
    case ConditionType::Pilot_Country:
      return pilotRow->Country == value;
    // Any other type is met by a complete unit whose pilot row was found.
    default:
      return true;
  }
}

bool vaildExpeditionCondOne(const Ptr<TeamSlot>& slot, ConditionType type, int32_t value) {
  return slot && unitOf(slot).meets(type, value);
}

bool vaildExpeditionCond(const List<TeamSlot>& slots, ConditionType type, int32_t value, int32_t count) {
  return isMetBy(slots, type, count,
                 [&](const Ptr<TeamSlot>& slot) { return vaildExpeditionCondOne(slot, type, value); });
}

Response judgeTeam(const ExpeditionDS& row, const std::vector<Unit>& team, int32_t& reasons) {
  reasons = PilotLV | Cond1 | Cond2 | TeamPower;  // until the team itself has passed
  // Units that cannot fight add nothing: complete ones of 900 and 800 beside an incomplete one of
  // 700 make 1700.
  int64_t power = 0;
  for (const Unit& unit : team)
    if (unit.isComplete) power += unit.power;
  // The leader is the unit at place 0, wherever it stands in the list. If there is none, the check
  // against end() below must come before leader is used.
  const auto leader = std::ranges::find(team, 0, &Unit::place);
  if (team.empty()) return Response::EmptyTeam;
  if (std::ranges::none_of(team, &Unit::isComplete)) return Response::NoCanBattleUnit;
  if (leader == team.end()) return Response::NoLeader;
  if (!leader->pilot) return Response::NoLeader2;

  // Count is how many units must match value, and a condition of type None passes without looking
  // at them.
  const auto meets = [&](int32_t type, int32_t value, int32_t count) {
    const auto condition = static_cast<ConditionType>(type);
    return isMetBy(team, condition, count, [&](const Unit& unit) { return unit.meets(condition, value); });
  };
  const struct {
    bool isMet;
    ExpNotStartReason reason;
    Response response;
  } requirements[]{{leader->pilot->LV >= row.CondLeaderLV, PilotLV, Response::LeaderNotMatchLV},
                   {power >= row.TeamTotalPoint, TeamPower, Response::TeamTotalPointNoEnough},
                   {meets(row.Cond01Type, row.Cond01Value, row.Cond01count), Cond1, Response::Cond1NoEnough},
                   {meets(row.Cond02Type, row.Cond02Value, row.Cond02count), Cond2, Response::Cond2NoEnough}};
  reasons = None;
  Response response = Response::Success;
  // All four are looked at, so the flags pile up while the response is that of the last one that
  // failed. If the leader's level and the first condition fail, reasons is PilotLV | Cond1 and the
  // response Cond1NoEnough.
  for (const auto& requirement : requirements)
    if (!requirement.isMet) {
      reasons |= requirement.reason;
      response = requirement.response;
    }
  return response;
}

Response isExpeditionVaildToStart(int32_t expeditionID, int32_t teamNumber, int32_t& reasons) {
  using Away = NationWarCommon::WarInUseStatus;
  // Cleared before the early returns, so a refusal because of the team's absence or a closed
  // chapter carries no flags.
  reasons = None;
  // A negative team number asks about the expedition alone; the result of checkExpedition is then
  // the whole answer.
  const bool isForTeam = teamNumber >= 0;
  const Away away = isForTeam ? GroupCommon::isInExpeditionOrSHProcessingTeam(teamNumber) : Away::None;
  // Nation war and normal expeditions give the same answer here; the stronghold has its own.
  if (away != Away::None) return away == Away::StrongHold ? Response::In_StrongHold : Response::In_Expedition;
  Ptr<ExpeditionDS> row;
  const Response response = checkExpedition(expeditionID, row);
  if (response != Response::Success || !isForTeam) return response;

  // A team without slots leaves this empty, and judgeTeam answers EmptyTeam with all four flags
  // set.
  std::vector<Unit> team;
  for (const auto& slot : DataManager::instance()->GetTeamSlotList())
    if (slot->teamNumber == teamNumber) team.push_back(unitOf(slot));
  return judgeTeam(*row, team, reasons);
}

}  // namespace ExpeditionCommon
