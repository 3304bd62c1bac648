// Reads the relations between the player and others, whichever of the two began them.
#pragma once

#include <cstdint>

struct FriendRecord;

class FriendRelatedStaticFunc {
 public:
  enum RelationType : int32_t { None, Invite, Friend };

  static int64_t GetFriendIDByRecord(const FriendRecord& record);  // the other one's account
  static int64_t GetFriendLastLendTimeByRecord(
      const FriendRecord& record);  // of his robot, in server seconds
};
