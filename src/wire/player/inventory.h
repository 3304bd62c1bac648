// What the player owns: pilots, robots, parts and weapons, each row with an id of its own. The server sends
// changes as lists of new, changed and deleted rows.
#pragma once

#include "wire/record.h"

// An owned pilot.
struct PilotInstance {
  int64_t UID{};      // instance id
  int32_t pilotID{};  // master pilot id
  int32_t ownerID{};
  int32_t LV{};        // level
  int32_t lockCard{};  // 1 locked, 0 unlocked; the detail screen's lock button changes it
  int32_t MP{};
  int32_t ReinNum{};   // number of reinforcements; with the rarity it gives the level limit
  int32_t EXP{};       // experience
  int32_t GrowType{};  // growth type (PilotGrowDS.GrowID)
};
RECORD(PilotInstance, UID, pilotID, ownerID, LV, lockCard, MP, ReinNum, EXP, GrowType)

// A robot: the ids of its parts and weapons, 0 for an empty slot.
struct RobotInstance {
  int64_t UID{};       // instance id
  int64_t ownerUID{};  // owner account
  int64_t robotPartsBodyUID{};
  int64_t robotPartsLowerBodyUID{};
  int64_t robotPartsHandUID{};
  int64_t robotPartsBackpackUID{};
  int32_t HPPercent{};
  int32_t ENPercent{};
  Text GroupName{};  // the robot's name
  int32_t Status{};
  int64_t weaponPlace1UID{};  // weapon in slot 1
  int64_t weaponPlace2UID{};  // weapon in slot 2
  int64_t weaponPlace3UID{};  // weapon in slot 3
  int32_t deleted{};
  int64_t lastModTime{};
};
RECORD(RobotInstance, UID, ownerUID, robotPartsBodyUID, robotPartsLowerBodyUID, robotPartsHandUID,
       robotPartsBackpackUID, HPPercent, ENPercent, GroupName, Status, weaponPlace1UID, weaponPlace2UID,
       weaponPlace3UID, deleted, lastModTime)

// An owned robot part.
struct RobotPartsInstance {
  int64_t UID{};  // instance id
  int32_t robotPartsID{};
  int64_t ownerID{};  // owner account
  int32_t LV{};       // level
  int32_t style{};
  int32_t lockCard{};  // lock flag: 1 locked, 0 unlocked
};
RECORD(RobotPartsInstance, UID, robotPartsID, ownerID, LV, style, lockCard)

// An owned weapon.
struct WeaponInstance {
  int64_t UID{};       // instance id
  int32_t weaponID{};  // master weapon id
  int64_t ownerUID{};  // owner account
  int32_t LV{};        // level
  int32_t locking{};   // lock flag: 1 locked, 0 unlocked
};
RECORD(WeaponInstance, UID, weaponID, ownerUID, LV, locking)

// Saves a robot's build. All slots empty and the name "0" take it apart.
struct RequestAssignRobot {
  int64_t robot_id{};  // UID of the robot
  int64_t robotPartsBodyUID{};
  int64_t robotPartsLowerBodyUID{};
  int64_t robotPartsHandUID{};
  int64_t robotPartsBackpackUID{};
  Text GroupName{};           // the robot's name
  int64_t weaponPlace1UID{};  // weapon instance in slot 1
  int64_t weaponPlace2UID{};  // weapon instance in slot 2
  int64_t weaponPlace3UID{};  // weapon instance in slot 3
};
RECORD(RequestAssignRobot, robot_id, robotPartsBodyUID, robotPartsLowerBodyUID, robotPartsHandUID,
       robotPartsBackpackUID, GroupName, weaponPlace1UID, weaponPlace2UID, weaponPlace3UID)

struct PilotInsList {
  int64_t ownerUID{};                  // the account that owns the rows
  List<PilotInstance> pilotInsList{};  // new or changed rows
  std::vector<int64_t> deletedList{};  // ids of rows to remove
};
RECORD(PilotInsList, ownerUID, pilotInsList, deletedList)

// Arrives as "DeletedRobotInsList" too, with the robots that were taken apart.
struct RobotInsList {
  int64_t ownerUID{};                  // the account that owns the rows
  List<RobotInstance> robotInsList{};  // new or changed rows
  std::vector<int64_t> deletedList{};  // ids of rows to remove
};
RECORD(RobotInsList, ownerUID, robotInsList, deletedList)

struct RobotPartsInsList {
  int64_t ownerUID{};                       // the account that owns the rows
  List<RobotPartsInstance> robotInsList{};  // new or changed rows
  std::vector<int64_t> deletedList{};       // ids of rows to remove
};
RECORD(RobotPartsInsList, ownerUID, robotInsList, deletedList)

struct WeaponInsList {
  int64_t ownerUID{};                    // the account that owns the rows
  List<WeaponInstance> weaponInsList{};  // new or changed rows
  std::vector<int64_t> deletedList{};    // ids of rows to remove
};
RECORD(WeaponInsList, ownerUID, weaponInsList, deletedList)
