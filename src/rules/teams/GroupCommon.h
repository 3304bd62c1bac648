// The rules of teams. Everything is read from the store at the moment of the call.
//
// A robot or pilot sits in one place of each team group: the normal teams are one, the arena's defence is
// another, all other teams are the third.
#pragma once

#include "core/prelude.h"
#include "engine/core/OrderedMap.h"
#include "rules/war/NationWarCommon.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

struct PilotDSData;
struct RobotInstance;
struct SkillDSData;
struct TeamSettingSave;
struct TeamSlot;

// One of a pilot's five skills, and what opens it.
struct PilotSkillSubStruct {
  int32_t SkillConQuest{};  // a pilot's quest that must be won; 0 for none
  int32_t SkillConLV{};
  int32_t SkillID{};
  bool Success{};
};

// What becomes of a robot or pilot when a saved set is loaded into a team.
struct TeamSlotUseCase {
  enum class TeamSlotUsePri : int32_t { None, Pilot, Robot };
  Ptr<TeamSlot> TeamSlot_{};  // where another team of the group holds it
  TeamSlotUsePri usedIn{};
  std::string dsName{};
  int64_t SolvedID{};  // the thing, or 0 when it cannot be had
  NationWarCommon::WarInUseStatus warInUse{};
};

namespace GroupCommon {

using WarInUseStatus = NationWarCommon::WarInUseStatus;
using TeamSlotUseCases = std::vector<TeamSlotUseCase>;
using Holders = engine::OrderedMap<int32_t, Ptr<TeamSlot>>;  // by team group

extern const std::map<int32_t, int32_t> GroupGroupDef;  // by team number
int32_t getTeamGroup(int32_t teamNumber);
inline std::optional<int32_t> editedTeam;  // while the team screen is open

// Places. One without robot and pilot is empty; one is complete when its pilot has a robot that can fight.
bool isTeamSlotEmpty(const TeamSlot& x);
bool isTeamSlotInComplete(const Ptr<TeamSlot>& x);
inline bool isTeamSlotComplete(const Ptr<TeamSlot>& x) { return !isTeamSlotInComplete(x); }
List<TeamSlot> getIncompleteTS(int32_t teamNumber);  // without the empty ones
List<TeamSlot> getCompleteTS(int32_t teamNumber);
// Why a robot cannot fight, a line for each reason: its build, and every team, or this one, in which it has
// no pilot. Empty when it can.
std::string whyUnfit(const Ptr<RobotInstance>& robot, int32_t team = 0);

// What has sent a team away.
WarInUseStatus isInExpeditionOrSHProcessing_TS(const Ptr<TeamSlot>& Ts);
WarInUseStatus isInExpeditionOrSHProcessingTeam(int32_t teamNumber);
// What has sent a robot away with its normal team; other teams do not count.
WarInUseStatus isInExpeditionOrSHProcessing(int64_t selectUnitID);

// Where a pilot or robot sits: in each group, or the first place in one of them. Without a list of places,
// among those of the store.
Holders CheckPilotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid);
Holders CheckPilotUsingTeamSlot(int64_t uid);
Ptr<TeamSlot> CheckPilotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid, int32_t teamGroup);
Ptr<TeamSlot> CheckPilotUsingTeamSlot(int64_t uid, int32_t teamGroup);
Holders CheckRobotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid);
Holders CheckRobotUsingTeamSlot(int64_t uid);
Ptr<TeamSlot> CheckRobotUsingTeamSlot(const List<TeamSlot>& src, int64_t uid, int32_t teamGroup);
Ptr<TeamSlot> CheckRobotUsingTeamSlot(int64_t uid, int32_t teamGroup);

// Saved sets. `src` null: the places of the store. Who is held elsewhere is added to the list, too.
TeamSlotUseCase checkPilotSave(const List<TeamSlot>* src, int64_t uid, int32_t teamID,
                               TeamSlotUseCases* refList, bool ignoreSameTeam);
TeamSlotUseCase checkRobotSave(const List<TeamSlot>* src, int64_t uid, int32_t teamID,
                               TeamSlotUseCases* refList, bool ignoreSameTeam);
std::string TeamSlotUseCasesToMessage(const TeamSlotUseCases& refList);  // of those who are away
bool isSaveEmpty(const Ptr<TeamSettingSave>& save);
std::string teamLabel(int32_t teamNumber);

// Which of a pilot's skills are open. 0 asks for nothing.
bool isPilotSkillOpened(int32_t Skill01ConQuest, int32_t Skill01ConLV, int32_t LV);
bool isQuestClear(int32_t questID);  // a pilot's quest
std::vector<PilotSkillSubStruct> getPilotSkillsStatus(const PilotDSData& PIData, int32_t LV);
List<SkillDSData> getOpenedPilotSkills(const PilotDSData& PIData, int32_t LV);

}  // namespace GroupCommon
