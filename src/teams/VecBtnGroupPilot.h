// Three pilots side by side, in a list.
#pragma once

#include "ui/panels/BaseCreatable.h"

#include <array>

// Holds three pilot buttons as one row and hands them out together as an array.
class ButtonGroupPilot;

class VecBtnGroupPilot : public BaseCreatable<VecBtnGroupPilot> {
 public:
  static constexpr auto prefabPath = "prefabs/Team/VecBtnGroupPilot";
  // Also the size of the array from cards(), so it must match the buttons.
  static constexpr size_t perLine = 3;

  Ref<ButtonGroupPilot> btn1, btn2, btn3;

  std::array<Ref<ButtonGroupPilot>, perLine> cards() const { return {btn1, btn2, btn3}; }
};
