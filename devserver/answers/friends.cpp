// Friends among the players, and what they ask of each other.
#include "devserver/friends.h"

#include "devserver/Guilds.h"
#include "devserver/Server.h"
#include "devserver/rewards.h"
#include "engine/text/numbers.h"
#include "rules/AchievementCommon.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "wire/player/session.h"

#include <algorithm>

namespace devserver {
namespace {

using Friends = FriendRelatedStaticFunc;
using Asked = Friends::FriendRequestResult;
using Accepted = Friends::FriendAcceptResult;
using Refused = Friends::FriendRejectInvitationResult;
using Removed = Friends::FriendRemoveResult;

constexpr size_t mostRequests = 30;  // that may wait for one player's answer

// What players tell each other is the id of their account.
int64_t idFrom(const std::string& friendID) { return engine::toNumber<int64_t>(friendID).value_or(0); }

bool hasTooManyRequests(const Server& server, int64_t id) {
  const Ptr<Player> player = server.accounts.find(id);
  // Somebody without an account here has no list that could be full.
  if (!player) return false;
  const auto waiting = std::ranges::count_if(player->friends, [id](const Ptr<FriendRecord>& record) {
    // Counts what others have asked him. Requests that he sent himself have another target and
    // take no room.
    return record->relationType == Friends::Invited && record->target_id == id;
  });
  return static_cast<size_t>(waiting) >= mostRequests;
}

// Checks from the cheapest to the last reason and enters a request when none applies. The full
// lists are looked at on both sides, so that nobody asks for a friendship that could not be
// accepted now.
Asked ask(Server& server, Player& player, int64_t target) {
  if (target == player.id()) return Asked::Self_MakeFriend;
  if (!server.anybody(target)) throw Refusal{1, "This player is gone."};
  // There is one relation for a pair, whoever began it, so any known one ends the matter here. An
  // open request is told apart by its owner: his own means that he has asked already, the other's
  // that he should answer.
  if (const auto known = relation(player, target))
    return known->relationType == Friends::Friend ? Asked::Already_Friend
           : known->ownerID == player.id()        ? Asked::Target_Already_Invited
                                                  : Asked::Player_Already_Being_Invited;
  if (isFull(server, player.id())) return Asked::Player_FriendFull;
  if (isFull(server, target)) return Asked::Target_FriendFull;
  if (hasTooManyRequests(server, target)) return Asked::Target_InvitedFull;
  const FriendRecord request{
      .UID = player.newUID(), .ownerID = player.id(), .target_id = target, .relationType = Friends::Invited};
  relate(server, request);
  awaitAnswer(server, request);
  return Asked::Success_Invited;
}

// What somebody else has asked this player; null when he has not.
Ptr<FriendRecord> requestOf(const Player& player, int64_t other) {
  const auto record = relation(player, other);
  // The owner is the one who asked. Without that test a player could accept the request he sent
  // himself.
  return record && record->relationType == Friends::Invited && record->ownerID == other ? record : nullptr;
}

Accepted accept(Server& server, const Player& player, int64_t other) {
  const auto request = requestOf(player, other);
  if (!request) return Accepted::No_Invitation;
  // Asked again although ask has done so: either list may have filled up while the request was
  // waiting.
  if (isFull(server, player.id())) return Accepted::Player_FriendFull;
  if (isFull(server, other)) return Accepted::Invitor_FriendFull;
  // A changed copy of the request goes to relate; it keeps the UID and who asked whom.
  FriendRecord friendship = *request;
  friendship.relationType = Friends::Friend;
  relate(server, friendship);
  return Accepted::Success_Accept;
}

Refused refuse(Server& server, const Player& player, int64_t other) {
  if (!requestOf(player, other)) return Refused::No_Such_Invitation;
  part(server, player.id(), other);
  return Refused::Success_Reject;
}

Removed remove(Server& server, const Player& player, int64_t other) {
  const auto record = relation(player, other);
  // An open request is no friendship and is not removed this way; refuse is there for that.
  if (!record || record->relationType != Friends::Friend) return Removed::No_Such_Friend;
  part(server, player.id(), other);
  return Removed::Success_Remove;
}

// Friends first, then strangers who are about as far as he is.
void offerHelpers(Session& session, const Player& player) {
  constexpr size_t strangers = 5, most = 20;
  const Server& server = session.server;
  FriendLeaderRobotSync offer;
  List<HelperRobot>& robots = offer.fdLeaderRobotList;
  // Leaves out owners without a leader robot, so the offer may be shorter than its limits.
  const auto add = [&](const Player& owner) {
    if (const auto robot = leaderOf(owner)) robots.push_back(robot);
  };
  // The limit of 20 holds for friends. Strangers come on top, so up to 25 may be offered.
  for (const int64_t id : friendsOf(player))
    if (const auto owner = server.anybody(id); owner && robots.size() < most) add(*owner);
  List<Player> others = server.world.people();
  // Anyone with a relation goes, so those with an open request are not offered as strangers
  // either.
  erase_if(others, [&](const Ptr<Player>& person) { return relation(player, person->id()) != nullptr; });
  // At level 20, levels 18 and 22 are equally far, and the stable sort leaves them in their order.
  std::ranges::stable_sort(others, {}, [&](const Ptr<Player>& person) {
    return std::abs(person->account->LV - player.account->LV);
  });
  // A stranger without a leader robot uses up one of the five places.
  for (size_t i = 0; i < std::min(strangers, others.size()); ++i) add(*others[i]);
  session.send(offer, "CB_SyncHelperLeaderRobotList");
}

Ptr<FriendDetails> describe(Server& server, const Player& player) {
  const AccountData& account = *player.account;
  const Ptr<Guild> guild = guildOf(server, account.UID);
  // Having a guild is not enough: the status must be that of a member, or the guild's name stays
  // empty.
  const bool isMember = guild && personIn(*guild, account.UID)->status == GuildProtocol::ENUM_MEMBER;
  const auto leader = leaderOf(player);
  // The people look in every few hours, each at a time of his own.
  const int64_t now = server.utcNow().toUnixSeconds(), seen = now - (now + account.UID * 997) % 20000;
  return make<FriendDetails>({.acctUID = account.UID,
                              .pilotID = leader ? leader->pilot->pilotID : 0,
                              .pilotLV = leader ? leader->pilot->LV : 0,
                              .acctNickname = account.nickName,
                              .acctLV = account.LV,
                              .acctRenown = account.Renown,
                              .UpdateTime = account.lastLoginTime ? account.lastLoginTime : seen,
                              .warrating = static_cast<int32_t>(account.WarRatings),
                              .guildName = isMember ? guild->data->guildName : Text()});
}

// Serves both the list of friends and the search. Unknown ids are left out, so a search without a
// hit gets an empty list.
void sendDetails(Session& session, const std::vector<int64_t>& ids) {
  constexpr size_t most = 100;
  FriendDataSync reply;
  for (const int64_t id : ids)
    if (const auto player = session.server.anybody(id); player && reply.fdDetailsList.size() < most)
      reply.fdDetailsList.push_back(describe(session.server, *player));
  session.send(reply, "CB_AddFriendDetails");
}

void act(Session& session, Player& player, const RequestFriendAction& request) {
  const int64_t other = request.targetFriendAcctID;
  // The name tells the client which action is being answered, as the same kind of message goes out
  // for several.
  const auto reply = [&](auto result, const char* name) {
    session.send(FriendDataSync{.result = static_cast<int32_t>(result)}, name);
  };
  switch (request.action) {
    case Friends::FriendSendRequest:
      return reply(ask(session.server, player, other), "CB_FriendSendRequest");
    case Friends::FriendAcceptRequest:
      return reply(accept(session.server, player, other), "CB_FriendAcceptRequest");
    case Friends::FriendRefuseRequest:
      return reply(refuse(session.server, player, other), "CB_FriendRefuseRequest");
    case Friends::FriendRemove:
      return reply(remove(session.server, player, other), "CB_FriendRemove");
    case Friends::RequestFriendReinforcement:
      return offerHelpers(session, player);
    case Friends::FriendDetailsRequest:
      return sendDetails(session, request.friendDetailsList);
    case Friends::FriendSearch:
      // The id comes as text that a player typed; idFrom makes 0 of what is no number.
      return sendDetails(session, {idFrom(request.friendID)});
    default:
      return;
  }
}

// --- invitations ---

void enterInviter(Session& session, Player& player, const RequestInputInviteCode& request) {
  constexpr int32_t wrongCode = 1;
  const int64_t inviter = idFrom(request.friendID);
  // Told once, it can neither be changed nor counted again.
  if (!player.account->inviterFriendID.empty()) throw Refusal{wrongCode, "You have told who invited you."};
  // Looks among the accounts and not with anybody(), which ask uses: an inviter must have an
  // account here.
  if (inviter == player.id() || !session.server.accounts.find(inviter))
    throw Refusal{wrongCode, "Nobody who could have invited you has this code."};
  player.account->inviterFriendID = request.friendID;
  count(session, player, AchievementCommon::InviteInputCount);
  session.sendAccount();
}

void noteShare(Session& session, Player& player, const RequestShareInc& request) {
  // Type 0 is a share; every other value counts as a review.
  count(session, player, request.type == 0 ? AchievementCommon::ShareCount : AchievementCommon::AddReview);
}

}  // namespace

Answers friendAnswers() { return {once(on(act)), once(on(enterInviter)), on(noteShare)}; }

}  // namespace devserver
