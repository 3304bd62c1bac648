// Which achievements a player sees, how far he is with them, and what waits to be claimed.
#include "rules/AchievementCommon.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/stories.h"
#include "wire/player/items.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

namespace {

using Rules = AchievementCommon;

// Puts what the server would send straight into the store and then asks the static rules, which
// are handed only a mission or a type and must find the rest there. The login comes first because
// every record below is filed under ownUID.
struct Achievements : StoreTest {
  static constexpr int32_t claimed = 5, item = 6;  // as a Collection::Type
  // Shared by enter and count, so that no two records made by these helpers carry the same UID,
  // whichever list they go to.
  int64_t rows = 0;

  Achievements() { logIn(); }  // with level 9
  void know(const List<MissionDS>& missions) {
    const auto data = make<DSStuff>();
    data->missionList = missions;
    store->UpdateStuffData(data);
  }
  void enter(int32_t type, int64_t id) {
    const auto entry = make<Collection>({.UID = ++rows, .ownerUID = ownUID, .ID = id, .Type = type});
    store->UpdateCollectionList(make<CollectionList>({ownUID, {entry}}));
  }
  // Mission 0 stands for a count that belongs to no single mission. An end of 0 means the count
  // does not expire, although 0 lies long before now.
  void count(int32_t mission, int32_t condition, int32_t times, int64_t end = 0) {
    const auto record = make<MissionRecord>({.UID = ++rows,
                                             .condType = condition,
                                             .ownerUID = ownUID,
                                             .count = times,
                                             .missionID = mission,
                                             .expiredTime = end});
    store->UpdateMissionRecordList(make<MissionRecordList>({ownUID, {record}}));
  }
  static std::vector<int32_t> ids(const List<MissionDS>& missions) {
    std::vector<int32_t> all;
    for (const auto& mission : missions) all.push_back(mission->ID);
    return all;
  }
};

TEST_F(Achievements, GoByWhatTheServerHasCountedAndElseByWhatThePlayerHas) {
  for (const int64_t part : {11, 12}) enter(1, part);
  enter(item, 101);
  store->UpdateQuestHistoryList(ownUID,
                                {make<QuestHistory>({.UID = 1, .questID = 1203, .ownerUID = ownUID})});
  count(0, Rules::QuestCompeteCount, 4);
  // The last valid second still counts: a record that ends exactly now is read as 2, while one
  // that ended a second ago gives -2.
  count(21, Rules::QuestCompeteCount, 2, now);
  count(22, Rules::QuestCompeteCount, 2, now - 1);
  struct Case {
    int32_t id, type, condition, target, value;
    bool isFinished;
  };
  // A value below zero says there is nothing to compare: -1 without a usable record or with an
  // unknown condition, -2 for an expired one. Hence condition 99 with target 0 stays unfinished,
  // while 0 of 0 pilots is finished. For QuestSpecID the target is a quest's ID and not an amount,
  // so a value of 1 finishes 1203.
  for (const Case& test : {Case{1, Rules::Once, Rules::RobotPartCollections, 3, 2, false},
                           {1, Rules::Once, Rules::RobotPartCollections, 2, 2, true},
                           {1, Rules::Once, Rules::PilotCollections, 0, 0, true},
                           {1, Rules::Once, Rules::ItemCollections, 2, 1, false},
                           {1, Rules::Once, Rules::QuestSpecID, 1203, 1, true},
                           {1, Rules::Once, Rules::QuestSpecID, 1204, 0, false},
                           {1, Rules::Daily, Rules::AccountLV, 9, 9, true},
                           {1, Rules::Once, Rules::QuestCompeteCount, 4, 4, true},      // the one for all
                           {20, Rules::Daily, Rules::QuestCompeteCount, 1, -1, false},  // needs its own
                           {21, Rules::Daily, Rules::QuestCompeteCount, 1, 2, true},
                           {22, Rules::Daily, Rules::QuestCompeteCount, 1, -2, false},  // of yesterday
                           {1, Rules::Once, 99, 0, -1, false}}) {
    const MissionDS mission{
        .ID = test.id, .Type = test.type, .CondType = test.condition, .CondValue = test.target};
    SCOPED_TRACE(std::to_string(test.condition) + " to " + std::to_string(test.target));
    EXPECT_EQ(Rules::MissionNowValue(mission), test.value);
    EXPECT_EQ(Rules::isThisMissionFinish(mission), test.isFinished);
  }
}

// Mission 2 shows because its KeyMission 1 is claimed. Mission 3 stays hidden, since the entry
// with ID 2 is an item. Mission 6 has only the count for all, whereas 7 has a record of its own,
// which missions with AccountTimeType 1 need here.
TEST_F(Achievements, AreSeenInTheirTimeAndOneAfterTheOther) {
  enter(claimed, 1);
  enter(claimed, 9);
  enter(item, 2);  // is no claim
  count(0, Rules::LoginCount, 1);
  count(7, Rules::LoginCount, 1);
  know({make<MissionDS>({.ID = 1, .Type = Rules::Once}),
        make<MissionDS>({.ID = 2, .Type = Rules::Once, .KeyMission = 1}),
        make<MissionDS>({.ID = 3, .Type = Rules::Once, .KeyMission = 2}), make<MissionDS>({.ID = 4}),
        make<MissionDS>({.ID = 5, .Type = Rules::DateWithin, .TimeStart = now, .TimeEnd = now}),
        make<MissionDS>({.ID = 6, .Type = Rules::Once, .CondType = Rules::LoginCount, .AccountTimeType = 1}),
        make<MissionDS>({.ID = 7, .Type = Rules::Once, .CondType = Rules::LoginCount, .AccountTimeType = 1}),
        make<MissionDS>({.ID = 8, .Type = Rules::DateWithin, .TimeStart = now + 1, .TimeEnd = now + 9}),
        make<MissionDS>({.ID = 9, .Type = Rules::DateWithin, .TimeEnd = now - 1})});
  EXPECT_THAT(ids(Rules::getVaildMission(Rules::Once)), ElementsAre(2, 7));
  // The window of mission 5 starts and ends now, so both ends belong to it; 8 is a second too
  // early and 9 a second too late.
  EXPECT_THAT(ids(Rules::getVaildMission(Rules::DateWithin)), ElementsAre(5));
  // Type -1 asks for the claimed ones of whatever type, which the other two lists leave out.
  EXPECT_THAT(ids(Rules::getVaildMission(-1)), ElementsAre(1, 9));  // also when its time is over
}

// Mission 4 drops out by its day and 2 by its type. Mission 5 stays although it is claimed, and 3
// comes before it although the table lists 5 first.
TEST_F(Achievements, OfADayAreThoseThatComeOnce) {
  const auto login = [](int32_t id, int32_t type, int32_t day) {
    return make<MissionDS>({.ID = id, .Type = type, .CondType = Rules::LoginCount, .CondValue = day});
  };
  know({login(5, Rules::Once, 3), login(4, Rules::Once, 2), login(3, Rules::Once, 3),
        login(2, Rules::Daily, 3)});
  enter(claimed, 5);
  EXPECT_THAT(ids(Rules::getDayLoginMission(3)), ElementsAre(3, 5));
}

}  // namespace
