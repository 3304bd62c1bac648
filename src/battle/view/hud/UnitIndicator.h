// The marker on the ground under a unit, which tells whose it is and whether it has the turn.
#pragma once

#include "core/prelude.h"

class Unit;

class UnitIndicator : public Component {
 public:
  static Ref<UnitIndicator> Create(Object& parent, Unit& u);
  void SetActive(bool b);
};
