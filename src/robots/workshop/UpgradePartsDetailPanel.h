// All that there is to know of a part: the player's own, which he can lock here, or one of the catalogue.
#pragma once

#include "robots/workshop/EquipmentDetails.h"
#include "robots/workshop/PartFigures.h"
#include "ui/panels/BaseUIPanel.h"

class UpgradePartsDetailPanel : public BaseUIPanel<UpgradePartsDetailPanel>,
                                public EquipmentDetails,
                                public PartFigures {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrad Parts/Part Detail Panel";

  Ref<engine::Label> costLabel, nationLabel, costCaption, nationCaption, landCaption;
  Ref<engine::Sprite> landSprite;

  void setDetail(int64_t partID);  // see EquipmentDetails::show

  void onFirstActive() override;

 private:
  void onBackClick() override;
};
