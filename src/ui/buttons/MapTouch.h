// One finger on a map that lies behind the interface, for a scene that looks in fixed steps.
//
// A touch that comes over a panel or a button belongs to that for good, and so do several at once. It is a
// tap when it ends near to where it began.
#pragma once

#include "engine/math/vector.h"

#include <optional>

class MapTouch {
 public:
  struct Release {
    engine::Vec2 position;
    bool isTap;
  };
  std::optional<Release> released();  // in this step

 private:
  static constexpr float touchMoveEpsilon = 30;  // pixels up to which a finger taps
  struct Began {
    double since;
    engine::Vec2 position;
  };
  std::optional<Began> began;
};
