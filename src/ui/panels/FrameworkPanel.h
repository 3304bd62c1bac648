// Keeps a frame just outside the screen's edges.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

class FrameworkPanel : public Component {
 public:
  Ref<engine::Sprite> spriteFramework;

  void onFirstActive() override;
};
