// The model of a weapon, put into its robot's hand.
#pragma once

#include "battle/preparation/ModelPreparation.h"

class UnitModel;
class Weapon;

class WeaponPreparation : public ModelPreparation {
 public:
  // Both objects must exist when the step is made; OnPrepared tests them again.
  WeaponPreparation(std::string assetID, UnitModel& unitModel, Weapon& weapon, bool isRight, bool isShield,
                    Cache& caches);

  void OnPrepared() override;

 protected:
  // The id is appended as it stands, hence the closing slash: "w1" gives "FBX/Weapon/w1".
  std::string GetResourcePath() const override { return "FBX/Weapon/"; }

 private:
  const Ref<UnitModel> unitModel;
  const Ref<Weapon> weapon;
  const bool isRight, isShield;
};
