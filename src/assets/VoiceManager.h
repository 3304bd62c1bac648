// Plays what pilots and the adjutant say, on a layer of the mixer: a new line cuts off the one before it.
//
//   VoiceManager::PlayVoice(pilot->CVID + VoiceDefine::VOICE_SUFFIX_MVP);
//
// A voice that is nowhere to be had does not play, and nobody is told.
#pragma once

#include "assets/AssetBundleManager.h"
#include "assets/VoiceDefine.h"
#include "core/async/Registered.h"
#include "engine/sound/AudioClip.h"

#include <string>
#include <unordered_map>

class VoiceManager : public Registered<VoiceManager> {
 public:
  using Clip = engine::AudioClipHandle;
  static constexpr int32_t VOICE_LAYER = 12;
  static constexpr const char* CV_DIRECTORY = "Sounds/CV/";

  static const Ref<VoiceManager>& Instance() { return obtain(); }

  float GLOBAL_VOICE_VOLUME = 0.5f;  // the player's, from 0 to 1; counts from the next line on
  static void SetupGlobalVolume();   // that of the device's settings

  // By its id, it may have to be loaded first. With `duplicateEnable`, a clip plays beside the line that is
  // heard.
  static void PlayVoice(const std::string& voiceID, bool duplicateEnable = false);
  static void PlayVoice(const Clip& clip, bool duplicateEnable = false);
  bool isVoicePlaying() const;
  static void SetVolume(float volume);  // of the line that is heard

  static Task PrepareVoice(std::string voiceID, BundleErrorHandleMethod BEH);
  static bool HasVoice(const std::string& voiceID);  // here or in a bundle
  static bool IsVoiceCached(const std::string& voiceID) { return Instance()->voiceList.contains(voiceID); }
  static Clip GetVoice(const std::string& voiceID);  // null when it is not cached
  void Reset() { voiceList.clear(); }

 private:
  Task LoadVoice(std::string voiceID, BundleErrorHandleMethod BEH);
  Task _voiceProgress(std::string voiceID, bool duplicateEnable);
  bool takeShipped(const std::string& voiceID);

  std::unordered_map<std::string, Clip> voiceList;
};
