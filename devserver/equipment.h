// What players own as the server knows it, and what becomes of robots and teams when something is gone.
#pragma once

#include "devserver/Player.h"
#include "rules/Equipment.h"

namespace devserver {

class Session;
class World;

// An owned one with its master row; none when the tables do not know it.
std::optional<Equipment> describe(const World& world, const RobotPartsInstance& part);
std::optional<Equipment> describe(const World& world, const WeaponInstance& weapon);

bool isMounted(const Player& player, int64_t uid);  // on a robot; those that were taken apart do not count

// Takes parts and weapons from the player. They leave the robots that were taken apart, too, which saved
// teams put together again.
void discard(Session& session, Player& player, const std::vector<int64_t>& uids);

// Empties the places of teams whose robot or pilot is gone.
void vacate(Player& player);

// Pilots, robots with what they are made of, items and teams: all at once, as at a login.
void sendBelongings(Session& session, const Player& player);

}  // namespace devserver
