// How strong a player's robots are with their pilots, as their cards say.
#pragma once

#include "devserver/Player.h"

namespace devserver {

class World;

int32_t powerOf(const World& world, const Player& player, const RobotInstance& robot,
                const PilotInstance& pilot);
int32_t powerOf(const World& world, const Player& player, const TeamSlot& place);  // 0 where one is missing
void weighTeams(const World& world, Player& player);  // notes it in all places of his teams

}  // namespace devserver
