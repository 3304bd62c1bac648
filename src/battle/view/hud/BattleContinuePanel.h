// Offers to go on with a lost battle. The battle then either continues or ends.
#pragma once

#include "core/async/OnePerScene.h"

class BattleContinuePanel : public OnePerScene<BattleContinuePanel> {
 public:
  void Show();
};
