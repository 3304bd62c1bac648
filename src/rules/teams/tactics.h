// What a pilot does by himself. He learns five ways with his levels; for each place of a team the player
// chooses one of them.
#pragma once

#include "wire/master/pilots.h"

#include <algorithm>
#include <array>

struct Tactic {
  int32_t level;                    // from which a pilot knows it
  int32_t PilotDSData::*behaviour;  // an AiDSData
};
inline constexpr std::array<Tactic, 5> tactics{{{0, &PilotDSData::AI01Type},
                                                {15, &PilotDSData::AI02Type},
                                                {30, &PilotDSData::AI03Type},
                                                {45, &PilotDSData::AI04Type},
                                                {60, &PilotDSData::AI05Type}}};

// Of a choice as TeamSlot::AIType has it. A place without one has the first.
inline int32_t behaviourOf(const PilotDSData& pilot, int32_t choice) {
  const int32_t known = std::clamp(choice, 1, static_cast<int32_t>(tactics.size()));
  return pilot.*tactics[static_cast<size_t>(known) - 1].behaviour;
}
