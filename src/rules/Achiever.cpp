/*
 * Judges a player's progress by the rows handed in. value() first looks for a record of the
 * server; without one it falls back to counted(), which tallies the player's own rows or asks
 * `others`. hasFinished() compares that with target(), while sees() decides on its own whether a
 * mission is shown. Negative values are answers, not amounts, and never count as finished.
 */
#include "rules/Achiever.h"

#include "data/store/ServerClock.h"
#include "rules/AchievementCommon.h"
#include "wire/master/stories.h"
#include "wire/player/account.h"
#include "wire/player/items.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include <algorithm>

namespace {
// Values of Collection::Type. claimedReward lies in the gap before Item, since claimed rewards
// share the list with the collected things and differ by type alone.
enum CollectionType : int32_t { RobotPart = 1, Pilot, Weapon, Item = 6 };
}

bool Achiever::hasClaimed(int32_t mission) const {
  return std::ranges::any_of(collection, [=](const Ptr<Collection>& entry) {
    return entry->Type == claimedReward && entry->ID == mission;
  });
}

bool Achiever::sees(const MissionDS& mission) const {
  if (mission.Type == AchievementCommon::None) return false;
  // Both ends belong to the range. Other types are shown whatever their times say.
  if (mission.Type == AchievementCommon::DateWithin &&
      (ServerClock::instant(mission.TimeStart) > now || ServerClock::instant(mission.TimeEnd) < now))
    return false;
  // A key mission must have been claimed; having finished it is not enough. 0 means there is none.
  if (mission.KeyMission != 0 && !hasClaimed(mission.KeyMission)) return false;
  // A record shared by a kind, with missionID 0, does not make such a mission visible.
  return mission.AccountTimeType == 0 || std::ranges::any_of(records, [&](const Ptr<MissionRecord>& record) {
           return record->missionID == mission.ID;
         });
}

int32_t Achiever::target(const MissionDS& mission) {
  // For a quest, CondValue is an id and not an amount: a mission for quest 305 has the target 1,
  // not 305.
  const bool isOneThing = mission.CondType == AchievementCommon::QuestSpecID ||
                          mission.CondType == AchievementCommon::ExpeditiondSpec_ID;
  return isOneThing ? 1 : mission.CondValue;
}

// What the server has counted wins. One record counts for all missions of its kind that are done once.
int32_t Achiever::value(const MissionDS& mission) const {
  const auto record = std::ranges::find_if(records, [&](const Ptr<MissionRecord>& row) {
    // A row with missionID 0 and count 12 gives 12 to a mission of its kind done once; a daily one
    // does not match it.
    const bool isShared =
        row->missionID == 0 && row->condType == mission.CondType && mission.Type == AchievementCommon::Once;
    return row->missionID == mission.ID || isShared;
  });
  if (record == records.end()) return counted(mission);
  // An expiredTime of 0 never runs out. A record that is over gives `outdated` and does not fall
  // back to counted().
  const bool isOver = (*record)->expiredTime != 0 && ServerClock::instant((*record)->expiredTime) < now;
  return isOver ? outdated : (*record)->count;
}

bool Achiever::hasFinished(const MissionDS& mission) const {
  const int32_t reached = value(mission);
  // The first test matters for a target below 0, which `unknown` could otherwise reach.
  return reached >= 0 && reached >= target(mission);
}

int32_t Achiever::collected(int32_t type) const {
  return static_cast<int32_t>(
      std::ranges::count_if(collection, [=](const Ptr<Collection>& entry) { return entry->Type == type; }));
}

int32_t Achiever::counted(const MissionDS& mission) const {
  switch (mission.CondType) {
    case AchievementCommon::RobotPartCollections:
      return collected(RobotPart);
    case AchievementCommon::PilotCollections:
      return collected(Pilot);
    case AchievementCommon::WeaponCollections:
      return collected(Weapon);
    case AchievementCommon::ItemCollections:
      return collected(Item);
    case AchievementCommon::QuestSpecID:
      return static_cast<int32_t>(std::ranges::count_if(
          quests, [&](const Ptr<QuestHistory>& quest) { return quest->questID == mission.CondValue; }));
    case AchievementCommon::AccountLV:
      return account ? account->LV : unknown;
    case AchievementCommon::AccountWarRating:
      return account ? static_cast<int32_t>(account->WarRatings) : unknown;
    case AchievementCommon::FriendCount:
      return static_cast<int32_t>(friends);
    default:
      // Calling an empty std::function would throw, so a caller that sets no `others` gets
      // `unknown`.
      return others ? others(mission.CondType) : unknown;
  }
}
