// A row of the saved builds: one of them, or room for a new one.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

class OneRobotSL : public BaseCreatable<OneRobotSL> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/OneRobotSL";

  int32_t index = 0;  // its place among them
  Ref<engine::Label> ContentLabel;
  Ref<engine::Button> SelectButton;
  Ref<Object> selected;
};
