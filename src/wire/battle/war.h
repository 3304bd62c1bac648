// The nation war: its one request, its calendar, and which nation holds which land.
#pragma once

#include "wire/record.h"

// Every request about the nation war; an action fills only the fields it needs.
struct RequestWorldWarAction {
  int32_t action{};        // a NationWarCommon::Action_type
  int32_t teamslot{};      // team slot number, or session number for action 2
  int64_t expeditionID{};  // war-expedition id, or war-expedition instance id
  int32_t country{};       // nation for action 0, destination stronghold for 5, repair choice for 11
  Text msg{};              // chat text for action 7
};
RECORD(RequestWorldWarAction, action, teamslot, expeditionID, country, msg)

// Answers most of them.
struct WorldWarFunctionResult {
  int32_t result{};  // result code of the action, or the cost for the cost queries
};
RECORD(WorldWarFunctionResult, result)

// A stage of the war calendar.
struct WarStage {
  int32_t ID{};  // a NationWarCommon::StageType
  int32_t status{};
  int64_t expiredTime{};  // server time at which the current state ends
};
RECORD(WarStage, ID, status, expiredTime)

struct WarStageList {
  List<WarStage> warStageList{};       // rows to add or replace
  std::vector<int64_t> deletedList{};  // ID values of rows to remove
};
RECORD(WarStageList, warStageList, deletedList)

// A part that the player takes in the war.
struct WarParticipant {
  int32_t warriorType{};  // a NationWarCommon::WarriorType
  int64_t expiryDate{};   // server time until which the participation holds
};
RECORD(WarParticipant, warriorType, expiryDate)

struct WarParticipantList {
  List<WarParticipant> warParticipantList{};  // rows to add or replace
  std::vector<int64_t> deletedList{};         // warriorType values of rows to remove
  int32_t playerStatus{};                     // the player's standing in the war
  int32_t country{};                          // the nation the player belongs to, WarCountry
};
RECORD(WarParticipantList, warParticipantList, deletedList, playerStatus, country)

// Who holds which land.
struct WarWorldInfo {
  std::vector<int32_t> PKULandList{};    // ids of the lands that the nation PKU holds
  std::vector<int32_t> USHLandList{};    // ids of the lands that the nation USH holds
  std::vector<int32_t> warRegionList{};  // ids of the lands where fighting takes place now
};
RECORD(WarWorldInfo, PKULandList, USHLandList, warRegionList)

// How a week of the war stands or ended.
struct WorldWarWeekInfo {
  int32_t currentWeek{};             // number of the war week
  int32_t frontierWarZone{};         // id of the front land (WarLocalDS row of war type 1)
  int32_t baseWarZone{};             // id of the base land (WarLocalDS row of war type 2)
  int32_t frontierPKUTotalVPoint{};  // victory points of PKU at the front
  int32_t frontierUSHTotalVPoint{};  // victory points of USH at the front
  int32_t basePKUTotalVPoint{};      // victory points of PKU at the base
  int32_t baseUSHTotalVPoint{};      // victory points of USH at the base
  int32_t frontierWinner{};          // winner at the front, WarCountry (0 none)
  int32_t baseWinner{};              // winner at the base, WarCountry (0 none)
};
RECORD(WorldWarWeekInfo, currentWeek, frontierWarZone, baseWarZone, frontierPKUTotalVPoint,
       frontierUSHTotalVPoint, basePKUTotalVPoint, baseUSHTotalVPoint, frontierWinner, baseWinner)

// How the war ended. Nothing uses it.
struct WorldWarFinalResult {
  std::vector<int32_t> PKUWinningLandList{};  // lands won by PKU
  std::vector<int32_t> USHWinningLandList{};  // lands won by USH
  int32_t finalWinner{};                      // the winning nation, WarCountry
};
RECORD(WorldWarFinalResult, PKUWinningLandList, USHWinningLandList, finalWinner)
