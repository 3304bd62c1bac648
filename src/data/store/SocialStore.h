// What the social screens show: friends, mail, guilds with their members and chat, and short-lived copies of
// other players' profiles and robots. Those expire, so that a screen that finds none asks the server again.
#pragma once

#include "data/store/AccountStore.h"
#include "data/store/Live.h"
#include "engine/core/OrderedMap.h"

#include <vector>

struct ChatMsg;
struct FriendDataSync;
struct FriendDetails;
struct FriendLeaderRobotSync;
struct FriendRecord;
struct GuildData;
struct GuildDataSync;
struct GuildMemberData;
struct HelperRobot;
struct MailBox;
struct MailDataSync;
template <class VK, class VT>
class CachedList;
template <class, class>
struct Pair;

// A line of a chat channel; its key says whether it has been read.
using ChatLines = Live<std::vector<Pair<bool, Ptr<ChatMsg>>>>;

class SocialStore : public virtual AccountStore {
 public:
  // A relation is known by the other player, whichever of the two began it.
  Rows<FriendRecord> GetFriendList() const { return _FriendRecordList; }
  void UpdateFriendDataSync(Ptr<FriendDataSync> fs);
  static inline Event<> FriendUdatedEvent;  // not before an account is loaded

  using FriendDetailsCache = CachedList<int64_t, Ptr<FriendDetails>>;
  Live<FriendDetailsCache> GetCachedFriendDetailsList() const { return _CachedFriendDetailsList; }
  void UpdateFriendDetailsList(Ptr<FriendDataSync> fs);
  void RemoveExpiredFriendDetailsList();
  static inline Event<> FriendDetailUpdatedEvent;

  Rows<MailBox> GetMailList() const { return _MailList; }
  void UpdateMailBoxDataSync(Ptr<MailDataSync> fs);
  static inline Event<> MailUdatedEvent;

  // Guilds and their member lists. A general push (AddGuild) adds to the members of a guild; any other one is
  // the answer to a request for them all and replaces them, unless a newer list is held.
  Rows<GuildData> GetGuildData() const { return _GuildList; }
  using GuildMemberMap = engine::OrderedMap<int64_t, Versioned<GuildMemberData>>;
  Live<GuildMemberMap> GetGuildMemberMap() const { return _GuildMemberMap; }
  void UpdateGuildDataSync(int32_t requestType, Ptr<GuildDataSync> fs);
  static inline Event<> GuildListUdatedEvent;
  static inline Event<bool> GuildMemberListUdatedEvent;  // right after it; true for a general push

  ChatLines GetGuildChatMsgList() const { return _GuildMsgList; }
  void UpdateGuildMsgDataSync(Ptr<GuildDataSync> fs);
  void ResetGuildMsgData();
  static inline Event<> GuildMsgUdatedEvent;  // not for a push without messages

  using GuildDetailsCache = CachedList<int64_t, Ptr<HelperRobot>>;  // members' leading robots
  Live<GuildDetailsCache> GetCachedGuildDetailsList() const { return _CachedGuildDetailsList; }
  void UpdateGuildDetailsList(Ptr<FriendLeaderRobotSync> fs);
  void RemoveExpiredGuildDetailsList();
  static inline Event<> GuildDetailUpdatedEvent;

 protected:
  SocialStore();

 private:
  Rows<FriendRecord> _FriendRecordList;
  Live<FriendDetailsCache> _CachedFriendDetailsList;
  Rows<MailBox> _MailList;
  Rows<GuildData> _GuildList;
  Live<GuildMemberMap> _GuildMemberMap;
  ChatLines _GuildMsgList;
  Live<GuildDetailsCache> _CachedGuildDetailsList;
};
