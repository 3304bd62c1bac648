// The field tables of the records that only this server knows. Messages have theirs already, so their headers
// come before the line that makes tables.
// clang-format off
#include "wire/battle/arena.h"
#include "wire/battle/battle.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/raids.h"
#include "wire/battle/rankings.h"
#include "wire/battle/replays.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/strongholdResults.h"
#include "wire/battle/war.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/guild.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/mail.h"
#include "wire/player/purchases.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

#include "engine/fields/defineRecords.h"

#include "devserver/Accounts.h"
#include "devserver/Encounter.h"
#include "devserver/People.h"
#include "devserver/Society.h"
#include "devserver/draws.h"
// clang-format on
