/*
 * Asks the server for the members of the player's guild, telling it which version of the list is
 * already here.
 */
#include "social/guildMembers.h"

#include "data/store/DataManager.h"
#include "net/NetClient.h"
#include "rules/GuildCommon.h"
#include "wire/player/guild.h"

constexpr int32_t RequestAllGuildMember = 10;

void updatememberList() {
  const auto guild = GuildCommon::getMyGuild();
  if (!guild) return;
  const auto members = DataManager::instance()->GetGuildMemberMap();
  const auto* held = members->find(guild->UID);
  // Without a held list the version sent is 0.
  NetClient::instance()->SendMsg(make<RequestGuildAction>(
      {.actionType = RequestAllGuildMember, .version = held ? static_cast<int32_t>(held->version) : 0}));
}
