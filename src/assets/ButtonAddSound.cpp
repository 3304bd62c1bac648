/*
 * Puts a ClickSound on a button, or reuses the one it has, and fills it with a clip and the
 * present effect volume from SoundManager. The three named variants only choose the sound. As each
 * ClickSound keeps its own volume, updateVolume must go over them after a change.
 */
#include "assets/ButtonAddSound.h"

#include "assets/SoundManager.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/ClickSound.h"

namespace ButtonAddSound {

Ref<engine::Button> addSound(Ref<engine::Button> btn, const std::string& soundName) {
  const auto sounds = SoundManager::Instance();
  if (!btn || !sounds) return btn;
  // Without a clip the button stays as it was, with whatever click sound it had before.
  if (auto clip = sounds->GetSE(soundName)) {
    const auto click = GetOrAddComponent<engine::ClickSound>(*btn);
    click->clip = std::move(clip);
    click->volume = sounds->GLOBAL_SE_VOLUME;
  }
  return btn;
}

Ref<engine::Button> addNormalBtnSound(Ref<engine::Button> btn) {
  return addSound(std::move(btn), SoundDefine::SE_TAB);
}
Ref<engine::Button> addCancelBtnSound(Ref<engine::Button> btn) {
  return addSound(std::move(btn), SoundDefine::SE_BACK);
}
Ref<engine::Button> addOKBtnSound(Ref<engine::Button> btn) {
  return addSound(std::move(btn), SoundDefine::SE_CONFIRM);
}

void updateVolume() {
  const auto sounds = SoundManager::Instance();
  if (!sounds) return;
  for (const auto& click : engine::Engine::get().world.findComponents<engine::ClickSound>(true))
    click->volume = sounds->GLOBAL_SE_VOLUME;
}

}  // namespace ButtonAddSound
