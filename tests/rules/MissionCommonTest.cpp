/*
 * Checks when a quest chapter is open and how many places a quest leaves to the player's team. The
 * clock is set by hand to a moment relative to one fixed start, and the chapter's own window, its
 * weekdays and a campaign are tried against it. The places come from extra quest rows, which reach
 * their manager by another way than the store.
 */
#include "data/persist/PostDSManager.h"
#include "engine/text/deviceTime.h"
#include "rules/MissionCommon.h"
#include "tests/engine/core/fixture.h"
#include "wire/master/quests.h"

namespace {

using engine::DateTime;
using engine::TimeSpan;
enum TimeType : int32_t { Always, Spical, Weekly };

class MissionCommonTest : public engine::EngineTest {
 protected:
  // This moment is 22:13 in UTC and 07:13 of the next day in Tokyo, so the weekday shows which
  // zone was used.
  static constexpr int64_t start = 1'700'000'000, end = start + 3600;
  engine::ManualClock clock{DateTime::fromUnixSeconds(start), "Asia/Tokyo"};

  bool isOpen(const QuestChapterDSData& chapter, double secondsAfterStart) {
    clock.set(DateTime::fromUnixSeconds(start) + TimeSpan::fromSeconds(secondsAfterStart));
    return MissionCommon::checkTime(make<QuestChapterDSData>(QuestChapterDSData(chapter)));
  }
};

// Windows are compared in whole seconds, halves rounded to the even neighbour.
TEST_F(MissionCommonTest, AWindowHoldsBothItsEnds) {
  const QuestChapterDSData chapter{.TimeType = Spical, .TimeStart = start, .TimeEnd = end, .Status = 1};
  // Start and end are even seconds, so half a second before the start and half a second after the
  // end both round onto them. 3601.5 rounds to 3602 and is out.
  for (const auto& [after, expected] :
       {std::pair{-0.6, false}, {-0.5, true}, {0.0, true}, {3600.0, true}, {3600.5, true}, {3601.5, false}})
    EXPECT_EQ(isOpen(chapter, after), expected) << after;
}

TEST_F(MissionCommonTest, ACampaignOpensAChapterWhileItRuns) {
  // A weekly chapter without any days is closed by itself, so only the campaign can open it here.
  // Status 0 keeps it closed even then.
  QuestChapterDSData chapter{.TimeType = Weekly,
                             .EVType = MissionCommon::FORCE_OPEN,
                             .EVTimeStart = start,
                             .EVTimeEnd = end,
                             .Status = 1};
  EXPECT_TRUE(isOpen(chapter, 0));
  EXPECT_FALSE(isOpen(chapter, 3600));  // its end is out
  chapter.Status = 0;
  EXPECT_FALSE(isOpen(chapter, 0));
}

// It is Wednesday in Tokyo while the server's clock still says Tuesday.
TEST_F(MissionCommonTest, DaysOfTheWeekAreThoseOfTheDevice) {
  // Days count from 1 for Sunday, which makes Wednesday 4.
  for (const auto& [days, expected] :
       {std::pair{std::vector<int32_t>{4}, true}, {{1, 2, 3, 5, 6, 7}, false}, {{}, false}})
    EXPECT_EQ(isOpen({.TimeType = Weekly, .TimeValueExtraNum = days, .Status = 1}, 0), expected);
}

TEST_F(MissionCommonTest, CountsThePlacesThatTakePart) {
  PostDSManager::Instance()->UpdatePostDSData(make<PostDSData>(
      {.hashListID = {"questExtraInfos"},
       .hashList = {"h"},
       .questExtraInfos = {make<QuestExtraInfo>({.ID = 5, .UnitAppearTurns = {-1, 0, 2, -1, -5}}),
                           make<QuestExtraInfo>({.ID = 6})}}));
  // The posted rows get some frames to be taken in before they are asked for.
  frames(20);
  const auto places = [](int32_t quest) {
    return MissionCommon::getQuestMyTeamMaxAvailable(make<QuestDSData>({.ID = quest}), nullptr, 4);
  };
  EXPECT_EQ(places(5), 2);
  // A row without turns, a missing row and a missing quest all leave the given maximum of 4.
  EXPECT_EQ(places(6), 4);
  EXPECT_EQ(places(7), 4);
  EXPECT_EQ(MissionCommon::getQuestMyTeamMaxAvailable(nullptr, nullptr, 4), 4);
}

}  // namespace
