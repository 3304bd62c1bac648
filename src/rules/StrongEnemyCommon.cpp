/*
 * Finds raid bosses, the fights against them and the reports in the store, and judges from these
 * what the player can see or do. The lists pass through one helper, which gives nothing while
 * DataPatched is false and otherwise keeps the rows that a filter accepts. A fight points to its
 * woken boss by strongEnemyUID, both point to the master row by bossID, and that row belongs to a
 * chapter by eventID. Time limits are compared with the server's clock.
 */
#include "rules/StrongEnemyCommon.h"

#include "data/store/DataManager.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/GuildCommon.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"
#include "wire/player/account.h"

#include <algorithm>

namespace {

using Raid = StrongEnemyCommon;

bool isPatched() { return DataManager::instance()->DataPatched(); }
// At the exact instant itself the row still counts as valid.
bool isObsolete(int64_t time) { return ServerClock::instant(time) < ServerClock::utcNow(); }

// Both ends included.
bool isWithin(int64_t start, int64_t end) {
  const engine::DateTime now = ServerClock::utcNow();
  return ServerClock::instant(start) <= now && ServerClock::instant(end) >= now;
}

bool isIn(const List<EventBossDS>& bosses, int32_t id) {
  return std::any_of(bosses.begin(), bosses.end(), [=](const auto& boss) { return boss->ID == id; });
}

// Killed and expired both end a boss; callers that need a victory have to ask for DEAD_KILLED
// themselves.
bool isOver(int32_t status) { return status == Raid::DEAD_KILLED || status == Raid::DEAD_EXPIRED; }

template <class T, class Rows>
List<T> those(const Rows& rows, const Raid::Filter<T>& filter) {
  List<T> found;
  if (!isPatched()) return found;
  for (const auto& row : rows)
    if (filter(*row)) found.push_back(row);
  return found;
}

}  // namespace

// --- chapters and their bosses ---

Ptr<EventChapterDS> StrongEnemyCommon::GetEventChapterDSByID(int32_t id) {
  return isPatched() ? DataManager::instance()->GetEventChapterDSList().first(&EventChapterDS::ID, id)
                     : nullptr;
}

Ptr<EventBossDS> StrongEnemyCommon::GetEventBossDSByID(int32_t id) {
  return isPatched() ? DataManager::instance()->GetEventBossDSList().first(&EventBossDS::ID, id) : nullptr;
}

List<EventBossDS> StrongEnemyCommon::GetEventBossWithChapter(const Ptr<EventChapterDS>& ds) {
  if (!ds) return {};
  return those<EventBossDS>(DataManager::instance()->GetEventBossDSList(),
                            [&](const EventBossDS& boss) { return boss.eventID == ds->ID; });
}

Ptr<EventBossDS> StrongEnemyCommon::getEventBossByChapterAndType(const Ptr<EventChapterDS>& ecds,
                                                                 EventBossType ebt) {
  // A null chapter gives an empty list and so ends in null as well; of several bosses of the type
  // the first counts.
  for (const auto& boss : GetEventBossWithChapter(ecds))
    if (boss->bossType == ebt) return boss;
  return nullptr;
}

List<EventChapterDS> StrongEnemyCommon::GetRunningEventChapterDS(EventChapterType type) {
  return those<EventChapterDS>(
      DataManager::instance()->GetEventChapterDSList(), [=](const EventChapterDS& chapter) {
        return isWithin(chapter.startTime, chapter.endTime) && (type == ALL || chapter.chapterType == type);
      });
}

bool StrongEnemyCommon::CanBattle(const Ptr<EventChapterDS>& ds) {
  // The time for battles is separate from the chapter's running time, so a chapter can be running
  // while its bosses cannot be fought.
  return ds && isWithin(ds->battleStartTime, ds->battleEndTime);
}

bool StrongEnemyCommon::hasLevels(const EventBossDS& ds) {
  return ds.bossType == WEAK || ds.bossType == STRONG;
}

bool StrongEnemyCommon::isEventBossVaildToShow(const Ptr<EventBossDS>& ds) {
  if (!ds || !isPatched()) return false;
  if (ds->keyEnemy == 0) return true;
  // The player needs a boss of the key kind, not yet obsolete, above the required level, and one
  // that is over counts a level higher. With keyEnemyLevel 5, a boss of level 5 is enough once it
  // is over, while a living one must have level 6.
  return !getStrongEnemyData([&](const StrongEnemyData& key) {
            return key.bossID == ds->keyEnemy && IsBossOwnByMe(key.ownerUID) &&
                   key.bossLv + (isOver(key.status) ? 1 : 0) > ds->keyEnemyLevel &&
                   !isObsolete(key.obsoleteTime);
          }).empty();
}

// --- what players have woken and fought ---

List<StrongEnemyData> StrongEnemyCommon::getStrongEnemyData(const Filter<StrongEnemyData>& filter) {
  return those(DataManager::instance()->GetStrongEnemyDataList(), filter);
}

List<StrongEnemyBattleInfo> StrongEnemyCommon::getStrongEnemyBattleInfoWhitOther(
    const Filter<StrongEnemyBattleInfo>& filter) {
  return those(DataManager::instance()->GetStrongEnemyBattleInfoList(), filter);
}

List<StrongEnemyBattleInfo> StrongEnemyCommon::getStrongEnemyBattleInfo(
    const Filter<StrongEnemyBattleInfo>& filter) {
  // The account compared here is the one that fought, not the boss's owner, so the player's fights
  // against bosses of others are included.
  return getStrongEnemyBattleInfoWhitOther(
      [&](const StrongEnemyBattleInfo& fight) { return filter(fight) && IsBossOwnByMe(fight.acctID); });
}

List<StrongEnemyBattleReport> StrongEnemyCommon::getStrongEnemyBattleReport(
    const Filter<StrongEnemyBattleReport>& filter) {
  return those(DataManager::instance()->GetStrongEnemyBattleReportList(), filter);
}

Ptr<StrongEnemyData> StrongEnemyCommon::getPairedStrongData(int64_t SEDataUID) {
  return isPatched()
             ? DataManager::instance()->GetStrongEnemyDataList().first(&StrongEnemyData::UID, SEDataUID)
             : nullptr;
}

Ptr<StrongEnemyBattleInfo> StrongEnemyCommon::getPairedBattleInfo(int64_t SEDataUID) {
  // Fights of others against the same boss are left out; if the player has several, the first is
  // returned.
  const auto fights = getStrongEnemyBattleInfo(
      [=](const StrongEnemyBattleInfo& fight) { return fight.strongEnemyUID == SEDataUID; });
  return fights.empty() ? nullptr : Ptr<StrongEnemyBattleInfo>(fights.front());
}

List<StrongEnemyData> StrongEnemyCommon::getMyStrongEnemyData(const Ptr<EventBossDS>& ebds) {
  if (!ebds) return {};
  // Dead bosses stay in until they are obsolete; getMyTopStrongEnemyDataKilled relies on that to
  // see a killed one.
  return getStrongEnemyData([&](const StrongEnemyData& boss) {
    return boss.bossID == ebds->ID && IsBossOwnByMe(boss.ownerUID) && !isObsolete(boss.obsoleteTime);
  });
}

Ptr<StrongEnemyData> StrongEnemyCommon::getMyTopStrongEnemyData(const Ptr<EventBossDS>& ebds) {
  const auto bosses = getMyStrongEnemyData(ebds);
  const auto top = std::ranges::max_element(bosses, {}, [](const auto& boss) { return boss->bossLv; });
  // For an empty list max_element returns the end, which must not be dereferenced.
  return top == bosses.end() ? nullptr : Ptr<StrongEnemyData>(*top);
}

int32_t StrongEnemyCommon::getMyTopStrongEnemyDataKilled(const Ptr<EventBossDS>& ebds) {
  const auto top = getMyTopStrongEnemyData(ebds);
  if (!top) return 0;
  // A top boss of level 7 gives 7 if it was killed, otherwise 6, also when it expired. A living
  // boss of level 1 gives 0, the same as having none.
  return top->status == DEAD_KILLED ? top->bossLv : top->bossLv - 1;
}

// --- whose they are ---

bool StrongEnemyCommon::IsBossOwnByMe(int64_t acctID) {
  // The account data must be present, as it is dereferenced without a test.
  return acctID == DataManager::instance()->accountData()->UID;
}
bool StrongEnemyCommon::IsBossOwnByMe(const Ptr<StrongEnemyData>& binfo) {
  return binfo && IsBossOwnByMe(binfo->ownerUID);
}
bool StrongEnemyCommon::IsBossOwnByMe(const Ptr<StrongEnemyBattleInfo>& binfo) {
  // Asks for the owner through the boss's row, since the acctID of a fight is the fighter's.
  // Without that row the overload above gets null and answers false.
  return binfo && IsBossOwnByMe(getPairedStrongData(binfo->strongEnemyUID));
}

bool StrongEnemyCommon::isBossFromFd(int64_t acctID) {
  return FriendRelatedStaticFunc::getFriendDetailByAcctID(acctID) != nullptr;
}
bool StrongEnemyCommon::isBossFromFd(const Ptr<StrongEnemyData>& binfo) {
  return binfo && isBossFromFd(binfo->ownerUID);
}
bool StrongEnemyCommon::isBossFromFd(const Ptr<StrongEnemyBattleInfo>& binfo) {
  // The fight carries the owner's account itself, so no boss row is needed here.
  return binfo && isBossFromFd(binfo->ownerAcctID);
}

// --- what there is to do ---

bool StrongEnemyCommon::IsBossAlive(const Ptr<StrongEnemyData>& ds) { return ds && !isOver(ds->status); }

bool StrongEnemyCommon::IsMyBossAlive(const Ptr<EventChapterDS>& ds) {
  const auto bosses = GetEventBossWithChapter(ds);
  // Starts from the player's fights and keeps those against a living boss of his own. A null
  // chapter has no bosses and gives false; a boss without a row is null, which both checks refuse.
  return !getStrongEnemyBattleInfo([&](const StrongEnemyBattleInfo& fight) {
            const auto boss =
                isIn(bosses, fight.bossID) ? getPairedStrongData(fight.strongEnemyUID) : nullptr;
            return IsBossOwnByMe(boss) && IsBossAlive(boss);
          }).empty();
}

List<StrongEnemyBattleInfo> StrongEnemyCommon::GetUnReadReportList(const Ptr<EventChapterDS>& ds) {
  const auto bosses = GetEventBossWithChapter(ds);
  return getStrongEnemyBattleInfo([&](const StrongEnemyBattleInfo& fight) {
    // Status and time are read from the fight itself, so a report is found even when the boss's
    // row is not in the store.
    return fight.prizeTaken == RESULT_NOT_READ && isOver(fight.bossStatus) && isIn(bosses, fight.bossID) &&
           !isObsolete(fight.obsoleteTime);
  });
}

bool StrongEnemyCommon::isSupportOrReportExist(const Ptr<EventChapterDS>& ds) {
  const auto bosses = GetEventBossWithChapter(ds);
  const auto canHelp = getStrongEnemyData([&](const StrongEnemyData& boss) {
    // Without a chapter the bosses of all chapters count. The owner is not looked at, so the
    // player's own boss counts too.
    return (!ds || isIn(bosses, boss.bossID)) && !isOver(boss.status) && !isObsolete(boss.obsoleteTime);
  });
  return !canHelp.empty() || IsAnyUnReadReport(ds);
}

// --- how they are shown ---

const char* StrongEnemyCommon::byBossType(const std::array<const char*, 6>& sprites,
                                          const EventBossDS& boss) {
  // A negative type turns into a huge number in this cast, so the one comparison below catches
  // both ends and falls back to the first sprite.
  const auto type = static_cast<size_t>(boss.bossType);
  return sprites[type < sprites.size() ? type : 0];
}

std::string StrongEnemyCommon::GetSEPlayerColor(int64_t acctID) {
  // The order decides when several hold: a friend who is also in the guild gets the friend's
  // colour.
  if (IsBossOwnByMe(acctID)) return "[20620B]";
  if (isBossFromFd(acctID)) return "[20620A]";
  return GuildCommon::isAcctIDInMyGuild(acctID) ? "[20620]" : "[20620C]";
}

int64_t StrongEnemyCommon::accuracy() {
  constexpr int32_t usual = 10000;
  const int32_t told = DataManager::instance()->getGvarIntDef("StrongEnemyAccuracy", usual);
  // A setting below 1 is replaced by the usual value, so the result is at least 1.
  return told < 1 ? usual : told;
}
