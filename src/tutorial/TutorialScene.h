// The scene of the name entry: it ends the cover that was shown on the way in.
#pragma once

#include "core/prelude.h"

class TutorialScene : public Component {
 public:
  void onFirstActive() override;
};
