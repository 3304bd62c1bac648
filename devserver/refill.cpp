/*
 * Works out what has grown since a gauge's time stamp whenever it is asked, so that no timer has
 * to run. The table growths ties each gauge to its value, its stamp and its maximum, and refill
 * goes through the whole table. isFull, fill and spendAP call refill first, so they judge and
 * change values that hold at the given moment. The day functions compare dates in local time.
 */
#include "devserver/refill.h"

#include "devserver/Server.h"
#include "engine/text/deviceTime.h"
#include "rules/AutoReCoverCommon.h"

#include <algorithm>

namespace devserver {

namespace {

using Rules = AutoReCoverCommon;

struct Growth {
  int32_t AccountData::*value;
  int64_t AccountData::*since;
  int32_t AccountCalcAttri::*most;
  engine::TimeSpan interval;
  int32_t each;
};
// isFull and fill index this table with the number of a Gauge, so its rows must keep the order of
// that enum. Both resources share one maximum.
constexpr Growth growths[] = {  // by Gauge
    {&AccountData::AP, &AccountData::APUpdateTime, &AccountCalcAttri::APMax, Rules::STDAPReCoverTime,
     Rules::STDAPReCoverCount},
    {&AccountData::PvpAP, &AccountData::PvpAPUpdateTime, &AccountCalcAttri::PvpAPMax,
     Rules::STD_BATTLE_APReCoverTime, Rules::STD_BATTLE_APReCoverCount},
    {&AccountData::BP, &AccountData::BPUpdateTime, &AccountCalcAttri::BPMax, Rules::STDBPReCoverTime,
     Rules::STDBPReCoverCount},
    {&AccountData::ResourceC, &AccountData::ResourceCUpdateTime, &AccountCalcAttri::ResourcesMax,
     Rules::STDResourceReCoverTime, Rules::STDResourceReCoverCount},
    {&AccountData::ResourceS, &AccountData::ResourceSUpdateTime, &AccountCalcAttri::ResourcesMax,
     Rules::STDResourceReCoverTime, Rules::STDResourceReCoverCount}};

}  // namespace

void refill(Player& player, engine::DateTime now) {
  // Time that does not make a whole point yet is kept for the next one.
  for (const Growth& growth : growths) {
    int32_t& value = (*player.account).*growth.value;
    int64_t& since = (*player.account).*growth.since;
    const int32_t most = (*player.limits).*growth.most;
    const int64_t seconds = growth.interval.ticks() / engine::TimeSpan::ticksPerSecond;
    // If a point took 300 seconds and 700 had passed, two points would count and since would move
    // on by 600, leaving 100 for the next. A clock behind since gives 0 points, not a loss.
    const int64_t points = std::max<int64_t>(0, (now.toUnixSeconds() - since) / seconds);
    const int64_t grown = value + points * growth.each;
    // A value already above the maximum stays as it is.
    value = std::max(value, static_cast<int32_t>(std::min<int64_t>(most, grown)));
    // At the maximum no time is saved up: growth after spending counts from the latest refill.
    since = grown >= most ? now.toUnixSeconds() : since + points * seconds;
  }
}

bool isFull(Player& player, Gauge gauge, engine::DateTime now) {
  refill(player, now);
  const Growth& growth = growths[static_cast<size_t>(gauge)];
  return (*player.account).*growth.value >= (*player.limits).*growth.most;
}

void fill(Player& player, Gauge gauge, int64_t amount, engine::DateTime now) {
  if (isFull(player, gauge, now)) return;
  const Growth& growth = growths[static_cast<size_t>(gauge)];
  int32_t& value = (*player.account).*growth.value;
  // The sum is made in 64 bits, so adding wholeGauge cannot overflow.
  value = static_cast<int32_t>(std::min<int64_t>((*player.limits).*growth.most, value + amount));
}

void spendAP(Player& player, int32_t cost, engine::DateTime now) {
  constexpr int32_t notEnough = 103;  // the client shows the text, whatever the code
  // Comes before the check, which would otherwise refuse a player whose points have grown back
  // since.
  refill(player, now);
  if (player.account->AP < cost) throw Refusal{notEnough, "Not enough action points."};
  player.account->AP -= cost;
}

engine::DateTime today(const Server& server) { return engine::toLocal(server.utcNow()).date(); }

bool isToday(const Server& server, int64_t time) {
  return engine::toLocal(engine::DateTime::fromUnixSeconds(time)).date() == today(server);
}

}  // namespace devserver
