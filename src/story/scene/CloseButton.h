// Closes the message window, so that the player sees the whole picture. His next tap opens it again.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

namespace Novel {

class CloseButton : public Component, public engine::TouchReceiver {
 public:
  void onPress(bool down) override;
};

}  // namespace Novel
