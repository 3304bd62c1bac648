// Columns that ask for a fact, for its absence, or for nothing: Common::BattlYesNoType.
#pragma once

#include "core/enumerations.h"

struct BattleYesNoMask {
  enum MaskBitPos : int32_t { Yes, No, Max };

  static int32_t covertTypeToMask(int32_t attr) {
    static constexpr int32_t masks[]{1 << Yes | 1 << No, 1 << Yes, 1 << No};
    return attr >= 0 && attr < 3 ? masks[attr] : 0;
  }
  static int32_t covertSituationToMask(bool attr) { return 1 << (attr ? Yes : No); }
  static bool isVaild(int32_t TMask, int32_t NMask) { return (TMask & NMask) != 0; }

  static bool matches(int32_t attr, bool fact) {
    return isVaild(covertTypeToMask(attr), covertSituationToMask(fact));
  }
};
