/*
 * Plays its clip through the Mixer on a click, unless a Button on the same object is inactive.
 */
#include "engine/ui/ClickSound.h"

#include "engine/core/Engine.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/Button.h"

namespace engine {

COMPONENT(ClickSound, clip, volume)

void ClickSound::onClick() {
  const auto* button = object().existing<Button>();
  if (!button || button->isActive()) module<Mixer>().playOnce(clip, volume);
}

}  // namespace engine
