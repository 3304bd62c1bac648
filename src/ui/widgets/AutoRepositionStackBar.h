// A bar of elements that come and go: those that are shown close up, in their own order.
#pragma once

#include "core/prelude.h"

namespace engine {
class Grid;
}

class AutoRepositionStackBar : public Component {
 public:
  Ref<Object> OnGrid, OffGrid;  // the parents of what is shown and hidden
  Ref<engine::Grid> grid;       // lays the shown ones out
  std::vector<Ref<Object>> elements;

  void setAllBit(bool onoff);
  void setOnOffBitByPos(int32_t pos, bool onoff);
  void setOnOffBitByKilnObject(const Object& obj, bool onoff);
  void updatePosition();

  void onCreated() override { updatePosition(); }

 private:
  std::vector<bool>& bits();

  std::vector<bool> onOfBit, PreonOfBit;
};
