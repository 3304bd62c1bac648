/*
 * Reads friend records from the player's side and finds the text for a reply of the server. A
 * record names an owner and a target, and the player may be either; isOfOther() settles which, and
 * the functions that take a record choose their field by it. The last two functions look up by
 * account id what the store holds of another player.
 */
#include "rules/FriendRelatedStaticFunc.h"

#include "core/containers/CachedList.h"
#include "data/store/DataManager.h"
#include "net/handlers/CBHandleFriendDataSync.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"

#include <span>

namespace {

using Reply = CBHandleFriendDataSync::ReplyType;

// False without an account, so callers then take the target's fields.
bool isOfOther(const FriendRecord& record) {
  const auto account = DataManager::instance()->accountData();
  return account && record.ownerID != account->UID;
}

// By the result, from 1 on.
constexpr const char* requestMessage_Send[]{"[20029]", "[20030]", "[20031]", "[20032]",
                                            "[20034]", "[20035]", "[20033]"};
constexpr const char* requestMessage_Accept[]{"[20029]", "[20030]", "[20036]"};
constexpr const char* requestMessage_Refuse[]{"[20036]"};
constexpr const char* requestMessage_Remove[]{"[20037]"};

// The spans refer to constants that outlive the call. Every action without a table of its own,
// unknown ones included, gets the texts for sending.
std::span<const char* const> messagesFor(int64_t reqAction) {
  switch (static_cast<Reply>(reqAction)) {
    case Reply::Accept:
      return requestMessage_Accept;
    case Reply::Refuse:
      return requestMessage_Refuse;
    case Reply::Remove:
      return requestMessage_Remove;
    default:
      return requestMessage_Send;
  }
}

}  // namespace

const char* FriendRelatedStaticFunc::requestMessage(int64_t reqAction, int64_t reqResult) {
  const auto messages = messagesFor(reqAction);
  // Results count from 1, the table from 0: for Accept, 3 gives its last text and 4 gives null.
  // The check also keeps a result of 0 from wrapping around in the subtraction.
  const bool isKnown = reqResult > 0 && reqResult <= static_cast<int64_t>(messages.size());
  return isKnown ? messages[static_cast<size_t>(reqResult) - 1] : nullptr;
}

int64_t FriendRelatedStaticFunc::GetFriendIDByRecord(const FriendRecord& record) {
  // For player 7, a record from 7 to 9 and one from 9 to 7 both give 9.
  return isOfOther(record) ? record.ownerID : record.target_id;
}

int64_t FriendRelatedStaticFunc::GetFriendLastLendTimeByRecord(const FriendRecord& record) {
  // The owner's time is taken only in an established friendship whose record the other one owns;
  // otherwise it is the target's.
  return record.relationType == Friend && isOfOther(record) ? record.ownerRobotLastLendTime
                                                            : record.targetRobotLastLendTime;
}

Ptr<HelperRobot> FriendRelatedStaticFunc::getFriendDetailByAcctID(int64_t acctID) {
  return DataManager::instance()->GetHelpList().first(&HelperRobot::acctID, acctID);
}

Ptr<FriendDetails> FriendRelatedStaticFunc::getRealFriendDetailByAcctID(int64_t acctID) {
  const auto cache = DataManager::instance()->GetCachedFriendDetailsList();
  // The key is checked first, so the cache is indexed only where it has an entry.
  return cache->ContainsKey(acctID) ? (*cache)[acctID].row : nullptr;
}
