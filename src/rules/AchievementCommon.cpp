/*
 * Answers questions about missions for the player whose rows lie in the store. A question about
 * one mission goes to an Achiever made by thePlayer(), or straight to Achiever::target when only
 * the goal is asked; the list functions walk the mission table with conditions made of those same
 * questions. What Achiever has no case for comes back here through ofArenaAndGuild. No answer is
 * cached, so each one follows the store as it is at the call.
 */
#include "rules/AchievementCommon.h"

#include "data/store/DataManager.h"
#include "rules/Achiever.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/GuildCommon.h"
#include "wire/master/stories.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"
#include "wire/player/items.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include <algorithm>

namespace {

Ref<DataManager> store() { return DataManager::instance(); }

// Whoever has only applied or is invited belongs to no guild yet.
int32_t guildLevel() {
  // One above what getBuildingLvByID returns: a 0 there counts as 1, which leaves 0 for a player
  // without a guild.
  return GuildCommon::IsInGuild()
             ? GuildCommon::getBuildingLvByID(GuildCommon::getMyGuild(), GuildCommon::GUILD_MAIN_BUILD_ID) + 1
             : 0;
}

int32_t guildMembers() {
  // Membership is settled first, because the next line goes through getMyGuildStatus() for the
  // guild's id.
  if (!GuildCommon::IsInGuild()) return 0;
  const auto members = GuildCommon::getGuildMemberListByID(GuildCommon::getMyGuildStatus()->guildUID);
  return static_cast<int32_t>(
      std::ranges::count(members, GuildCommon::ENUM_MEMBER, [](const auto& row) { return row->status; }));
}

// Called by Achiever for conditions outside its own switch. A condition unknown here too gives
// Achiever::unknown, which never counts as finished; missing limits give rank 0, which is a real
// value and meets a target of 0.
int32_t ofArenaAndGuild(int32_t condition) {
  if (condition == AchievementCommon::GuildBuildingLV) return guildLevel();
  if (condition == AchievementCommon::GuildMemberCount) return guildMembers();
  if (condition != AchievementCommon::PVPLevel) return Achiever::unknown;
  const auto limits = store()->accountCalcAttri();
  return limits ? limits->PvpRank : 0;
}

// Nobody who has only been asked.
size_t friends() {
  return static_cast<size_t>(std::ranges::count(store()->GetFriendList(), FriendRelatedStaticFunc::Friend,
                                                [](const auto& record) { return record->relationType; }));
}

// The spans own nothing, so the result is meant for one question and not for keeping. The time is
// read once, so that both ends of a date range are compared with the same instant.
Achiever thePlayer() {
  const auto all = []<class Row>(const Rows<Row>& rows) {
    return std::span<const Ptr<Row>>(rows.begin(), rows.end());
  };
  return {.collection = all(store()->GetCollectionList()),
          .records = all(store()->GetMissionRecordList()),
          .quests = all(store()->GetQuestHistoryList()),
          .account = store()->accountData(),
          .friends = friends(),
          .now = ServerClock::utcNow(),
          .others = &ofArenaAndGuild};
}

template <class Condition>
List<MissionDS> missionsWhere(Condition condition) {
  List<MissionDS> missions;
  for (const auto& mission : store()->GetMissionDSList())
    if (condition(*mission)) missions.push_back(mission);
  return missions;
}

}  // namespace

bool AchievementCommon::isMissionGot(const MissionDS& dsData) { return thePlayer().hasClaimed(dsData.ID); }
bool AchievementCommon::isMissionVaildToShow(const MissionDS& dsData) { return thePlayer().sees(dsData); }
int32_t AchievementCommon::MissionMaxValue(const MissionDS& dsData) { return Achiever::target(dsData); }
int32_t AchievementCommon::MissionNowValue(const MissionDS& dsData) { return thePlayer().value(dsData); }
bool AchievementCommon::isThisMissionFinish(const MissionDS& dsData) {
  return thePlayer().hasFinished(dsData);
}

List<MissionDS> AchievementCommon::getFinishMission() {
  // Until DataPatched() holds, nothing is offered for claiming and the table is not walked.
  if (!store()->DataPatched()) return {};
  return missionsWhere([](const MissionDS& mission) {
    // Each of these calls makes its own Achiever, so a mission that fails an early test spares the
    // later ones.
    return isMissionVaildToShow(mission) && !isMissionGot(mission) && isThisMissionFinish(mission);
  });
}

List<MissionDS> AchievementCommon::getVaildMission(int32_t type) {
  // Claimed missions are listed without asking whether they are still shown, so one with dates
  // stays here after its end.
  if (type < 1) return missionsWhere(isMissionGot);
  return missionsWhere([=](const MissionDS& mission) {
    return mission.Type == type && isMissionVaildToShow(mission) && !isMissionGot(mission);
  });
}

List<MissionDS> AchievementCommon::getMissionByCondType(MissionConditionType mct) {
  // Claimed missions stay in, unlike in getVaildMission.
  return missionsWhere(
      [=](const MissionDS& mission) { return mission.CondType == mct && isMissionVaildToShow(mission); });
}

List<MissionDS> AchievementCommon::getDayLoginMission(int32_t number) {
  List<MissionDS> missions;
  // CondValue is the day: 7 picks missions done once whose CondValue is 7, and leaves out login
  // missions of another type.
  for (const auto& mission : getMissionByCondType(LoginCount))
    if (mission->CondValue == number && mission->Type == Once) missions.push_back(mission);
  std::stable_sort(missions.begin(), missions.end(),
                   [](const auto& a, const auto& b) { return a->ID < b->ID; });
  return missions;
}
