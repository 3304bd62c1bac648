// How long something of the war still takes, as the battlefield counts it down: minutes and seconds.
#pragma once

#include "data/store/ServerClock.h"
#include "engine/core/Engine.h"
#include "engine/text/format.h"

#include <algorithm>

inline std::string countdown(float seconds) {
  const auto whole = static_cast<int32_t>(seconds);
  return engine::formatText("{0:00}:{1:00}", whole / 60, whole % 60);
}

// For a fixed step, which is taken off: so the last second reads 00:00. Nothing once the time has passed.
inline std::string countdownTo(int64_t expiredTime) {
  const auto left = static_cast<float>(ServerClock::ConvertExpiredTimeToRemainTime(expiredTime));
  return left > 0 ? countdown(std::max(left - engine::Engine::get().clock.delta(), 0.0f)) : "";
}
