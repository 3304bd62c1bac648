/*
 * Fills the cards that preview an attack or a heal. The shared steps sit in the base classes:
 * showUnit writes the unit's icon, name and HP and remembers the unit, and showWeapon then looks
 * up the weapon in that unit, so showUnit has to come first. The attack card goes on to replace
 * the present HP with what the exchange would leave. Nothing here changes the units themselves.
 */
#include "battle/view/hud/attackCards.h"

#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/hud/UnitStatusPanel.h"
#include "battle/view/hud/pilotIcon.h"
#include "battle/view/ownerStyle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/view/Collider.h"
#include "rules/formulas.h"

COMPONENT(UnitCard, spriteIcon, labelChar, labelCurHP, labelMaxHP, sliderHPBar)
COMPONENT(WeaponCard, spriteWeapon, labelWeaponName, labelAtkNum, labelPow)
COMPONENT(AttackInfoPanel, spriteOwner, labelHit, labelCri, sliderDamageBar, buttonStatus)
COMPONENT(AreaAttackInfoPanel)
COMPONENT(HealInfoPanel, labelHealNum)

namespace {

constexpr const char* nothing = "---";
constexpr engine::Color white{}, red{1, 0.5f, 0.38f, 1};

// The bars' share of the base HP; the lower bound of 1 avoids a division by zero.
float partOf(int32_t hp, const Unit& u) {
  return static_cast<float>(hp) / static_cast<float>(std::max(1, u.unitInfo->baseHp));
}

}  // namespace

void UnitCard::showUnit(Unit& u) {
  linkedUnit = &u;
  showPilotIcon(*spriteIcon, u);
  labelChar->text = u.shownName();
  labelCurHP->text = std::to_string(u.curHP);
  labelMaxHP->text = std::to_string(u.unitInfo->baseHp);
  sliderHPBar->value = partOf(u.curHP, u);
}

Ref<Weapon> WeaponCard::showWeapon(int32_t wIdx, int32_t atkNum, int32_t pow) {
  // The unit is asked only for a real index; the null weapon then turns the texts below into
  // dashes or blanks.
  const Ref<Weapon> weapon = wIdx == -1 ? nullptr : linkedUnit->GetWeapon(wIdx);
  labelWeaponName->text = weapon ? weapon->wName() : nothing;
  spriteWeapon->sprite = weapon ? Common::GetWeaponIcon(weapon->group()) : "";
  spriteWeapon->color = weapon ? Common::GetWeaponDamageTypeColor(weapon->damageType()) : white;
  labelPow->text = weapon ? std::to_string(pow) : nothing;
  // The count appears from two strikes on: 3 gives "x 3", 1 gives nothing.
  labelAtkNum->text = weapon && atkNum >= 2 ? "x " + std::to_string(atkNum) : "";
  return weapon;
}

void AttackInfoPanel::onCreated() {
  // Added once; the handler reads statusList at the tap, so it shows the list of the latest Setup.
  buttonStatus->clicked.add(this, [this] {
    if (UnitStatusPanel::instance) UnitStatusPanel::instance->Show(statusList);
  });
}

void AttackInfoPanel::Setup(Unit& u, const Values& values, List<Status> statuses) {
  statusList = std::move(statuses);
  showUnit(u);
  const Ref<Weapon> weapon = showWeapon(values.weapon, values.times, values.damage);
  // Read back from the sprite, so it must follow showWeapon, which sets that colour.
  labelWeaponName->color = *spriteWeapon->color;
  labelHit->text = weapon ? std::to_string(values.hit) + "%" : nothing;
  labelCri->text = weapon ? std::to_string(values.critical) + "%" : nothing;
  spriteOwner->sprite = ownerStyle(u.owner).cardBadge;

  // With 1200 of 2000 HP and 500 received, 700 are left: the bar behind shows 0.6, the one in
  // front 0.35, and the number turns red. Damage above the present HP stops at 0.
  const int32_t left = std::max(u.curHP - values.received, 0);
  sliderDamageBar->value = partOf(u.curHP, u);
  sliderHPBar->value = partOf(left, u);
  labelCurHP->text = std::to_string(left);
  // White is set as well, because the card may still be red from an earlier Setup.
  labelCurHP->color = left == u.curHP ? white : red;
}

void AttackInfoPanel::Show(bool isShow) {
  // A card without a collider is left alone.
  if (const auto area = component<engine::Collider>()) area->setEnabled(isShow);
}

void AreaAttackInfoPanel::Setup(Unit& u, int32_t wIdx, int32_t atkNum, int32_t pow) {
  showUnit(u);
  showWeapon(wIdx, atkNum, pow);
}

void HealInfoPanel::Setup(Unit& u, int32_t healNum) {
  showUnit(u);
  labelHealNum->text = std::to_string(healNum);
}
