/*
 * Folds pushed master data into the tables already held and checks which rows come out and which
 * field names are reported as changed. The held data is altered in place, so successive merges
 * within a test build on one another. Rows are matched by a key that depends on their table, while
 * the forced names of a push have their fields replaced outright.
 */
#include "data/store/masterDataMerge.h"
#include "wire/master/DSStuff.h"
#include "wire/master/events.h"
#include "wire/master/home.h"
#include "wire/master/pilots.h"
#include "wire/master/places.h"
#include "wire/master/stories.h"
#include "wire/master/war.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Starts with an empty change list, so what comes back names the fields touched by this one merge.
masterData::Changes merge(DSStuff& held, const DSStuff& push) {
  masterData::Changes changes;
  masterData::merge(held, push, changes);
  return changes;
}

auto pilots(const DSStuff& data) {
  std::vector<std::string> names;
  for (const auto& row : data.PilotDSDataList) names.push_back(row->Name);
  return names;
}

TEST(MasterDataMerge, KnownRowsAreReplacedInPlaceAndNewOnesJoinTheEnd) {
  auto pilot = [](int32_t id, const char* name) { return make<PilotDSData>({.ID = id, .Name = name}); };
  DSStuff held;
  EXPECT_THAT(merge(held, {.PilotDSDataList = {pilot(5, "a"), pilot(1, "b"), pilot(3, "c")}}),
              ElementsAre("PilotDSDataList"));
  // IDs 5 and 1 keep their places and 3 is untouched. 9 arrives twice and ends as one row with the
  // later "y", ahead of 8.
  merge(held,
        {.PilotDSDataList = {pilot(9, "x"), pilot(1, "B"), pilot(9, "y"), pilot(8, "z"), pilot(5, "A")}});
  EXPECT_THAT(pilots(held), ElementsAre("A", "B", "c", "y", "z"));
  EXPECT_THAT(merge(held, {}), IsEmpty());
}

TEST(MasterDataMerge, EachTableHasItsKey) {
  DSStuff held;
  auto push = [&](int64_t mark) {
    DSStuff data;
    data.newbieDSList = {make<NewbieDS>({.stepID = 4, .update_time = mark})};
    // Both UIDs have the same low 32 bits, so a key cut to an int32_t would fold them into one
    // row.
    data.eventRewardList = {make<EventReward>({.UID = 1LL << 40, .update_time = mark}),
                            make<EventReward>({.UID = 2LL << 40, .update_time = mark})};
    data.globalVarList = {make<GVariable>({.varType = "Max", .value = mark}),
                          make<GVariable>({.varType = "max", .value = mark})};
    // The two IDs are swapped between the rows; a key that merely adds them would give 3 for both.
    data.warStrongholdList = {make<WarStrongholdDS>({.localID = 2, .areaID = 1, .update_time = mark}),
                              make<WarStrongholdDS>({.localID = 1, .areaID = 2, .update_time = mark})};
    merge(held, data);
  };
  push(1);
  push(2);
  EXPECT_EQ(held.newbieDSList.size(), 1u);
  EXPECT_EQ(held.eventRewardList.size(), 2u);
  EXPECT_EQ(held.globalVarList.size(), 2u);
  EXPECT_EQ(held.warStrongholdList.size(), 2u);
  EXPECT_EQ(held.globalVarList[1]->value, 2);
  EXPECT_EQ(held.warStrongholdList[0]->update_time, 2);
}

// An old twin further down must not win over what was pushed just now.
TEST(MasterDataMerge, TwinsOfABuildingGoBeforeAndAfterTheMerge) {
  auto building = [](int32_t id, int32_t lv, const char* name) {
    return make<BuildingDS>({.ID = id, .LV = lv, .name = name});
  };
  DSStuff held;
  held.buildingDSList = {building(1, 1, "old"), building(1, 2, "b"), building(1, 1, "old twin")};
  DSStuff tidied = held;
  // Even an empty push folds the two rows with ID 1 and LV 1. The later contents take the earlier
  // place, before "b".
  EXPECT_THAT(merge(tidied, {}), ElementsAre("buildingDSList"));
  ASSERT_EQ(tidied.buildingDSList.size(), 2u);
  EXPECT_EQ(tidied.buildingDSList[0]->name, "old twin");

  merge(held, {.buildingDSList = {building(1, 1, "new")}});
  ASSERT_EQ(held.buildingDSList.size(), 2u);
  EXPECT_EQ(held.buildingDSList[0]->name, "new");
}

TEST(MasterDataMerge, ForcedFieldsAreReplacedWhole) {
  DSStuff held;
  held.PilotDSDataList = {make<PilotDSData>({.ID = 1, .Name = "a"}),
                          make<PilotDSData>({.ID = 2, .Name = "b"})};
  held.eventStatusList = {make<EventStatusDS>()};
  held.updateTime = 5;
  DSStuff push;
  push.PilotDSDataList = {make<PilotDSData>({.ID = 2, .Name = "B"})};
  push.eventStatusList = {make<EventStatusDS>(), make<EventStatusDS>()};
  merge(held, push);
  EXPECT_EQ(held.eventStatusList.size(), 1u);  // only ever replaced whole

  // Pilot 1 goes because the forced table lacks it. storyList is reported though it is empty on
  // both sides, and the unknown name is passed over.
  push.forceUpdatedList = {"PilotDSDataList", "eventStatusList", "storyList", "noSuchField"};
  EXPECT_THAT(merge(held, push), ElementsAre("PilotDSDataList", "eventStatusList", "storyList"));
  EXPECT_THAT(pilots(held), ElementsAre("B"));
  EXPECT_EQ(held.eventStatusList.size(), 2u);
  EXPECT_EQ(held.updateTime, 5);

  // Assigning a whole new push also drops the forced names, leaving updateTime as the one change.
  push = {.updateTime = 6};
  EXPECT_THAT(merge(held, push), ElementsAre("updateTime"));
}

}  // namespace
