// Brings up the scene of a battle's map, and lays the grid of tiles over it.
#pragma once

#include "assets/AssetPreparation.h"

struct MapDefine;

class MapPreparation : public AssetPreparation {
 public:
  MapPreparation(const std::string& assetID, int32_t direction, Ptr<MapDefine> mapDefine);

  void Process(OnCompleted callback) override;
  Task StartPrepare(engine::BundlePtr bundle) override;
  void OnPrepared() override;

 private:
  Ref<Object> go;              // the map's root
  bool loadFromBundle = true;  // until it proves to have none
  const int32_t mapDirection;  // quarter turns
  const Ptr<MapDefine> mapDefine;
};
