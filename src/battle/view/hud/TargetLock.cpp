/*
 * Plays a closing sight over one unit and reports when its clip ends. Create leaves it hidden with
 * its callback set; Show fixes the point and starts the clip, onLateStep projects that point anew,
 * and the clip's last call reports and hides it.
 */
#include "battle/view/hud/TargetLock.h"

#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/overMap.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"

COMPONENT(TargetLock, animator, OnAnimCompleted)

Ref<TargetLock> TargetLock::Create(Object& parent, Callback cb) {
  const auto made = engine::Engine::get().templates.instantiate("prefabs/UI/TargetLock/Target Lock", &parent);
  const auto sight = GetOrAddComponent<TargetLock>(*made);
  sight->Init(std::move(cb));
  return sight;
}

void TargetLock::Init(Callback cb) {
  callBack = std::move(cb);
  animator = GetOrAddComponent<engine::Animator>(object());
  animator->speed = 1.5f;
  animator->setClip("lock", engine::Clip::load("battle/target_lock",
                                               {.length = 0.6f, .calls = {{0.6f, "OnAnimCompleted"}}}));
  object().setActive(false);
}

void TargetLock::Show(Unit& u) {
  anchorUnit = &u;
  // Taken once: the tile's position if the unit stands on one, else the unit's own. The sight does
  // not follow a unit that moves afterwards.
  anchorPos = (u.curNode ? u.curNode->object() : u.object()).position() + engine::Vec3(0, 0.5f, 0);
  object().setActive(true);
  putOverMap(object(), anchorPos);
  animator->play("lock");
}

void TargetLock::Hide() {
  anchorUnit = nullptr;
  anchorPos = {0, 0, 0};
  object().setActive(false);
}

void TargetLock::OnAnimCompleted() {
  // Before Hide, which clears anchorUnit: the manager's callback reads the unit's uid from it.
  if (callBack) callBack(*this);
  Hide();
}

void TargetLock::onLateStep() {
  if (anchorUnit) putOverMap(object(), anchorPos);
}
