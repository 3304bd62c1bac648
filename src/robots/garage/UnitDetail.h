// The figures of a robot or of one of its parts. What a template leaves out is not shown.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "ui/widgets/marks.h"

#include <string>
#include <vector>

// Names are enough here, since the methods take these types by reference; whoever reads their
// fields includes the wire headers.
struct PartSums;
struct RobotPartsDSData;
struct RobotPartsInstance;
struct WeaponDSData;

// A sheet that other sheets can build on, which is why write is open to derived classes. The
// setters don't depend on one another and may run in any order, but Titleinit has to come before
// them, as it overwrites most of what they set.
class UnitDetail : public Component {
 public:
  using Label = Ref<engine::Label>;
  using Sprite = Ref<engine::Sprite>;

  Ref<engine::Picture> icon;
  Sprite LevelSprite, rankSprite, RareBG, typeIcon, CountryIcon, LandformIcon, WeaponLoadIcon;
  Label nameTitle, nameLabel, rankTitle, rankLabel, typeTitle, typeLabel, CountryTitle, CountryLabel;
  Label LandformTitle, LandformLabel, costTitle, costLabel, HPTitle, HPLabel;
  Label ManeuveringTitle, ManeuveringLabel, OperationTitle, OperationLabel, MoveTitle, MoveLabel;
  Label WeaponLoadTitle, WeaponLoadLabel, HEDEFTitle, HEDEFLabel, CSDEFTitle, CSDEFLabel;
  Label APDEFTitle, APDEFLabel, CPTitle, CPLabel;
  Label Weapon1Title, Weapon1Label, Weapon2Title, Weapon2Label, Weapon3Title, Weapon3Label;
  Sprite Weapon1Icon, Weapon2Icon, Weapon3Icon;
  Label BodyNameLabel, LowerBodyNameLabel, BackNameLabel, HandNameLabel;
  // Titleinit does not empty this list.
  std::vector<int32_t> skillList;  // in the order in which they came; one may stand there several times

  void Titleinit();  // an empty sheet

  // The plain setters take finished text, so the caller decides on the format and can pass a dash
  // where there is no number.
  void setName(const std::string& text) { write(nameLabel, text); }
  void setCost(const std::string& text) { write(costLabel, text); }
  void setHP(const std::string& text) { write(HPLabel, text); }
  void setAPDEF(const std::string& text) { write(APDEFLabel, text); }
  void setCSDEF(const std::string& text) { write(CSDEFLabel, text); }
  void setHEDEF(const std::string& text) { write(HEDEFLabel, text); }
  void setManeuvering(const std::string& text) { write(ManeuveringLabel, text); }
  void setMove(const std::string& text) { write(MoveLabel, text); }
  void setOperation(const std::string& text) { write(OperationLabel, text); }
  void setCP(const std::string& text) { write(CPLabel, text); }
  void setBodyName(const std::string& text) { write(BodyNameLabel, text); }
  void setLowerName(const std::string& text) { write(LowerBodyNameLabel, text); }
  void setHandName(const std::string& text) { write(HandNameLabel, text); }
  void setBackName(const std::string& text) { write(BackNameLabel, text); }
  void setSums(const PartSums& sums);  // every figure that parts have, but for their power
  void setLevel(int32_t lv) { showSprite(LevelSprite, levelSprite(lv)); }
  // This one and the next two take the number itself, because each picks an icon from it as well
  // as a text.
  void setWeaponLoad(int32_t load);
  void setLandform(int32_t landform);
  void setCountry(int32_t country);
  // The three slots differ only in their label and icon; setWeapon does the work for them all.
  void setWeapon1(const WeaponDSData& row) { setWeapon(Weapon1Label, Weapon1Icon, row); }
  void setWeapon2(const WeaponDSData& row) { setWeapon(Weapon2Label, Weapon2Icon, row); }
  void setWeapon3(const WeaponDSData& row) { setWeapon(Weapon3Label, Weapon3Icon, row); }
  // Both take the name of a sprite and not a rank, so the caller looks it up first, as Titleinit
  // does with entry 0 of the tables.
  void setRankSprite(const std::string& sprite) { showSprite(rankSprite, sprite); }
  void setRankBG(const std::string& sprite) { showSprite(RareBG, sprite); }

  // Green is what a part has more of than the mounted one, red what it has less of.
  void setTextColor(const RobotPartsInstance& part, const RobotPartsDSData& row,
                    const RobotPartsInstance& mounted, const RobotPartsDSData& mountedRow);
  // Call it before a sheet that has been compared is used without a comparison, since the setters
  // leave the tint alone.
  void initColor();

 protected:
  // The check for a missing label sits here, so that callers can write to every label without
  // asking which ones the template has.
  static void write(const Label& label, const std::string& text) {
    if (label) label->text = text;
  }

 private:
  // Static, because it works only on the label and icon that it is given.
  static void setWeapon(const Label& label, const Sprite& icon, const WeaponDSData& row);
};
