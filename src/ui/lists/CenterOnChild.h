// Stands on the parent of what a scroll view shows, and brings the child that is nearest to the middle of the
// window there.
#pragma once

#include "core/prelude.h"

class CenterOnChild : public Component {
 public:
  float springStrength = 8;
  float nextPageThreshold = 0;  // otherwise: only a drag brings another child

  void recenter();
};
