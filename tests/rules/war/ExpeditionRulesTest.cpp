// What normal expeditions ask of a team, and when they are open.
#include "rules/war/ExpeditionCommon.h"
#include "tests/data/store/StoreTest.h"
#include "tests/devserver/Newcomer.h"
#include "wire/battle/expeditions.h"
#include "wire/master/DSStuff.h"
#include "wire/master/expeditions.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

namespace {

using namespace ExpeditionCommon;
using Response = ResponseStartExpedition;

// A complete place with a pilot of Sex 2; place 0 is the leader's. Level, power and nation are
// what the cases vary.
Unit unit(int32_t place, int32_t level, int64_t power, int32_t nation = 1) {
  return {.isComplete = true,
          .place = place,
          .power = power,
          .robotCountry = nation,
          .pilot = make<PilotInstance>({.UID = 1, .LV = level}),
          .pilotRow = make<PilotDSData>({.ID = 5, .Sex = 2})};
}
Unit emptyPlace(int32_t place) { return {.place = place}; }

TEST(ExpeditionRules, ATeamIsToldAllThatItFailsBy) {
  // The reasons are bits. A team that cannot be judged at all gets every one of them.
  constexpr int32_t all = PilotLV | Cond1 | Cond2 | TeamPower;
  constexpr int64_t most = INT32_MAX;
  // Level 5, as much power as there is, two robots of nation 1, and a woman.
  const ExpeditionDS row{.CondLeaderLV = 5,
                         .TeamTotalPoint = INT32_MAX,
                         .Cond01Type = static_cast<int32_t>(ConditionType::Robot_Country),
                         .Cond01Value = 1,
                         .Cond01count = 2,
                         .Cond02Type = static_cast<int32_t>(ConditionType::Pilot_Sex),
                         .Cond02Value = 2,
                         .Cond02count = 1};
  // A leader's place that is filled and complete but has no pilot, which gets a different answer
  // from having no leader's place.
  Unit recruit = unit(0, 5, most);
  recruit.pilot = nullptr;
  const struct {
    std::vector<Unit> team;
    Response response;
    int32_t reasons;
  } cases[]{{{}, Response::EmptyTeam, all},
            {{emptyPlace(0)}, Response::NoCanBattleUnit, all},
            {{unit(1, 9, 1)}, Response::NoLeader, all},
            {{recruit}, Response::NoLeader2, all},
            {{unit(0, 5, most), unit(1, 1, most)}, Response::Success, None},
            {{unit(0, 4, 1), unit(1, 9, 1)}, Response::TeamTotalPointNoEnough, PilotLV | TeamPower},
            {{unit(0, 5, most), unit(1, 9, 1, 2)}, Response::Cond1NoEnough, Cond1}};
  for (const auto& each : cases) {
    // Starts afresh for each team, so no bit is carried over from the one before.
    int32_t reasons = None;
    EXPECT_EQ(judgeTeam(row, each.team, reasons), each.response);
    EXPECT_EQ(reasons, each.reasons) << static_cast<int32_t>(each.response);
  }
}

// One open chapter with three expeditions: 10 is free, 11 is under way with team 2, and 12 has no
// record from the server. The tables stay at hand, so a test can change a row after the store has
// received it.
class Expeditions : public StoreTest {
 protected:
  const Ptr<DSStuff> tables = make<DSStuff>();

  Expeditions() {
    tables->expeditionChapterDSList = {make<ExpeditionChapterDS>({.ID = 1, .Type = Normal, .Status = 1})};
    tables->expeditionList = {make<ExpeditionDS>({.ID = 10, .ChapterID = 1}),
                              make<ExpeditionDS>({.ID = 11, .ChapterID = 1}),
                              make<ExpeditionDS>({.ID = 12, .ChapterID = 1})};
    store->UpdateStuffData(tables);
    // Both records have the same team and finish time, so only the status tells them apart.
    const auto record = [](int32_t expedition, int32_t status) {
      return make<NormalExpeditionData>(
          {.UID = expedition, .ExpeditionID = expedition, .FinishTime = now, .TeamID = 2, .Status = status});
    };
    store->UpdateNormalSaveList(ownUID, List<NormalExpeditionData>{record(10, 0), record(11, 1)});
  }
};

TEST_F(Expeditions, AChapterHasItsHours) {
  using Time = engine::TimeSpan;
  // TimeType 1 takes the window from two points in time, in seconds. TimeType 2, further down,
  // takes hours of the day as text.
  ExpeditionChapterDS window{.Status = 1, .TimeType = 1, .TimeStart = now + 60, .TimeEnd = now + 120};
  const auto isOpen = [](const ExpeditionChapterDS& chapter) {
    return isExpeditionChapterVaildToShowR(make(ExpeditionChapterDS(chapter))) == Response::Success;
  };
  std::vector<bool> minutes;
  // The clock moves on after each look, so the looks fall at 0, 60 and 120 seconds: the start
  // belongs to the window and the end does not.
  for (int minute = 0; minute < 3; ++minute, clock.advance(Time(0, 1, 0))) minutes.push_back(isOpen(window));
  EXPECT_THAT(minutes, ElementsAre(false, true, false)) << "from its start until its end";

  clock.set(engine::DateTime(2024, 6, 1, 19, 0, 0));
  const auto daily = [](const char* start, const char* end) {
    return ExpeditionChapterDS{.Status = 1, .TimeType = 2, .IndeedTimeStart = start, .IndeedTimeEnd = end};
  };
  // It is 19:00. A start of "0" opens the chapter even past its end of 18:00, while 18:00 to 02:00
  // is shut although it has begun.
  EXPECT_TRUE(isOpen(daily("18:00", "23:00")));
  EXPECT_TRUE(isOpen(daily("0", "18:00"))) << "all day";
  EXPECT_FALSE(isOpen(daily("18:00", "02:00"))) << "not over midnight";
}

TEST_F(Expeditions, OneWithATeamStaysWhenItsChapterCloses) {
  const auto listed = [&] {
    std::vector<int32_t> ids;
    for (const auto& row : tables->expeditionList)
      if (isExpeditionVaildToShow(row)) ids.push_back(row->ID);
    return ids;
  };
  EXPECT_THAT(listed(), ElementsAre(10, 11)) << "the server keeps no record of 12";
  int32_t reasons = 0;
  EXPECT_EQ(isExpeditionVaildToStart(10, -1, reasons), Response::Success);
  EXPECT_EQ(isExpeditionVaildToStart(11, -1, reasons), Response::Expedition_Running_By_SomeTeam);
  EXPECT_EQ(isExpeditionVaildToStart(12, -1, reasons), Response::Expedition_Non_Available);
  // The row is shared with the store, so this closes the chapter without another update.
  // Expedition 10 goes from the list, but 11 stays because a team is on it.
  tables->expeditionChapterDSList[0]->Status = 0;
  EXPECT_THAT(listed(), ElementsAre(11));
  EXPECT_TRUE(isTeamExpedtioning(2));
  // The finish time must lie in the past, not merely be reached. One second later 11 is finished;
  // 10 has the same time but no team under way, and is not counted.
  EXPECT_THAT(getAllFinishedExpedition(), IsEmpty()) << "in this very second";
  clock.advance(engine::TimeSpan(0, 0, 1));
  EXPECT_EQ(getAllFinishedExpedition().size(), 1);
}

TEST_F(StoreTest, PlacesOfATeamAreHeldAgainstAConditionOfAnExpedition) {
  const Newcomer newcomer;
  const Ptr<TeamSlot> leader = Newcomer::place(1, 0);
  // The place knows its pilot by UID, while the condition asks for the ID of his master row, so it
  // is looked up first.
  const int32_t pilot = store->GetPilotInsList().first(&PilotInstance::UID, leader->pilotUID)->pilotID;
  // The second place has neither pilot nor robot and may not count towards any condition.
  const List<TeamSlot> team{leader, make<TeamSlot>({.teamNumber = 1, .teamIndex = 1})};
  const struct {
    ConditionType type;
    int32_t value, count;
    bool isMet;
  } cases[]{{ConditionType::Pilot_KeyID, pilot, 1, true}, {ConditionType::Pilot_KeyID, pilot, 2, false},
            {ConditionType::Pilot_KeyID, -1, 1, false},   {ConditionType::Robot_Landform, -1, 1, false},
            {ConditionType::Robot_Landform, -1, 0, true}, {ConditionType::None, 0, 9, true}};
  for (const auto& each : cases)
    EXPECT_EQ(vaildExpeditionCond(team, each.type, each.value, each.count), each.isMet)
        << static_cast<int32_t>(each.type) << " " << each.value << " " << each.count;
  EXPECT_TRUE(vaildExpeditionCondOne(leader, ConditionType::Pilot_KeyID, pilot));
  // For a single place, a null one fails even where there is no condition.
  EXPECT_FALSE(vaildExpeditionCondOne(nullptr, ConditionType::None, 0));
}

}  // namespace
