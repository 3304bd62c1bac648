// A picture that a battle shows. Steps for the same kind share a cache, which the battle's resource manager
// keeps.
#pragma once

#include "battle/preparation/AssetPreparation.h"
#include "engine/core/OrderedMap.h"
#include "engine/draw/Texture.h"

class ImagePreparation : public AssetPreparation {
 public:
  using Cache = engine::OrderedMap<std::string, engine::TexturePtr>;
  // The client's own pictures lie in "Textures/<group>"; the placeholder takes the place of a missing one.
  // Without a key the picture is kept by its id.
  ImagePreparation(std::string groupID, std::string assetID, Cache& caches, std::string placeholder = {},
                   std::string key = {});

  void Process(OnCompleted callback) override;
  Task StartPrepare(engine::BundlePtr bundle) override;
  std::optional<engine::Foreseen> shipped() const override;

 private:
  void UpdateCacheList();  // from what is at hand
  void AddCache(engine::TexturePtr t);

  Cache& cacheList;
  const std::string placeholder, key;
};
