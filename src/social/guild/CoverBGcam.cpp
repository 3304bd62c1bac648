#include "social/guild/CoverBGcam.h"

#include "engine/core/Engine.h"

COMPONENT(CoverBGcam, camRoot)

Ref<CoverBGcam> CoverBGcam::getInstance() {
  if (!instance) instance = engine::Engine::get().templates.instantiate(prefabPath)->component<CoverBGcam>();
  return instance;
}
