/*
 * Links three sliders with the volumes in use and with the stored settings. Enabling the screen
 * loads the sliders from the sound and voice managers; moving one writes its volume to the manager
 * and then to the settings. The sliders must be set, whereas a label may be null.
 */
#include "ui/widgets/VolumeSettings.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "data/persist/LocalUserData.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"

// Read on each enabling, so a volume changed elsewhere meanwhile shows up when the screen returns.
void VolumeSettings::onEnabled() {
  sliderMusic->value = SoundManager::Instance()->GLOBAL_BGM_VOLUME;
  sliderSound->value = SoundManager::Instance()->GLOBAL_SE_VOLUME;
  sliderVoice->value = VoiceManager::Instance()->GLOBAL_VOICE_VOLUME;
  showPercents();
}

void VolumeSettings::onFirstActive() {
  const auto settings = DataManager::instance()->GetLocalUserData();
  sliderMusic->changed.add(this, [settings](float volume) {
    SoundManager::Instance()->GLOBAL_BGM_VOLUME = volume;
    settings->SetBGMVolume(volume);
  });
  sliderSound->changed.add(this, [settings](float volume) {
    SoundManager::Instance()->GLOBAL_SE_VOLUME = volume;
    // Called once the new global volume is in place.
    ButtonAddSound::updateVolume();
    settings->SetSEVolume(volume);
  });
  sliderVoice->changed.add(this, [settings](float volume) {
    VoiceManager::Instance()->GLOBAL_VOICE_VOLUME = volume;
    settings->SetCVVolume(volume);
  });
  // A second handler on each slider rewrites the percentages, all three of them, whichever slider
  // moved.
  for (const auto& slider : {sliderMusic, sliderSound, sliderVoice})
    slider->changed.add(this, [this](float) { showPercents(); });
}

void VolumeSettings::showPercents() const {
  const std::pair<Ref<engine::Slider>, Ref<engine::Label>> rows[]{
      {sliderMusic, labelMusic}, {sliderSound, labelSound}, {sliderVoice, labelVoice}};
  // The cast cuts off fractions, so 0.999 shows as 99%.
  for (const auto& [slider, label] : rows)
    if (label) label->text = std::to_string(static_cast<int32_t>(slider->value * 100)) + "%";
}
