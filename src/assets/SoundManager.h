// The client's one mixer: music, and sixteen layers of effects.
//
//   SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
//   SoundManager::PlayBGMFadeIn(SoundDefine::BGM_MAIN_MENU);
//
// The id of a sound is its name in the cache, in the client's own folder and in its bundle. An effect never
// plays over itself. Music that is still to be loaded starts once it is there, unless other music was chosen
// meanwhile. When the client quits, all falls silent and stays so.
#pragma once

#include "assets/AssetBundleManager.h"
#include "assets/SoundDefine.h"
#include "core/async/Registered.h"
#include "core/containers/Pair.h"
#include "engine/sound/AudioSource.h"

#include <array>
#include <optional>
#include <string>
#include <unordered_map>

class SoundManager : public Registered<SoundManager> {
 public:
  using Clip = engine::AudioClipHandle;
  using Music = Pair<std::string, Clip>;  // its name, and its clip unless that is still to be found

  static constexpr int32_t SE_LAYER_MAX = 16;
  static constexpr int32_t SE_AUTO_LAYER_MAX = 8;  // the last one that is chosen for an effect
  static constexpr float BGM_VOLUME_LIMIT = 0.25f;
  static constexpr const char* SE_DIRECTORY = "Sounds/SE/";
  static constexpr const char* BGM_DIRECTORY = "Sounds/BGM/";

  static Ref<SoundManager> Instance() { return isShuttingDown ? nullptr : obtain(); }

  // The player's volumes, from 0 to 1. Music follows at once, effects from their next start on.
  float GLOBAL_BGM_VOLUME = 0.5f;
  float GLOBAL_SE_VOLUME = 0.5f;
  static void SetupGlobalVolume();  // those of the device's settings

  // Music. The plain form starts at once and from the beginning; fading music first lets the old one end.
  static void PlayBGM(const std::string& fileName);
  static void PlayBGMFadeIn(const std::string& fileName);
  static void PlayBGMFadeIn(const Clip& clip);  // null changes nothing
  static void PlayBGMFadeIn(const Music& pair);
  static void StopBGM();
  static void StopBGMFadeOut();
  static bool IsBGMPlaying();
  static void SetBGMVolume(float volume, float duration);  // a factor of its own
  static bool HasBGM(const std::string& fn);               // here or in a bundle
  bool isBGMCached(const std::string& fileName) const { return bgmList.contains(fileName); }
  Clip GetBGM(const std::string& fileName) const;  // null when it is not cached

  // Effects. Each start gives its layer, or −1 when nothing plays.
  static int32_t PlaySE(const std::string& fileName, bool isLoop = false);
  static int32_t PlaySE(const Clip& clip, bool isLoop = false);
  static int32_t PlaySE(const Clip& clip, int32_t layer, float volume);
  static int32_t PlaySE(const Clip& clip, float volume);
  static int32_t PlaySEFadeIn(const std::string& fileName, float interval, bool isLoop);
  static void StopSEFadeOut(int32_t layer, float interval);
  static void StopSE(int32_t layer);
  static void StopSEAll();  // voices too
  static bool IsPlaySE(int32_t layer);
  static void SetSEVolume(int32_t layer, float volume);
  static bool HasSE(const std::string& fn);
  bool isSECached(const std::string& fileName) const { return seList.contains(fileName); }
  Clip GetSE(const std::string& fileName);  // of the cache or the client's own; null when there is none

  // Load into the caches. A sound that cannot be had is left out.
  Task Init();
  Task PerpareNecessaryBGM();
  Task PerpareBgm(std::string audioID);
  Task PerpareSE(std::string seID);
  Task PerpareBGM();  // all that there are
  Task PerpareSE();
  void Reset();  // empties them

  void onStep() override;

 private:
  using Cache = std::unordered_map<std::string, Clip>;
  enum class FadeMode { NONE, FADE_OUT, FADE_IN };
  struct AudioInfo {
    Ref<engine::AudioSource> source;
    float volume = 1;
    FadeMode fadeMode = FadeMode::NONE;
    float fadeInterval = 0;
    double fadeStartTime = 0;
  };

  void onRegistered() override;
  AudioInfo makeChannel(const std::string& name);
  AudioInfo* channel(int32_t layer);  // null for −1
  void quit();
  void onPaused(bool isPaused);
  Task OnKilnActive();

  static Clip find(Cache& cache, const std::string& folder, const std::string& name);
  Task PerpareAudio(std::string category, std::string audioID, Cache* mapping, BundleErrorHandleMethod BEH);
  Task PerpareAll(std::string category, Cache* mapping);
  Task PerpareBGM(std::string bgmID);

  void _PlayBGM(Music pair, bool fadesIn = false);
  void _PlayBGMFadeIn(const Music& pair);
  int32_t GetAvaibleLayer(const Clip& clip) const;
  int32_t play(const Clip& clip, int32_t layer, bool isLoop, float volume);

  static void fade(AudioInfo& info, FadeMode mode, float interval);
  void FadeAudio(AudioInfo& info, bool isBGM);
  void UpdateBGMVolume(float volume, float duration);
  void UpdateSEVolume(AudioInfo& info, float volume, float duration);
  static void UpdateVolume(AudioInfo& info, float volume, float globalVolume, float volumeLimit,
                           float duration);

  static inline bool isShuttingDown = false;

  AudioInfo _bgmInfo;
  std::optional<Music> curBGM, nextBGM;  // wanted now; after the fade-out
  std::array<AudioInfo, SE_LAYER_MAX> _seInfoList;
  Cache bgmList, seList;
  engine::Running resuming;
};
