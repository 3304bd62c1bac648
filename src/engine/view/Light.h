// A light. Materials are unlit: what it does is kept for those that change it, and shown by nothing yet.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class Light : public Component {
 public:
  Color color;
  float intensity = 1;
  float range = 10;
};

}  // namespace engine
