// What loading a saved set takes from other teams.
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/teams/GroupCommon.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

namespace GroupCommon {
namespace {

using Use = TeamSlotUseCase::TeamSlotUsePri;

// Held by another place than those that may be ignored.
bool isHeld(const Ptr<TeamSlot>& slot, int32_t teamID, bool ignoreSameTeam) {
  // Loading into team 2 with ignoreSameTeam, a robot that sits in team 2 is not held, but one in
  // team 3 is.
  return slot && !(ignoreSameTeam && slot->teamNumber == teamID);
}

// Needs a slot that is not null; both callers make sure of it through isHeld.
TeamSlotUseCase heldBy(const Ptr<TeamSlot>& slot, Use use, const std::string& name, int64_t uid,
                       TeamSlotUseCases* refList) {
  const WarInUseStatus away = isInExpeditionOrSHProcessingTeam(slot->teamNumber);
  // The uid is handed on while the holding team is at home. If that team is away, SolvedID becomes
  // 0 and the thing cannot be had.
  const TeamSlotUseCase found{slot, use, name, away == WarInUseStatus::None ? uid : 0, away};
  // Holders at home are added as well as those away; TeamSlotUseCasesToMessage sorts them out
  // later.
  if (refList) refList->push_back(found);
  return found;
}

// Taken apart, with parts that sit on other robots now.
bool isLost(int64_t uid) {
  // A robot that is not in the deleted list is not lost, and neither is a deleted one whose parts
  // no other robot uses.
  const auto robot = DataManager::instance()->GetDeletedRobotInsList().first(&RobotInstance::UID, uid);
  return robot && !AssemblyCommon::checkRobotPartIsUsedByOtherRobot(*robot, true).empty();
}

}  // namespace

TeamSlotUseCase checkPilotSave(const List<TeamSlot>* src, int64_t uid, int32_t teamID,
                               TeamSlotUseCases* refList, bool ignoreSameTeam) {
  // The group limits the search: for team 3 the places of teams 1 to 4 matter, and a pilot who
  // also sits in team 20 is no obstacle.
  const int32_t group = getTeamGroup(teamID);
  const auto slot = src ? CheckPilotUsingTeamSlot(*src, uid, group) : CheckPilotUsingTeamSlot(uid, group);
  const auto store = DataManager::instance();
  const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, uid);
  if (!isHeld(slot, teamID, ignoreSameTeam) || !pilot) return {.SolvedID = uid};
  // Without a master row just the name is missing; the holder is still reported.
  const auto row = store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID);
  return heldBy(slot, Use::Pilot, row ? std::string(row->Name) : "", uid, refList);
}

TeamSlotUseCase checkRobotSave(const List<TeamSlot>* src, int64_t uid, int32_t teamID,
                               TeamSlotUseCases* refList, bool ignoreSameTeam) {
  const int32_t group = getTeamGroup(teamID);
  const auto slot = src ? CheckRobotUsingTeamSlot(*src, uid, group) : CheckRobotUsingTeamSlot(uid, group);
  const auto robot = DataManager::instance()->GetRobotInsList().first(&RobotInstance::UID, uid);
  if (isHeld(slot, teamID, ignoreSameTeam) && robot)
    return heldBy(slot, Use::Robot, robot->GroupName, uid, refList);
  // Reached when no other place holds the robot or it is not among the player's robots. The holder
  // goes first because its answer carries the slot and the team's absence.
  return {.SolvedID = isLost(uid) ? 0 : uid};
}

// No separator is put between the entries, so a line break has to come from the text itself.
std::string TeamSlotUseCasesToMessage(const TeamSlotUseCases& refList) {
  std::string message;
  for (const TeamSlotUseCase& found : refList)
    if (found.TeamSlot_ && found.warInUse != WarInUseStatus::None)
      message += Localize::Get("[M21070]", found.dsName, teamLabel(found.TeamSlot_->teamNumber));
  return message;
}

bool isSaveEmpty(const Ptr<TeamSettingSave>& save) {
  if (!save) return true;
  // One uid among the eight is enough to make the save count as filled, even a pilot without a
  // robot.
  const int64_t things[]{save->Robot1UID, save->Robot2UID, save->Robot3UID, save->Robot4UID,
                         save->Pilot1UID, save->Pilot2UID, save->Pilot3UID, save->Pilot4UID};
  return std::ranges::all_of(things, [](int64_t uid) { return uid == 0; });
}

}  // namespace GroupCommon
