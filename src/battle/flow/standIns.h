// What the battle asks of the sounds, until they can be played: nothing happens.
#pragma once

#include "app/GameMain.h"
#include "app/GameManager.h"
#include "core/prelude.h"
#include "engine/sound/AudioClip.h"
#include "tutorial/TutorialManager.h"

#include <string>

namespace standIns {

struct SoundManager {
  static SoundManager* Instance() {
    static SoundManager one;
    return &one;
  }
  void PlayBGMFadeIn(const engine::AudioClipHandle&) {}
  void StopSEAll() {}
  void PlaySE(const std::string&) {}
};

}  // namespace standIns

using standIns::SoundManager;
