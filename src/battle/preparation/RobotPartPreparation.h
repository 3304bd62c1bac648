// A part of a unit, put onto its model.
#pragma once

#include "battle/preparation/ModelPreparation.h"

class UnitModel;

class RobotPartPreparation : public ModelPreparation {
 public:
  // The type is a Common::RobotPart, or 0 for the one part of a turret or vehicle.
  RobotPartPreparation(std::string assetID, UnitModel& model, int32_t type, Cache& caches,
                       std::string boostID);

  void OnPrepared() override;

 protected:
  std::string GetResourcePath() const override { return "FBX/RobotPart/"; }

 private:
  const Ref<UnitModel> unitModel;
  const int32_t partType;
  const std::string boostID;  // the effect of its boosters; may be empty
};
