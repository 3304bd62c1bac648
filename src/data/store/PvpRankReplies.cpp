/*
 * Matches an arena reply to the oldest type still awaited, stores it under that type, then
 * announces it.
 */
#include "data/store/PvpRankReplies.h"

#include "data/store/DataManager.h"
#include "wire/battle/arena.h"

#include <deque>

namespace {

std::deque<int32_t> awaited;

}  // namespace

void PvpRankReplies::await(int32_t type) { awaited.push_back(type); }
void PvpRankReplies::forget() { awaited.clear(); }

void PvpRankReplies::takeIn(const List<PvpRankInfo>& reply) {
  if (awaited.empty()) return;  // the same once more
  const int32_t type = awaited.front();
  // Taken off before the calls below, so a listener that asks again queues up behind the rest.
  awaited.pop_front();
  DataManager::instance()->UpdatePVPRank(reply, type);
  takenIn(type);
}
