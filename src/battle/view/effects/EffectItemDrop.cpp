/*
 * Shows a drop at a place and reports once its clip has ended. onCreated starts the clip, whose
 * calls play the sound and finish the effect. If the camera is closed in on a fight, the object is
 * hidden at its first activation, and the event at the fight's end shows it again.
 */
#include "battle/view/effects/EffectItemDrop.h"

#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/flow/BattleEvent.h"
#include "battle/view/camera/CameraControl.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/animation/Animator.h"

COMPONENT(EffectItemDrop, OnEffectPlaySound, OnEffectAnimCompleted)

void EffectItemDrop::onCreated() {
  const engine::Clip standIn{.length = 1, .calls = {{0, "OnEffectPlaySound"}, {1, "OnEffectAnimCompleted"}}};
  const auto animator = GetOrAddComponent<engine::Animator>(*this);
  animator->setClip("drop", engine::Clip::load("battle/item_drop", standIn));
  animator->play("drop");
}

// Nobody would show it again after the end of a fight that is over by now.
void EffectItemDrop::onFirstActive() {
  const auto& camera = CameraControl::instance;
  if (camera && camera->isClosedIn()) object().setActive(false);
}

void EffectItemDrop::Setup(engine::Vec3 pos, int32_t rare, OnFinished cb) {
  isCompleted = false;
  isRare = rare;
  object().setActive(true);
  callback = std::move(cb);
  object().setPosition(pos);
  // Removing before adding keeps a second Setup from listening twice.
  BattleEvent::endFightModeEvent.remove(this, &EffectItemDrop::OnFightModeEnd);
  BattleEvent::endFightModeEvent.add(this, &EffectItemDrop::OnFightModeEnd);
}

void EffectItemDrop::OnFightModeEnd() {
  BattleEvent::endFightModeEvent.remove(this, &EffectItemDrop::OnFightModeEnd);
  // A drop whose clip has already ended must not appear again.
  if (!isCompleted) object().setActive(true);
}

void EffectItemDrop::OnEffectPlaySound() { SoundManager::PlaySE(SoundDefine::SE_ITEM_DROP, false); }

void EffectItemDrop::OnEffectAnimCompleted() {
  isCompleted = true;
  object().setActive(false);
  // The callback is taken out of its member before the call, so a repeated end of the clip reports
  // nothing.
  if (const auto finished = std::exchange(callback, nullptr)) finished(isRare);
  Despawn();
}
