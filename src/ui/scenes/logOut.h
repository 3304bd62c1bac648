#pragma once

#include "core/async/OwnedAction.h"

// Logs the player out, wherever he is. It leads to the title, or to the empty scene for who goes on
// elsewhere; `then` runs there. The application gives the function when it starts.
inline void (*logOut)(OwnedAction then, bool toTitle) = nullptr;
