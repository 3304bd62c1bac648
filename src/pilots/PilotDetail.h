// The figures of a pilot at his level. A template has those that it wants to show; the others are skipped.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"

class ButtonGiftItem;
struct PilotDSData;
struct PilotInstance;

class PilotDetail : public Component {
 public:
  using Label = Ref<engine::Label>;

  Label nameTitle, LVTitle, typeTitle, CountryTitle, RaceTitle, costTitle, MeleeTitle, ShootTitle, CONTitle;
  Label DEXTitle, LUKTitle, MPTitle, EXPTitle, AITitle;
  Label nameLabel, LVLabel, CountryLabel, RaceLabel, costLabel, MeleeLabel, ShootLabel, CONLabel, DEXLabel;
  Label LUKLabel, MPLabel, EXPLabel, AILabel;
  Ref<engine::ProgressBar> EXPBar;
  Ref<engine::Sprite> typeIcon, reinIcon, RareSprite, RareBG;
  Ref<engine::Picture> PilotIcon, PilotImage;
  Ref<Object> iconPar;  // holds a reward's icon of him

  void Init();                                                                 // an empty sheet
  void updateDetail(const PilotInstance& PI, const Ptr<PilotDSData>& PIData);  // without a row it stays empty

 private:
  void showPictures(const PilotInstance& pilot, const PilotDSData& row);
  static std::string behaviour(const PilotInstance& pilot, const PilotDSData& row);

  Ref<ButtonGiftItem> RealBtnicon;
};
