// Three pilots side by side.
#pragma once

#include "ui/panels/BaseCreatable.h"

#include <vector>

class ButtonPilotQuest;

class VecBtnPilotQuest : public BaseCreatable<VecBtnPilotQuest> {
 public:
  static constexpr auto prefabPath = "prefabs/Mission/VecBtnPilotQuest";
  static constexpr size_t perLine = 3;

  Ref<ButtonPilotQuest> btn1, btn2, btn3;

  void init(const std::vector<int32_t>& pilots) const;  // places without one stay empty
};
