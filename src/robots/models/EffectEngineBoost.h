// The flame of a booster, switched on while its robot moves.
#pragma once

#include "core/prelude.h"

#include <vector>

namespace engine {
class ParticleSystem;
}

class EffectEngineBoost : public Component {
 public:
  Maybe<Object> lightGO;  // off from the start, and never switched on
  std::vector<Ref<engine::ParticleSystem>> particleFlames;
  std::vector<Ref<Object>> flameGOs;

  void Show(bool isShow);

  void onCreated() override;
};
