// A model that a battle shows. Each step makes one of its own from a template that all share; a model that
// exists nowhere is an empty object.
#pragma once

#include "battle/preparation/AssetPreparation.h"
#include "engine/core/OrderedMap.h"

class ModelPreparation : public AssetPreparation {
 public:
  using Cache = engine::OrderedMap<std::string, Ref<Object>>;  // switched off, by group and id
  ModelPreparation(std::string groupID, std::string assetID, Cache& caches);

  void Process(OnCompleted callback) override;
  Task StartPrepare(engine::BundlePtr bundle) override;
  std::optional<engine::Foreseen> shipped() const override;

 protected:
  virtual std::string GetResourcePath() const { return {}; }  // the folder of the client's own models
  void UpdateCacheList();

  Ref<Object> go;  // for `OnPrepared`

 private:
  bool hasBundle() const;
  void keep(Ref<Object> made);
  void makeOne();

  Cache& cacheList;
  const std::string cacheKey;
};
