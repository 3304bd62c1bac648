/*
 * Answers from the stored war data when stages and sessions begin or end, who may choose a nation
 * or book a session, and where an owner ranks. Nothing is kept between calls: each one reads the
 * store or the guild rules afresh, so an answer is good only until those change. Nation 0 stands
 * for none chosen, and the rules about who chooses are built on it.
 */
#include "rules/war/NationWarCommon.h"

#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "rules/GuildCommon.h"
#include "wire/battle/rankings.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/war.h"

#include <algorithm>

using engine::DateTime;
using engine::TimeSpan;

// --- the calendar ---

int64_t NationWarCommon::getNowWarStageListExpiredTime(int32_t stageType) {
  const auto stage = DataManager::instance()->GetWarStageList().first(&WarStage::ID, stageType);
  return stage ? stage->expiredTime : 0;
}

DateTime NationWarCommon::getExpiredTime(int32_t stageType) {
  const auto stage = DataManager::instance()->GetWarStageList().first(&WarStage::ID, stageType);
  return stage ? DataManager::getToTime(stage->expiredTime) : DateTime();
}

// An expired stage drops out by the server's clock, even while the list still holds it. An ignored
// pair must match in both id and status, so {StrongHoldApplyType, 0} hides that stage only while
// its status is 0. When two stages end together, the earlier in the list stays.
Ptr<WarStage> NationWarCommon::getNowEvent(const Ignored& ignored) {
  Ptr<WarStage> next;
  for (const auto& stage : DataManager::instance()->GetWarStageList())
    if (ServerClock::instant(stage->expiredTime) > ServerClock::utcNow() &&
        std::ranges::find(ignored, std::pair(stage->ID, stage->status)) == ignored.end() &&
        (!next || stage->expiredTime < next->expiredTime))
      next = stage;
  return next;
}

size_t NationWarCommon::WarriorStatus2SessionIndex(int32_t warriorType) {
  return warriorType == thirdStrongHoldWarrior ? 2 : warriorType == secondStrongHoldWarrior ? 1 : 0;
}

// The sessions are given in minutes of a day that begins at 00:00 in the servers' time zone, UTC+8. They are
// times of the device's clock, moved like it.
DateTime NationWarCommon::getTime2StrongHoldEvent(int32_t warriorType) {
  const auto store = DataManager::instance();
  if (!store->DataPatched()) return engine::localNow();
  const auto sessions = store->strongholdSessionList();
  if (sessions.empty()) return DataManager::CurrentDateTime();
  // The list must not be empty here, or size() - 1 would wrap around. With two sessions stored, a
  // third-session warrior (index 2) gets index 1.
  const size_t session = std::min(WarriorStatus2SessionIndex(warriorType), sessions.size() - 1);
  constexpr TimeSpan zone(8, 0, 0), day(24, 0, 0);
  const DateTime now = engine::utcNow();
  // At 01:00 UTC it is 09:00 in the zone, whose day began at 16:00 UTC the day before. A session
  // at minute 1200 then starts at 12:00 UTC; from just after that moment on, the next day's is
  // given.
  const DateTime start = (now + zone).date() - zone + TimeSpan(0, (*sessions)[session], 0);
  return engine::toLocal(start < now ? start + day : start) + DataManager::serverTimeOffset();
}

DateTime NationWarCommon::tryGet00Time(std::string_view timeZone, DateTime time, bool& ok) {
  const auto zone = engine::TimeZone::find(timeZone);
  ok = zone.has_value();
  return ok ? zone->toLocal(engine::toUtc(time)) : time;
}

// --- nations ---

int32_t NationWarCommon::getMyCountry() {
  const auto push = DataManager::instance()->warParticipantList();
  return push ? push->country : 0;
}

bool NationWarCommon::NationSelectable() {
  if (GuildCommon::IsInGuild() && !GuildCommon::isOfficer()) return false;
  return getMyCountry() == 0;
}

// Without a nation, NationSelectable fails only for a guild member who is no officer, so this is
// true for him alone.
bool NationWarCommon::isLeftToChairman() { return getMyCountry() == 0 && !NationSelectable(); }

bool NationWarCommon::isAbleToSelectStrongHold() {
  if (GuildCommon::getMyGuildStatus() && !GuildCommon::isOfficer()) return false;
  const int32_t type = getNowSelectWarriorType();
  return type >= none && type <= thirdStrongHoldWarrior &&
         getNowApplicationStatus() != StrongHoldWarApplication::Application_off;
}

// --- rankings ---

int32_t NationWarCommon::getNowRanking(RankingType ranking, int32_t owner, int32_t country) {
  const auto stored = DataManager::instance()->WorldWarRankingData();
  if (!stored) return -1;
  for (const auto& place : stored->personalRanking)
    if (place->country == country && place->rankType == static_cast<int32_t>(ranking) &&
        place->OwnerType == owner)
      return place->Ranking;
  return -1;
}
