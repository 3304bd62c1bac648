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

struct SoundManager {
  static SoundManager* Instance() {
    static SoundManager one;
    return &one;
  }
  void PlayBGMFadeIn(const engine::AudioClipHandle&) {}
  void StopSEAll() {}
  static void PlaySE(const std::string&, bool = false) {}
  static void PlaySE(const engine::AudioClipHandle&, bool) {}
};

struct VoiceManager {
  static void PlayVoice(const engine::AudioClipHandle&, bool) {}
};

}  // namespace standIns

using standIns::GameMain;
using standIns::GameManager;
using standIns::SoundManager;
using standIns::TutorialManager;
using standIns::VoiceManager;
