/*
 * Empties returnAction before running it, and falls back on noretActionDo if it is unset or fails.
 */
#include "ui/panels/Returning.h"

#include "engine/core/log.h"

void Returning::goBack() {
  const auto action = std::exchange(returnAction, nullptr);
  if (!action || !engine::guarded("the way back from a screen", action))
    engine::guarded("the way home from a screen", [this] { noretActionDo(); });
}
