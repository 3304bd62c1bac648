// A weapon of the catalogue, shown inside another screen.
#pragma once

#include "engine/ui/Grid.h"
#include "robots/workshop/CatalogueDetail.h"
#include "robots/workshop/WeaponFigures.h"

class ButtonGiftItem;

class WeaponCollectionDetailPanel : public CatalogueDetail<WeaponCollectionDetailPanel>,
                                    public WeaponFigures {
 public:
  Ptr<WeaponDSData> weaponData;
  Ref<Object> btnItemPar;  // where its icon stands
  Ref<ButtonGiftItem> mainIcon;
  Ref<engine::Grid> ThreeeeegridObject;  // of its skills

  void init();  // without a row it closes
};
