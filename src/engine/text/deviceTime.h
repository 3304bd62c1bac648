// What the device's clock and calendar say. Tests put their own time and time zone in place with a
// ManualClock.
#pragma once

#include "engine/text/DateTime.h"

#include <memory>
#include <optional>
#include <string_view>

namespace engine {

// The rules of one place on earth, changes of its summer time included.
class TimeZone {
 public:
  static TimeZone ofDevice();
  static std::optional<TimeZone> find(std::string_view id);  // "Asia/Tokyo"; also "Tokyo Standard Time"

  // Both conversions end at the first and last time that a DateTime can hold.
  DateTime toLocal(DateTime utc) const;
  DateTime toUtc(DateTime local) const;

  TimeSpan offsetAtUtc(DateTime utc) const;
  TimeSpan offsetAtLocal(DateTime local) const;  // an hour that comes twice is taken as standard time

 private:
  struct Rules;
  explicit TimeZone(std::shared_ptr<const Rules> rules) : rules_(std::move(rules)) {}
  std::shared_ptr<const Rules> rules_;
};

DateTime utcNow();
DateTime localNow();
DateTime toLocal(DateTime utc);
DateTime toUtc(DateTime local);
TimeSpan offsetFromUtc(DateTime local);

// While it lives, the device's clock stands still at the given time and moves only by `advance`.
class ManualClock {
 public:
  explicit ManualClock(DateTime utc, std::string_view timeZone = "UTC");
  ~ManualClock();
  ManualClock(const ManualClock&) = delete;
  ManualClock& operator=(const ManualClock&) = delete;

  void set(DateTime utc);
  void advance(TimeSpan span);

 private:
  std::optional<DateTime> formerTime_;
  std::optional<TimeZone> formerZone_;
};

}  // namespace engine
