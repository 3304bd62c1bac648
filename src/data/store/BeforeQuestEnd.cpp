/*
 * Keeps a single snapshot of the store for the quest end being sent. Once note() has taken it,
 * get() reads it instead of the live store and takeAnswer() lets one answer through, until
 * forget() drops it.
 */
#include "data/store/BeforeQuestEnd.h"

#include "core/async/Singleton.h"
#include "data/store/DataManager.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"

#include <optional>

namespace {

std::optional<BeforeQuestEnd> noted;
engine::Handle sent;  // the request that it was noted for
bool isAnswered = false;

// The store puts new rows in the place of these.
BeforeQuestEnd now() {
  const auto store = DataManager::instance();
  const auto pilots = store->GetPilotInsList();
  const auto quests = store->GetQuestHistoryList();
  return {store->accountData(), {pilots.begin(), pilots.end()}, {quests.begin(), quests.end()}};
}

}  // namespace

BeforeQuestEnd BeforeQuestEnd::get() { return noted ? *noted : now(); }

void BeforeQuestEnd::note(const engine::Handle& request) {
  // A resend of the same request must keep the first snapshot, as the store may have changed
  // since.
  if (noted && sent == request) return;
  if (!noted) singletons::atEngineEnd(&forget);
  noted = now();
  sent = request;
  isAnswered = false;
}

void BeforeQuestEnd::forget() {
  noted.reset();
  sent = {};
}

// After a note the first call gives true and later ones false; without one, each call gives true.
bool BeforeQuestEnd::takeAnswer() { return !noted || !std::exchange(isAnswered, true); }
