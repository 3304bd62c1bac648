// How the world's people live together: the guilds that are theirs, and what some of them say.
#pragma once

#include "devserver/commons/Guilds.h"

namespace devserver {

struct Saying {
  int64_t person{};
  Text greeting{};              // for a newcomer to his guild, whose name is {0}
  std::vector<Text> answers{};  // in its chat
};
RECORD(Saying, person, greeting, answers)

struct Society {
  List<Guild> guildList{};  // as they stand when the server is new
  List<Saying> sayings{};
};
RECORD(Society, guildList, sayings)

}  // namespace devserver
