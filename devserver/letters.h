// What players write to each other. Their letters lie in the same mail as gifts.
#pragma once

#include "devserver/Player.h"

namespace devserver {

class Session;

void handleLetters(Session& session, Player& player, const RequestMailAction& request);

}  // namespace devserver
