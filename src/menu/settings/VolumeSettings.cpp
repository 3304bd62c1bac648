/*
 * Ties the three sliders to the managers that hold the volumes. onEnabled copies the present
 * volumes into the sliders; a change goes to the manager, then to the local user data, and last to
 * the onVolume hook.
 */
#include "menu/settings/VolumeSettings.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "data/persist/LocalUserData.h"
#include "data/store/DataManager.h"

void VolumeSettings::onEnabled() {
  sliderMusic->value = SoundManager::Instance()->GLOBAL_BGM_VOLUME;
  sliderSound->value = SoundManager::Instance()->GLOBAL_SE_VOLUME;
  sliderVoice->value = VoiceManager::Instance()->GLOBAL_VOICE_VOLUME;
}

void VolumeSettings::onFirstActive() {
  // Fetched once; the three handlers below keep this same object.
  const auto settings = DataManager::instance()->GetLocalUserData();
  sliderMusic->changed.add(this, [this, settings](float volume) {
    SoundManager::Instance()->GLOBAL_BGM_VOLUME = volume;
    settings->SetBGMVolume(volume);
    onVolume(*sliderMusic, volume);
  });
  sliderSound->changed.add(this, [this, settings](float volume) {
    SoundManager::Instance()->GLOBAL_SE_VOLUME = volume;
    // Is given no volume, so the new one must already be set.
    ButtonAddSound::updateVolume();
    settings->SetSEVolume(volume);
    onVolume(*sliderSound, volume);
  });
  sliderVoice->changed.add(this, [this, settings](float volume) {
    VoiceManager::Instance()->GLOBAL_VOICE_VOLUME = volume;
    settings->SetCVVolume(volume);
    onVolume(*sliderVoice, volume);
  });
}
