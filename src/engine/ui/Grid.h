// Places the active children of its object in rows and columns of equal cells, in child order.
#pragma once

#include "engine/core/Object.h"
#include "engine/ui/Widget.h"

namespace engine {

class Grid : public Component {
 public:
  enum class Arrangement { horizontal, vertical };  // fills rows first, or columns first

  Arrangement arrangement = Arrangement::horizontal;
  int perLine = 0;  // 0: all in one
  float cellWidth = 200, cellHeight = 200;
  Pivot pivot = Pivot::topLeft;  // which point of the whole stands on the object
  bool hidesInactive = true;     // inactive children take no cell

  Event<> placed;

  void place();  // now

  void onFirstActive() override { place(); }
};

// Places the active children of its object by their own sizes: each column is as wide as its widest child.
class Table : public Component {
 public:
  int columns = 0;  // 0: all in one row
  Vec2 padding{0, 0};
  bool upward = false;
  Pivot pivot = Pivot::topLeft;

  Event<> placed;

  void place();

  void onFirstActive() override { place(); }
};

}  // namespace engine
