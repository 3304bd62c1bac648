/*
 * Looks up a point's value by ID and owner type, falling back to the caller's default while no
 * account is held or no data reply has come.
 */
#include "data/store/PointCommon.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/rankings.h"

namespace {

using PointCommonTest = StoreTest;

TEST_F(PointCommonTest, OnlyTheOwnAccountsPointsCountOnceDataIsPatched) {
  auto point = [](int64_t uid, int32_t id, int64_t owner, int32_t ownerType, int64_t value) {
    return make<Point>({.UID = uid, .ID = id, .OwnerUID = owner, .OwnerType = ownerType, .Value = value});
  };
  auto raids = [] { return PointCommon::getPointByIdDef(-1, PointCommon::StrongEnemy, PointCommon::player); };
  // Row 1 has another owner, row 2 another owner type, row 3 another ID. Rows 4 and 5 both match,
  // and the earlier one gives 40.
  store->UpdatePointList(
      make<PointList>({.pilotInsList = {point(1, 3, ownUID + 1, 0, 10), point(2, 3, ownUID, 1, 20),
                                        point(3, 2, ownUID, 0, 30), point(4, 3, ownUID, 0, 40),
                                        point(5, 3, ownUID, 0, 50)}}));
  logIn();
  EXPECT_EQ(raids(), -1);
  store->OnRequestDataReply(0);
  EXPECT_EQ(raids(), 40);
  store->UpdateAccountData(nullptr);
  EXPECT_EQ(raids(), -1);
}

}  // namespace
