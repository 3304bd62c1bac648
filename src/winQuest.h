// Wins the quest battle under way, with all that its enemies carry: the tour and the tests want to see what
// follows. `goals` is what the server gets as RequestEndQuest::missionCompeteFlag.
#pragma once

#include <cstdint>

void winQuest(int32_t goals);
