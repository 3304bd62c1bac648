/*
 * Finds the other side of a friend record by comparing its owner with the player's account.
 */
#include "social/FriendRelatedStaticFunc.h"

#include "data/store/DataManager.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"

namespace {

// For player 7, a record from 9 to 7 yields the owner 9, and one from 7 to 9 the target 9.
bool isOfOther(const FriendRecord& record) {
  const auto account = DataManager::instance()->accountData();
  return account && record.ownerID != account->UID;
}

}  // namespace

int64_t FriendRelatedStaticFunc::GetFriendIDByRecord(const FriendRecord& record) {
  return isOfOther(record) ? record.ownerID : record.target_id;
}

int64_t FriendRelatedStaticFunc::GetFriendLastLendTimeByRecord(const FriendRecord& record) {
  return record.relationType == Friend && isOfOther(record) ? record.ownerRobotLastLendTime
                                                            : record.targetRobotLastLendTime;
}
