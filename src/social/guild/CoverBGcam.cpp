/*
 * Keeps one shared ground object and rescales it whenever the UI root is resized.
 */
#include "social/guild/CoverBGcam.h"

#include "engine/core/Engine.h"
#include "engine/ui/UiRoot.h"

#include <algorithm>

COMPONENT(CoverBGcam, camRoot)

Ref<CoverBGcam> CoverBGcam::getInstance() {
  if (!instance) instance = engine::Engine::get().templates.instantiate(prefabPath)->component<CoverBGcam>();
  return instance;
}

void CoverBGcam::onFirstActive() {
  object().component<engine::UiRoot>()->resized.add(this, &CoverBGcam::fit);
  fit();
}

void CoverBGcam::fit() {
  constexpr engine::Vec2 ground(1280, 852);
  const engine::Vec2 screen = engine::UiRoot::sizeAbove(*camRoot);
  // The larger ratio wins, so no edge stays bare: 1920 by 1080 gives 1.5 and 1.27, hence 1.5. It
  // never shrinks below 1.
  const float factor = std::max({1.0f, screen.x / ground.x, screen.y / ground.y});
  camRoot->setLocalScale({factor, factor, 1});
}
