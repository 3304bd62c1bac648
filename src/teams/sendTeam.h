// Sends a team into battle. When some of its units are not complete, the player is asked first: the others
// may go alone, or he goes and changes the team.
#pragma once

#include "core/async/OwnedAction.h"

#include <cstdint>

void sendTeam(int32_t teamNumber, OwnedAction go, OwnedAction toTeams);
