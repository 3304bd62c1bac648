// What the player had before a quest's end reached the server: the result pages count up from it. It is noted
// when the end is first sent, because a new login brings what the battle has changed before the answer comes.
#pragma once

#include "data/store/Live.h"

struct AccountData;
struct PilotInstance;
struct QuestHistory;

struct BeforeQuestEnd {
  Ptr<AccountData> account;
  List<PilotInstance> pilots;
  List<QuestHistory> quests;

  static BeforeQuestEnd get();                      // as noted; without that, what the store has now
  static void note(const engine::Handle& request);  // which may be sent several times
  static void forget();

  // Whether this is the first answer to the end that was noted, or nobody knows better.
  static bool takeAnswer();
};
