/*
 * Keeps the player's friends, guild members, guild chat and cached profiles as pushes come in.
 * Friends depend on the account: before logIn a push of them is dropped. Guild pushes act by their
 * type, a full member list replacing the held one and other news adding to it. Chat lines vanish
 * on a reset or when the own guild is removed.
 */
#include "core/containers/CachedList.h"
#include "core/containers/Pair.h"
#include "tests/data/store/StoreTest.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"

namespace {

enum { AddGuild = 1, RequestAllGuildMember = 2 };  // kinds of news about guilds

using SocialStoreTest = StoreTest;

TEST_F(SocialStoreTest, ARelationIsOneRowWhicheverPlayerOwnsIt) {
  auto relation = [](int64_t uid, int64_t owner, int64_t target) {
    return make<FriendRecord>({.UID = uid, .ownerID = owner, .target_id = target});
  };
  follow(DataManager::FriendUdatedEvent, "friends");
  store->UpdateFriendDataSync(make<FriendDataSync>({.friendList = {relation(1, ownUID, 20)}}));
  EXPECT_TRUE(store->GetFriendList().empty());  // nobody is logged in
  EXPECT_THAT(raised, IsEmpty());

  logIn();
  // Relations 1 and 3 join the same two players, 7 and 20, in opposite directions. 3 therefore
  // ousts 1, and stands at the end behind 2.
  store->UpdateFriendDataSync(make<FriendDataSync>(
      {.friendList = {relation(1, ownUID, 20), relation(2, 30, ownUID), relation(3, 20, ownUID)}}));
  EXPECT_THAT(valuesOf(store->GetFriendList(), &FriendRecord::UID), ElementsAre(2, 3));
  // Deletions name the other player, not the row: 20 removes relation 3.
  store->UpdateFriendDataSync(make<FriendDataSync>({.delFriendList = {20}}));
  EXPECT_THAT(valuesOf(store->GetFriendList(), &FriendRecord::UID), ElementsAre(2));
}

TEST_F(SocialStoreTest, AGuildsFullMemberListReplacesItAndAPushAddsToIt) {
  std::vector<bool> general;
  DataManager::GuildMemberListUdatedEvent.add(this, [&](bool flag) { general.push_back(flag); });
  auto sync = [&](int32_t type, int32_t version, std::vector<int64_t> members,
                  std::vector<int64_t> removed = {}) {
    auto push = make<GuildDataSync>({.version = version, .guildUIDList = removed});
    push->guildInfoList = {make<GuildData>({.UID = 9})};
    for (int64_t member : members)
      push->guildMemberInfoList.push_back(make<GuildMemberData>({.acctID = member, .guildUID = 9}));
    store->UpdateGuildDataSync(type, push);
    // A guild without a group reads as having no members, which is what its removal leaves in the
    // last call.
    auto* group = store->GetGuildMemberMap()->find(9);
    return group ? valuesOf(group->rows, &GuildMemberData::acctID) : std::vector<int64_t>();
  };
  EXPECT_THAT(sync(RequestAllGuildMember, 5, {1, 2}), ElementsAre(1, 2));
  // Version 3 is older than the held 5, so the member list is refused, yet the event is still
  // raised.
  EXPECT_THAT(sync(RequestAllGuildMember, 3, {3}), ElementsAre(1, 2));
  // The older version does not stop an addition. Member 1 is already listed and moves behind 3.
  EXPECT_THAT(sync(AddGuild, 3, {3, 1}), ElementsAre(2, 3, 1));
  EXPECT_THAT(sync(RequestAllGuildMember, 5, {4}), ElementsAre(4));
  EXPECT_THAT(sync(AddGuild, 6, {}, {9}), IsEmpty());
  EXPECT_THAT(general, ElementsAre(false, false, true, false, true));
}

TEST_F(SocialStoreTest, ChatGrowsUnreadUntilItIsReset) {
  follow(DataManager::GuildMsgUdatedEvent, "chat");
  store->UpdateGuildMsgDataSync(make<GuildDataSync>());
  EXPECT_THAT(raised, IsEmpty());
  auto lines = store->GetGuildChatMsgList();
  store->UpdateGuildMsgDataSync(make<GuildDataSync>({.channelMsgList = {make<ChatMsg>({"a", "hello"})}}));
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_FALSE(lines->front().Key);
  EXPECT_EQ(lines->front().Value->msg, "hello");
  store->ResetGuildMsgData();
  EXPECT_TRUE(lines.empty());

  store->UpdateAccountData(make<AccountData>({.UID = ownUID, .GuildID = 5}));
  store->UpdateGuildMsgDataSync(make<GuildDataSync>({.channelMsgList = {make<ChatMsg>({"a", "hello"})}}));
  // Removing guild 4 leaves the line, as the second pass checks first; removing 5, the account's
  // guild, clears the chat.
  for (const int64_t gone : {4, 5}) {  // another guild, and his own
    EXPECT_EQ(lines.size(), 1u);
    store->UpdateGuildDataSync(AddGuild, make<GuildDataSync>({.guildUIDList = {gone}}));
  }
  EXPECT_TRUE(lines.empty());
}

TEST_F(SocialStoreTest, ProfilesAreForgottenAfterThreeMinutes) {
  auto cache = store->GetCachedFriendDetailsList();
  store->UpdateFriendDetailsList(
      make<FriendDataSync>({.fdDetailsList = {make<FriendDetails>({.acctUID = 5})}}));
  // Three minutes exactly still count as fresh; one second more does not.
  clock.advance(engine::TimeSpan(0, 3, 0));
  store->RemoveExpiredFriendDetailsList();
  EXPECT_TRUE(cache->ContainsKey(5));
  clock.advance(engine::TimeSpan(0, 0, 1));
  store->RemoveExpiredFriendDetailsList();
  EXPECT_FALSE(cache->ContainsKey(5));
}

}  // namespace
