// Chooses one of the player's teams for a sortie.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

class ButtonMissionTeam : public Component {
 public:
  int32_t selectNum = 0;  // the team's number
  Ref<engine::Sprite> selected;

  void OnClick();

  void onFirstActive() override;
};
