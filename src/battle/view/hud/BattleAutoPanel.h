// The banner that stays up while the player's units act by themselves.
#pragma once

#include "core/async/OnePerScene.h"

class BattleAutoPanel : public OnePerScene<BattleAutoPanel> {
 public:
  void Show();
  void Hide();
};
