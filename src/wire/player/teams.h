// Teams, the collection book, and builds and team sets that the player saved by name.
#pragma once

#include "wire/record.h"

// One of the four places in a team.
struct TeamSlot {
  int64_t UID{};         // row id given by the server; 0 for a slot that the client made
  int64_t ownerUID{};    // owner account
  int32_t teamNumber{};  // number of the slot's team
  int32_t teamIndex{};   // position of the slot in its team, 0 to 3
  int64_t pilotUID{};    // pilot instance in the slot, 0 for none
  int64_t robotID{};     // robot instance in the slot, 0 for none
  int32_t AIType{};      // battle AI type of the slot's unit
  int32_t skillUnlockFlag{};
  int32_t teamPower{};
};
RECORD(TeamSlot, UID, ownerUID, teamNumber, teamIndex, pilotUID, robotID, AIType, skillUnlockFlag, teamPower)

struct TeamSlotList {
  int64_t ownerUID{};                  // the account whose slots these are
  List<TeamSlot> teamSlotList{};       // new or changed slots
  std::vector<int64_t> deletedList{};  // removed slots, known by their teamIndex
};
RECORD(TeamSlotList, ownerUID, teamSlotList, deletedList)

// Saves the places of a team.
struct RequestAssignTeam {
  List<TeamSlot> teamSlotList{};  // the slots to save, one entry per slot, in list order
};
RECORD(RequestAssignTeam, teamSlotList)

// An entry of the collection book.
struct Collection {
  int64_t UID{};       // row id
  int64_t ownerUID{};  // owner account
  int64_t ID{};        // row of the thing, within its kind
  int32_t Type{};      // 4 a visited place, 5 a finished achievement
};
RECORD(Collection, UID, ownerUID, ID, Type)

struct CollectionList {
  int64_t ownerUID{};                  // the account whose entries these are
  List<Collection> collectionList{};   // new or changed entries
  std::vector<int64_t> deletedList{};  // UIDs of removed entries
};
RECORD(CollectionList, ownerUID, collectionList, deletedList)

// A saved build of a robot, by the ids of what is in its slots.
struct RobotSettingSave {
  int64_t UID{};     // id of the saved build
  int64_t AcctID{};  // the owning account's UID
  int64_t BodyUID{};
  int64_t LowerBodyUID{};
  int64_t HandUID{};
  int64_t BackpackUID{};
  int64_t Weapon1UID{};  // weapon in weapon slot 1
  int64_t Weapon2UID{};  // weapon in weapon slot 2
  int64_t Weapon3UID{};  // weapon in weapon slot 3
  Text Name{};           // the name the player gave the build
  int64_t ModTime{};     // when the build was last changed
};
RECORD(RobotSettingSave, UID, AcctID, BodyUID, LowerBodyUID, HandUID, BackpackUID, Weapon1UID, Weapon2UID,
       Weapon3UID, Name, ModTime)

// A saved team set.
struct TeamSettingSave {
  int64_t UID{};        // id of the saved set
  int64_t AcctID{};     // the owning account's UID
  int64_t Robot1UID{};  // robot of team slot 1
  int64_t Robot2UID{};  // robot of team slot 2
  int64_t Robot3UID{};  // robot of team slot 3
  int64_t Robot4UID{};  // robot of team slot 4
  Text Name{};          // the name the player gave the set
  int64_t ModTime{};    // when the set was last changed
  int64_t Pilot1UID{};  // pilot of team slot 1
  int64_t Pilot2UID{};  // pilot of team slot 2
  int64_t Pilot3UID{};  // pilot of team slot 3
  int64_t Pilot4UID{};  // pilot of team slot 4
};
RECORD(TeamSettingSave, UID, AcctID, Robot1UID, Robot2UID, Robot3UID, Robot4UID, Name, ModTime, Pilot1UID,
       Pilot2UID, Pilot3UID, Pilot4UID)

struct RobotSettingSaveList {
  int64_t ownerUID{};                  // the account
  List<RobotSettingSave> InsList{};    // new or changed saved rows
  std::vector<int64_t> deletedList{};  // UIDs of saved rows that no longer exist
};
RECORD(RobotSettingSaveList, ownerUID, InsList, deletedList)

struct TeamSettingSaveList {
  int64_t ownerUID{};                  // the account
  List<TeamSettingSave> InsList{};     // new or changed saved rows
  std::vector<int64_t> deletedList{};  // UIDs of saved rows that no longer exist
};
RECORD(TeamSettingSaveList, ownerUID, InsList, deletedList)

// Saves, overwrites or renames a build.
struct RequestSaveRobotSet {
  int64_t UID{};  // the saved build to overwrite or rename; 0 = save as a new build
  int64_t BodyUID{};
  int64_t LowerBodyUID{};
  int64_t HandUID{};
  int64_t BackpackUID{};
  int64_t Weapon1UID{};  // weapon slot 1
  int64_t Weapon2UID{};  // weapon slot 2
  int64_t Weapon3UID{};  // weapon slot 3
  Text Name{};           // name of the build
};
RECORD(RequestSaveRobotSet, UID, BodyUID, LowerBodyUID, HandUID, BackpackUID, Weapon1UID, Weapon2UID,
       Weapon3UID, Name)

// Saves, overwrites or renames a team set. Both lists have four elements, 0 for an empty place.
struct RequestSaveTeamSet {
  int64_t UID{};                     // the saved set to overwrite or rename; 0 = save as a new set
  std::vector<int64_t> RobotUIDs{};  // of team slots 1 to 4, always four, 0 for an empty slot
  std::vector<int64_t> PilotUIDs{};  // of team slots 1 to 4, always four, 0 for an empty slot
  Text Name{};                       // name of the set
};
RECORD(RequestSaveTeamSet, UID, RobotUIDs, PilotUIDs, Name)

struct ResponseSaveRobotSet {
  int32_t Response{};  // result code
  int64_t UID{};       // id of the saved build or set concerned
};
RECORD(ResponseSaveRobotSet, Response, UID)

struct ResponseSaveTeamSet {
  int32_t Response{};  // result code
  int64_t UID{};       // id of the saved build or set concerned
};
RECORD(ResponseSaveTeamSet, Response, UID)
