// Calendar times, to 100 nanoseconds, from the year 1 to 9999. A DateTime is a plain reading of a calendar:
// whether of UTC or of the device's time zone is known by where it came from, and deviceTime.h converts
// between the two.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A signed length of time. Its parts (days, hours 0-23, minutes, seconds) are all negative if it is.
class TimeSpan {
 public:
  static constexpr int64_t ticksPerSecond = 10'000'000;

  constexpr TimeSpan() = default;
  constexpr explicit TimeSpan(int64_t ticks) : ticks_(ticks) {}
  constexpr TimeSpan(int64_t hours, int64_t minutes, int64_t seconds)
      : ticks_((hours * 3600 + minutes * 60 + seconds) * ticksPerSecond) {}
  // Rounded to whole milliseconds; throws std::out_of_range beyond 29,000 years.
  static TimeSpan fromSeconds(double seconds);
  static TimeSpan fromDays(double days) { return fromSeconds(days * 86400); }

  constexpr int64_t ticks() const { return ticks_; }
  constexpr int days() const { return static_cast<int>(ticks_ / (86400 * ticksPerSecond)); }
  constexpr int hours() const { return part(3600, 24); }
  constexpr int minutes() const { return part(60, 60); }
  constexpr int seconds() const { return part(1, 60); }
  constexpr double totalSeconds() const { return static_cast<double>(ticks_) / ticksPerSecond; }
  constexpr double totalHours() const { return totalSeconds() / 3600; }

  constexpr TimeSpan operator-() const { return TimeSpan(-ticks_); }
  constexpr TimeSpan operator+(TimeSpan other) const { return TimeSpan(ticks_ + other.ticks_); }
  constexpr TimeSpan operator-(TimeSpan other) const { return TimeSpan(ticks_ - other.ticks_); }
  constexpr auto operator<=>(const TimeSpan&) const = default;

 private:
  constexpr int part(int64_t seconds, int64_t count) const {
    return static_cast<int>(ticks_ / (seconds * ticksPerSecond) % count);
  }
  int64_t ticks_ = 0;
};

class DateTime {
 public:
  constexpr DateTime() = default;    // the earliest: 0001-01-01 00:00:00, which also stands for "none"
  explicit DateTime(int64_t ticks);  // since then; this and all arithmetic throw std::out_of_range
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);
  static DateTime max();

  // Seconds since 1970-01-01 00:00:00 UTC, as servers send them, and the UTC reading they stand for.
  static DateTime fromUnixSeconds(int64_t seconds);
  int64_t toUnixSeconds() const;  // rounded down

  int64_t ticks() const { return ticks_; }
  int year() const { return date_().year; }
  int month() const { return date_().month; }
  int day() const { return date_().day; }
  int hour() const { return timeOfDay().hours(); }
  int minute() const { return timeOfDay().minutes(); }
  int second() const { return timeOfDay().seconds(); }
  int millisecond() const { return static_cast<int>(ticks_ / 10'000 % 1000); }
  int dayOfWeek() const { return static_cast<int>((dayNumber() + 1) % 7); }  // 0 is Sunday
  int64_t dayNumber() const { return ticks_ / ticksPerDay; }                 // whole days since the earliest
  DateTime date() const { return DateTime(dayNumber() * ticksPerDay); }      // that day at 00:00
  TimeSpan timeOfDay() const { return TimeSpan(ticks_ % ticksPerDay); }

  DateTime operator+(TimeSpan span) const { return DateTime(ticks_ + span.ticks()); }
  DateTime operator-(TimeSpan span) const { return DateTime(ticks_ - span.ticks()); }
  TimeSpan operator-(DateTime other) const { return TimeSpan(ticks_ - other.ticks_); }
  auto operator<=>(const DateTime&) const = default;

  // By a pattern such as "yyyy/MM/dd HH:mm:ss": yyyy yy, MMMM MMM MM M, dddd ddd dd d, HH H hh h, mm m, ss s,
  // f to fffffff, F to FFFFFFF (without zeros at the end), tt (AM or PM), zzz (the device's offset from UTC
  // there). Anything else stands for itself, 'quoted' letters too.
  std::string toText(std::string_view pattern = "yyyy/MM/dd HH:mm:ss") const;
  std::string toIsoText() const { return toText("yyyy'-'MM'-'dd'T'HH':'mm':'ss.FFFFFFFzzz"); }

  // Reads what people and machines write: a date with the year first or last (then month before day), a time,
  // or both; AM or PM. A text with an offset or "Z" gives the device's local reading; a time alone is today.
  static std::optional<DateTime> parse(std::string_view text);

  static constexpr int64_t unixEpochTicks = 621'355'968'000'000'000;  // 1970-01-01

 private:
  static constexpr int64_t ticksPerDay = 86400 * TimeSpan::ticksPerSecond;
  struct Date {
    int year, month, day;
  };
  Date date_() const;

  int64_t ticks_ = 0;
};

int daysInMonth(int year, int month);

// A time of day written exactly as "HH:mm".
std::optional<TimeSpan> parseClockTime(std::string_view text);

}  // namespace engine
