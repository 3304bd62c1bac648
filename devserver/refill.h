// What grows back by itself, and what is spent of it.
#pragma once

#include "devserver/Player.h"
#include "engine/text/DateTime.h"

namespace devserver {

class Server;

// Brings a player's points and resources up to this moment. To be called before any of them is spent.
void refill(Player& player, engine::DateTime now);

// One of them, filled at once by what a player buys or uses.
enum class Gauge : size_t { actionPoints, arenaPoints, battlePoints, resourceC, resourceS };
constexpr int32_t wholeGauge = 1'000'000'000;
bool isFull(Player& player, Gauge gauge, engine::DateTime now);
void fill(Player& player, Gauge gauge, int64_t amount, engine::DateTime now);  // up to its maximum

// Takes action points, after what has grown back. Refuses whoever lacks them.
void spendAP(Player& player, int32_t cost, engine::DateTime now);

// The local day, as the client counts it, for whatever is limited or given by the day.
engine::DateTime today(const Server& server);
bool isToday(const Server& server, int64_t time);  // in seconds since 1970

}  // namespace devserver
