// A sound that a battle plays. Steps for the same kind share a cache, which the battle's resource manager
// keeps.
#pragma once

#include "battle/preparation/AssetPreparation.h"
#include "engine/core/OrderedMap.h"
#include "engine/sound/AudioClip.h"

class AudioPreparation : public AssetPreparation {
 public:
  using Clip = engine::AudioClipHandle;
  using Cache = engine::OrderedMap<std::string, Clip>;
  // The client's own sounds lie in that folder.
  AudioPreparation(std::string groupID, std::string assetID, Cache& caches, std::string folder);

  void Process(OnCompleted callback) override;
  Task StartPrepare(engine::BundlePtr bundle) override;

 protected:
  virtual Clip loaded() const { return nullptr; }  // by somebody else, before the battle

 private:
  void UpdateCacheList();  // from what is at hand
  void keep(Clip clip);

  Cache& cacheList;
  const std::string folder;
};
