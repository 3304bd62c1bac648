/*
 * Finds voices by id, keeps them in a cache and hands them to SoundManager, which does the
 * playing. LoadVoice tries the cache, then the client's folder, then a bundle. Playing by id runs
 * as a task, so the line may start some frames after the call.
 */
#include "assets/VoiceManager.h"

#include "assets/AudioRequest.h"
#include "assets/SoundManager.h"
#include "core/Debug.h"
#include "data/persist/LocalUserData.h"
#include "data/store/DataManager.h"

COMPONENT(VoiceManager)

using Bundles = AssetBundleManager;

namespace {

// Initialising this variable is what sets the hook on LocalUserData::loaded; its value is never
// read.
[[maybe_unused]] const auto volumes = LocalUserData::loaded = [] {
  SoundManager::SetupGlobalVolume();
  VoiceManager::SetupGlobalVolume();
};

}  // namespace

void VoiceManager::SetupGlobalVolume() {
  Instance()->GLOBAL_VOICE_VOLUME = DataManager::instance()->GetLocalUserData()->cvVolume;
}

// --- loading ---

// Those that the client ships need no bundle.
bool VoiceManager::takeShipped(const std::string& voiceID) {
  if (voiceList.contains(voiceID)) return true;
  // An empty id is kept from load, which would otherwise get the bare folder as its path.
  Clip clip = voiceID.empty() ? nullptr : engine::AudioClip::load(CV_DIRECTORY + voiceID);
  return clip && voiceList.emplace(voiceID, std::move(clip)).second;
}

bool VoiceManager::HasVoice(const std::string& voiceID) {
  return Instance()->takeShipped(voiceID) ||
         Bundles::Instance()->HasAssetBundle(Bundles::ASSET_CATEGORY_AUDIO_CV, voiceID);
}

VoiceManager::Clip VoiceManager::GetVoice(const std::string& voiceID) {
  const auto known = Instance()->voiceList.find(voiceID);
  return known == Instance()->voiceList.end() ? nullptr : known->second;
}

Task VoiceManager::PrepareVoice(std::string voiceID, BundleErrorHandleMethod BEH) {
  return Instance()->LoadVoice(std::move(voiceID), BEH);
}

Task VoiceManager::LoadVoice(std::string voiceID, BundleErrorHandleMethod BEH) {
  if (voiceID.empty() || takeShipped(voiceID)) co_return;
  const auto request = AudioRequest::Create(object(), Bundles::ASSET_CATEGORY_AUDIO_CV, voiceID, BEH);
  while (!request->isDone) co_await engine::endOfFrame();
  // A failed load leaves no entry, which is how _voiceProgress learns of it.
  if (request->isReady) voiceList.emplace(voiceID, request->audioClip());
  request->Terminate();
}

// --- playing ---

void VoiceManager::PlayVoice(const std::string& voiceID, bool duplicateEnable) {
  const auto& self = Instance();
  self->run(self->_voiceProgress(voiceID, duplicateEnable));
}

Task VoiceManager::_voiceProgress(std::string voiceID, bool duplicateEnable) {
  co_await LoadVoice(voiceID, BundleErrorHandleMethod::NO_RETRY);
  // Without this check a null clip would go to the voice layer and replace the line that is
  // playing there.
  if (IsVoiceCached(voiceID)) PlayVoice(GetVoice(voiceID), duplicateEnable);
}

void VoiceManager::PlayVoice(const Clip& clip, bool duplicateEnable) {
  const float volume = Instance()->GLOBAL_VOICE_VOLUME;
  if (duplicateEnable) {
    Debug::Log("Voice Manager _voiceProgress ac = ", clip ? clip->name() : "");
    // Takes a free layer from 0 to 8, and is refused if the clip already sounds. isVoicePlaying
    // and SetVolume do not see it, as they look at layer 12 only.
    SoundManager::PlaySE(clip, volume);
  } else {
    SoundManager::PlaySE(clip, VOICE_LAYER, volume);
  }
}

bool VoiceManager::isVoicePlaying() const { return SoundManager::IsPlaySE(VOICE_LAYER); }

void VoiceManager::SetVolume(float volume) { SoundManager::SetSEVolume(VOICE_LAYER, volume); }
