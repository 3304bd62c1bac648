// The arena: where everybody stands there, and what its days bring.
#pragma once

#include "devserver/Player.h"
#include "wire/battle/arena.h"
#include "wire/battle/rankings.h"

namespace devserver {

class Server;
class Session;

// Lets a player who has none yet defend himself with so many units of his first team.
void defend(Player& player, int32_t units = 4);

int32_t gradeOf(const Player& player);  // by the renown that he has gained

std::vector<int64_t>& ladderOf(Server& server);        // the ids of all who take part, the best one first
void joinArena(Server& server, int64_t player);        // whoever is new comes last
int32_t rankOf(const Server& server, int64_t player);  // from 1; 0 for nobody
// As rankings show him; null for one who has nobody to defend him.
Ptr<PvpRankInfo> describe(const Server& server, int64_t player);

void sendRank(Server& server, int64_t player);           // if he is there
void sendArena(Session& session, const Player& player);  // all that he has there, with his assets

void watchArena(Server& server);  // pays prizes when a new day has begun

}  // namespace devserver
