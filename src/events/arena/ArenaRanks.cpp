#include "events/arena/ArenaRanks.h"

#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "net/NetworkManager.h"
#include "rules/ArenaCommon.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/battle/arena.h"

COMPONENT(ArenaRanks)

// The store goes with the account.
Ref<ArenaRanks> ArenaRanks::instance() { return GetOrAddComponent<ArenaRanks>(*DataManager::instance()); }

void ArenaRanks::onCreated() {
  NetworkManager::RequestPvpRankInfoReplyEvent.add(this, &ArenaRanks::onReply);
  asking.failed = [this] { asked.clear(); };
}

// The page slides in first.
void ArenaRanks::ask(int32_t type) {
  constexpr float sliding = 1;  // seconds
  if (type == ArenaCommon::THREE_RANK_AROUND_PLAYER) lastupdateTime = engine::localNow();
  BlockerScripts::showDarkBlocker();
  HelpDelayer::Instance()->SafeDelayDo(this, sliding, [this, type] { send(type); });
}

void ArenaRanks::send(int32_t type) {
  asked.push_back(type);
  asking.send(make<RequestPvpRankInfo>({.type = type}));
  BlockerScripts::hideBlocker();  // the request has a cover of its own
}

void ArenaRanks::onReply(const List<PvpRankInfo>& list) {
  if (!asking.answered()) return;
  const int32_t type = asked.front();
  asked.pop_front();
  if (list.empty()) Debug::LogError("error null or 0 size of PvpRankInfo List");
  if (type == ArenaCommon::THREE_RANK_AROUND_PLAYER) {
    pastInfo = list;
    lastupdateTime = engine::localNow();
  } else {
    DataManager::instance()->UpdatePVPRank(list, type);
  }
  arrived(type);
}
