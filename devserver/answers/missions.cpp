// Achievements: what is done is paid by a gift in the mail.
#include "devserver/Guilds.h"
#include "devserver/Server.h"
#include "devserver/friends.h"
#include "devserver/rewards.h"
#include "rules/AchievementCommon.h"
#include "rules/Achiever.h"
#include "rules/GuildCommon.h"
#include "wire/master/stories.h"

namespace devserver {
namespace {

using Result = AchievementCommon::ResponseMissionGiftResult;

// Answers those conditions of missions that depend on the player's guild.
int32_t inGuild(Server& server, const Player& player, int32_t condition) {
  const Ptr<Guild> guild = guildOf(server, player.id());
  // An applicant or an invited person has a guild here as well, but counts for nothing until he is
  // a member.
  const bool isMember = guild && personIn(*guild, player.id())->status == GuildProtocol::ENUM_MEMBER;
  // The common code's level is raised by one, so a value of 2 counts as 3, while 0 is left for
  // those without a guild.
  if (condition == AchievementCommon::GuildBuildingLV)
    return isMember ? GuildCommon::getBuildingLvByID(guild->data, GuildCommon::GUILD_MAIN_BUILD_ID) + 1 : 0;
  if (condition == AchievementCommon::GuildMemberCount)
    return isMember ? static_cast<int32_t>(membersOf(*guild).size()) : 0;
  // Tells the Achiever that the condition is not one of a guild either, which differs from a count
  // of 0.
  return Achiever::unknown;
}

Result judge(Server& server, const Player& player, const Ptr<MissionDS>& mission) {
  const Achiever achiever{.collection = player.collection,
                          .records = player.missions,
                          .quests = player.quests,
                          .account = player.account,
                          .friends = friendsOf(player).size(),
                          .now = server.utcNow(),
                          .others = [&](int32_t condition) { return inGuild(server, player, condition); }};
  // An ID that no mission has is answered like an unfinished one. This must come before the
  // mission is looked into.
  if (!mission) return Result::fail_not_enough_count;
  // Asked before the conditions, so a mission that was paid stays "already got" whatever has
  // become of its count.
  if (achiever.hasClaimed(mission->ID)) return Result::already_got;
  return achiever.sees(*mission) && achiever.hasFinished(*mission) ? Result::success
                                                                   : Result::fail_not_enough_count;
}

void claim(Session& session, Player& player, const RequestMissionGift& request) {
  const auto mission = row(session.server.world.tables().missionList, &MissionDS::ID, request.ID);
  const Result result = judge(session.server, player, mission);
  ResponseMissionGift reply{.resultCode = static_cast<int32_t>(result), .MissionID = request.ID};
  // A refusal leaves the reward fields empty. Past this line the mission exists, since judge
  // grants success to no other.
  if (result != Result::success) return session.send(reply);
  reply.RewardType = mission->RewardType;
  reply.RewardID = mission->RewardID;
  reply.RewardValue = mission->RewardValue;
  session.send(reply);
  Changes changes;
  // This entry marks the mission as claimed, so that a second request finds it in the collection.
  // It is made before the gift goes out.
  enter(player, changes, Achiever::claimedReward, mission->ID);
  changes.send(session);
  // The reward is not among the changes above: it lies in the mail until the player takes it.
  sendGift(session, player, mission->Name,
           {make<GiftData>({.giftType = mission->RewardType,
                            .giftIDList = {mission->RewardID},
                            .giftCountList = {mission->RewardValue}})});
}

}  // namespace

Answers missionAnswers() { return {once(on(claim))}; }

}  // namespace devserver
