// A row of a SavedSets list: something that was kept, or room for it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

class SavedSetRow : public Component {
 public:
  int32_t index = 0;  // in the list
  Ref<engine::Label> ContentLabel;
  Ref<engine::Button> SelectButton;
  Ref<Object> selected;
};
