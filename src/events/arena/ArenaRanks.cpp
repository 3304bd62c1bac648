/*
 * Sends requests for rankings and passes the replies on by type. Since a reply does not name its
 * type, send() tells PvpRankReplies which one to await, and takenIn hands that type to onArrived.
 * Opponents are also kept in pastInfo for the page that offers them.
 */
#include "events/arena/ArenaRanks.h"

#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "core/containers/Pair.h"
#include "data/store/DataManager.h"
#include "data/store/PvpRankReplies.h"
#include "engine/text/deviceTime.h"
#include "rules/ArenaCommon.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/battle/arena.h"

COMPONENT(ArenaRanks)

// The store goes with the account.
Ref<ArenaRanks> ArenaRanks::instance() { return GetOrAddComponent<ArenaRanks>(*DataManager::instance()); }

void ArenaRanks::onCreated() { PvpRankReplies::takenIn.add(this, &ArenaRanks::onArrived); }

// Types still awaited must not be matched with replies for the next account.
void ArenaRanks::onDestroyed() { PvpRankReplies::forget(); }

// The page slides in first.
void ArenaRanks::ask(int32_t type) {
  constexpr float sliding = 1;  // seconds
  // Set at the click, so the button's wait starts now and not only after the slide and the reply.
  if (type == ArenaCommon::THREE_RANK_AROUND_PLAYER) lastupdateTime = engine::localNow();
  BlockerScripts::showDarkBlocker();
  HelpDelayer::Instance()->SafeDelayDo(this, sliding, [this, type] { send(type); });
}

void ArenaRanks::send(int32_t type) {
  if (!asking.isWaiting()) PvpRankReplies::forget();  // what was late comes no more, see Asking
  // Noted before the request goes out, so that the reply finds its type.
  PvpRankReplies::await(type);
  asking.send(make<RequestPvpRankInfo>({.type = type}));
  BlockerScripts::hideBlocker();  // the request has a cover of its own
}

void ArenaRanks::onArrived(int32_t type) {
  asking.answered();
  const Rows<PvpRankInfo> rows = DataManager::instance()->GetPVPRankInfo()->at(type).Key;
  if (rows.empty()) Debug::LogError("error null or 0 size of PvpRankInfo List");
  if (type == ArenaCommon::THREE_RANK_AROUND_PLAYER) {
    pastInfo = *rows;
    lastupdateTime = engine::localNow();
  }
  // Comes last, because listeners read pastInfo and lastupdateTime at once.
  arrived(type);
}
