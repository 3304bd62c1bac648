// The Commander's Pass, which a store sells: as long as it lasts, each day brings supplies.
//
// How many days that are says its row, as ExpiredPeriod. Clients hide a pass that is over by themselves.
#pragma once

#include <cstdint>

namespace devserver {

constexpr int32_t commandersPass = 506;  // an item

class Server;
struct Player;

void beginPass(Server& server, Player& player);      // he has bought one; a second one begins anew
void bringSupplies(Server& server, Player& player);  // once a day; nothing without a pass

}  // namespace devserver
