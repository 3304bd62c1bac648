// An effect that a battle plays.
#pragma once

#include "assets/SoundManager.h"
#include "battle/preparation/AudioPreparation.h"

class SEPreparation : public AudioPreparation {
 public:
  // Hands the category and the directory of effects to AudioPreparation.
  SEPreparation(std::string assetID, Cache& caches)
      : AudioPreparation(AssetBundleManager::ASSET_CATEGORY_AUDIO_SE, std::move(assetID), caches,
                         SoundManager::SE_DIRECTORY) {}

 protected:
  // Null tells that the effect is not cached; GetSE is asked only after isSECached has said yes.
  Clip loaded() const override {
    const auto sounds = SoundManager::Instance();
    return sounds->isSECached(assetID) ? sounds->GetSE(assetID) : nullptr;
  }
};
