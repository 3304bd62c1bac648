// Friends among the players, and what they ask of each other.
#include "devserver/Server.h"
#include "rules/levelGains.h"

namespace devserver {
namespace {

enum Action : int32_t { sendRequest = 1, askForHelpers = 5 };
enum Relation : int32_t { invited = 1, friends = 2 };
enum Result : int32_t {
  sent,
  ownListFull,
  otherListFull,
  tooManyRequests,
  alreadyFriends,
  asked,
  wasAsked,
  self
};

Ptr<FriendRecord> relation(const Player& player, int64_t other) {
  for (const Ptr<FriendRecord>& record : player.friends)
    if (record->ownerID == other || record->target_id == other) return record;
  return {};
}

bool isFull(const Player& player) {
  const auto count = std::ranges::count_if(
      player.friends, [](const Ptr<FriendRecord>& record) { return record->relationType == friends; });
  return count >= Common::friendsAt(player.account->LV);
}

// Those who are no players of this server are nobody's burden: they accept at once.
Result invite(Session& session, Player& player, int64_t target) {
  if (target == player.id()) return self;
  if (const auto known = relation(player, target))
    return known->relationType == friends ? alreadyFriends : known->ownerID == player.id() ? asked : wasAsked;
  if (isFull(player)) return ownListFull;
  const Ptr<Player> other = session.server.accounts.find(target);
  if (other && isFull(*other)) return otherListFull;
  const auto record =
      player.friends.emplace_back(make<FriendRecord>({.UID = player.newUID(),
                                                      .ownerID = player.id(),
                                                      .target_id = target,
                                                      .relationType = other ? invited : friends}));
  if (other) other->friends.push_back(record);
  session.send(FriendDataSync{.friendList = {record}}, "CB_AddFriendRecord");
  return sent;
}

void offerHelpers(Session& session) {
  constexpr size_t most = 5;
  FriendLeaderRobotSync offer;
  for (const Ptr<Player>& person : session.server.world.people())
    if (offer.fdLeaderRobotList.size() < most) offer.fdLeaderRobotList.push_back(leaderOf(*person));
  session.send(offer, "CB_SyncHelperLeaderRobotList");
}

void act(Session& session, Player& player, const RequestFriendAction& request) {
  if (request.action == sendRequest)
    session.send(FriendDataSync{.result = invite(session, player, request.targetFriendAcctID)},
                 "CB_FriendSendRequest");
  if (request.action == askForHelpers) offerHelpers(session);
}

}  // namespace

Answers friendAnswers() { return {on(act)}; }

}  // namespace devserver
