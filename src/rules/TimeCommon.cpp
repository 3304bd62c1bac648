/*
 * Turns server timestamps and time spans into localized text, and tests whether the server's clock
 * lies inside a window. Overloads that take seconds convert them through ServerClock and hand over
 * to the ones for DateTime or TimeSpan, so the wording is decided in one place. Spans and fixed
 * windows are measured against utcNow, daily windows against CurrentDateTime. Nothing is kept
 * between calls.
 */
#include "rules/TimeCommon.h"

#include "core/texts/Localize.h"
#include "data/store/ServerClock.h"
#include "engine/text/deviceTime.h"
#include "engine/text/numbers.h"

#include <cstdlib>

using engine::DateTime;
using engine::TimeSpan;

namespace {

std::string twoDigits(int number) { return engine::toText(number, "00"); }

}  // namespace

// The parts go in padded, year first; the text itself decides their order and what stands between
// them.
std::string TimeCommon::Date2String(DateTime dt) {
  return Localize::Get("[20477]", engine::toText(dt.year(), "0000"), twoDigits(dt.month()),
                       twoDigits(dt.day()), twoDigits(dt.hour()), twoDigits(dt.minute()),
                       twoDigits(dt.second()));
}

std::string TimeCommon::getAbsTimeStr(DateTime ttime, std::string_view timeString) {
  return ttime.toText(timeString);
}

std::string TimeCommon::getAbsTimeStr(int64_t stime, std::string_view timeString) {
  return getAbsTimeStr(ServerClock::getServerTime(stime), timeString);
}

// Units are set off by a blank, which only a leading count of past days does without.
std::string TimeCommon::GetTimeStr(TimeSpan diff, bool dir, bool fullInfo, std::string_view subLocation,
                                   bool showSecond) {
  std::string text;
  // Units must be added from the largest down, because without `fullInfo` the first one added
  // shuts out the rest. Keys come in without their closing bracket so that the variant fits in:
  // "[20013" and "A" give "[20013A]". The sign is dropped here; direction is told by `dir` alone.
  auto add = [&](const char* unit, int number) {
    if (!fullInfo && !text.empty()) return;
    text += " " + Localize::Get(unit + std::string(subLocation) + "]", std::abs(number));
  };
  if (diff.days() != 0) add("[20013", diff.days());
  if (diff.days() > 0) text.erase(0, 1);
  if (diff.hours() != 0) add("[20012", diff.hours());
  // Without seconds this is the smallest unit, so it is added even at zero: a span of 20 seconds
  // still yields a text, with the number 0.
  if (diff.minutes() != 0 || !showSecond) add("[20011", diff.minutes());
  if (showSecond && diff != TimeSpan()) add("[20011", diff.seconds());
  if (!dir) return text;
  // A span of exactly zero takes the same wording as one in the future.
  return Localize::Get(diff > TimeSpan() ? "[20011A]" : "[20012A]", text);
}

std::string TimeCommon::GetLastTimeStr(int64_t lastTime, bool dir) {
  return GetTimeStr(ServerClock::utcNow() - ServerClock::instant(lastTime), dir, false, "", false);
}

std::string TimeCommon::GetTimeRemain(TimeSpan span) {
  // Whole days only: 1 day and 23 hours shows 1.
  if (span.days() >= 1) return Localize::Get("[20105C001]", span.days());
  // A moment that has passed counts as zero, so the countdown rests at 00:00:00 and shows no
  // negative parts.
  if (span < TimeSpan()) span = {};
  return Localize::Get("[20105C002]", twoDigits(span.hours()), twoDigits(span.minutes()),
                       twoDigits(span.seconds()));
}

std::string TimeCommon::GetTimeRemain(DateTime dateTime) {
  return GetTimeRemain(engine::toUtc(dateTime) - ServerClock::utcNow());
}

std::string TimeCommon::GetTimeRemain(int64_t remainTime) {
  // Despite its name the argument is a moment, not a duration. It stands before the clock in the
  // subtraction, the reverse of GetLastTimeStr, so that the future comes out positive.
  return GetTimeRemain(ServerClock::instant(remainTime) - ServerClock::utcNow());
}

bool TimeCommon::WithInTime_DS(int64_t stTime, int64_t edTime) {
  DateTime start = ServerClock::instant(stTime), end = ServerClock::instant(edTime),
           now = ServerClock::utcNow();
  return start <= now && now < end;
}

// The bounds are read before the clock: a start that is no time of day opens the window, such an end closes
// it.
bool TimeCommon::WithInIndeedTime_DS(std::string_view stTime, std::string_view edTime) {
  if (stTime == "0" || edTime == "0") return true;
  DateTime start = InIndeedTimeToDateTime(stTime), end = InIndeedTimeToDateTime(edTime);
  DateTime now = ServerClock::CurrentDateTime();
  // Both bounds carry the same date, so a window from 22:00 to 02:00 would need a time at once
  // after 22:00 and before 02:00.
  return start <= now && now < end;
}

DateTime TimeCommon::InIndeedTimeToDateTime(std::string_view edTime) {
  auto timeOfDay = engine::parseClockTime(edTime);
  const DateTime now = ServerClock::CurrentDateTime();  // the device may have another date
  return timeOfDay ? now.date() + *timeOfDay : now;
}
