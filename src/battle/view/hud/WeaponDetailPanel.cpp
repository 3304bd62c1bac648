/*
 * Writes the values of a weapon into the labels of a fading panel and puts it at the given
 * position. All texts are made anew on each Show, and Hide only starts the fade, so the old values
 * stay readable while it closes.
 */
#include "battle/view/hud/WeaponDetailPanel.h"

#include "battle/units/Weapon.h"
#include "battle/view/hud/FadingPanel.h"
#include "core/texts/Localize.h"
#include "engine/ui/Label.h"
#include "pilots/SkillIcon.h"

COMPONENT(WeaponDetailPanel, labelIndex, labelName, labelPower, labelHit, labelRange, labelAmmo, labelCounter,
          labelDamageType, labelWeaponType, skillIcons, fading)

using engine::formatText;

void WeaponDetailPanel::Show(int32_t idx, Weapon& w, engine::Vec3 pos) {
  fading->open();
  object().setLocalPosition(pos);
  // 2 times with 3 hits each make 6, so a power of 500 reads "500x6"; a single hit shows the power
  // alone.
  const int32_t hits = w.times() * w.hitNum();
  labelIndex->text = formatText("{0:00}", idx + 1);
  labelName->text = w.wName();
  labelPower->text = std::to_string(w.power()) + (hits > 1 ? "x" + std::to_string(hits) : "");
  labelHit->text = std::to_string(w.hit());
  labelRange->text = formatText("{0} - {1}", w.minRange(), w.maxRange());
  // A maximum below 1 means that the weapon has no ammo to count.
  labelAmmo->text = w.maxAmmo() < 1 ? "------" : formatText("{0}/{1}", w.remainAmmo(), w.maxAmmo());
  labelCounter->text = w.canCounter() ? "O" : "X";
  // The number is padded to four digits to form the text key: 2 gives "[ET0002]".
  labelDamageType->text = Localize::Get(formatText("[ET{0:0000}]", w.energyType()));
  labelWeaponType->text = Localize::Get(formatText("[WC{0:0000}]", w.category()));
  SkillIcon::showAll(skillIcons, w.attributeIDs());
}

void WeaponDetailPanel::Hide() { fading->close(); }
