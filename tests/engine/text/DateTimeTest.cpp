/*
 * Checks dates, spans and zones: counting days, writing and reading texts, and going between UTC
 * and local time. Where the present or the zone matters, a ManualClock sets both for as long as it
 * lives; its time is UTC. DateTime itself carries no zone, so offsets in texts are worked out from
 * the clock's zone.
 */
#include "engine/text/DateTime.h"
#include "engine/text/deviceTime.h"

#include <gtest/gtest.h>
#include <stdexcept>

using namespace engine;

namespace {

TEST(DateTimeTest, EveryDayOfTheCalendarIsItself) {
  // Walks from the first to the last day once, by the plain rules of the calendar.
  int year = 1, month = 1, day = 1;
  for (int64_t number = 0; number <= DateTime::max().dayNumber(); ++number) {
    DateTime time(number * 86400 * TimeSpan::ticksPerSecond);
    ASSERT_TRUE(time.year() == year && time.month() == month && time.day() == day) << time.toText();
    ASSERT_EQ(DateTime(year, month, day), time);
    // Day 0, the first of January of year 1, is a Monday, and Sunday counts as 0: (0 + 1) % 7 = 1.
    ASSERT_EQ(time.dayOfWeek(), (number + 1) % 7);
    if (++day <= daysInMonth(year, month)) continue;
    day = 1;
    if (++month > 12) month = 1, ++year;
  }
  EXPECT_EQ(DateTime(2024, 2, 29).dayOfWeek(), 4);
  EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
  EXPECT_THROW(DateTime::fromUnixSeconds(INT64_MAX), std::out_of_range);
  EXPECT_EQ(DateTime::fromUnixSeconds(86399).toText(), "1970/01/01 23:59:59");
  // Half a second before 1970 is rounded down to -1, not towards zero.
  EXPECT_EQ(DateTime(1969, 12, 31, 23, 59, 59, 500).toUnixSeconds(), -1);
}

TEST(DateTimeTest, PatternsNameTheParts) {
  ManualClock clock(DateTime(2024, 1, 1), "Asia/Tokyo");
  DateTime time = DateTime(2024, 3, 5, 15, 4, 9, 70);
  // A backslash or quotes keep letters as they are. With 70 milliseconds, fff writes 070, while
  // FFFFFFF drops the zeros at the end and writes 07.
  struct {
    const char* pattern;
    const char* text;
  } cases[] = {
      {"yyyy/MM/dd HH:mm:ss", "2024/03/05 15:04:09"},
      {"yy.M.d h:m:s tt", "24.3.5 3:4:9 PM"},
      {"ddd, d MMMM 'at' H\\h", "Tue, 5 March at 15h"},
      {"ss.fff ss.FFFFFFF zzz", "09.070 09.07 +09:00"},
      {"yyyy年M月d日", "2024年3月5日"},
  };
  for (auto& [pattern, text] : cases) EXPECT_EQ(time.toText(pattern), text);
  EXPECT_EQ(DateTime(2024, 3, 5).toIsoText(), "2024-03-05T00:00:00+09:00");
}

TEST(DateTimeTest, TextsAreReadInTheirUsualForms) {
  // 20:00 UTC is 5:00 on the next day in Tokyo, so a text with a time alone, such as 7:30, falls
  // on 2 June.
  ManualClock clock(DateTime(2024, 6, 1, 20), "Asia/Tokyo");
  // Texts with an offset become local time: 15:04:09-01:00 is 16:04:09 UTC, and nine hours later
  // it is 01:04:09 on 6 March.
  struct {
    const char* text;
    DateTime time;
  } cases[] = {
      {"2024/3/5 15:04", {2024, 3, 5, 15, 4}},
      {" 2024-03-05T15:04:09.5 ", {2024, 3, 5, 15, 4, 9, 500}},
      {"3/5/2024 3:04:09 PM", {2024, 3, 5, 15, 4, 9}},
      {"3/5/2024 12:00 AM", {2024, 3, 5}},
      {"2024-03-05T15:04:09Z", {2024, 3, 6, 0, 4, 9}},
      {"2024-03-05T15:04:09-01:00", {2024, 3, 6, 1, 4, 9}},
      {"7:30", {2024, 6, 2, 7, 30}},
  };
  for (auto& [text, time] : cases) EXPECT_EQ(DateTime::parse(text), time) << text;
  for (const char* text :
       {"", "soon", "2024/13/1", "2024/2/30", "2024/3/5 25:00", "2024/3/5 1", "13:00 PM", "2024/3/5 7:00 x"})
    EXPECT_EQ(DateTime::parse(text), std::nullopt) << text;
  // The extremes and a time with five odd ticks must come back exactly, so the text may not round
  // to milliseconds.
  for (DateTime time : {DateTime(), DateTime::max(), DateTime(2024, 2, 29, 1, 2, 3, 4) + TimeSpan(5)})
    EXPECT_EQ(DateTime::parse(time.toIsoText()), time) << time.toIsoText();
  EXPECT_EQ(parseClockTime("09:30"), TimeSpan(9, 30, 0));
  for (const char* text : {"9:30", "24:00", "09:60", "09-30", "0"})
    EXPECT_EQ(parseClockTime(text), std::nullopt);
}

TEST(DateTimeTest, LocalTimeFollowsTheZoneAndItsSummerTime) {
  ManualClock clock(DateTime(2024, 7, 1, 12), "Europe/Berlin");
  EXPECT_EQ(localNow(), DateTime(2024, 7, 1, 14));
  clock.advance(TimeSpan(24, 0, 0));
  EXPECT_EQ(utcNow(), DateTime(2024, 7, 2, 12));
  EXPECT_EQ(toLocal(DateTime(2024, 1, 1)), DateTime(2024, 1, 1, 1));
  EXPECT_EQ(toUtc(DateTime(2024, 7, 1, 14)), DateTime(2024, 7, 1, 12));
  // 2:30 is 0:30 UTC by summer time and 1:30 by winter time; the second is chosen.
  EXPECT_EQ(toUtc(DateTime(2024, 10, 27, 2, 30)), DateTime(2024, 10, 27, 1, 30));  // this hour comes twice
  // Berlin is ahead of UTC, so the result would lie before the first moment there is; it stops at
  // that moment.
  EXPECT_EQ(toUtc(DateTime()), DateTime());
  EXPECT_EQ(TimeZone::find("Taipei Standard Time")->toLocal(DateTime(2024, 1, 1)), DateTime(2024, 1, 1, 8));
  EXPECT_FALSE(TimeZone::find("Nowhere/Land"));
}

TEST(DateTimeTest, SpansHavePartsOfTheirSign) {
  // 53 hours are 2 days and 5 hours, and each part takes the sign of the whole.
  TimeSpan span = -TimeSpan(53, 4, 5);
  EXPECT_EQ(span.days(), -2);
  EXPECT_EQ(span.hours(), -5);
  EXPECT_EQ(span.minutes(), -4);
  EXPECT_EQ(span.seconds(), -5);
  // The value is rounded to milliseconds: 1.0006 seconds become 1.001.
  EXPECT_EQ(TimeSpan::fromSeconds(1.0006).ticks(), 10'010'000);
  EXPECT_THROW(TimeSpan::fromSeconds(NAN), std::out_of_range);
}

}  // namespace
