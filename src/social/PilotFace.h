// The leader of another player, small: his pilot's face, grade and level.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

class PilotFace : public Component {
 public:
  Ref<engine::Picture> PilotIcon;
  Ref<engine::Sprite> PilotBG, rankSprite;
  Ref<engine::Label> LVLabel;

  void show(int32_t pilotID, int32_t level);  // by the ID of his row
  void showUnknown();                         // who stands in for those that nobody knows yet
};
