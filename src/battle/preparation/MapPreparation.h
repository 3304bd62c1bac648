// Brings up the scene of a battle's map, and lays the grid of tiles over it.
#pragma once

#include "battle/preparation/ScenePreparation.h"

struct MapDefine;

class MapPreparation : public ScenePreparation {
 public:
  MapPreparation(const std::string& assetID, int32_t direction, Ptr<MapDefine> mapDefine);

  void OnPrepared() override;

 protected:
  bool isReady() override;

 private:
  const int32_t mapDirection;  // quarter turns
  const Ptr<MapDefine> mapDefine;
};
