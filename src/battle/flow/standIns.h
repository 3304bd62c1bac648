// What the battle asks of the sounds and of the tutorial, until they can answer: nothing happens.
#pragma once

#include "app/GameMain.h"
#include "app/GameManager.h"
#include "core/prelude.h"
#include "engine/sound/AudioClip.h"
#include "tutorial/TutorialManager.h"

#include <string>

namespace standIns {

struct TutorialBattleStep : engine::Tracked {
  static inline Ref<TutorialBattleStep> instance;
  int32_t aiTargetNode = -1;
};

struct SoundManager {
  static SoundManager* Instance() {
    static SoundManager one;
    return &one;
  }
  static void PlayBGMFadeIn(const engine::AudioClipHandle&) {}
  static void StopSEAll() {}
  static int32_t PlaySE(const std::string&, bool = false) { return -1; }
  static int32_t PlaySE(const engine::AudioClipHandle&, bool = false) { return -1; }
  static int32_t PlaySEFadeIn(const std::string&, float, bool) { return -1; }
  static void StopSEFadeOut(int32_t, float) {}
  static bool IsPlaySE(int32_t) { return false; }
};

struct VoiceManager {
  static void PlayVoice(const engine::AudioClipHandle&, bool = false) {}
};

struct SoundDefine {
  static constexpr const char* SE_SIGHT = "S38";
  static constexpr const char* SE_MOVE_START = "S43";
  static constexpr const char* SE_DOWN_LAND = "S50";
  static constexpr const char* SE_DOWN_AIR = "S51";
  static constexpr const char* SE_DODGE = "S77";
  static constexpr const char* SE_BLOCK = "S78";
  static constexpr const char* SE_TELEPORT = "S85";
  static constexpr const char* SE_STATUS_BUFF = "S86";
  static constexpr const char* SE_STATUS_DEBUFF = "S87";
  static constexpr const char* SE_HEAL = "S88";
};

}  // namespace standIns

using standIns::SoundDefine;
using standIns::SoundManager;
using standIns::TutorialBattleStep;
using standIns::VoiceManager;
