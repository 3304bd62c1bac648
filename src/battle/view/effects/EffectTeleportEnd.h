// Smoke puffs up where a unit has arrived from afar. It stays there, and the next one is another.
#pragma once

#include "assets/effects/Effect.h"

namespace engine {
class ParticleSystem;
}

class EffectTeleportEnd : public Effect {
 public:
  Ref<engine::ParticleSystem> smoke;

  void onFirstActive() override;
  void onEnabled() override { run(EmitSmoke()); }

 private:
  Task EmitSmoke();
};
