// The people of a guild: its members, its officers and its chat.
#include "devserver/Guilds.h"

namespace devserver {

GuildOperations officeOperations() { return {}; }

}  // namespace devserver
