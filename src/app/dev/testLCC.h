// Shows a text that is worked out from game data, to try the language of such texts.
#pragma once

#include "core/prelude.h"

class testLCC : public Component {
 public:
  void onFirstActive() override;
};
