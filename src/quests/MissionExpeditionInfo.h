// What an expedition of the nation war costs the team that is chosen for it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"

class MissionExpeditionInfo : public Component {
 public:
  Ref<engine::Label> titleCation, SLabel, CLabel;
};
