/*
 * Works out how far the player is with an achievement and which ones can be shown or claimed.
 * Progress comes from a mission record if one fits, otherwise it is counted from the player's
 * stored data. The lists are made by running a filter over the master list of missions, and a
 * claimed mission is recognised by its entry in the collection list. Nothing is cached here, so an
 * answer follows the store as it is at the time of the call.
 */
#include "rewards/AchievementCommon.h"

#include "data/store/DataManager.h"
#include "rules/GuildCommon.h"
#include "wire/master/stories.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"
#include "wire/player/items.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include <algorithm>

namespace {

enum CollectionType : int32_t { RobotPart = 1, Pilot, Weapon, GPSLocation, MissionReward, Item };
constexpr int32_t mainBuilding = 1;
constexpr int32_t memberStatus = 2;
// Both are negative, so isThisMissionFinish rejects them whatever the target is.
constexpr int32_t unknown = -1, outdated = -2;

Ref<DataManager> store() { return DataManager::instance(); }

bool isClaimed(int32_t mission) {
  return store()->GetCollectionList().first([=](const Collection& entry) {
    return entry.Type == MissionReward && entry.ID == mission;
  }) != nullptr;
}

int32_t collected(int32_t type) {
  const auto all = store()->GetCollectionList();
  return static_cast<int32_t>(
      std::count_if(all.begin(), all.end(), [=](const auto& entry) { return entry->Type == type; }));
}

int32_t winsOf(int32_t quest) {
  const auto history = store()->GetQuestHistoryList();
  return static_cast<int32_t>(
      std::count_if(history.begin(), history.end(), [=](const auto& row) { return row->questID == quest; }));
}

// Whoever has only applied or is invited belongs to no guild yet.
bool isInGuild() {
  const auto own = GuildCommon::getMyGuildStatus();
  return !own || own->status == memberStatus;
}

int32_t guildLevel() {
  const auto guild = isInGuild() ? GuildCommon::getMyGuild() : nullptr;
  if (!guild) return 0;
  // Stored levels start at 0: a main building stored as 4 counts as level 5. A guild without a row
  // for it has level 1, and no guild gives 0.
  for (const auto& [id, level] : GuildCommon::getBuildingLvPair(guild))
    if (id == mainBuilding) return level + 1;
  return 1;
}

int32_t guildMembers() {
  const auto guild = isInGuild() ? GuildCommon::getMyGuild() : nullptr;
  const auto members = store()->GetGuildMemberMap();
  const auto* own = guild ? members->find(guild->UID) : nullptr;
  if (!own) return 0;
  return static_cast<int32_t>(std::count_if(own->rows.begin(), own->rows.end(),
                                            [](const auto& row) { return row->status == memberStatus; }));
}

int32_t counted(const MissionDS& mission) {
  const auto account = store()->accountData();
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
      return winsOf(mission.CondValue);
    // Without account data the result is unknown rather than 0, which would finish a mission whose
    // target is 0.
    case AchievementCommon::AccountLV:
      return account ? account->LV : unknown;
    case AchievementCommon::PVPLevel: {
      const auto limits = store()->accountCalcAttri();
      return limits ? limits->PvpRank : 0;
    }
    case AchievementCommon::AccountWarRating:
      return account ? static_cast<int32_t>(account->WarRatings) : unknown;
    case AchievementCommon::GuildBuildingLV:
      return guildLevel();
    case AchievementCommon::GuildMemberCount:
      return guildMembers();
    case AchievementCommon::FriendCount:
      return static_cast<int32_t>(store()->GetFriendList().size());
    // Conditions not listed above cannot be counted from the store; such missions advance through
    // a record alone.
    default:
      return unknown;
  }
}

template <class Condition>
List<MissionDS> missionsWhere(Condition condition) {
  List<MissionDS> missions;
  for (const auto& mission : store()->GetMissionDSList())
    if (condition(*mission)) missions.push_back(mission);
  return missions;
}

}  // namespace

bool AchievementCommon::isMissionGot(const MissionDS& dsData) { return isClaimed(dsData.ID); }

bool AchievementCommon::isMissionVaildToShow(const MissionDS& dsData) {
  if (dsData.Type == None) return false;
  if (dsData.Type == DateWithin) {
    // Both ends belong to the window: at exactly TimeEnd the mission is still shown.
    const engine::DateTime now = ServerClock::utcNow();
    if (ServerClock::instant(dsData.TimeStart) > now || ServerClock::instant(dsData.TimeEnd) < now)
      return false;
  }
  // Missions can form a chain: this one stays hidden until the reward of its KeyMission is
  // claimed, and finishing that one is not enough. 0 means that it follows none.
  if (dsData.KeyMission != 0 && !isClaimed(dsData.KeyMission)) return false;
  // With an AccountTimeType other than 0 the mission needs a record under its own ID; a shared
  // record does not count here.
  return dsData.AccountTimeType == 0 ||
         store()->GetMissionRecordList().first(&MissionRecord::missionID, dsData.ID) != nullptr;
}

// With QuestSpecID, CondValue names the quest instead of an amount: a CondValue of 305 asks for
// one history row of quest 305, not for 305 of them.
int32_t AchievementCommon::MissionMaxValue(const MissionDS& dsData) {
  return dsData.CondType == QuestSpecID || dsData.CondType == ExpeditiondSpec_ID ? 1 : dsData.CondValue;
}

int32_t AchievementCommon::MissionNowValue(const MissionDS& dsData) {
  const auto record = store()->GetMissionRecordList().first([&](const MissionRecord& row) {
    // A record with missionID 0 serves the Once missions of its condition together. With a count
    // of 7, a target of 5 is finished and a target of 10 stands at 7.
    const bool isShared = row.missionID == 0 && row.condType == dsData.CondType && dsData.Type == Once;
    return row.missionID == dsData.ID || isShared;
  });
  if (!record) return counted(dsData);
  // An expiredTime of 0 means that the record does not run out. An expired one gives outdated
  // instead of its old count, so the mission cannot be claimed with it.
  const bool isOver =
      record->expiredTime != 0 && ServerClock::instant(record->expiredTime) < ServerClock::utcNow();
  return isOver ? outdated : record->count;
}

bool AchievementCommon::isThisMissionFinish(const MissionDS& dsData) {
  const int32_t value = MissionNowValue(dsData);
  return value >= 0 && value >= MissionMaxValue(dsData);
}

List<MissionDS> AchievementCommon::getFinishMission() {
  if (!store()->DataPatched()) return {};
  return missionsWhere([](const MissionDS& mission) {
    return isMissionVaildToShow(mission) && !isMissionGot(mission) && isThisMissionFinish(mission);
  });
}

List<MissionDS> AchievementCommon::getVaildMission(int32_t type) {
  // Claimed missions are listed without the test for showing, so they stay after their time window
  // has closed.
  if (type < 1) return missionsWhere(isMissionGot);
  return missionsWhere([=](const MissionDS& mission) {
    return mission.Type == type && isMissionVaildToShow(mission) && !isMissionGot(mission);
  });
}

// Unlike getVaildMission, this keeps missions that are already claimed.
List<MissionDS> AchievementCommon::getMissionByCondType(MissionConditionType mct) {
  return missionsWhere(
      [=](const MissionDS& mission) { return mission.CondType == mct && isMissionVaildToShow(mission); });
}

List<MissionDS> AchievementCommon::getDayLoginMission(int32_t number) {
  List<MissionDS> missions;
  for (const auto& mission : getMissionByCondType(LoginCount))
    if (mission->CondValue == number && mission->Type == Once) missions.push_back(mission);
  std::stable_sort(missions.begin(), missions.end(),
                   [](const auto& a, const auto& b) { return a->ID < b->ID; });
  return missions;
}
