// Ten pips of energy, of which some are lit.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

class ENScript : public Component {
 public:
  std::vector<Ref<engine::Sprite>> ENSprite;

  void setEN(int32_t en) {
    for (int32_t i = 0; i < std::min(10, static_cast<int32_t>(ENSprite.size())); ++i)
      ENSprite[static_cast<size_t>(i)]->sprite = i < en ? "EN" : "EN_no light";
  }
};
