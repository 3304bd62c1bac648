// The first page of the workshop: what the player can do here.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"

class PartsMenuPart : public Component {
 public:
  Ref<engine::Button> ButtonUpgrade, ButtonProduce, ButtonSell, ButtonShow, buttonBackward;
  Ref<Object> Adjparent;  // where the adjutant stands

  void onFirstActive() override;
};
