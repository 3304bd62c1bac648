// The bar at the top: points, strongholds and people of both countries, the time left, and the player's
// resources.
#pragma once

#include "core/async/OnePerScene.h"

class BFInfoPanel : public OnePerScene<BFInfoPanel> {
 public:
  void Init(bool preview);
};
