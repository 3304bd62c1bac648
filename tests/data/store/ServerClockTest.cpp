/*
 * Keeps the server's time as an offset to the device's clock and converts server times to local
 * ones. SetServerTime sets the offset outright, SetServerTime_withWeight moves it part of the way.
 * The tests run on a manual clock in Tokyo's zone, so time passes when they advance it.
 */
#include "data/store/ServerClock.h"
#include "engine/text/deviceTime.h"

#include <gtest/gtest.h>

namespace {

using engine::DateTime;
using engine::TimeSpan;

constexpr int64_t now = 1'700'000'000;

class ServerClockTest : public testing::Test {
 protected:
  engine::ManualClock clock{DateTime::fromUnixSeconds(now), "Asia/Tokyo"};
  // The offset outlives the test object, so it is set anew here. Members are destroyed after this
  // body, so the manual clock still applies.
  ~ServerClockTest() override { ServerClock::SetServerTime(now); }
};

TEST_F(ServerClockTest, TheLoginSetsTheOffsetAndLaterRepliesMoveItHalfway) {
  ServerClock::SetServerTime(now + 100);
  EXPECT_EQ(ServerClock::GetUTCNow(), now + 100);
  ServerClock::SetServerTime(now);
  // From 0 halfway to 10 gives 5; from 5 halfway to 10 gives 7.5.
  ServerClock::SetServerTime_withWeight(now + 10, 0.5f);
  EXPECT_EQ(ServerClock::serverTimeOffset(), TimeSpan(0, 0, 5));
  ServerClock::SetServerTime_withWeight(now + 10, 0.5f);
  EXPECT_EQ(ServerClock::serverTimeOffset(), TimeSpan::fromSeconds(7.5));
}

TEST_F(ServerClockTest, ALargeOffsetIsHeldInSinglePrecision) {
  ServerClock::SetServerTime(now + 1'000'000);
  // The new offset of 999,999.97 is less than half a step, 0.03125, from 1,000,000 and rounds back
  // to it.
  clock.advance(TimeSpan::fromSeconds(0.03));  // less than the step of 0.0625 there
  ServerClock::SetServerTime_withWeight(now + 1'000'000, 0.5f);
  EXPECT_EQ(ServerClock::serverTimeOffset(), TimeSpan(0, 0, 1'000'000));
}

TEST_F(ServerClockTest, ATimeBeyondTheCalendarLeavesTheDevicesOwn) {
  for (const int64_t never : {INT64_MAX, INT64_MIN}) {
    // Puts an offset of 100 in first, to show that it is dropped rather than kept.
    ServerClock::SetServerTime(now + 100);
    ServerClock::SetServerTime(never);
    EXPECT_EQ(ServerClock::GetUTCNow(), now);
  }
}

TEST_F(ServerClockTest, HalfSecondsRoundToTheEvenOne) {
  ServerClock::SetServerTime(now);
  // now is even, so now + 0.5 rounds down to it and now + 1.5 up to now + 2.
  clock.advance(TimeSpan::fromSeconds(0.5));
  EXPECT_EQ(ServerClock::GetUTCNow(), now);
  clock.advance(TimeSpan(0, 0, 1));
  EXPECT_EQ(ServerClock::GetUTCNow(), now + 2);
}

TEST_F(ServerClockTest, ServerTimesReadAsLocalTimesWhateverTheOffset) {
  ServerClock::SetServerTime(now + 3600);
  EXPECT_EQ(ServerClock::getServerTime(0), DateTime(1970, 1, 1, 9));
  EXPECT_EQ(ServerClock::getServerTime(INT64_MAX), engine::localNow());  // no calendar goes that far
  EXPECT_EQ(ServerClock::CurrentDateTime(), ServerClock::getServerTime(now + 3600));
  EXPECT_EQ(ServerClock::ConvertExpiredTimeToRemainTime(now + 3610), 10);
  EXPECT_EQ(ServerClock::ConvertExpiredTimeToRemainTime(now), 0);
}

// Clocks that go back an hour at night must not move the game's.
TEST_F(ServerClockTest, SummerTimeDoesNotTouchTheOffset) {
  // Berlin's clocks go back at 01:00 UTC, between the two times. Subtracting local times, 02:00:10
  // less 02:59:50, would give -3580 seconds instead of 20.
  int64_t beforeChange = DateTime(2023, 10, 29, 0, 59, 50).toUnixSeconds();
  engine::ManualClock berlin(DateTime::fromUnixSeconds(beforeChange), "Europe/Berlin");
  ServerClock::SetServerTime(beforeChange + 20);
  EXPECT_EQ(ServerClock::serverTimeOffset(), TimeSpan(0, 0, 20));
}

}  // namespace
