/*
 * Foretells what feeding does to a pilot: the experience each material yields, whether it raises
 * the rank, and the level that a total of experience reaches. The functions keep no state and do
 * not call one another, so the caller adds up the yields and applies the level limit.
 */
#include "rules/feeding.h"

#include "rules/formulas.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

namespace Feeding {

int32_t experienceFrom(const PilotInstance& fed, const PilotDSData& row, int32_t guildBonus) {
  switch (Common::PilotType{row.Type}) {
    case Common::PilotType::normal:
      return Common::PilotFeedingExP(fed.LV, row.Rare, guildBonus);
    case Common::PilotType::exp:
    case Common::PilotType::overLimit:
      // These yield a fixed amount from their row, so their own level does not matter.
      return row.ExpOutput * (guildBonus + 100) / 100;
    default:
      return 0;
  }
}

bool raisesRank(const PilotInstance& target, const PilotInstance& fed, const PilotDSData& row) {
  return fed.pilotID == target.pilotID || Common::PilotType{row.Type} == Common::PilotType::overLimit;
}

std::pair<int32_t, int32_t> levelWith(int32_t lv, int32_t exp, int32_t rare) {
  // The comparison is strict: at level 1, 250 stays as a full bar, while 251 gives level 2 with 1.
  for (int32_t need; exp > (need = Common::PilotExPCal(lv, rare)); ++lv) exp -= need;
  return {lv, exp};
}

}  // namespace Feeding
