// A line that a pilot speaks in battle.
#pragma once

#include "assets/AssetBundleManager.h"
#include "assets/VoiceManager.h"
#include "battle/preparation/AudioPreparation.h"

// Leaves the work to AudioPreparation and settles only the bundle category, the directory and the
// lookup, which asks VoiceManager for the clip by its id.
class PilotCVPreparation : public AudioPreparation {
 public:
  PilotCVPreparation(std::string assetID, Cache& caches)
      : AudioPreparation(AssetBundleManager::ASSET_CATEGORY_AUDIO_CV, std::move(assetID), caches,
                         VoiceManager::CV_DIRECTORY) {}

 protected:
  Clip loaded() const override { return VoiceManager::GetVoice(assetID); }
};
