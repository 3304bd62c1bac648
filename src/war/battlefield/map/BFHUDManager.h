// The badges that hang over the strongholds.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

class BFHUDManager : public OnePerScene<BFHUDManager> {
 public:
  using OnEffectShown = std::function<void()>;

  void Init();
  // False when the area has no badge: then nobody is called back.
  bool ShowAttackEffect(int32_t areaID, OnEffectShown callback);
  void ShowDefendEffect(int32_t areaID);
};
