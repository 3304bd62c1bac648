/*
 * Decides from master data and the quest history whether chapters are open and quests playable.
 * For a chapter, solvedTimeType picks the window that counts now and checkTime tests it by its
 * kind; canQuestDo joins that with the quest's own condition, and the search through a chapter
 * builds on canQuestDo. Apart from this, the turn lists in PostDSManager tell how many places of a
 * team take part.
 */
#include "rules/MissionCommon.h"

#include "core/enumerations.h"
#include "data/persist/PostDSManager.h"
#include "data/store/DataManager.h"
#include "rules/TimeCommon.h"
#include "wire/master/events.h"
#include "wire/master/postData.h"
#include "wire/master/quests.h"
#include "wire/player/quests.h"

#include <algorithm>
#include <cmath>

namespace {

Ref<DataManager> store() { return DataManager::instance(); }

template <class Row>
std::vector<int32_t> turnsOf(const Rows<Row>& rows, int32_t id) {
  const auto row = rows.first(&Row::ID, id);
  return row ? row->UnitAppearTurns : std::vector<int32_t>();
}

}  // namespace

MissionCommon::Window MissionCommon::solvedTimeType(const Ptr<QuestChapterDSData>& m_data) {
  if (!m_data) return {};
  // While a FORCE_OPEN event runs, its window replaces the chapter's own, so even a weekly chapter
  // is open on its other days.
  if (m_data->EVType == FORCE_OPEN && TimeCommon::WithInTime_DS(m_data->EVTimeStart, m_data->EVTimeEnd))
    return {TimeType::Spical, m_data->EVTimeStart, m_data->EVTimeEnd};
  return {static_cast<TimeType>(m_data->TimeType), m_data->TimeStart, m_data->TimeEnd};
}

bool MissionCommon::isWithin(int64_t start, int64_t end) {
  const engine::DateTime now = ServerClock::utcNow();
  // Differences are rounded to whole seconds: 0.4 s before the start already counts as started,
  // 0.6 s before it does not.
  return std::nearbyint((now - ServerClock::instant(start)).totalSeconds()) >= 0 &&
         std::nearbyint((now - ServerClock::instant(end)).totalSeconds()) <= 0;
}

bool MissionCommon::checkTime(const Ptr<QuestChapterDSData>& data) {
  // Tested before the window, so not even a FORCE_OPEN event opens a chapter with status 0. The
  // data must not be null.
  if (data->Status == 0) return false;
  const Window window = solvedTimeType(data);
  switch (window.kind) {
    case TimeType::Always:
      return true;
    case TimeType::Spical:
      return isWithin(window.start, window.end);
    case TimeType::Weekly: {
      const int32_t today = DataManager::CurrentDateTime().dayOfWeek() + 1;  // Sunday is 1
      // Days {1, 7} mean Sunday and Saturday; an empty list keeps the chapter shut.
      return std::ranges::find(data->TimeValueExtraNum, today) != data->TimeValueExtraNum.end();
    }
  }
  // Reached when the data holds a kind outside the enum: the chapter then stays closed.
  return false;
}

bool MissionCommon::isHard(const QuestDSData& quest) { return quest.HardType == 1; }

bool MissionCommon::canQuestDo(const QuestDSData& qds) {
  const auto isWon = [&](const QuestHistory& row) {
    return row.questID == qds.ID && row.questType == Common::QuestType::Normal;
  };
  if (qds.KeyQuest != 0 && !store()->GetQuestHistoryList().first(isWon)) return false;
  const auto chapter = store()->GetQuestChapterDataList().first(&QuestChapterDSData::ID, qds.ChapterID);
  // A quest whose chapter has no row is not bound to a time.
  return !chapter || checkTime(chapter);
}

bool MissionCommon::isQuestChapterOpen(const Ptr<QuestChapterDSData>& qds) {
  return qds && checkTime(qds) && getAbleQuestInChapter(qds);
}

Ptr<QuestDSData> MissionCommon::getAbleQuestInChapter(const Ptr<QuestChapterDSData>& qds) {
  if (!qds) return nullptr;
  return store()->GetQuestDataList().first(
      [&](const QuestDSData& quest) { return quest.ChapterID == qds->ID && canQuestDo(quest); });
}

std::vector<int32_t> MissionCommon::appearTurns(const Ptr<QuestDSData>& qds, const Ptr<EventBossDS>& eds) {
  const auto data = PostDSManager::Instance();
  // A given quest decides alone: if it has no row the answer is empty, and the boss is not asked.
  if (qds) return turnsOf(data->GetQuestExtraInfosList(), qds->ID);
  return eds ? turnsOf(data->GetEventBossExtraInfosList(), eds->ID) : std::vector<int32_t>();
}

int32_t MissionCommon::getQuestMyTeamMaxAvailable(const Ptr<QuestDSData>& qds, const Ptr<EventBossDS>& eds,
                                                  int32_t maxCnt) {
  auto turns = appearTurns(qds, eds);
  // Places beyond the team must not be subtracted. With maxCnt 4 and turns {0, 0, -1, 0, -1} the
  // fifth is cut off, one negative is left, and the result is 3. An empty list gives the full
  // maxCnt.
  if (turns.size() > static_cast<size_t>(maxCnt)) turns.resize(static_cast<size_t>(maxCnt));
  return maxCnt - static_cast<int32_t>(std::ranges::count_if(turns, [](int32_t turn) { return turn < 0; }));
}
