// A unit that a weapon may hit, with the damage area through which it does.
#pragma once

#include "core/prelude.h"

#include <memory>
#include <string>

class Unit;
struct DamageArea;

struct ValidTarget {
  std::weak_ptr<DamageArea> dArea;  // which holds this one
  Ref<Unit> unit;

  std::string toString() const;
};
