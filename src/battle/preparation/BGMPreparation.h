// The music of a battle.
#pragma once

#include "assets/SoundManager.h"
#include "battle/preparation/AudioPreparation.h"

class BGMPreparation : public AudioPreparation {
 public:
  BGMPreparation(std::string assetID, Cache& caches)
      : AudioPreparation(AssetBundleManager::ASSET_CATEGORY_AUDIO_BGM, std::move(assetID), caches,
                         SoundManager::BGM_DIRECTORY) {}

 protected:
  // A track that the sound manager already holds goes straight into the cache, so Process reports
  // success without asking for a bundle.
  Clip loaded() const override { return SoundManager::Instance()->GetBGM(assetID); }
};
