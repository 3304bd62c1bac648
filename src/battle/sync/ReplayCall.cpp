/*
 * Brings a battle to the replay scene, from the store if it is there, otherwise by a request whose
 * reply arrives as a network event.
 */
#include "battle/sync/ReplayCall.h"

#include "battle/flow/BattleRequests.h"
#include "data/persist/PageFilleSaver.h"
#include "data/store/DataManager.h"
#include "net/NetworkManager.h"
#include "wire/battle/battle.h"
#include "wire/battle/replays.h"

ReplayCall::ReplayCall(std::function<void()> leaving) : leaving(std::move(leaving)) {
  NetworkManager::requestBattleReplayReplyEvent.add(this, &ReplayCall::onBattleResult);
  asking.failed = [] { BattleRequests::forgetBattleReplay(); };
}

void ReplayCall::watch(int64_t UID) {
  if (isWaiting()) return;
  const auto store = DataManager::instance();
  const auto battle = store->GetBattleResult()->getDataBlock(UID);
  if (!battle) return ask(make<RequestBattleReplay>({.UID = UID}));
  // Has to run before the reply handler, which is called by hand with code 0 as for a successful
  // answer.
  leaving();
  store->UpdateReplayData(battle);
  BattleRequests::OnRequestReplayReply(0);
}

void ReplayCall::ask(const engine::AnyRecord& request) {
  BattleRequests::RequestBattleReplay_Arena();  // leads into the replay scene
  asking.send(request);
}

void ReplayCall::onBattleResult(int64_t code) {
  // answered() comes first so that it runs for a refused request too.
  if (asking.answered() && code == 0) leaving();
}
