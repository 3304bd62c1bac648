/*
 * Answers what time it is and converts between UTC and local readings by the rules of ICU. The
 * free functions ask `deviceZone`, and `utcNow` asks the system clock, unless a ManualClock has
 * filled `fixedTime` and `fixedZone`, which come first. Conversions look up an offset in `offset`
 * and apply it in `moved`, which stays within the calendar.
 */
#include "engine/text/deviceTime.h"

#include <chrono>
#include <stdexcept>
#include <unicode/basictz.h>
#include <unicode/timezone.h>

namespace engine {

// Defined here so that the header needs nothing of ICU. Copies of a TimeZone share one of these.
struct TimeZone::Rules {
  std::unique_ptr<icu::TimeZone> zone;
};

namespace {

std::optional<DateTime> fixedTime;
std::optional<TimeZone> fixedZone;

constexpr int64_t ticksPerMillisecond = TimeSpan::ticksPerSecond / 1000;

double toIcu(DateTime time) {
  // ICU counts milliseconds from 1970; rounding down keeps earlier times in the millisecond they
  // belong to.
  return std::floor(static_cast<double>(time.ticks() - DateTime::unixEpochTicks) / ticksPerMillisecond);
}

TimeSpan offset(const icu::TimeZone& zone, DateTime time, bool isLocal) {
  // Before there were time zones every town had a time of its own, to the second; today's offset reads
  // better.
  if (time.year() <= 1900) return TimeSpan(zone.getRawOffset() * ticksPerMillisecond);
  int32_t raw = 0, summer = 0;
  UErrorCode status = U_ZERO_ERROR;
  // A UTC reading is never ambiguous. A local one can occur twice or not at all when clocks
  // change, and only a BasicTimeZone lets the caller choose what holds then.
  auto* rules = isLocal ? dynamic_cast<const icu::BasicTimeZone*>(&zone) : nullptr;
  if (rules)
    rules->getOffsetFromLocal(toIcu(time), UCAL_TZ_LOCAL_STANDARD_FORMER, UCAL_TZ_LOCAL_STANDARD_FORMER, raw,
                              summer, status);
  else
    zone.getOffset(toIcu(time), isLocal, raw, summer, status);
  return TimeSpan((int64_t{raw} + summer) * ticksPerMillisecond);
}

DateTime moved(DateTime time, TimeSpan span) {
  // At the edges the constructor would throw. The earliest DateTime, which also stands for "none",
  // thus stays itself in a zone west of UTC.
  return DateTime(std::clamp<int64_t>(time.ticks() + span.ticks(), 0, DateTime::max().ticks()));
}

const TimeZone& deviceZone() {
  // Looked up at the first call and kept for as long as the program runs.
  static const TimeZone zone = TimeZone::ofDevice();
  return fixedZone ? *fixedZone : zone;
}

}  // namespace

TimeZone TimeZone::ofDevice() {
  return TimeZone(
      std::make_shared<Rules>(Rules{std::unique_ptr<icu::TimeZone>(icu::TimeZone::detectHostTimeZone())}));
}

std::optional<TimeZone> TimeZone::find(std::string_view id) {
  auto name = icu::UnicodeString::fromUTF8(icu::StringPiece(id.data(), static_cast<int32_t>(id.size())));
  UErrorCode status = U_ZERO_ERROR;
  icu::UnicodeString other;
  icu::TimeZone::getIDForWindowsID(name, nullptr, other, status);
  // For an id that is no Windows name the result is empty, and the id is tried as it stands.
  if (U_SUCCESS(status) && !other.isEmpty()) name = other;
  std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::createTimeZone(name));
  // ICU returns its unknown zone, not null, for an id it cannot find.
  if (*zone == icu::TimeZone::getUnknown()) return {};
  return TimeZone(std::make_shared<Rules>(Rules{std::move(zone)}));
}

DateTime TimeZone::toLocal(DateTime utc) const { return moved(utc, offsetAtUtc(utc)); }
DateTime TimeZone::toUtc(DateTime local) const { return moved(local, -offsetAtLocal(local)); }
TimeSpan TimeZone::offsetAtUtc(DateTime utc) const { return offset(*rules_->zone, utc, false); }
TimeSpan TimeZone::offsetAtLocal(DateTime local) const { return offset(*rules_->zone, local, true); }

DateTime utcNow() {
  if (fixedTime) return *fixedTime;
  auto since = std::chrono::system_clock::now().time_since_epoch();
  // A tick is 100 nanoseconds.
  return DateTime(DateTime::unixEpochTicks +
                  std::chrono::duration_cast<std::chrono::nanoseconds>(since).count() / 100);
}

DateTime localNow() { return toLocal(utcNow()); }
DateTime toLocal(DateTime utc) { return deviceZone().toLocal(utc); }
DateTime toUtc(DateTime local) { return deviceZone().toUtc(local); }
TimeSpan offsetFromUtc(DateTime local) { return deviceZone().offsetAtLocal(local); }

ManualClock::ManualClock(DateTime utc, std::string_view timeZone)
    : formerTime_(fixedTime), formerZone_(fixedZone) {
  // Looked up before anything is changed: when a constructor throws, no destructor runs to put the
  // former values back.
  auto zone = TimeZone::find(timeZone);
  if (!zone) throw std::invalid_argument("no such time zone: " + std::string(timeZone));
  fixedTime = utc;
  fixedZone = zone;
}

ManualClock::~ManualClock() {
  // Clocks can be nested, and the inner one must end first, since each puts back what it found.
  fixedTime = formerTime_;
  fixedZone = formerZone_;
}

void ManualClock::set(DateTime utc) { fixedTime = utc; }
void ManualClock::advance(TimeSpan span) { fixedTime = *fixedTime + span; }

}  // namespace engine
