#pragma once

#include "core/prelude.h"

// A component that speaks of its object as its transform.
class OptimaizeKilnbehaviour : public Component {
 public:
  Object& transform() const { return object(); }
};
