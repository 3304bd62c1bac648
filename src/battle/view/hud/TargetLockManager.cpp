/*
 * Starts pooled sights one after the other and answers the caller once the last awaited one has
 * locked. A uid goes from coming, while its timer runs, to actives, once it has a sight; awaited
 * tells separately whom the latest request still waits for. Hiding a unit takes it out of all
 * three, so that it cannot hold up the answer.
 */
#include "battle/view/hud/TargetLockManager.h"

#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/TargetLock.h"
#include "core/async/HelpDelayer.h"

COMPONENT(TargetLockManager)

void TargetLockManager::onCreated() {
  OnePerScene::onCreated();
  caches.make = [this] {
    return TargetLock::Create(object(), [this](TargetLock& sight) {
      if (sight.anchorUnit) OnTargetLocked(sight.anchorUnit->uid);
    });
  };
  caches.prepare(CACHE_NUM);
  BattleEvent::unitTookAllEvent.add(this, &TargetLockManager::HideTargetLock);
}

void TargetLockManager::ShowTargetLocks(const std::vector<Ref<Unit>>& uList, std::function<void()> callback) {
  callBack = std::move(callback);
  awaited.clear();
  for (size_t i = 0; i < uList.size(); ++i) {
    const Ref<Unit> u = uList[i];
    // A unit listed twice is dropped here too, since its first entry is already in coming. Skipped
    // entries still use up their index: with the second of three skipped, the third starts at 0.2
    // s.
    if (!u || actives.contains(u->uid) || coming.contains(u->uid)) continue;
    const int32_t uid = u->uid;
    awaited.insert(uid);
    coming[uid] = HelpDelayer::Instance()->SafeDelayDo(this, static_cast<float>(i) * DELAY_TIME,
                                                       [this, uid, u] { start(uid, u); });
  }
  if (awaited.empty()) HelpDelayer::Instance()->SafeDelayDo(this, 0, [this] { answer(); });
}

void TargetLockManager::start(int32_t uid, Ref<Unit> u) {
  coming.erase(uid);
  if (!u) return OnTargetLocked(uid);  // gone meanwhile
  const Ref<TargetLock> sight = actives[uid] = caches.take();
  sight->Show(*u);
}

void TargetLockManager::OnTargetLocked(int32_t uid) {
  // The erase yields 0 for a sight that belongs to an earlier request, so that one locking late
  // does not answer for the present one.
  if (awaited.erase(uid) && awaited.empty()) answer();
}

void TargetLockManager::answer() {
  if (!awaited.empty()) return;  // somebody else has asked meanwhile
  // Emptied before the call, so that the callback may itself ask for new sights without its own
  // callback being wiped afterwards.
  if (const auto call = std::exchange(callBack, nullptr)) call();
}

void TargetLockManager::HideTargetLock(Unit& u) { take(u.uid); }

void TargetLockManager::HideTargetLocks() {
  while (!coming.empty()) take(coming.begin()->first);
  while (!actives.empty()) take(actives.begin()->first);
}

// The uid comes by value because HideTargetLocks passes the key of the very entry that is erased
// here.
void TargetLockManager::take(int32_t uid) {
  if (const auto timer = coming.find(uid); timer != coming.end()) {
    HelpDelayer::Instance()->StopDelayDo(timer->second);
    coming.erase(timer);
  }
  if (const auto sight = actives.find(uid); sight != actives.end()) {
    sight->second->Hide();
    caches.give(sight->second);
    actives.erase(sight);
  }
  // Whoever waits for this one goes on without it.
  if (awaited.erase(uid) && awaited.empty())
    HelpDelayer::Instance()->SafeDelayDo(this, 0, [this] { answer(); });
}
