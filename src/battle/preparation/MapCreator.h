// Loads the scene of a map out of its bundle, as models are loaded. Battles take MapPreparation.
#pragma once

#include "robots/models/ModelCreator.h"

class MapCreator : public ModelCreator {
 public:
  static Ref<MapCreator> Create(Object& parent, const std::string& gID, const std::string& mID);

 protected:
  Task StartCreation(engine::BundlePtr bundle) override;
};
