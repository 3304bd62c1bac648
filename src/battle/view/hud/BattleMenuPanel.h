// The bar with the battle's menu, its speed and its auto switch.
#pragma once

#include "core/async/OnePerScene.h"

class BattleMenuPanel : public OnePerScene<BattleMenuPanel> {
 public:
  void Setup(bool isReplay);
};
