/*
 * Estimates values that grow with time. A Refill names the account's fields and the rule of growth
 * for one value; estimate() and fullTime() read the account through it and pass plain numbers to
 * the public functions at the end, which do the arithmetic. Nothing is written back: each call
 * starts again from the stored value and its update time, so asking often adds nothing twice.
 */
#include "rules/AutoReCoverCommon.h"

#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "rules/PolynomialExe.h"
#include "wire/player/account.h"

#include <algorithm>
#include <cmath>

using engine::DateTime;
using engine::TimeSpan;

namespace {

constexpr double apMax_formula[] = {40, 0, 0, 2, 1, 1};
constexpr double resourceMax_formula[] = {10000, 0, 0, 1000, 1, 1};

// The fallback for a maximum while the store has no computed limits. Callers divide the level as
// an integer, so it rises in steps: for action points 6 / 2 and 7 / 2 are both 3, and levels 6 and
// 7 share a maximum. A fraction in the result is cut off.
int32_t byLevel(std::span<const double> formula, int32_t steps) {
  const double parameters[] = {1, static_cast<double>(steps)};
  return static_cast<int32_t>(PolynomialExe::getValue(formula, parameters));
}

// Below zero when the update lies ahead of the server clock's present time; the functions that use
// it have to cope with that.
TimeSpan elapsedSince(int64_t update) { return ServerClock::utcNow() - ServerClock::instant(update); }

// One of the account's values that refill, and how it does.
struct Refill {
  // Pointers to members, so that the descriptions can be constants and still read the current
  // account at each call.
  int32_t AccountData::*value;
  int64_t AccountData::*update;
  // A function and not a number, because the maximum depends on the account and its limits at the
  // time of the call.
  int32_t (*max)();
  TimeSpan interval;
  int32_t count;
};
using Rules = AutoReCoverCommon;
constexpr Refill ap{&AccountData::AP, &AccountData::APUpdateTime, Rules::getMaxAP, Rules::STDAPReCoverTime,
                    Rules::STDAPReCoverCount};
constexpr Refill battleAP{&AccountData::PvpAP, &AccountData::PvpAPUpdateTime, Rules::STD_BATTLE_AP_MAX,
                          Rules::STD_BATTLE_APReCoverTime, Rules::STD_BATTLE_APReCoverCount};
constexpr Refill bp{&AccountData::BP, &AccountData::BPUpdateTime, Rules::STD_BATTLE_BP_MAX,
                    Rules::STDBPReCoverTime, Rules::STDBPReCoverCount};
// Both resources share maximum, interval and count, but each has its own value and update time.
constexpr Refill resourceC{&AccountData::ResourceC, &AccountData::ResourceCUpdateTime, Rules::getMaxResource,
                           Rules::STDResourceReCoverTime, Rules::STDResourceReCoverCount};
constexpr Refill resourceS{&AccountData::ResourceS, &AccountData::ResourceSUpdateTime, Rules::getMaxResource,
                           Rules::STDResourceReCoverTime, Rules::STDResourceReCoverCount};

int32_t estimate(const Refill& refill) {
  auto account = DataManager::instance()->accountData();
  if (!account) return 0;
  return Rules::estimatedTimeRecoverAmount((*account).*refill.value, refill.max(), (*account).*refill.update,
                                           refill.interval, refill.count);
}

DateTime fullTime(const Refill& refill) {
  auto account = DataManager::instance()->accountData();
  if (!account) return engine::localNow();
  // The last argument is ignored there, hence the 0.
  return Rules::estimatedTimeRecoverFinishTime((*account).*refill.value, refill.max(),
                                               (*account).*refill.update, refill.interval, 0);
}

}  // namespace

int32_t AutoReCoverCommon::getMaxAP() {
  auto store = DataManager::instance();
  if (!store->accountData()) return 0;
  // Computed limits win over the formula, which knows the level alone.
  if (auto limits = store->accountCalcAttri()) return limits->APMax;
  return byLevel(apMax_formula, store->accountData()->LV / 2);
}

int32_t AutoReCoverCommon::getMaxResource() {
  auto store = DataManager::instance();
  if (!store->accountData()) return 0;
  if (auto limits = store->accountCalcAttri()) return limits->ResourcesMax;
  return byLevel(resourceMax_formula, store->accountData()->LV / 10);
}

int32_t AutoReCoverCommon::STD_BATTLE_AP_MAX() {
  auto limits = DataManager::instance()->accountCalcAttri();
  // No formula by level here: 3 holds whenever the limits are missing, even without an account.
  return limits ? limits->PvpAPMax : 3;
}

int32_t AutoReCoverCommon::STD_BATTLE_BP_MAX() {
  auto limits = DataManager::instance()->accountCalcAttri();
  // As above, with 5 in place of the limits.
  return limits ? limits->BPMax : 5;
}

int32_t AutoReCoverCommon::getEstimatedAP() { return estimate(ap); }
int32_t AutoReCoverCommon::getEstimatedBattleAP() { return estimate(battleAP); }
int32_t AutoReCoverCommon::getEstimatedBP() { return estimate(bp); }
int32_t AutoReCoverCommon::getEstimatedResourceC() { return estimate(resourceC); }
int32_t AutoReCoverCommon::getEstimatedResourceS() { return estimate(resourceS); }

DateTime AutoReCoverCommon::getAPMaxRecoverTime() { return fullTime(ap); }
DateTime AutoReCoverCommon::getBattleAPMaxRecoverTime() { return fullTime(battleAP); }
DateTime AutoReCoverCommon::getBPMaxRecoverTime() { return fullTime(bp); }

// A value above its maximum, after a purchase or a gift, stays as it is.
int32_t AutoReCoverCommon::estimatedTimeRecoverAmount(int32_t nVal, int32_t maxVal, int64_t lastupdate,
                                                      TimeSpan interval, int32_t incVal) {
  float intervals =
      static_cast<float>(elapsedSince(lastupdate).ticks()) / static_cast<float>(interval.ticks());
  // Only whole intervals count: 10 minutes at one point per 3 minutes are 3.33 intervals, so 10
  // points become 13. Rounding down turns even a slightly future update into -1, which the next
  // line takes as no gain.
  auto gains = static_cast<int32_t>(std::floor(intervals));
  int32_t grown = gains < 0 ? nVal : nVal + incVal * gains;
  // The inner bound stops growth at the maximum, the outer one keeps a value that was above it:
  // with a maximum of 40, 39 plus 3 gives 40, and 55 stays 55.
  return std::max(nVal, std::min(maxVal, grown));
}

// Counts one point for each interval, whatever `incVal` says.
DateTime AutoReCoverCommon::estimatedTimeRecoverFinishTime(int32_t nVal, int32_t maxVal, int64_t lastupdate,
                                                           TimeSpan interval, int32_t) {
  // With 10 of 40 points and 3 minutes for each, that is 30 * 3 = 90 minutes after the update. For
  // a value above its maximum the moment lies before the update.
  return engine::toLocal(ServerClock::instant(lastupdate) + TimeSpan((maxVal - nVal) * interval.ticks()));
}

TimeSpan AutoReCoverCommon::getNextRecoverTime(int64_t lastupdate, TimeSpan interval) {
  int64_t left = (interval - elapsedSince(lastupdate)).ticks();
  // The remainder keeps the sign of `left`, so one interval is added back below. At 3 minutes per
  // point and 10 minutes elapsed, `left` is -7, the remainder -1 and the result 2: the next point
  // falls at minute 12. An exact multiple gives 0, not a full interval.
  if (left < 0) left %= interval.ticks();
  return TimeSpan(left < 0 ? left + interval.ticks() : left);
}

std::string AutoReCoverCommon::getNextRecoverStr(int32_t nVal, int32_t maxVal, int64_t lastupdate,
                                                 TimeSpan interval) {
  // Tested before the time, since getNextRecoverTime knows only the clock and would go on counting
  // towards points that do not come.
  if (nVal >= maxVal) return Localize::Get("[20299]", "--", "--");
  const TimeSpan left = getNextRecoverTime(lastupdate, interval);
  return Localize::Get("[20299]", engine::formatText("{0:00}", left.minutes()),
                       engine::formatText("{0:00}", left.seconds()));
}
