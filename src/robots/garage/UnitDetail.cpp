/*
 * Fills a sheet of labels and icons with the figures of a robot or a part; a label that the
 * template lacks is passed over. Titleinit writes the captions and blanks the values, then setSums
 * or the single setters put in the numbers. setTextColor tints the labels against a mounted part,
 * and initColor makes them white again. Text and tint are kept apart: a setter changes only the
 * label's text, so a tint outlives new numbers until one of the two colour methods runs.
 */
#include "robots/garage/UnitDetail.h"

#include "core/texts/Localize.h"
#include "robots/rules/PartSums.h"
#include "rules/formulas.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

COMPONENT(UnitDetail, icon, LevelSprite, rankSprite, RareBG, typeIcon, CountryIcon, LandformIcon,
          WeaponLoadIcon, nameTitle, nameLabel, rankTitle, rankLabel, typeTitle, typeLabel, CountryTitle,
          CountryLabel, LandformTitle, LandformLabel, costTitle, costLabel, HPTitle, HPLabel,
          ManeuveringTitle, ManeuveringLabel, OperationTitle, OperationLabel, MoveTitle, MoveLabel,
          WeaponLoadTitle, WeaponLoadLabel, HEDEFTitle, HEDEFLabel, CSDEFTitle, CSDEFLabel, APDEFTitle,
          APDEFLabel, CPTitle, CPLabel, Weapon1Title, Weapon1Label, Weapon2Title, Weapon2Label, Weapon3Title,
          Weapon3Label, Weapon1Icon, Weapon2Icon, Weapon3Icon, BodyNameLabel, LowerBodyNameLabel,
          BackNameLabel, HandNameLabel)

void UnitDetail::Titleinit() {
  const std::pair<const Label&, const char*> titles[]{
      {nameTitle, "[10002]"},    {rankTitle, "[10003]"},        {typeTitle, "[10004]"},
      {CountryTitle, "[10005]"}, {LandformTitle, "[10006]"},    {costTitle, "[10007]"},
      {HPTitle, "[10008]"},      {ManeuveringTitle, "[10009]"}, {OperationTitle, "[10010]"},
      {MoveTitle, "[10011]"},    {WeaponLoadTitle, "[10012]"},  {HEDEFTitle, "[10013]"},
      {CSDEFTitle, "[10014]"},   {APDEFTitle, "[10015]"},       {CPTitle, "[10189]"}};
  for (const auto& [title, key] : titles) write(title, Localize::Get(key));
  // The list holds copies of the Refs, which still point at the same labels. The weapon labels and
  // the part names are not in it and keep their text.
  for (const Label& value :
       {nameLabel, costLabel, HPLabel, APDEFLabel, CSDEFLabel, HEDEFLabel, ManeuveringLabel, MoveLabel,
        OperationLabel, WeaponLoadLabel, LandformLabel, CountryLabel, CPLabel})
    write(value, "-");
  // Entry 0 is what a blank sheet shows for rank, frame and country; setCountry falls back on the
  // same entry.
  setRankSprite(Common::RareText[0]);
  setRankBG(Common::RareFrame[0]);
  showSprite(CountryIcon, Common::CountryIcon[0]);
  for (const Sprite& sprite :
       {Weapon1Icon, Weapon2Icon, Weapon3Icon, typeIcon, LandformIcon, LevelSprite, WeaponLoadIcon})
    showSprite(sprite, "");
}

void UnitDetail::setSums(const PartSums& sums) {
  setCost(std::to_string(sums.cost));
  setHP(std::to_string(sums.HP));
  setAPDEF(std::to_string(sums.APDEF));
  setCSDEF(std::to_string(sums.CSDEF));
  setHEDEF(std::to_string(sums.HEDEF));
  setManeuvering(std::to_string(sums.maneuvering));
  setMove(std::to_string(sums.move));
  setOperation(std::to_string(sums.operation));
  // From here on the raw number is passed, because it also decides the icon.
  setCountry(sums.country);
  setLandform(sums.landform);
  setWeaponLoad(sums.load);
}

void UnitDetail::setWeaponLoad(int32_t load) {
  write(WeaponLoadLabel, std::to_string(load));
  // The load picks a category and the category picks the icon, so the mark follows the total.
  showSprite(WeaponLoadIcon, Common::GetRobotCategoryIcon(Common::GetRobotCategory(load)));
}

void UnitDetail::setLandform(int32_t landform) {
  // The icon decides whether the landform is known. Without one the label gets a dash and no text
  // is looked up; with one, landform 3 reads the text under "[RL0003]".
  const std::string sprite = Common::GetRobotLandformIcon(landform);
  write(LandformLabel, sprite.empty() ? "-" : Localize::Get(engine::formatText("[RL{0:0000}]", landform)));
  showSprite(LandformIcon, sprite);
}

void UnitDetail::setCountry(int32_t country) {
  // With five icons, 4 stays while 5 and -1 both become 0. It has to come before both uses, so
  // that name and icon agree and at() stays in range.
  if (country < 0 || country >= static_cast<int32_t>(Common::CountryIcon.size())) country = 0;
  write(CountryLabel, Localize::Get(engine::formatText("[CT{0:0000}]", country)));
  showSprite(CountryIcon, Common::CountryIcon.at(static_cast<size_t>(country)));
}

void UnitDetail::setWeapon(const Label& label, const Sprite& icon, const WeaponDSData& row) {
  // A weapon named "Saw" with a loading of 120 reads "Saw(120)".
  write(label, row.Name + "(" + std::to_string(row.Loading) + ")");
  showSprite(icon, Common::GetWeaponIcon(row.WGroup));
  if (icon) icon->color = Common::GetWeaponDamageTypeColor(row.Type03);
}

// --- comparing ---

void UnitDetail::setTextColor(const RobotPartsInstance& part, const RobotPartsDSData& row,
                              const RobotPartsInstance& mounted, const RobotPartsDSData& mountedRow) {
  // More is green, less is red, and a tie is white, which also clears the tint of an earlier
  // comparison.
  const auto compare = [](const Label& label, int32_t value, int32_t old) {
    if (label)
      label->color = value > old   ? engine::Color(0, 1, 0, 1)
                     : value < old ? engine::Color(1, 0, 0, 1)
                                   : engine::Color(1, 1, 1, 1);
  };
  // The member pointers name a base value and its gain per level, and each side is taken at its
  // own level. Base 100 with 10 a level at level 3 gives 120; a mounted 110 with 5 a level at
  // level 2 gives 115, so the label turns green.
  const auto compareGrown = [&](const Label& label, int32_t RobotPartsDSData::*base,
                                int32_t RobotPartsDSData::*up) {
    compare(label, row.*base + row.*up * (part.LV - 1), mountedRow.*base + mountedRow.*up * (mounted.LV - 1));
  };
  using Row = RobotPartsDSData;
  compareGrown(ManeuveringLabel, &Row::Maneuvering, &Row::ManeuveringUP);
  compareGrown(OperationLabel, &Row::Operation, &Row::OperationUP);
  compareGrown(HPLabel, &Row::HP, &Row::HPUP);
  compareGrown(APDEFLabel, &Row::APDEF, &Row::APDEFUP);
  compareGrown(CSDEFLabel, &Row::CSDEF, &Row::CSDEFUP);
  compareGrown(HEDEFLabel, &Row::HEDEF, &Row::HEDEFUP);
  // These two are compared straight from the rows, with no gain per level.
  compare(MoveLabel, row.Move, mountedRow.Move);
  compare(WeaponLoadLabel, row.WeaponLoad, mountedRow.WeaponLoad);
  compare(CPLabel, Common::GetPartsCP(&part, &row), Common::GetPartsCP(&mounted, &mountedRow));
}

void UnitDetail::initColor() {
  // These are the labels that setTextColor tints. One that is added there belongs here too, or its
  // tint would stay.
  for (const Label& label : {CPLabel, HEDEFLabel, CSDEFLabel, APDEFLabel, HPLabel, WeaponLoadLabel, MoveLabel,
                             OperationLabel, ManeuveringLabel})
    if (label) label->color = engine::Color(1, 1, 1, 1);
}
