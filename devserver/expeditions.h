// Expeditions: teams that are away for a while, and what they bring.
#pragma once

#include "devserver/Player.h"
#include "war/nation/NationWarCommon.h"

namespace devserver {

class Server;
class Session;

void bringExpeditions(Session& session);  // with a player's assets
// What has sent one of his teams away.
NationWarCommon::WarInUseStatus dutyOf(Server& server, const Player& player, int32_t team);

}  // namespace devserver
