// The arena's rankings and opponents, as they come. No reply says which of them it is: they come in the order
// in which they were asked for, so whoever asks says so here, too.
#pragma once

#include "core/prelude.h"

struct PvpRankInfo;

struct PvpRankReplies {
  static void await(int32_t type);
  static void forget();  // none comes any more
  static void takeIn(const List<PvpRankInfo>& reply);
  static inline Event<int32_t> takenIn;  // the store has the one of this type
};
