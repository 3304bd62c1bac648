/*
 * Fills the panel for one weapon or additional part. Setup picks one of two layouts by
 * isAdditionalPart, and showPart or showWeapon writes the values. With weaponHide the figures
 * become question marks and the skill icons go, but the name and the picture stay.
 */
#include "battle/view/details/OneDetailWeapon.h"

#include "battle/units/Weapon.h"
#include "core/texts/Localize.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillIcon.h"
#include "rules/formulas.h"

COMPONENT(OneDetailWeapon, setNormal, setPart, spriteIcon, labelName, labelPower, labelAttackTime,
          labelEnegry, labelCategory, labelDamageType, labelHit, labelCounterAttack, labelCoolDown,
          labelRange, labelAmmo, labelHP, labelMove, labelHEDef, labelCSDef, labelAPDef, labelManeuvering,
          labelOperation, labelLoad, skillIcons)

using engine::formatText;

namespace {

constexpr const char* secret = "???";

struct Line {
  Ref<engine::Label> label;
  std::string value;
};
// The one place where values are hidden: callers pass the true ones and the flag decides. Labels
// that aren't set are skipped.
void write(std::initializer_list<Line> lines, bool isSecret) {
  for (const Line& line : lines)
    if (line.label) line.label->text = isSecret ? secret : line.value;
}

// 3 of 12 reads "3/12". A maximum below 1 means there is nothing to count and gives "--".
std::string outOf(int32_t left, int32_t most) { return most < 1 ? "--" : formatText("{0}/{1}", left, most); }

}  // namespace

void OneDetailWeapon::Setup(const Weapon& w, bool weaponHide) {
  object().setActive(true);
  setNormal->setActive(!w.isAdditionalPart);
  setPart->setActive(w.isAdditionalPart);
  labelName->text = w.wName();
  w.isAdditionalPart ? showPart(w, weaponHide) : showWeapon(w, weaponHide);
  // An empty list instead of a skipped call, so hidden skills don't leave the icons of the weapon
  // before.
  SkillIcon::showAll(skillIcons, weaponHide ? std::vector<int32_t>() : w.attributeIDs());
}

void OneDetailWeapon::showPart(const Weapon& w, bool weaponHide) const {
  spriteIcon->sprite = Common::GetWeaponIcon(static_cast<int32_t>(Common::WeaponGroup::AddPart));
  // Takes back the tint that showWeapon may have left on the same sprite.
  spriteIcon->color = engine::Color();
  const WeaponInfo& part = *w.weaponInfo;
  write({{labelHP, std::to_string(part.baseHP)},
         {labelMove, std::to_string(part.baseMove)},
         {labelHEDef, std::to_string(part.baseHEDef)},
         {labelCSDef, std::to_string(part.baseCSDef)},
         {labelAPDef, std::to_string(part.baseAPDef)},
         {labelManeuvering, std::to_string(part.baseManeuvering)},
         {labelOperation, std::to_string(part.baseOperation)},
         {labelLoad, std::to_string(part.baseLoad)}},
        weaponHide);
}

void OneDetailWeapon::showWeapon(const Weapon& w, bool weaponHide) const {
  spriteIcon->sprite = Common::GetWeaponIcon(w.group());
  spriteIcon->color = labelDamageType->color = Common::GetWeaponDamageTypeColor(w.damageType());
  // Energy, category and damage type are shown even for a hidden weapon, hence the fixed false.
  // The numbers become text keys: energy type 1 looks up "[ET0001]".
  write({{labelEnegry, Localize::Get(formatText("[ET{0:0000}]", w.energyType()))},
         {labelCategory, Localize::Get(formatText("[WC{0:0000}]", w.category()))},
         {labelDamageType, Localize::Get(formatText("[DT{0:0000}]", w.damageType()))}},
        false);
  // 2 times with 3 hits each read "x6". A single hit shows no count, and a hidden weapon shows
  // none either, so the label can't give away that there are several.
  const int32_t hits = w.times() * w.hitNum();
  labelAttackTime->object().setActive(hits > 1 && !weaponHide);
  // Cooldown and ammunition go through outOf, so a weapon without either shows "--" there.
  write({{labelPower, std::to_string(w.power())},
         {labelAttackTime, "x" + std::to_string(hits)},
         {labelHit, std::to_string(w.hit())},
         {labelCounterAttack, Localize::Get(w.canCounter() ? "[00035]" : "[00036]")},
         {labelCoolDown, outOf(w.cdTime(), w.coolDown())},
         {labelRange, formatText("{0}-{1}", w.minRange(), w.maxRange())},
         {labelAmmo, outOf(w.remainAmmo(), w.maxAmmo())}},
        weaponHide);
}
