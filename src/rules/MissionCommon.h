// Which chapters are open and which quests can be played now. Times are those of the server's clock; days of
// the week are the device's.
#pragma once

#include "core/prelude.h"

struct EventBossDS;
struct QuestChapterDSData;
struct QuestDSData;

class MissionCommon {
 public:
  enum class TimeType : int32_t { Always, Spical, Weekly };
  enum EVType : int32_t {
    NONE,
    AP_HALF,
    DROP_DOUBLE,
    DOUBLE_PLAYER_EXP,
    DOUBLE_MONEY,
    DOUBLE_CHAR_EXP,
    DOUBLE_DROP_RATE,
    FORCE_OPEN
  };

  // The window that counts for a chapter now: a campaign can open it.
  struct Window {
    TimeType kind = TimeType::Always;
    int64_t start = 0, end = 99'999'999'999;
  };
  static Window solvedTimeType(const Ptr<QuestChapterDSData>& m_data);
  static bool isWithin(int64_t start, int64_t end);  // to the second, both ends included

  static bool checkTime(const Ptr<QuestChapterDSData>& data);  // the chapter is open
  static bool isHard(const QuestDSData& quest);  // a chapter's hub shows either these or the others
  static bool canQuestDo(const QuestDSData& qds);
  static bool isQuestChapterOpen(const Ptr<QuestChapterDSData>& qds);  // with something to play
  static Ptr<QuestDSData> getAbleQuestInChapter(const Ptr<QuestChapterDSData>& qds);

  // How many of a team's first places take part. The quest counts if both are given.
  static int32_t getQuestMyTeamMaxAvailable(const Ptr<QuestDSData>& qds, const Ptr<EventBossDS>& eds,
                                            int32_t maxCnt);
  // By place, the fifth is the helper's; below 0 it takes no part. Empty when nothing is said.
  static std::vector<int32_t> appearTurns(const Ptr<QuestDSData>& qds, const Ptr<EventBossDS>& eds);
};
