// The hundred people of the world who are nobody's account. They are players like any other, with teams and
// robots, but never change: what they do in arena, guilds and wars is kept there.
#pragma once

#include "devserver/Player.h"

namespace devserver {

// What the first robot of one of them is, and what flies it. Whoever has it lends it to others.
struct Machine {
  Text name{};
  int32_t pilotID{}, pilotLV{};
  int32_t GrowType{}, ReinNum{};
  int32_t body{};  // its other parts have the next three numbers
  int32_t partLV{};
  std::vector<int32_t> weapons{};
  int32_t weaponLV{};
};
RECORD(Machine, name, pilotID, pilotLV, GrowType, ReinNum, body, partLV, weapons, weaponLV)

// Everybody gets the next machine of the list, and two comrades have the ones before it. Each further round
// of the list is a little better than the last.
struct Cast {
  std::vector<Text> names{};
  List<Machine> machines{};
  int32_t beginners{};  // the first ones, who have yet to learn how to defend themselves in the arena
};
RECORD(Cast, names, machines, beginners)

List<Player> peopleOf(const Cast& cast);

// The robot that leads his first team, as others borrow and see it. Null when he has none.
Ptr<HelperRobot> leaderOf(const Player& player);

}  // namespace devserver
