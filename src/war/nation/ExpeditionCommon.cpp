/*
 * Decides from the store and the time whether a normal expedition can start.
 * isExpeditionVaildToStart looks at what the team is doing now, then at the expedition and its
 * chapter, then at the units of the team, and stops at the first stage that fails. Within the last
 * stage the four requirements are checked together, so that each failure reaches the caller as a
 * bit in reasons. The conditions on units are met by counting the slots that match.
 */
#include "war/nation/ExpeditionCommon.h"

#include "data/store/DataManager.h"
#include "robots/rules/AssemblyCommon.h"
#include "rules/TimeCommon.h"
#include "rules/formulas.h"
#include "teams/GroupCommon.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

namespace ExpeditionCommon {
namespace {

using Response = ResponseStartExpedition;
enum Status : int32_t { waiting, running };
enum TimeType : int32_t { always, window, daily };

// Where the server keeps no such expedition for the player, it cannot start.
Response checkExpedition(int32_t expeditionID, Ptr<ExpeditionDS>& row) {
  // The caller may use row only after Success: it stays null if there is no record or the
  // expedition is running, and also if the master data lacks it.
  const auto store = DataManager::instance();
  const auto record =
      store->GetNormalExpeditionDataList().first(&NormalExpeditionData::ExpeditionID, expeditionID);
  if (!record) return Response::Expedition_Non_Available;
  if (record->Status == running) return Response::Expedition_Running_By_SomeTeam;
  row = store->GetExpeditionDSList().first(&ExpeditionDS::ID, expeditionID);
  if (!row) return Response::EmptyDS;
  return isExpeditionChapterVaildToShowR(
      store->GetExpeditionChapterDSList().first(&ExpeditionChapterDS::ID, row->ChapterID));
}

Response checkTeam(const ExpeditionDS& row, const List<TeamSlot>& team, int32_t& reasons) {
  int64_t power = 0;
  bool canFight = false;
  Ptr<TeamSlot> leader;
  for (const auto& slot : team) {
    // The leader is noted before incomplete slots are skipped, so an incomplete first slot still
    // counts as the leader, though it adds no power.
    if (slot->teamIndex == 0) leader = slot;
    if (!GroupCommon::isTeamSlotComplete(slot)) continue;
    canFight = true;
    power += slot->teamPower;
  }
  // Tested before canFight, which is false for an empty team as well and would give the wrong
  // reason.
  if (team.empty()) return Response::EmptyTeam;
  if (!canFight) return Response::NoCanBattleUnit;
  if (!leader) return Response::NoLeader;
  // A pilotUID of 0 means that no pilot is assigned, so nothing is looked up.
  const auto pilot = leader->pilotUID == 0 ? nullptr
                                           : DataManager::instance()->GetPilotInsList().first(
                                                 &PilotInstance::UID, leader->pilotUID);
  if (!pilot) return Response::NoLeader2;

  const auto meets = [&](int32_t type, int32_t value, int32_t count) {
    return vaildExpeditionCond(team, static_cast<ConditionType>(type), value, count);
  };
  const struct {
    bool isMet;
    ExpNotStartReason reason;
    Response response;
  } requirements[]{{pilot->LV >= row.CondLeaderLV, PilotLV, Response::LeaderNotMatchLV},
                   {power >= row.TeamTotalPoint, TeamPower, Response::TeamTotalPointNoEnough},
                   {meets(row.Cond01Type, row.Cond01Value, row.Cond01count), Cond1, Response::Cond1NoEnough},
                   {meets(row.Cond02Type, row.Cond02Value, row.Cond02count), Cond2, Response::Cond2NoEnough}};
  // Replaces the full set of reasons that the caller has put in, now that the team can be
  // measured. If the leader's level and the first condition fail, reasons become 1 + 2 = 3, while
  // the response is Cond1NoEnough, because the last failure in the table wins.
  reasons = None;
  Response response = Response::Success;
  for (const auto& requirement : requirements)
    if (!requirement.isMet) {
      reasons |= requirement.reason;
      response = requirement.response;
    }
  return response;
}

}  // namespace

bool isTeamExpedtioning(int32_t teamNumber) {
  // A record that is only waiting does not bind its team.
  return DataManager::instance()->GetNormalExpeditionDataList().first(
             [=](const auto& row) { return row.TeamID == teamNumber && row.Status == running; }) != nullptr;
}

// A closed chapter is refused whatever its times are. After that the type decides which pair of
// times is compared; a chapter of type always passes without a comparison.
Response isExpeditionChapterVaildToShowR(const Ptr<ExpeditionChapterDS>& chapter) {
  if (!chapter) return Response::EmptyDS2;
  if (chapter->Status == 0) return Response::ChapterClose;
  if (chapter->TimeType == window && !TimeCommon::WithInTime_DS(chapter->TimeStart, chapter->TimeEnd))
    return Response::ChapterCloseTime1;
  if (chapter->TimeType == daily &&
      !TimeCommon::WithInIndeedTime_DS(chapter->IndeedTimeStart, chapter->IndeedTimeEnd))
    return Response::ChapterCloseTime2;
  return Response::Success;
}

bool vaildExpeditionCondOne(const Ptr<TeamSlot>& slot, ConditionType type, int32_t value) {
  // An incomplete unit matches nothing. The robot conditions return before the pilot is looked up,
  // so a pilot missing from the store fails only the types below them.
  if (!GroupCommon::isTeamSlotComplete(slot)) return false;
  const auto store = DataManager::instance();
  const auto robot = store->GetRobotInsList().first(&RobotInstance::UID, slot->robotID);
  if (type == ConditionType::Robot_Landform) return AssemblyCommon::RobotGetLandform(robot) == value;
  if (type == ConditionType::Robot_Country) return AssemblyCommon::RobotGetNation(robot) == value;
  if (type == ConditionType::Robot_Type)
    return Common::GetRobotCategory(AssemblyCommon::RobotgetLoad(*robot).Key) == value;

  const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, slot->pilotUID);
  const auto row = pilot ? store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
  if (!row) return false;
  switch (type) {
    case ConditionType::Pilot_KeyID:
      return row->ID == value;
    case ConditionType::Pilot_Sex:
      return row->Sex == value;
    case ConditionType::Pilot_Race:
      return row->Race == value;
    case ConditionType::Pilot_Country:
      return row->Country == value;
    default:
      return true;
  }
}

bool vaildExpeditionCond(const List<TeamSlot>& slots, ConditionType type, int32_t value, int32_t count) {
  // None passes whatever the count is. Otherwise count is a minimum: with a count of 2, three
  // matching units pass and one does not.
  return type == ConditionType::None || std::ranges::count_if(slots, [&](const auto& slot) {
                                          return vaildExpeditionCondOne(slot, type, value);
                                        }) >= count;
}

Response isExpeditionVaildToStart(int32_t expeditionID, int32_t teamNumber, int32_t& reasons) {
  using Away = NationWarCommon::WarInUseStatus;
  reasons = None;
  const bool isForTeam = teamNumber >= 0;
  const Away away = isForTeam ? GroupCommon::isInExpeditionOrSHProcessingTeam(teamNumber) : Away::None;
  // Leaves with reasons still at None, since the requirements have not been looked at. Any duty
  // other than a stronghold is reported as an expedition.
  if (away != Away::None) return away == Away::StrongHold ? Response::In_StrongHold : Response::In_Expedition;
  Ptr<ExpeditionDS> row;
  const Response response = checkExpedition(expeditionID, row);
  // Without a team the answer ends here, so Success then says only that the expedition itself is
  // open.
  if (response != Response::Success || !isForTeam) return response;

  // checkTeam returns early for an empty team or a missing leader without touching reasons; all
  // four then stay set, 1 + 2 + 4 + 8 = 15, and each requirement shows as failed.
  reasons = PilotLV | Cond1 | Cond2 | TeamPower;  // until the team itself has passed
  List<TeamSlot> team;
  // Incomplete slots are taken along, because checkTeam tells a team without slots from one whose
  // units cannot fight.
  for (const auto& slot : DataManager::instance()->GetTeamSlotList())
    if (slot->teamNumber == teamNumber) team.push_back(slot);
  return checkTeam(*row, team, reasons);
}

}  // namespace ExpeditionCommon
