// Tells of a status while the pointer is over its object.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

class TestButton : public Component, public engine::TouchReceiver {
 public:
  int32_t statusID = 1;

  void onHover(bool over) override;
};
