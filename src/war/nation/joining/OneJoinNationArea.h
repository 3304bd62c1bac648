// A zone that a nation fights for this week, on the screen of the choice between the nations.
#pragma once

#include "core/prelude.h"

namespace engine {
class Label;
}
struct WarLocalDS;

class OneJoinNationArea : public Component {
 public:
  Ref<engine::Label> areaCaption, areaLabel, fontBackLabel, landLabel;

  void setup(const WarLocalDS& zone);
};
