#include "battle/view/effects/EffectItemDrop.h"

#include "core/async/HelpDelayer.h"

COMPONENT(EffectItemDrop)

void EffectItemDrop::Setup(engine::Vec3, int32_t rare, OnFinished cb) {
  HelpDelayer::Instance()->SafeDelayDo(this, 0, [cb = std::move(cb), rare] { cb(rare); });
}
