/*
 * Holds the events' clearing calls in a function-local static, which exists before any event's
 * constructor registers there.
 */
#include "battle/flow/BattleEvent.h"

std::vector<std::function<void()>>& BattleEvent::clearing() {
  static std::vector<std::function<void()>> events;
  return events;
}

void BattleEvent::UnregisterAllEvents() {
  for (const auto& clear : clearing()) clear();
}
