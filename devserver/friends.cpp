/*
 * Keeps the friend lists of players in step with each other and counts the points that lent robots
 * earn. A relation is one row with an owner and a target; relate() and part() change it for both
 * sides and tell whoever is playing, so other code hands relate() a changed copy and does not edit
 * a stored row. The world's people answer and ask through timers, which look players and relations
 * up anew when they fire. Loans add up in a player's report until reportLoans() sends and clears
 * it.
 */
#include "devserver/friends.h"

#include "devserver/Server.h"
#include "devserver/refill.h"
#include "rules/FriendRelatedStaticFunc.h"
#include "rules/levelGains.h"
#include "wire/battle/raids.h"

#include <algorithm>

namespace devserver {

using Friends = FriendRelatedStaticFunc;
using engine::TimeSpan;

namespace {

// Both sides keep the same owner and target, so who the other one is depends on who asks.
int64_t otherThan(const FriendRecord& record, int64_t one) {
  return record.ownerID == one ? record.target_id : record.ownerID;
}

// The world's people are known to the server but have no account.
bool isPerson(const Server& server, int64_t id) { return !server.accounts.find(id) && server.anybody(id); }

// A loan raises the count even when it brings no points, as a friend's second one on the same day
// does.
void lend(Player& owner, bool toFriend, int32_t points) {
  if (!owner.loans) owner.loans = make<HelpingFriendGainReport>();
  ++(toFriend ? owner.loans->helpingFriendCount : owner.loans->helpingStrangerCount);
  owner.loans->totalFriendsPointGain += points;
  owner.account->friendPoint += points;
}

// Each newcomer is asked once, whatever he answers.
void greetNewcomer(Server& server, const Player& newcomer) {
  constexpr int64_t quartermaster = 503;
  const TimeSpan untilRequest(0, 0, 20);
  if (server.isQuiet || newcomer.isKnown) return;
  server.after(untilRequest, [&server, id = newcomer.id()] {
    const Ptr<Player> player = server.accounts.find(id);
    // The mark is set here and not when the timer starts, so after two logins within twenty
    // seconds the second timer finds it set and stops. Whoever has a relation to the quartermaster
    // already is marked as well, but gets no request.
    if (!player || std::exchange(player->isKnown, true) || relation(*player, quartermaster)) return;
    relate(server, {.UID = player->newUID(),
                    .ownerID = quartermaster,
                    .target_id = id,
                    .relationType = Friends::Invited});
  });
}

}  // namespace

Ptr<FriendRecord> relation(const Player& player, int64_t other) {
  for (const Ptr<FriendRecord>& record : player.friends)
    if (otherThan(*record, player.id()) == other) return record;
  return {};
}

std::vector<int64_t> friendsOf(const Player& player) {
  std::vector<int64_t> ids;
  for (const Ptr<FriendRecord>& record : player.friends)
    if (record->relationType == Friends::Friend) ids.push_back(otherThan(*record, player.id()));
  return ids;
}

// Open requests do not count towards the limit, since friendsOf() leaves them out.
bool isFull(const Server& server, int64_t id) {
  const Ptr<Player> player = server.accounts.find(id);
  return player && friendsOf(*player).size() >= static_cast<size_t>(Common::friendsAt(player->account->LV));
}

void relate(Server& server, const FriendRecord& record) {
  for (const int64_t id : {record.ownerID, record.target_id}) {
    const Ptr<Player> player = server.accounts.find(id);
    if (!player) continue;
    // This search decides whether the client hears of a new row or a changed one. A known row is
    // overwritten in place, so relate() never adds a second one for the same pair.
    Ptr<FriendRecord> known = relation(*player, otherThan(record, id));
    const char* news = known ? "CB_ChangFriendRecord" : "CB_AddFriendRecord";
    if (!known) known = player->friends.emplace_back(make<FriendRecord>());
    *known = record;
    // Otherwise showFriends() would name the same player as a friend and as one who has left.
    std::erase(player->formerFriends, otherThan(record, id));
    server.sendTo(id, FriendDataSync{.friendList = {known}}, news);
  }
  server.accounts.touch();
}

void part(Server& server, int64_t one, int64_t other) {
  for (const auto& [id, former] : {std::pair{one, other}, {other, one}}) {
    const Ptr<Player> player = server.accounts.find(id);
    if (!player) continue;
    erase_if(player->friends, [&, former = former](const Ptr<FriendRecord>& record) {
      return otherThan(*record, player->id()) == former;
    });
    player->formerFriends.push_back(former);
    server.sendTo(id, FriendDataSync{.delFriendList = {former}}, "CB_RemoveFriendRecord");
  }
  server.accounts.touch();
}

void awaitAnswer(Server& server, const FriendRecord& request) {
  const TimeSpan untilAnswer(0, 0, 5);
  if (server.isQuiet || request.relationType != Friends::Invited || !isPerson(server, request.target_id))
    return;
  server.after(untilAnswer, [&server, asker = request.ownerID, person = request.target_id] {
    const Ptr<Player> player = server.accounts.find(asker);
    const auto record = player ? relation(*player, person) : nullptr;
    // Within the five seconds the request may have been withdrawn or the asker's list may have
    // filled up. With a full list the request stays open, and bringFriends() tries again at the
    // next login.
    if (!record || record->relationType != Friends::Invited || isFull(server, asker)) return;
    FriendRecord accepted = *record;
    accepted.relationType = Friends::Friend;
    relate(server, accepted);
  });
}

// His client may have missed who has left him.
void showFriends(Session& session) {
  const Player& player = session.player();
  session.send(FriendDataSync{.friendList = player.friends, .delFriendList = player.formerFriends},
               "CB_AddFriendRecord");
}

// The server may have been restarted before somebody answered.
void bringFriends(Session& session) {
  showFriends(session);
  Player& player = session.changePlayer();
  for (const Ptr<FriendRecord>& record : player.friends)
    if (record->ownerID == player.id()) awaitAnswer(session.server, *record);
  greetNewcomer(session.server, player);
}

void thank(Server& server, Player& borrower, int64_t lender) {
  constexpr int32_t fromFriend = 10, fromStranger = 5;
  if (lender == borrower.id() || !server.anybody(lender)) return;
  const Ptr<FriendRecord> record = relation(borrower, lender);
  const bool isFriend = record && record->relationType == Friends::Friend;
  int32_t points = fromStranger;
  if (isFriend) {
    // A copy, because both sides need the new time and relate() writes it to each.
    FriendRecord lent = *record;
    // Each side has a time of its own, so two friends can both earn from each other on one day.
    int64_t& last = lent.ownerID == lender ? lent.ownerRobotLastLendTime : lent.targetRobotLastLendTime;
    // Read before the next line overwrites it: the first loan of a day brings 10 points, a second
    // one 0.
    points = isToday(server, last) ? 0 : fromFriend;
    last = server.utcNow().toUnixSeconds();
    relate(server, lent);
  }
  borrower.account->friendPoint += points;
  if (const Ptr<Player> owner = server.accounts.find(lender)) lend(*owner, isFriend, points);
  if (const auto session = server.sessionOf(lender)) {
    session->sendAccount();
    reportLoans(*session);
  }
}

void lendWhileAway(Server& server, Player& player) {
  constexpr int32_t most = 8, points = 5;
  const TimeSpan untilNext(3, 0, 0);
  // Stamped before the return below, so time away that ends with a login at a quiet server is not
  // made up for later. A stamp of 0 means there is no earlier login to count from.
  const int64_t seen = std::exchange(player.account->lastLoginTime, server.utcNow().toUnixSeconds());
  if (server.isQuiet || seen == 0) return;
  const TimeSpan away = server.utcNow() - engine::DateTime::fromUnixSeconds(seen);
  // Ten hours away make 3.33 loans, of which 3 count; from 24 hours on it stays at 8. A clock that
  // was set back gives 0.
  const double loans = std::clamp(away.totalSeconds() / untilNext.totalSeconds(), 0.0, double{most});
  const auto friends = static_cast<int32_t>(friendsOf(player).size());
  // With 2 friends and 3 loans, the first two count as help for friends and the third as help for
  // a stranger.
  for (int32_t i = 0; i < static_cast<int32_t>(loans); ++i) lend(player, i < friends, points);
}

// Taking the report out of the player means that no loan is reported twice; without new loans
// nothing is sent.
void reportLoans(Session& session) {
  if (const auto loans = std::exchange(session.changePlayer().loans, nullptr)) session.send(*loans);
}

}  // namespace devserver
