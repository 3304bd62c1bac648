// Gives buttons the sound of their click. Each operation returns the button that it was given.
#pragma once

#include "core/prelude.h"

namespace engine {
class Button;
}

namespace ButtonAddSound {

Ref<engine::Button> addSound(Ref<engine::Button> btn, const std::string& soundName);
Ref<engine::Button> addNormalBtnSound(Ref<engine::Button> btn);
Ref<engine::Button> addCancelBtnSound(Ref<engine::Button> btn);
Ref<engine::Button> addOKBtnSound(Ref<engine::Button> btn);

void updateVolume();  // of all buttons, once the player has chosen another one for effects

}  // namespace ButtonAddSound
