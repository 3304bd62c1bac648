// The rankings of the nations' war and of raids, for players and for guilds, and what their ranks earn.
#pragma once

#include "devserver/Player.h"
#include "wire/battle/rankings.h"

namespace devserver {

class Server;

// What a player has gained in the war this week, and his guild with him.
PointList pointsOf(Server& server, int64_t account);

// Sends a rank's prize by mail. An event is a NationWarCommon::EventRewardType; a rank earns what those
// behind it do, too.
void payRank(Server& server, Player& player, int32_t event, int32_t rank, const Text& title);

// At the end of a week of the war, for players and guilds of both nations; then all begin anew. At the end of
// a month, too.
void payRanks(Server& server, bool isMonth);

void payRaidRanks(Server& server);  // at the end of a round of raids

}  // namespace devserver
