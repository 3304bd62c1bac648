/*
 * Keeps one offset between the device's clock and the server's, and derives the game's present
 * time from it. SetServerTime replaces the offset, the weighted form blends a new measurement into
 * it, and the other readings of the present go through utcNow, which adds it.
 */
#include "data/store/ServerClock.h"

#include "engine/text/deviceTime.h"

#include <cmath>
#include <stdexcept>

using engine::DateTime;
using engine::TimeSpan;

TimeSpan ServerClock::serverTimeDiff;

namespace {

// A time beyond the calendar must not keep anybody from logging in: the device's own stands in.
TimeSpan measured(int64_t serverTime) { return ServerClock::instant(serverTime) - engine::utcNow(); }

}  // namespace

void ServerClock::SetServerTime(int64_t iServerTime) { serverTimeDiff = measured(iServerTime); }

void ServerClock::SetServerTime_withWeight(int64_t iServerTime, float weight) {
  auto old = static_cast<float>(serverTimeDiff.totalSeconds());
  auto now = static_cast<float>(measured(iServerTime).totalSeconds());
  // With an old offset of 10 s, a measured one of 4 s and a weight of 0.5, this gives 5 + 2 = 7 s.
  serverTimeDiff = TimeSpan::fromSeconds((1 - weight) * old + now * weight);
}

DateTime ServerClock::utcNow() { return engine::utcNow() + serverTimeDiff; }

DateTime ServerClock::CurrentDateTime() { return engine::toLocal(utcNow()); }

int64_t ServerClock::GetUTCNow() {
  // So 2.5 s reads as 2 and 3.5 s as 4.
  return std::llrint(TimeSpan(utcNow().ticks() - DateTime::unixEpochTicks).totalSeconds());  // halves to even
}

int64_t ServerClock::ConvertExpiredTimeToRemainTime(int64_t expiredTime) {
  int64_t now = GetUTCNow();
  return now < expiredTime ? expiredTime - now : 0;
}

DateTime ServerClock::instant(int64_t seconds) {
  try {
    return DateTime::fromUnixSeconds(seconds);
  } catch (const std::out_of_range&) {
    // The device's clock without the offset: `measured` subtracts the same clock, so its result is
    // then close to zero.
    return engine::utcNow();
  }
}

DateTime ServerClock::getServerTime(int64_t toTime) { return engine::toLocal(instant(toTime)); }
