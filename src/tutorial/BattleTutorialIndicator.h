// Points at a tile of the battle, and stays over it while the camera moves. It takes no taps: they are meant
// for the tile.
#pragma once

#include "core/prelude.h"

class BattleTutorialIndicator : public Component {
 public:
  static Ref<BattleTutorialIndicator> Create(Object& parent);

  Ref<Object> linkedObj;

  void Show(Object& target);
  void Hide();

  void onLateStep() override;
};
