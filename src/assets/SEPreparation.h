// An effect that a battle plays.
#pragma once

#include "assets/AudioPreparation.h"
#include "assets/SoundManager.h"

// Ties the preparation of a sound to the category and folder of effects, and takes the finished
// clip from SoundManager's cache.
class SEPreparation : public AudioPreparation {
 public:
  SEPreparation(std::string assetID, Cache& caches)
      : AudioPreparation(AssetBundleManager::ASSET_CATEGORY_AUDIO_SE, std::move(assetID), caches,
                         SoundManager::SE_DIRECTORY) {}

 protected:
  Clip loaded() const override {
    const auto sounds = SoundManager::Instance();
    // The cache is asked first because GetSE alone would also search the client's folder.
    return sounds->isSECached(assetID) ? sounds->GetSE(assetID) : nullptr;
  }
};
