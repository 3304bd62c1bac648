#include "devserver/refill.h"

#include "devserver/Server.h"
#include "engine/text/deviceTime.h"
#include "rules/AutoReCoverCommon.h"

#include <algorithm>

namespace devserver {

void refill(Player& player, engine::DateTime now) {
  using Rules = AutoReCoverCommon;
  AccountData& account = *player.account;
  const AccountCalcAttri& limits = *player.limits;
  // Time that does not make a whole point yet is kept for the next one.
  const auto grow = [now](int32_t& value, int64_t& since, int32_t most, engine::TimeSpan interval,
                          int32_t each) {
    const int64_t seconds = interval.ticks() / engine::TimeSpan::ticksPerSecond;
    const int64_t points = std::max<int64_t>(0, (now.toUnixSeconds() - since) / seconds);
    const bool becomesFull = value + points * each >= most;
    value = std::max(value, static_cast<int32_t>(std::min<int64_t>(most, value + points * each)));
    since = becomesFull ? now.toUnixSeconds() : since + points * seconds;
  };
  grow(account.AP, account.APUpdateTime, limits.APMax, Rules::STDAPReCoverTime, Rules::STDAPReCoverCount);
  grow(account.PvpAP, account.PvpAPUpdateTime, limits.PvpAPMax, Rules::STD_BATTLE_APReCoverTime,
       Rules::STD_BATTLE_APReCoverCount);
  grow(account.BP, account.BPUpdateTime, limits.BPMax, Rules::STDBPReCoverTime, Rules::STDBPReCoverCount);
  grow(account.ResourceC, account.ResourceCUpdateTime, limits.ResourcesMax, Rules::STDResourceReCoverTime,
       Rules::STDResourceReCoverCount);
  grow(account.ResourceS, account.ResourceSUpdateTime, limits.ResourcesMax, Rules::STDResourceReCoverTime,
       Rules::STDResourceReCoverCount);
}

void spendAP(Player& player, int32_t cost, engine::DateTime now) {
  constexpr int32_t notEnough = 103;  // the client shows the text, whatever the code
  refill(player, now);
  if (player.account->AP < cost) throw Refusal{notEnough, "Not enough action points."};
  player.account->AP -= cost;
}

engine::DateTime today(const Server& server) { return engine::toLocal(server.utcNow()).date(); }

bool isToday(const Server& server, int64_t time) {
  return engine::toLocal(engine::DateTime::fromUnixSeconds(time)).date() == today(server);
}

}  // namespace devserver
