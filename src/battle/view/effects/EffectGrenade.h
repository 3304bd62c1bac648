// A thrown weapon: what flies is a copy of the model that the thrower holds.
#pragma once

#include "battle/view/effects/EffectArtilleryBullet.h"

namespace engine {
class TrailView;
}

class EffectGrenade : public EffectArtilleryBullet {
 public:
  using EffectArtilleryBullet::Setup;
  void Setup(bool isLead, Ref<Object> obj, engine::Vec3 tgtPos, float speed, float align, int32_t idx,
             OnFinished cb);

  void onCreated() override;

 protected:
  void Reset() override;
  void SetActive(bool b) override;
  void StopTrailEffect() override;

 private:
  Ref<Object> grenadeGO;
  Ref<engine::TrailView> trailRenderer;
};
