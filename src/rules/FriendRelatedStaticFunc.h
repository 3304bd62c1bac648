// The vocabulary of friendship, and what is known of the others: whose relation it is, whose robot was lent,
// and what an answer of the server means.
#pragma once

#include "core/prelude.h"

struct FriendDetails;
struct FriendRecord;
struct HelperRobot;

class FriendRelatedStaticFunc {
 public:
  enum FriendType : int32_t { None, Invited, Friend };  // FriendRecord::relationType

  // RequestFriendAction::action, and what comes back for it.
  enum RequestAction : int32_t {
    FriendSendRequest = 1,
    FriendAcceptRequest,
    FriendRefuseRequest,
    FriendRemove,
    RequestFriendReinforcement,  // robots to borrow
    FriendDetailsRequest,
    FriendSearch
  };
  enum class FriendRequestResult : int32_t {
    Success_Invited,
    Player_FriendFull,
    Target_FriendFull,
    Target_InvitedFull,
    Already_Friend,
    Target_Already_Invited,
    Player_Already_Being_Invited,
    Self_MakeFriend
  };
  enum class FriendAcceptResult : int32_t {
    Success_Accept,
    Player_FriendFull,
    Invitor_FriendFull,
    No_Invitation
  };
  enum class FriendRejectInvitationResult : int32_t { Success_Reject, No_Such_Invitation };
  enum class FriendRemoveResult : int32_t { Success_Remove, No_Such_Friend };

  // The key of the text for a reply: its CBHandleFriendDataSync::ReplyType, and its result. Null when there
  // is nothing to say, as after a success.
  static const char* requestMessage(int64_t reqAction, int64_t reqResult);

  static int64_t GetFriendIDByRecord(const FriendRecord& record);  // the other one's account
  static int64_t GetFriendLastLendTimeByRecord(
      const FriendRecord& record);  // of his robot, in server seconds

  // Null when the store has nothing of him.
  static Ptr<HelperRobot> getFriendDetailByAcctID(int64_t acctID);        // the robot that he lends
  static Ptr<FriendDetails> getRealFriendDetailByAcctID(int64_t acctID);  // his profile
};
