// Tells of the clicks on its object.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

class ClickListener : public Component, public engine::TouchReceiver {
 public:
  Event<> onClick_;
  void onClick() override { onClick_(); }
};
