// What the tutorial needs of the server: the steps, and that every player has what his step takes.
//
// A step can begin anew, however far the player had come. So whenever one begins, and at each login, he gets
// what he lacks for it.
#pragma once

#include "devserver/Player.h"

struct ChargeShopDS;

namespace devserver {

class Session;
class World;

// A new player's account, from which the lessons are still to come: one robot lies in parts, and one pilot
// has yet to be hired.
void beginLessons(Player& player);

void goToStep(Session& session, Player& player, int32_t step);
void resumeLessons(Session& session, Player& player);  // at a login: what he was given last may have got lost

// The draw that costs nothing. It is closed to everybody else.
bool isLesson(const World& world, const Player& player, const ChargeShopDS& offer);

}  // namespace devserver
