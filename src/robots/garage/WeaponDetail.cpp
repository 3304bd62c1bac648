/*
 * Fills a sheet with a weapon's values at a level and with the figures of the part that it brings.
 * Titleinit sets captions and blanks, showFigures writes the values, and setTextColor marks them
 * against the mounted weapon. The marks are colour codes inside the label's text and not the
 * label's own colour, so the comparison has to come after showFigures, whose fresh texts would
 * wipe it.
 */
#include "robots/garage/WeaponDetail.h"

#include "core/sprites.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "robots/rules/PartSums.h"
#include "rules/formulas.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

#include <algorithm>
#include <cctype>

COMPONENT(WeaponDetail, icon, LevelSprite, RareSprite, RareBG, Type01Icon, NationSprite, RobotTypeSprite,
          NameLabel, AttackTitle, AttackLabel, AttackRangeTypeTitle, AttackRangeValueTitle,
          AttackRangeValueLabel, BigGroupTitle, BigGroupLabel, CDTimeTitle, CDTimeLabel, HitTitle, HitLabel,
          LoadingTitle, LoadingLabel, MinRangeTitle, MaxRangeTitle, RangeLabel, ShieldRateTitle,
          ShieldRateLabel, SquelchTitle, SquelchLabel, StatusRateTitle, StatusRateLabel, TimeTitle, TimeLabel,
          Type01Title, Type01Label, Type02Title, Type02Label, Type03Title, Type03Label, CPTitle, CPLabel,
          HPCaption, MoveCaption, mobileCaption, compCaption, AntiHECaption, AntiAPCaption, AntiCSCaption,
          LimitCaption, affordCaption, HPLabel, MoveLabel, mobileLabel, compLabel, AntiHELabel, AntiAPLabel,
          AntiCSLabel, affordLabel)

namespace {

// The part that a weapon brings, at the weapon's level; nothing for one that brings none.
PartSums broughtBy(const WeaponDSData& row, int32_t LV) {
  // Starts from zeros, which is what remains when the weapon's AdditionalPartID finds no row.
  PartSums sums;
  if (const auto part =
          DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID, row.AdditionalPartID))
    sums.add(*part, LV);
  return sums;
}

std::string numbered(const char* key, int32_t number) {
  return Localize::Get(engine::formatText(key, number));
}

}  // namespace

void WeaponDetail::Titleinit() {
  // The minimum and maximum range share one caption, as SetRange takes both values together.
  const std::pair<const Label&, const char*> titles[]{{AttackTitle, "[10093]"},
                                                      {AttackRangeValueTitle, "[10130]"},
                                                      {BigGroupTitle, "[10104]"},
                                                      {CDTimeTitle, "[10097]"},
                                                      {HitTitle, "[10095]"},
                                                      {LoadingTitle, "[10129]"},
                                                      {MaxRangeTitle, "[10098]"},
                                                      {ShieldRateTitle, "[10101]"},
                                                      {SquelchTitle, "[10099]"},
                                                      {StatusRateTitle, "[10102]"},
                                                      {TimeTitle, "[10096]"},
                                                      {Type01Title, "[10103]"},
                                                      {Type02Title, "[10104A]"},
                                                      {Type03Title, "[10105]"},
                                                      {CPTitle, "[10189]"},
                                                      {HPCaption, "[10008]"},
                                                      {MoveCaption, "[10011]"},
                                                      {mobileCaption, "[10009]"},
                                                      {compCaption, "[10010]"},
                                                      {AntiHECaption, "[10013]"},
                                                      {AntiAPCaption, "[10015]"},
                                                      {AntiCSCaption, "[10014]"},
                                                      {affordCaption, "[10012]"},
                                                      {LimitCaption, "[10256]"},
                                                      {AttackRangeTypeTitle, "[10100]"},
                                                      {MinRangeTitle, "[10098]"}};
  for (const auto& [title, key] : titles) write(title, Localize::Get(key));
  // The labels for the brought part are not among these; showFigures writes them.
  for (const Label& value : {NameLabel, AttackLabel, AttackRangeValueLabel, CDTimeLabel, HitLabel,
                             LoadingLabel, RangeLabel, ShieldRateLabel, SquelchLabel, StatusRateLabel,
                             TimeLabel, Type01Label, Type02Label, Type03Label, BigGroupLabel, CPLabel})
    write(value, "-");
  for (const Sprite& mark : {LevelSprite, Type01Icon, NationSprite, RobotTypeSprite}) showSprite(mark, "");
  showSprite(RareSprite, Common::RareText[0]);
  showSprite(RareBG, Common::RareFrame[0]);
}

// Only the level mark, attack, hit, CP and the brought part depend on LV; the rest comes from the
// row as it is.
void WeaponDetail::showFigures(const WeaponDSData& row, int32_t LV) {
  const auto number = [](int32_t value) { return std::to_string(value); };
  setName(row.Name);
  setLevel(LV);
  // The text carries a colour code of its own, such as "120 [ff0000]x3[-]", which oneSetTextColor
  // has to leave whole.
  setATK(number(Common::levelValuePartsWeapon(row.Attack, row.AttackUP, LV)) + " [ff0000]x" +
         number(row.AttackTime) + "[-]");
  setATKRange(row.AttackRangeValue1);
  SetCDTime(row.CDTime ? number(row.CDTime) : Localize::Get("[10219]"));
  SetHit(number(Common::levelValuePartsWeapon(row.Hit, row.HitUP, LV)));
  SetLoading(number(row.Loading));
  SetRange(number(row.MinRange), number(row.MaxRange));
  SetShieldRate(number(row.ShieldRate));
  SetSquelch(row.Squelch);
  setStatusRate(number(row.StatusRate));
  // Zero gets a text instead of a number; setTextColor counts it as unlimited.
  setTime(row.Time ? number(row.Time) : Localize::Get("[10220]"));
  setType01(row.Type01);
  setType02(row.Type02);
  setType03(row.Type03);
  setBigGroup(row.BigGroup);
  setRankSprite(spriteOf(Common::RareText, row.Rare));
  setRankBG(spriteOf(Common::RareFrame, row.Rare));
  setCP(number(Common::GetWeaponCP(LV, &row)));
  // Country 0 shows no icon at all here, unlike on a UnitDetail sheet, where entry 0 has one.
  showSprite(NationSprite, row.RobotCountry ? spriteOf(Common::CountryIcon, row.RobotCountry) : "");
  showSprite(RobotTypeSprite, Common::GetRobotCategoryIcon(row.RobotType));

  const PartSums part = broughtBy(row, LV);
  // Zeros are written as well, so that nothing remains of a weapon shown before.
  const std::pair<const Label&, int32_t> brought[]{
      {HPLabel, part.HP},          {MoveLabel, part.move},   {mobileLabel, part.maneuvering},
      {compLabel, part.operation}, {affordLabel, part.load}, {AntiHELabel, part.HEDEF},
      {AntiAPLabel, part.APDEF},   {AntiCSLabel, part.CSDEF}};
  for (const auto& [label, value] : brought) write(label, number(value));
}

void WeaponDetail::SetSquelch(int32_t squelch) {
  // Only 1 gives the first text; each other value gives the second.
  write(SquelchLabel, Localize::Get(squelch == 1 ? "[10187]" : "[10188]"));
}

void WeaponDetail::setType01(int32_t energy) {
  write(Type01Label, numbered("[ET{0:0000}]", energy));
  // Zero or less has no icon, though the text is still looked up.
  showSprite(Type01Icon, energy > 0 ? spriteOf(Common::WeaponType01, energy) : "");
}

void WeaponDetail::setType02(int32_t type) { write(Type02Label, numbered("[WT{0:0000}]", type)); }

void WeaponDetail::setType03(int32_t damage) {
  write(Type03Label, numbered("[DT{0:0000}]", damage));
  // This is the label's own colour. The comparison doesn't touch this label, so the two ways of
  // colouring don't meet.
  if (Type03Label) Type03Label->color = Common::GetWeaponDamageTypeColor(damage);
}

void WeaponDetail::setBigGroup(int32_t category) { write(BigGroupLabel, numbered("[WC{0:0000}]", category)); }

// --- comparing ---

void WeaponDetail::setTextColor(const WeaponInstance& weapon, const WeaponDSData& row,
                                const WeaponInstance& mounted, const WeaponDSData& mountedRow) {
  // Each part is taken at the level of the weapon that brings it.
  const PartSums part = broughtBy(row, weapon.LV), old = broughtBy(mountedRow, mounted.LV);
  constexpr int32_t unlimited = std::numeric_limits<int32_t>::max();
  // A Time of 0 becomes the largest number, so a weapon without a limit beats one with 12 uses,
  // and two without a limit are equal.
  const auto uses = [](const WeaponDSData& of) { return of.Time ? of.Time : unlimited; };
  const auto grown = [&](int32_t WeaponDSData::*base, int32_t WeaponDSData::*up) {
    return std::pair(Common::levelValuePartsWeapon(row.*base, row.*up, weapon.LV),
                     Common::levelValuePartsWeapon(mountedRow.*base, mountedRow.*up, mounted.LV));
  };
  // In each pair the new weapon comes first and the greater first value turns green. Loading is
  // swapped: a new weapon of 80 against a mounted one of 100 gives the pair 100 and 80, hence
  // green.
  const std::pair<const Label&, std::pair<int32_t, int32_t>> compared[]{
      {LoadingLabel, {mountedRow.Loading, row.Loading}},  // a light one is the better one
      {TimeLabel, {uses(row), uses(mountedRow)}},
      {SquelchLabel, {row.Squelch, mountedRow.Squelch}},
      {HitLabel, grown(&WeaponDSData::Hit, &WeaponDSData::HitUP)},
      {CPLabel, {Common::GetWeaponCP(&weapon, &row), Common::GetWeaponCP(&mounted, &mountedRow)}},
      {AttackLabel, grown(&WeaponDSData::Attack, &WeaponDSData::AttackUP)},
      {HPLabel, {part.HP, old.HP}},
      {affordLabel, {part.load, old.load}},
      {MoveLabel, {part.move, old.move}},
      {mobileLabel, {part.maneuvering, old.maneuvering}},
      {compLabel, {part.operation, old.operation}},
      {AntiHELabel, {part.HEDEF, old.HEDEF}},
      {AntiAPLabel, {part.APDEF, old.APDEF}},
      {AntiCSLabel, {part.CSDEF, old.CSDEF}}};
  for (const auto& [label, values] : compared)
    oneSetTextColor((values.first > values.second) - (values.first < values.second), label);
}

// Takes off the mark of an earlier comparison before it sets a new one, so that repeated calls
// don't nest the codes.
void WeaponDetail::oneSetTextColor(int32_t better, const Label& label) {
  constexpr std::string_view green = "[00FF00]", red = "[FF0000]", end = "[-]";
  if (!label) return;
  std::string text = *label->text;
  // Both codes are eight characters long, so one length serves for either. A shorter text just
  // gives a shorter start, which matches neither.
  std::string start = text.substr(0, green.size());
  // Lower-case codes count too. The unsigned char matters, because toupper is undefined for
  // negative values.
  std::ranges::transform(start, start.begin(), [](unsigned char c) { return std::toupper(c); });
  // The end goes first, since erasing at the front would shift its place. From "[00FF00]120
  // [ff0000]x3[-][-]" one end and the first code are removed, which leaves "120 [ff0000]x3[-]". A
  // text that opens with a code but has no end stays as it is.
  if (const size_t last = text.find(end); (start == green || start == red) && last != std::string::npos)
    text.erase(last, end.size()).erase(0, green.size());
  // A tie adds nothing, so the text stays without a mark.
  if (better) text = std::string(better > 0 ? green : red) + text + std::string(end);
  label->text = text;
}

void WeaponDetail::initColor() {
  // Resets the labels' own colour only; codes inside a text stay until it is written or compared
  // again.
  for (const Label& label : {CPLabel, SquelchLabel, HitLabel, TimeLabel, LoadingLabel})
    if (label) label->color = engine::Color(1, 1, 1, 1);
}
