// Guilds, who wants to join them, and what is said in them.
#pragma once

#include "wire/player/guild.h"

namespace devserver {

struct Guild {
  Ptr<GuildData> data{};
  List<GuildMemberData> people{};  // members, applicants and invited ones
  int32_t version{};               // of that list
  List<ChatMsg> lines{};           // the last ones of its chat
};
RECORD(Guild, data, people, version, lines)

struct Guilds {
  int64_t lastUID{};  // of any guild that there ever was
  List<Guild> guilds{};
};
RECORD(Guilds, lastUID, guilds)

}  // namespace devserver
