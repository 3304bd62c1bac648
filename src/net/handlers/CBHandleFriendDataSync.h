// What a player can ask of a friend, as the events that report the results name it.
#pragma once

#include <cstdint>

struct CBHandleFriendDataSync {
  enum class ReplyType : int32_t { Send = 0, Accept = 1, Refuse = 2, Remove = 3 };
};
