// All that there is to know of a weapon: the player's own, which he can lock here, or one of the catalogue.
#pragma once

#include "robots/workshop/EquipmentDetails.h"
#include "robots/workshop/WeaponFigures.h"
#include "ui/panels/BaseUIPanel.h"

class AdditionalPartDetail;

class UpgradeWeaponDetailPanel : public BaseUIPanel<UpgradeWeaponDetailPanel>,
                                 public EquipmentDetails,
                                 public WeaponFigures {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrad Parts/Weapon Detail Panel";

  Label rangeTypeLabel, counterEffectLabel, statusTypeLabel, statusLabel;
  Label rangeTypeCaption, counterEffectCaption, statusCaption, titleCaption, condiCaption;
  Ref<engine::Sprite> counterEffSprite;           // it can block
  Ref<engine::Sprite> RobotSprite, NationSprite;  // whom alone it fits
  Ref<engine::Grid> NorConditionPar;              // of those two, what it asks for
  Ref<Object> NoConditionPar;                     // and what it does not
  Ref<Object> normalPart, AdditionalPart;         // without and with a part that it brings
  Ref<AdditionalPartDetail> AdditionalPartDe;

  void setDetail(int64_t weaponID);  // see EquipmentDetails::show

  void onFirstActive() override;

 private:
  void onBackClick() override;
  void showEffects(const WeaponDSData& row) const;
  void showConditions(const WeaponDSData& row) const;
};
