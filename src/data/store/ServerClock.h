// The game's clock: the device's, moved by what the server says the time is.
//
// Every time window of the game comes from the server as seconds since 1970 UTC. The login reply sets the
// offset between the two clocks; each later time reply moves it halfway to what that reply measures. The
// offset belongs to the run, not to the account, and starts at 0.
#pragma once

#include "engine/text/DateTime.h"

#include <cstdint>

class ServerClock {
 public:
  static void SetServerTime(int64_t iServerTime);
  static void SetServerTime_withWeight(int64_t iServerTime, float weight);
  static engine::TimeSpan serverTimeOffset() { return serverTimeDiff; }

  // Now, on the server's clock.
  static engine::DateTime CurrentDateTime();  // as the device's local time, for calendars and texts
  static int64_t GetUTCNow();                 // in whole seconds since 1970 UTC
  static engine::DateTime utcNow();           // exactly, for comparisons with `instant`
  static int64_t ConvertExpiredTimeToRemainTime(int64_t expiredTime);  // seconds left, 0 when it has passed

  // A time that the server sent. One that no calendar knows reads as the device's now.
  static engine::DateTime instant(int64_t seconds);  // UTC
  static engine::DateTime getServerTime(int64_t toTime);
  static engine::DateTime getToTime(int64_t toTime) { return getServerTime(toTime); }
  static engine::DateTime getToTime(engine::DateTime toTime) { return toTime; }

 private:
  static engine::TimeSpan serverTimeDiff;
};
