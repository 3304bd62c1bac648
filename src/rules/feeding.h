// What becomes of a pilot to whom others are fed. Client and server count by the same rules; the client only
// foretells.
#pragma once

#include "core/prelude.h"

#include <utility>

struct PilotDSData;
struct PilotInstance;

namespace Feeding {

constexpr int32_t mostMaterials = 10;
constexpr int32_t highestRank = 4;  // of PilotInstance::ReinNum; each raises the level limit

// What one of them gives; `guildBonus` is in percent.
int32_t experienceFrom(const PilotInstance& fed, const PilotDSData& row, int32_t guildBonus);
// The same pilot once more, or what is made for that, raises the target's rank.
bool raisesRank(const PilotInstance& target, const PilotInstance& fed, const PilotDSData& row);
// Level and experience in it, whatever the limit. What fills a level exactly does not raise it.
std::pair<int32_t, int32_t> levelWith(int32_t lv, int32_t exp, int32_t rare);

}  // namespace Feeding
