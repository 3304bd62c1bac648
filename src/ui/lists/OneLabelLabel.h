// A row with a name and a count.
#pragma once

#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

class OneLabelLabel : public BaseCreatable<OneLabelLabel> {
 public:
  static constexpr auto prefabPath = "prefabs/Gift/OneLabelLabel";
  Ref<engine::Label> NameLabel, CountLabel;
};
