/*
 * Joins failures around two shared steps, the box that asks the player and the refresh of the
 * lists. The first to fail starts a step; later ones only store their action, and
 * TriggerAllCallback runs them all when it is over. retryLater chains the two: the box if the
 * policy wants it, then the refresh, then redo. The state of both lives in one Waits module,
 * through which endWaits lets everyone go.
 */
#include "assets/BundleErrorHandle.h"

#include "core/async/YieldCallbackWaiter.h"
#include "core/playerNotices.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "net/Inquiry.h"

#include <set>

struct BundleErrorHandle::Waits : engine::Tracked {
  ~Waits() override = default;

  GroupNonBlockCallback msgBlocker, dsLinkListBlocker;
  engine::Running refreshing;
  Inquiry patching;                          // of the master data
  // Set only while the actions of an answered box run, so that they can read the answer.
  bool isRefused = false;                    // to try again, by the player
  std::set<std::string> lookedFor, givenUp;  // resources
};

// --- the join ---

bool BundleErrorHandle::GroupNonBlockCallback::BeforeBlockingAction(Action cb) {
  // Gives the state before this call: the first caller gets false and must start the step, later
  // ones get true.
  storedActions.push_back(std::move(cb));
  return std::exchange(isCalling, true);
}

// What fails again meanwhile begins a new step.
void BundleErrorHandle::GroupNonBlockCallback::TriggerAllCallback() {
  // Flag and list are reset before the actions run; otherwise an action that fails anew would join
  // a step that is already over.
  isCalling = false;
  for (const Action& action : std::exchange(storedActions, {}))
    engine::guarded("what waited for a retry", [&] { action(); });
}

// --- the box ---

void BundleErrorHandle::ShowNetWorkErrorMsg(const std::string& errorCode, Action cb) {
  auto& waits = engine::module<Waits>();
  // Whoever joins an open box does not get its own code shown; the box keeps that of the first.
  if (waits.msgBlocker.BeforeBlockingAction(std::move(cb))) return;
  const std::string titleKey = "[NETWORK_ERR00001]", textKey = "[NETWORK_ERR00002]";
  std::string title = Localize::Get(titleKey), text = Localize::Get(textKey, errorCode);
  if (title == titleKey) title = "Network error";
  if (text == textKey) text = "Err(" + errorCode + ")\n, please retry";
  const auto answer = [&waits](bool isRefused) {
    return OwnedAction(&waits, [&waits, isRefused] {
      waits.isRefused = isRefused;
      waits.msgBlocker.TriggerAllCallback();
      waits.isRefused = false;
    });
  };
  playerNotices::ask({.title = title, .text = text, .again = answer(false), .giveUp = answer(true)});
}

Task BundleErrorHandle::handleError(int32_t rqerr, Action RetryAction) {
  const YieldCallbackWaiter waiter;
  const auto ask = [=] { ShowNetWorkErrorMsg(std::to_string(rqerr), [waiter] { waiter.setDone(); }); };
  co_await waiter.yieldWaitCallback(ask);
  RetryAction();
}

// --- the refresh ---

void BundleErrorHandle::RefreshLinkListAndDS(Action redoAction) {
  auto& waits = engine::module<Waits>();
  if (!waits.dsLinkListBlocker.BeforeBlockingAction(std::move(redoAction)))
    waits.refreshing = engine::Engine::get().tasks.run(refresh());
}

// The master data only of a server that will answer: it has done so before.
Task BundleErrorHandle::refresh() {
  constexpr float respite = 5;
  co_await engine::seconds(respite);
  AssetBundleManager::Instance()->Refresh();
  const auto isListed = [] { return AssetBundleManager::Instance()->IsReady(); };
  co_await engine::until(isListed);

  auto& waits = engine::module<Waits>();
  if (DataManager::instance()->DataPatched()) {
    DataManager::dsDataCompletedEvent.add(&waits, [&waits](int64_t) { waits.patching.answered(); });
    // Silence or a login counts as an answer, too, so the wait below does not depend on the event
    // alone.
    waits.patching.afterLogin = waits.patching.whenSilent = &Inquiry::answered;
    waits.patching.ask([] { DataManager::instance()->PatchData(); });
    const auto hasAnswered = [&waits] { return !waits.patching.isDue(); };
    co_await engine::until(hasAnswered);
    DataManager::dsDataCompletedEvent.removeAll(&waits);
  }
  waits.dsLinkListBlocker.TriggerAllCallback();
}

void BundleErrorHandle::retryLater(BundleErrorHandleMethod policy, const std::string& resource,
                                   const std::string& errorCode, Redo redo) {
  auto& waits = engine::module<Waits>();
  if (waits.givenUp.contains(resource)) return redo(BundleErrorHandleMethod::NO_RETRY);
  const auto refresh = [&waits, policy, resource, redo] {
    playerNotices::block(true);
    RefreshLinkListAndDS([=, &waits] {
      playerNotices::block(false);
      waits.lookedFor.insert(resource);
      redo(policy);
    });
  };
  if (policy == BundleErrorHandleMethod::RETRY_WITH_NO_MSGBOX) return refresh();
  ShowNetWorkErrorMsg(errorCode, [=, &waits] {
    // A no counts only after a refresh has failed to bring the resource. At the first failure
    // lookedFor lacks it, so either answer refreshes; if redo fails again, a no puts it into
    // givenUp, and later calls get NO_RETRY at once.
    if (!waits.isRefused || !waits.lookedFor.contains(resource)) return refresh();
    waits.givenUp.insert(resource);
    redo(BundleErrorHandleMethod::NO_RETRY);
  });
}

void BundleErrorHandle::endWaits() {
  auto& waits = engine::module<Waits>();
  // Stopped first, or the old refresh could later end a step that newcomers have begun.
  waits.refreshing.stop();
  waits.patching.answered();
  DataManager::dsDataCompletedEvent.removeAll(&waits);
  waits.dsLinkListBlocker.TriggerAllCallback();
  // isRefused is not set here, so calls of retryLater that wait for the box go on as after a yes
  // and begin a new refresh.
  waits.msgBlocker.TriggerAllCallback();
  AssetBundleManager::Instance()->reDownload();
}
