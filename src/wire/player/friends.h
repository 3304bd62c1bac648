// Friends, the profiles of other players, and the robots that players lend each other as helpers.
#pragma once

#include "wire/record.h"

struct PilotInstance;
struct RobotPartsInstance;
struct WeaponInstance;

// A name and an id; nothing uses it.
struct FriendData {
  Text nickName{};
  int64_t id{};
};
RECORD(FriendData, nickName, id)

// A relation between the player and another account.
struct FriendRecord {
  int64_t UID{};                      // row id of the relation
  int64_t ownerID{};                  // one account of the relation
  int64_t target_id{};                // the other account
  int32_t relationType{};             // invited 1, friend 2
  int64_t ownerRobotLastLendTime{};   // server time at which the owner's robot was last lent
  int64_t targetRobotLastLendTime{};  // the same for the target's robot
};
RECORD(FriendRecord, UID, ownerID, target_id, relationType, ownerRobotLastLendTime, targetRobotLastLendTime)

// The public profile of another player.
struct FriendDetails {
  int64_t acctUID{};  // account id; key of the profile cache
  int32_t pilotID{};  // master id of the leader pilot
  int32_t pilotLV{};  // level of that pilot
  Text acctNickname{};
  int32_t acctLV{};  // account level
  int32_t acctRenown{};
  int64_t UpdateTime{};  // server time of the player's last activity
  int32_t warrating{};
  Text guildName{};
};
RECORD(FriendDetails, acctUID, pilotID, pilotLV, acctNickname, acctLV, acctRenown, UpdateTime, warrating,
       guildName)

// Every reply and push about friends.
struct FriendDataSync {
  int32_t result{};                      // result of the answered request, 0 is success
  List<FriendRecord> friendList{};       // relations added or changed
  std::vector<int64_t> delFriendList{};  // removed relations, by the other party's account id
  List<FriendDetails> fdDetailsList{};   // profiles
};
RECORD(FriendDataSync, result, friendList, delFriendList, fdDetailsList)

// Every request about friends; an action fills only the fields it needs.
struct RequestFriendAction {
  int32_t action{};
  int64_t targetFriendAcctID{};
  std::vector<int64_t> friendDetailsList{};
  Text friendID{};
};
RECORD(RequestFriendAction, action, targetFriendAcctID, friendDetailsList, friendID)

// A robot with its pilot, as another player lends it. The lists of positions run parallel to the things
// placed.
struct HelperRobot {
  int64_t acctID{};  // the lending account
  Text Nickname{};
  int32_t skillUnlockFlag{};  // skill unlock bits of the lent pilot
  Ptr<PilotInstance> pilot{};
  List<RobotPartsInstance> robotParts{};
  std::vector<int32_t> robotPartsPosition{};  // places of robotParts; that at 1 gives the look
  List<WeaponInstance> weaponParts{};         // the weapons, in slot order (three at most are shown)
  std::vector<int32_t> weaponPosition{};      // slot position of the weapon at the same index
  Text robotGroupName{};                      // the name shown for the lent robot in the helper detail
};
RECORD(HelperRobot, acctID, Nickname, skillUnlockFlag, pilot, robotParts, robotPartsPosition, weaponParts,
       weaponPosition, robotGroupName)

// Robots to choose a helper from.
struct FriendLeaderRobotSync {
  List<HelperRobot> fdLeaderRobotList{};
};
RECORD(FriendLeaderRobotSync, fdLeaderRobotList)
