// One place in the order of action: who acts there, and on whose side.
#pragma once

#include "core/prelude.h"

class Unit;

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

class ActionOrderIcon : public Component {
 public:
  static Ref<ActionOrderIcon> Create(Object& parent);

  Ref<engine::Sprite> spriteIcon, spriteBG, spriteOwner;
  Ref<engine::Button> buttonIcon;
  Ref<engine::Label> labelOrder;
  Ref<Unit> linkedUnit;

  void Init(int32_t idx);
  void Setup(Ref<Unit> u);  // null: nobody

 private:
  int32_t index = 0;
};
