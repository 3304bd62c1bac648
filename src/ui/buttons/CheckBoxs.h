// Makes a button with a ButtonEnDisable a check box: each click changes its state.
#pragma once

#include "core/prelude.h"

class CheckBoxs : public Component {
 public:
  bool displayOnly = false, boxColiserEff = false;  // see ButtonEnDisable::setEnable

  void onFirstActive() override;
};
