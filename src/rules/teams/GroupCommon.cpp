/*
 * Answers from the store's team slots which places are ready, why a robot cannot fight, what has
 * sent a team away and who sits where. Team numbers map to groups through GroupGroupDef, and the
 * searches for a holder work by group, over a list handed in or over the store's places.
 * isTeamSlotInComplete is the base of the place filters. The questions about absent teams all end
 * in isInExpeditionOrSHProcessing_TS, which takes nothing but the team number from its slot.
 */
#include "rules/teams/GroupCommon.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "rules/robots/RobotChecking.h"
#include "rules/war/ExpeditionCommon.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/stronghold.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

namespace GroupCommon {
namespace {

template <class Condition>
List<TeamSlot> placesOf(int32_t teamNumber, Condition condition) {
  List<TeamSlot> found;
  for (const auto& slot : DataManager::instance()->GetTeamSlotList())
    if (slot->teamNumber == teamNumber && condition(slot)) found.push_back(slot);
  return found;
}

Holders holders(const List<TeamSlot>& src, int64_t TeamSlot::*held, int64_t uid) {
  Holders found;
  // An empty place holds 0, so without this check a search for nobody would find the empty places.
  if (uid == 0) return found;
  for (const auto& slot : src)
    if ((*slot).*held == uid) found.set(getTeamGroup(slot->teamNumber), slot);
  return found;
}

// The first match in list order wins; null when nobody in that group holds the uid.
Ptr<TeamSlot> holder(const List<TeamSlot>& src, int64_t TeamSlot::*held, int64_t uid, int32_t teamGroup) {
  for (const auto& slot : src)
    if ((*slot).*held == uid && getTeamGroup(slot->teamNumber) == teamGroup) return slot;
  return nullptr;
}

List<TeamSlot> stored() {
  const auto slots = DataManager::instance()->GetTeamSlotList();
  return {slots.begin(), slots.end()};
}

}  // namespace

// Teams 1 to 4 share group 1 and team 20 is alone in group 2. A number that is not listed gets
// group 0, so teams 5 and 7 share a group while 4 and 5 do not.
const std::map<int32_t, int32_t> GroupGroupDef{{1, 1}, {2, 1}, {3, 1}, {4, 1}, {20, 2}};

int32_t getTeamGroup(int32_t teamNumber) {
  const auto group = GroupGroupDef.find(teamNumber);
  return group == GroupGroupDef.end() ? 0 : group->second;
}

std::string teamLabel(int32_t teamNumber) {
  // The number is padded to four digits: team 3 asks for [TeamLabel0003].
  return Localize::Get(engine::formatText("[TeamLabel{0:0000}]", teamNumber));
}

// --- places ---

bool isTeamSlotEmpty(const TeamSlot& x) { return x.robotID == 0 && x.pilotUID == 0; }

bool isTeamSlotInComplete(const Ptr<TeamSlot>& x) {
  if (!x || x->robotID == 0 || x->pilotUID == 0) return true;
  // robotID holds the UID of a robot instance. A place whose robot is no longer in the list counts
  // as incomplete, as does one whose robot fails its build check.
  const auto robot = DataManager::instance()->GetRobotInsList().first(&RobotInstance::UID, x->robotID);
  return !robot || RobotChecking::FromRobotInstance(robot).CheckValid() != Common::RobotError::None;
}

// An empty place is incomplete too, so it has to be taken out here; what stays is half filled or
// has a robot that cannot fight.
List<TeamSlot> getIncompleteTS(int32_t teamNumber) {
  return placesOf(teamNumber,
                  [](const auto& slot) { return isTeamSlotInComplete(slot) && !isTeamSlotEmpty(*slot); });
}

List<TeamSlot> getCompleteTS(int32_t teamNumber) { return placesOf(teamNumber, isTeamSlotComplete); }

std::string whyUnfit(const Ptr<RobotInstance>& robot, int32_t team) {
  std::string reasons;
  const auto add = [&](const std::string& reason) { reasons += (reasons.empty() ? "" : "\n") + reason; };
  if (const auto error = RobotChecking::FromRobotInstance(robot).CheckValid();
      error != Common::RobotError::None)
    add(Localize::Get(engine::formatText("[UNFIT{0:0000}]", static_cast<int32_t>(error))));
  // A null robot asks with uid 0, for which no holders are found, so no line about pilots is
  // added.
  for (const auto& [group, place] : CheckRobotUsingTeamSlot(robot ? robot->UID : 0))
    if (place->pilotUID == 0 && (team == 0 || team == place->teamNumber))
      add(Localize::Get("[UNFIT_PILOT]", teamLabel(place->teamNumber)));
  return reasons;
}

// --- teams that are away ---

WarInUseStatus isInExpeditionOrSHProcessing_TS(const Ptr<TeamSlot>& Ts) {
  if (!Ts) return WarInUseStatus::None;
  const int32_t team = Ts->teamNumber;
  const auto store = DataManager::instance();
  // The order decides what is reported: stronghold first, then a nation war expedition, then a
  // normal one.
  if (store->strongholdTeamDataList().first(&StrongholdTeamData::teamslot, team))
    return WarInUseStatus::StrongHold;
  for (const auto& expedition : NationWarCommon::getRuninngExpeditionDatas())
    if (expedition->teamslotNumber == team) return WarInUseStatus::Expedition;
  return ExpeditionCommon::isTeamExpedtioning(team) ? WarInUseStatus::NormalExpedition : WarInUseStatus::None;
}

// Any slot of the team will do, since its number is all that gets read. A team without slots
// counts as at home.
WarInUseStatus isInExpeditionOrSHProcessingTeam(int32_t teamNumber) {
  return isInExpeditionOrSHProcessing_TS(
      DataManager::instance()->GetTeamSlotList().first(&TeamSlot::teamNumber, teamNumber));
}

WarInUseStatus isInExpeditionOrSHProcessing(int64_t selectUnitID) {
  // The search covers teams below 5, so a robot that sits in teams 2 and 20 is judged by team 2.
  constexpr int32_t firstSpecialTeam = 5;
  return isInExpeditionOrSHProcessing_TS(DataManager::instance()->GetTeamSlotList().first(
      [=](const auto& slot) { return slot.robotID == selectUnitID && slot.teamNumber < firstSpecialTeam; }));
}

// --- who sits where ---

Holders CheckPilotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid) {
  return holders(src, &TeamSlot::pilotUID, uid);
}
Holders CheckPilotUsingTeamSlot(int64_t uid) { return CheckPilotUsingTeamSlot(stored(), uid); }
Ptr<TeamSlot> CheckPilotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid, int32_t teamGroup) {
  return holder(src, &TeamSlot::pilotUID, uid, teamGroup);
}
Ptr<TeamSlot> CheckPilotUsingTeamSlot(int64_t uid, int32_t teamGroup) {
  return CheckPilotUsingTeamSlot(stored(), uid, teamGroup);
}

Holders CheckRobotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid) {
  return holders(src, &TeamSlot::robotID, uid);
}
Holders CheckRobotUsingTeamSlot(int64_t uid) { return CheckRobotUsingTeamSlot(stored(), uid); }
Ptr<TeamSlot> CheckRobotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid, int32_t teamGroup) {
  return holder(src, &TeamSlot::robotID, uid, teamGroup);
}
Ptr<TeamSlot> CheckRobotUsingTeamSlot(int64_t uid, int32_t teamGroup) {
  return CheckRobotUsingTeamSlot(stored(), uid, teamGroup);
}

}  // namespace GroupCommon
