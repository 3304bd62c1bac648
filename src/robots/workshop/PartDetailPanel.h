// A part of the catalogue, shown inside another screen.
#pragma once

#include "engine/ui/Grid.h"
#include "robots/workshop/CatalogueDetail.h"
#include "robots/workshop/PartFigures.h"

class ButtonGiftItem;

class PartDetailPanel : public CatalogueDetail<PartDetailPanel>, public PartFigures {
 public:
  Ptr<RobotPartsDSData> partData;
  Ref<ButtonGiftItem> mainIcon;
  Ref<engine::Grid> gridObject;  // of its skills
  Ref<engine::Sprite> landSprite;
  Ref<engine::Label> nationLabel, nationCaption, landCaption, costLabel;

  void init();  // without a row it closes
};
