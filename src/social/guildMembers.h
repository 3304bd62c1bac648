// Keeps the list of the player's guild in step with the server.
#pragma once

void updatememberList();  // asks for what has changed; does nothing without a guild
