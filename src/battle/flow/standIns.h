// What the battle asks of the application, until it can answer: each call is only logged.
#pragma once

#include "core/Debug.h"
#include "core/prelude.h"
#include "engine/sound/AudioClip.h"
#include "wire/player/quests.h"

#include <string>

namespace standIns {

struct GameManager {
  enum class Scenes : int32_t { Title = 0, Home = 2 };
  static GameManager* Instance() {
    static GameManager one;
    return &one;
  }
  void ChangeScene(Scenes scene) { Debug::Log("ChangeScene", static_cast<int32_t>(scene)); }
};

struct GameMain {
  static GameMain* instance() {
    static GameMain one;
    return &one;
  }
  void EndQuest(Ptr<RequestEndQuest> request) { Debug::Log("EndQuest", request ? request->quest_id : 0); }
  void GiveUpQuest() { Debug::Log("GiveUpQuest"); }
  void Logout(std::nullptr_t, bool) { Debug::Log("Logout"); }
};

struct TutorialManager : engine::Tracked {
  static inline Ref<TutorialManager> instance;
  bool isFinished = true;
  bool IsBattleTutorialFinished() const { return true; }
  void ShowBattleTutorial() {}
};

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

using standIns::GameMain;
using standIns::GameManager;
using standIns::SoundDefine;
using standIns::SoundManager;
using standIns::TutorialBattleStep;
using standIns::TutorialManager;
using standIns::VoiceManager;
