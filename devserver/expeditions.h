// Expeditions: teams that are away for a while, and what they bring.
#pragma once

#include "devserver/Player.h"
#include "rules/war/NationWarCommon.h"

#include <map>

namespace devserver {

struct Changes;
class Server;
class Session;
class World;

void bringExpeditions(Session& session);         // with a player's assets
void passTime(Server& server, int32_t minutes);  // for all teams that are away
// What has sent one of his teams away.
NationWarCommon::WarInUseStatus dutyOf(Server& server, const Player& player, int32_t team);
// Gives experience to the pilots of a team. Returns what each has gained.
std::map<int64_t, int32_t> trainTeam(const World& world, const Player& player, Changes& changes, int32_t team,
                                     int32_t experience);

}  // namespace devserver
