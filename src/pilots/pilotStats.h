// Writes what a pilot can do at a level, as his way of growing has it.
#pragma once

#include "core/prelude.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine
struct PilotDSData;

struct StatLabels {  // any of them may be missing
  Ref<engine::Label> melee, shoot, con, dex, luk, mp;
};

// A way of growing that nobody knows leaves them as they are.
void showStats(const PilotDSData& row, int32_t growType, int32_t lv, const StatLabels& labels);

// How much he has of what the next level needs. Templates may leave the bar out.
void showExp(const Ref<engine::ProgressBar>& bar, int32_t lv, int32_t exp, int32_t rare);

// "Lv. 12/35"
void showLevelOf(const Ref<engine::Label>& label, int32_t lv, int32_t limit);
