/*
 * Answers questions about raids by filtering the store's lists by chapter, by the server's clock
 * and by the player's account. Nothing is cached, so each call walks the lists again and sees
 * their present state. The checks for reports and for support first collect the chapter's bosses
 * with GetEventBossWithChapter() and then match boss IDs against them.
 */
#include "events/raids/StrongEnemyCommon.h"

#include "data/store/DataManager.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"
#include "wire/player/account.h"

#include <algorithm>

namespace {

Ref<DataManager> store() { return DataManager::instance(); }
bool isPatched() { return store()->DataPatched(); }
// Strictly earlier: a time equal to now is not obsolete yet, which agrees with the inclusive end
// in isWithin().
bool isObsolete(int64_t time) { return ServerClock::instant(time) < ServerClock::utcNow(); }

// Both ends included.
bool isWithin(int64_t start, int64_t end) {
  const engine::DateTime now = ServerClock::utcNow();
  return ServerClock::instant(start) <= now && ServerClock::instant(end) >= now;
}

bool isIn(const List<EventBossDS>& bosses, int32_t id) {
  return std::any_of(bosses.begin(), bosses.end(), [=](const auto& boss) { return boss->ID == id; });
}

}  // namespace

Ptr<EventChapterDS> StrongEnemyCommon::GetEventChapterDSByID(int32_t id) {
  return isPatched() ? store()->GetEventChapterDSList().first(&EventChapterDS::ID, id) : nullptr;
}

Ptr<EventBossDS> StrongEnemyCommon::GetEventBossDSByID(int32_t id) {
  return isPatched() ? store()->GetEventBossDSList().first(&EventBossDS::ID, id) : nullptr;
}

List<EventBossDS> StrongEnemyCommon::GetEventBossWithChapter(const Ptr<EventChapterDS>& ds) {
  List<EventBossDS> bosses;
  // A null chapter has no bosses here, whereas isSupportOrReportExist() takes null to mean any
  // chapter.
  if (!ds || !isPatched()) return bosses;
  for (const auto& boss : store()->GetEventBossDSList())
    if (boss->eventID == ds->ID) bosses.push_back(boss);
  return bosses;
}

List<EventChapterDS> StrongEnemyCommon::GetRunningEventChapterDS(EventChapterType type) {
  List<EventChapterDS> chapters;
  if (!isPatched()) return chapters;
  // The chapter's own span counts, not that of its battles, so a chapter can be listed here while
  // CanBattle() refuses it.
  for (const auto& chapter : store()->GetEventChapterDSList())
    if (isWithin(chapter->startTime, chapter->endTime) && (type == ALL || chapter->chapterType == type))
      chapters.push_back(chapter);
  return chapters;
}

bool StrongEnemyCommon::CanBattle(const Ptr<EventChapterDS>& ds) {
  return ds && isWithin(ds->battleStartTime, ds->battleEndTime);
}

List<StrongEnemyBattleInfo> StrongEnemyCommon::getStrongEnemyBattleInfo(
    const std::function<bool(const StrongEnemyBattleInfo&)>& filter) {
  List<StrongEnemyBattleInfo> fights;
  if (!isPatched()) return fights;
  const int64_t own = store()->accountData()->UID;
  // The filter runs before the owner is checked, so it must cope with any fight in the list, not
  // just the player's own.
  for (const auto& fight : store()->GetStrongEnemyBattleInfoList())
    if (filter(*fight) && fight->acctID == own) fights.push_back(fight);
  return fights;
}

bool StrongEnemyCommon::IsBossAlive(const Ptr<StrongEnemyData>& ds) {
  // Any status other than the two dead ones counts as alive; a null boss does not.
  return ds && ds->status != DEAD_KILLED && ds->status != DEAD_EXPIRED;
}

List<StrongEnemyBattleInfo> StrongEnemyCommon::GetUnReadReportList(const Ptr<EventChapterDS>& ds) {
  if (!ds) return {};
  const auto bosses = GetEventBossWithChapter(ds);
  // A report waits if it is unread, its boss was killed or ran out of time, that boss belongs to
  // the chapter, and the report is not obsolete. An unread fight whose boss still lives is left
  // out.
  return getStrongEnemyBattleInfo([&](const StrongEnemyBattleInfo& fight) {
    const bool isOver = fight.bossStatus == DEAD_KILLED || fight.bossStatus == DEAD_EXPIRED;
    return fight.prizeTaken == RESULT_NOT_READ && isOver && isIn(bosses, fight.bossID) &&
           !isObsolete(fight.obsoleteTime);
  });
}

bool StrongEnemyCommon::isSupportOrReportExist(const Ptr<EventChapterDS>& ds) {
  if (!isPatched()) return false;
  const auto bosses = GetEventBossWithChapter(ds);
  const auto all = store()->GetStrongEnemyDataList();
  const bool canHelp = std::any_of(all.begin(), all.end(), [&](const auto& boss) {
    return (!ds || isIn(bosses, boss->bossID)) && IsBossAlive(boss) && !isObsolete(boss->obsoleteTime);
  });
  // Without a chapter the list of reports is empty, so in that case living bosses alone decide.
  return canHelp || IsAnyUnReadReport(ds);
}
