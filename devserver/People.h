// The people of the world who are nobody's account: they lend their robots to players, and are friends of
// some.
#pragma once

#include "wire/player/friends.h"

namespace devserver {

struct People {
  List<HelperRobot> people{};  // from weak to strong
};
RECORD(People, people)

}  // namespace devserver
