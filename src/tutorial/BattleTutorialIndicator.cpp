/*
 * Keeps a pointer over an object of the map. Show links the two and each late step places the
 * pointer anew; after Hide there is no target, and the step does nothing.
 */
#include "tutorial/BattleTutorialIndicator.h"

#include "battle/view/hud/overMap.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"

COMPONENT(BattleTutorialIndicator)

Ref<BattleTutorialIndicator> BattleTutorialIndicator::Create(Object& parent) {
  return GetOrAddComponent<BattleTutorialIndicator>(
      *engine::Engine::get().templates.instantiate("prefabs/Tutorial/Battle Tutorial Indicator", &parent));
}

void BattleTutorialIndicator::Show(Object& target) {
  linkedObj = &target;
  object().setActive(true);
  // Placed at once, so that it does not first appear where it stood before.
  onLateStep();
}

void BattleTutorialIndicator::Hide() {
  linkedObj = nullptr;
  object().setActive(false);
}

void BattleTutorialIndicator::onLateStep() {
  if (linkedObj) putOverMap(object(), linkedObj->position());
}
