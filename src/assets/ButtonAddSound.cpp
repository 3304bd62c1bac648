#include "assets/ButtonAddSound.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/ui/Button.h"
#include "engine/ui/ClickSound.h"

namespace ButtonAddSound {

Ref<engine::Button> addSound(Ref<engine::Button> btn, const std::string& soundName) {
  if (!btn) return btn;
  if (auto clip = engine::AudioClip::load("Sounds/SE/" + soundName))
    GetOrAddComponent<engine::ClickSound>(*btn)->clip = std::move(clip);
  return btn;
}

Ref<engine::Button> addNormalBtnSound(Ref<engine::Button> btn) { return addSound(std::move(btn), "S02"); }
Ref<engine::Button> addCancelBtnSound(Ref<engine::Button> btn) { return addSound(std::move(btn), "S04"); }
Ref<engine::Button> addOKBtnSound(Ref<engine::Button> btn) { return addSound(std::move(btn), "S03"); }

}  // namespace ButtonAddSound
