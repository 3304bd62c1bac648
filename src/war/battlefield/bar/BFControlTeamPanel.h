// What the selected team can be told: to deploy, attack, move, or go on by itself.
#pragma once

#include "core/async/OnePerScene.h"

class BFControlTeamPanel : public OnePerScene<BFControlTeamPanel> {
 public:
  void Hide();
};
