// Levels and experience of the account and of pilots. The server decides; these show the same numbers.
#include "core/containers/Pair.h"
#include "rules/GuildCommon.h"
#include "rules/formulas.h"

#include <algorithm>

namespace Common {
namespace {

// A line of experience over levels, for all levels up to `lastLevel`.
struct Band {
  int32_t lastLevel, slope, offset;
};
// The lines meet at their borders: level 10 needs 1900 by the first band and by the second, level
// 50 needs 21900 by either neighbour. Change one offset and the curve jumps.
constexpr Band accountBands[] = {{10, 100, 900},
                                 {50, 500, -3100},
                                 {100, 1500, -53100},
                                 {200, 5000, -403100},
                                 {INT32_MAX, 50000, -9403100}};

// A gain that exactly empties the bar of a level leads to the full bar of the one below.
template <class NextExp>
Pair<int32_t, float> beforeGain(int32_t lv, int32_t exp, int32_t addedExp, NextExp nextExp) {
  // Takes the gain back level by level. An account at level 3 with 100 that gained 1300 loses 100,
  // then the 1100 of level 2, then 100 of the 1000 of level 1, and ends at level 1 with 900.
  while (addedExp >= 1) {
    int32_t taken = std::min(exp, addedExp);
    addedExp -= taken;
    if (taken < exp) {
      exp -= taken;
    } else if (lv >= 2) {
      exp = nextExp(--lv);
    } else {
      // Below level 1 there is nothing to take from; the rest of the gain is dropped, and the loop
      // has to be left by hand.
      exp = 0;
      break;
    }
  }
  return {lv, static_cast<float>(exp)};
}

}  // namespace

int32_t GetPlayerNextExp(int32_t lv) {
  if (lv < 1) return 0;
  // The search needs no end check, since the last band reaches to INT32_MAX.
  const Band* band = accountBands;
  while (lv > band->lastLevel) ++band;
  return band->slope * lv + band->offset;
}

int32_t GetPlayerLevelAccumulateExp(int32_t lv) {
  int32_t sum = 0;
  // Level `lv` itself is left out: level 3 gives 1000 + 1100 = 2100, level 1 gives 0.
  for (int32_t i = 1; i < lv; ++i) sum += GetPlayerNextExp(i);
  return sum;
}

int32_t GetPilotNextExp(int32_t lv, int32_t rare) {
  // The first level takes 250 at any rarity, as the second term is then 0. Rarity 3 at level 2
  // takes 250 + 55 * 50 / 10 = 525.
  return lv < 1 ? 0 : 250 + (15 * rare + 10) * (50 * lv - 50) / 10;
}

int32_t GetPilotLevelAccumulateExp(int32_t lv, int32_t rare) {
  int32_t sum = 0;
  for (int32_t i = 1; i < lv; ++i) sum += GetPilotNextExp(i, rare);
  return sum;
}

int32_t GetPilotLvLimit(int32_t rare, int32_t reinNum) { return 5 * reinNum + 10 * rare + 20; }

// The same curve as GetPilotNextExp with the fraction widened by ten, but without its check for
// levels below 1.
int32_t PilotExPCal(int32_t PILV, int32_t rare) { return 250 + (150 * rare + 100) * (50 * PILV - 50) / 100; }

int32_t PilotFeedingExP(int32_t PILV, int32_t rare) {
  return PilotFeedingExP(PILV, rare, GuildCommon::getGuildBuildPilotExpUPVal());
}

int32_t PilotFeedingExP(int32_t PILV, int32_t rare, int32_t guildBonus) {
  int32_t base = 250 + (300 * rare * rare + 30) * (100 * PILV + 100) / 100;
  // Truncates a second time, after the base: rarity 1 at level 1 has a base of 910, and a bonus of
  // 5 percent makes it 955.
  return base * (guildBonus + 100) / 100;
}

Pair<int32_t, float> GetPreLVExpByAddExp_Account(int32_t lv, int32_t exp, int32_t addedExp) {
  return beforeGain(lv, exp, addedExp, GetPlayerNextExp);
}

Pair<int32_t, float> GetPreLVExpByAddExp(int32_t lv, int32_t exp, int32_t rare, int32_t, int32_t addedExp) {
  // The rank is ignored, because a level limit does not matter on the way down.
  return beforeGain(lv, exp, addedExp, [rare](int32_t level) { return GetPilotNextExp(level, rare); });
}

Pair<int32_t, float> GetFinalLVExpByAddExp(int32_t lv, int32_t exp, int32_t rare, int32_t reinNum,
                                           int32_t addedExp) {
  while (addedExp >= 1) {
    int32_t need = GetPilotNextExp(lv, rare);
    int32_t gained = std::min(need - exp, addedExp);
    exp += gained;
    addedExp -= gained;
    // Not full means that the gain is used up, so the loop ends. A level filled exactly does rise
    // here, unlike in Feeding::levelWith. Rarity 3 at level 1 with 200 and a gain of 300 fills up
    // with 50 and ends at level 2 with 250.
    if (exp != need) continue;
    exp = 0;
    if (lv >= GetPilotLvLimit(rare, reinNum)) break;  // what is left is lost
    ++lv;
  }
  return {lv, static_cast<float>(exp)};
}

}  // namespace Common
