// The tiles that a weapon hits with one aim, and the units on them that it may hit.
#pragma once

#include "battle/combat/ValidTarget.h"

#include <vector>

class TileNode;

struct DamageArea {
  Ref<TileNode> beginNode;  // may be none
  Ref<TileNode> lastNode;   // the far end of a fan, else none
  std::vector<TileNode*> area;
  std::vector<ValidTarget> targets;

  std::string toString() const;
};
