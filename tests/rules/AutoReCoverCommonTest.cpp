/*
 * Checks how action points refill with time. The store holds the value last sent and when it was
 * sent, and the rules work out the present value, the next point and the moment of the full bar
 * from the server's clock. The polynomial evaluator is tried on its own first, without a store.
 */
#include "rules/AutoReCoverCommon.h"
#include "rules/PolynomialExe.h"
#include "tests/data/store/StoreTest.h"

namespace {

using engine::TimeSpan;
using Recovery = AutoReCoverCommon;

// A triple is factor, index of the parameter, power. The first formula gives 40 * 1^0 + 2 * 7^1 =
// 54; in the last, only 2 * 7^2 = 98 remains, and the lone 99 at its end is ignored.
TEST(PolynomialExe, SumsItsTriples) {
  const double parameters[] = {1, 7};
  auto value = [&](std::vector<double> formula) { return PolynomialExe::getValue(formula, parameters); };
  EXPECT_EQ(value({40, 0, 0, 2, 1, 1}), 54);
  EXPECT_EQ(value({}), 0);
  EXPECT_EQ(value({3, 5, 1, 3, -1, 1, 2, 1.9, 2, 99}), 98);  // indexes are truncated, unknown ones count as 0
}

class RefillTest : public StoreTest {
 protected:
  void setAP(int32_t ap, int64_t updatedBefore) {
    store->UpdateAccountData(make<AccountData>({.LV = 9, .AP = ap, .APUpdateTime = now - updatedBefore}));
  }
};

TEST_F(RefillTest, ValuesGrowWithTheServersClockUpToTheirMaximum) {
  EXPECT_EQ(Recovery::getEstimatedAP(), 0);  // nobody is logged in
  struct Case {
    int32_t ap;
    int64_t updatedBefore;
    int32_t estimated;
  };
  // A point takes 180 seconds, so 479 seconds bring two. Level 9 stops at 48, but 60 points
  // already held are not cut, and an update time in the future takes nothing away.
  const Case cases[] = {
      {10, 7 * 60 + 59, 12}, {10, 3 * 3600, 48}, {60, 3600, 60}, {10, -3600, 10}, {10, now, 48}};
  for (auto [ap, before, estimated] : cases) {
    setAP(ap, before);
    EXPECT_EQ(Recovery::getEstimatedAP(), estimated) << ap << " AP, " << before << " s ago";
  }
  setAP(10, 0);
  DataManager::SetServerTime(now + 180);
  EXPECT_EQ(Recovery::getEstimatedAP(), 11);
}

TEST_F(RefillTest, TheServersLimitsReplaceThoseByLevel) {
  store->UpdateAccountData(make<AccountData>({.LV = 10}));
  EXPECT_EQ(Recovery::getMaxAP(), 50);
  EXPECT_EQ(Recovery::getMaxResource(), 11000);
  EXPECT_EQ(Recovery::STD_BATTLE_AP_MAX(), 3);
  EXPECT_EQ(Recovery::STD_BATTLE_BP_MAX(), 5);
  // The sent limits win even where they are lower, as 98 against 11000.
  store->UpdateAccountCalcAttri(
      make<AccountCalcAttri>({.APMax = 99, .ResourcesMax = 98, .PvpAPMax = 97, .BPMax = 96}));
  EXPECT_EQ(Recovery::getMaxAP(), 99);
  EXPECT_EQ(Recovery::getMaxResource(), 98);
  EXPECT_EQ(Recovery::STD_BATTLE_AP_MAX(), 97);
  EXPECT_EQ(Recovery::STD_BATTLE_BP_MAX(), 96);
}

TEST_F(RefillTest, TheNextPointAndTheFullValueHaveTheirTimes) {
  const TimeSpan interval = Recovery::STDAPReCoverTime;
  EXPECT_EQ(Recovery::getNextRecoverTime(now - 7 * 60, interval), TimeSpan(0, 2, 0));
  // On the very second of a refill the wait is zero and not a whole interval.
  EXPECT_EQ(Recovery::getNextRecoverTime(now - 6 * 60, interval), TimeSpan());
  EXPECT_EQ(Recovery::getNextRecoverTime(now + 60, interval), TimeSpan(0, 4, 0));
  EXPECT_EQ(Recovery::getNextRecoverTime(0, interval), TimeSpan(0, 0, 180 - now % 180));
  // Two points are missing to 48, hence twice 180 seconds.
  setAP(46, 0);
  EXPECT_EQ(Recovery::getAPMaxRecoverTime(), DataManager::getServerTime(now + 360));
}

}  // namespace
