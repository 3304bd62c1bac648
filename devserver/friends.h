// Friendships, and the robots that players lend each other. Both sides keep a row of their relation, and
// whoever is playing hears of each change at once.
//
// The world's people answer requests a few seconds later, and one of them asks each newcomer. They do neither
// while `Server::isQuiet`.
#pragma once

#include "devserver/Player.h"

namespace devserver {

class Server;
class Session;

Ptr<FriendRecord> relation(const Player& player, int64_t other);  // null between strangers
std::vector<int64_t> friendsOf(const Player& player);
bool isFull(const Server& server, int64_t id);  // of friends; the world's people have room for everybody

void relate(Server& server, const FriendRecord& record);  // takes the place of what was between the two
void part(Server& server, int64_t one, int64_t other);
void awaitAnswer(Server& server, const FriendRecord& request);  // if one of the people gives it

// Nobody asks for them. A client that has just started takes none before its account: it gets them once more,
// with its assets.
void bringFriends(Session& session);  // with a login
void showFriends(Session& session);

// The leader of another player has fought for this one, and both get friend points for it: among friends once
// a day, from a stranger each time.
void thank(Server& server, Player& borrower, int64_t lender);
void lendWhileAway(Server& server, Player& player);  // the people borrow his leader; he has just come back
void reportLoans(Session& session);

}  // namespace devserver
