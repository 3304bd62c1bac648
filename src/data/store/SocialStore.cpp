/*
 * Takes the server's pushes on friends, mail, guilds and guild chat into the store's lists, and
 * profiles and robots into caches whose entries expire. An update merges first and raises its
 * event afterwards, so listeners read the finished state.
 */
#include "data/store/SocialStore.h"

#include "core/containers/CachedList.h"
#include "core/containers/Pair.h"
#include "data/store/DataCommon.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"
#include "wire/player/mail.h"

#include <algorithm>

SocialStore::SocialStore() = default;

void SocialStore::UpdateFriendDataSync(Ptr<FriendDataSync> fs) {
  // Without an account there is no telling which side of a relation is the other player.
  if (!accountData()) return;
  int64_t own = accountData()->UID;
  // For account 5, a row from 5 to 8 and one from 8 to 5 both get the key 8 and count as the same
  // relation.
  auto otherPlayer = [own](const FriendRecord& row) {
    return row.ownerID != own ? row.ownerID : row.target_id;
  };
  DataCommon::UpdateSomeList(*_FriendRecordList, fs->friendList, fs->delFriendList, otherPlayer);
  FriendUdatedEvent();
}

void SocialStore::UpdateFriendDetailsList(Ptr<FriendDataSync> fs) {
  _CachedFriendDetailsList->UpdateList(fs->fdDetailsList, &FriendDetails::acctUID);
  FriendDetailUpdatedEvent();
}

void SocialStore::RemoveExpiredFriendDetailsList() { _CachedFriendDetailsList->RemoveExpiredCache(); }

void SocialStore::UpdateMailBoxDataSync(Ptr<MailDataSync> fs) {
  DataCommon::UpdateSomeList(*_MailList, fs->newMailList, fs->mailRemoveList, &MailBox::UID);
  MailUdatedEvent();
}

void SocialStore::UpdateGuildDataSync(int32_t requestType, Ptr<GuildDataSync> fs) {
  // What was said in a guild stays there when the player leaves.
  if (accountData() && std::ranges::count(fs->guildUIDList, accountData()->GuildID) > 0) ResetGuildMsgData();
  bool isGeneral = requestType == static_cast<int32_t>(CBHandleGuildDataSync::RequestType::AddGuild);
  // A general push must not drop the members it leaves out, nor be refused for its version.
  int option = isGeneral ? DataCommon::IGNORE_VERSION | DataCommon::NO_DELETE : DataCommon::NORMAL;
  DataCommon::UpdateSomeList(*_GuildList, fs->guildInfoList, fs->guildUIDList, &GuildData::UID);
  DataCommon::UpdateSomeVerionControledDictionary(*_GuildMemberMap, fs->guildMemberInfoList, fs->guildUIDList,
                                                  fs->version, option, &GuildMemberData::acctID,
                                                  &GuildMemberData::guildUID);
  // Both events wait for both merges, so a listener to the guild list already finds the members up
  // to date.
  GuildListUdatedEvent();
  GuildMemberListUdatedEvent(isGeneral);
}

void SocialStore::UpdateGuildMsgDataSync(Ptr<GuildDataSync> fs) {
  if (fs->channelMsgList.empty()) return;
  // New lines start as unread.
  for (const auto& line : fs->channelMsgList) _GuildMsgList->push_back({false, line});
  GuildMsgUdatedEvent();
}

// Empties the shared list in place and raises no event.
void SocialStore::ResetGuildMsgData() { _GuildMsgList->clear(); }

void SocialStore::UpdateGuildDetailsList(Ptr<FriendLeaderRobotSync> fs) {
  // The key is the member's account, not the guild or the robot.
  _CachedGuildDetailsList->UpdateList(fs->fdLeaderRobotList, &HelperRobot::acctID);
  GuildDetailUpdatedEvent();
}

void SocialStore::RemoveExpiredGuildDetailsList() { _CachedGuildDetailsList->RemoveExpiredCache(); }
