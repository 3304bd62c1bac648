/*
 * Shows a weapon's ammo, cooldown and readiness on a button, or the number of additional parts,
 * and reports taps and holds through one delegate. Init sets the delegate and the button's own
 * index; each update then sets the weapon index that is passed along with it. Touches arrive in
 * two ways: the button's click selects, while onPress starts a countdown that onStep runs down to
 * a hold. Additional parts report a code of their own and are neither selected nor given details.
 */
#include "battle/view/hud/WeaponButton.h"

#include "assets/SoundDefine.h"
#include "battle/view/hud/controls.h"
#include "engine/core/Engine.h"
#include "engine/tween/motions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "engine/view/Collider.h"
#include "rules/formulas.h"

COMPONENT(WeaponButton, rootGO, setButton, setNormal, setAddPart, setCD, setNoAmmo, labelCD, labelCount,
          spriteAmmo, spriteWeaponType, spriteBG, button, toggle)

void WeaponButton::onCreated() {
  button->clicked.add(this, &WeaponButton::OnButtonClick);
  toggle->toggled.add(this, &WeaponButton::OnToggleChange);
}

void WeaponButton::Init(int32_t weaponIndex, WeaponButtonDelegate callback) {
  index = weaponIndex;
  buttonDelegate = std::move(callback);
}

void WeaponButton::UpdateButton(int32_t weaIndex, bool isShow, int32_t weaponType, int32_t damageType,
                                bool isReady, int32_t remainTime, int32_t cdTime, int32_t ammo,
                                int32_t maxAmmo) {
  realWeaponIndex = weaIndex;
  // The order counts: the cooldown step reads noAmmo, which is set here, and the status step
  // darkens the colour that the background step sets.
  UpdateAmmo(ammo, maxAmmo);
  UpdateCDTime(remainTime, cdTime);
  UpdateButtonBG(weaponType, damageType);
  UpdateButtonStatus(isShow, isReady);
  isAdPart = false;
  setNormal->setActive(true);
  setAddPart->setActive(false);
  toggle->setEnabled(true);
}

void WeaponButton::UpdateButton_addpart(int32_t weaIndex, bool isShow, int32_t count) {
  realWeaponIndex = weaIndex;
  // Zeros clear the weapon's signs: no bullets, no empty sign, "--" for the cooldown.
  UpdateAmmo(0, 0);
  UpdateCDTime(0, 0);
  UpdateButtonBG(0, 0);
  UpdateButtonStatus(isShow, true);
  isAdPart = true;
  setNormal->setActive(false);
  setAddPart->setActive(true);
  labelCount->text = std::to_string(count);
  toggle->setEnabled(false);
}

void WeaponButton::UpdateAmmo(int32_t ammo, int32_t maxAmmo) {
  for (size_t i = 0; i < spriteAmmo.size(); ++i) {
    const auto shot = static_cast<int32_t>(i);
    // With 2 of 3 shots left and five sprites, two show a bullet, one an empty bullet and two
    // nothing.
    spriteAmmo[i]->sprite = shot >= maxAmmo ? "" : shot < ammo ? "bullet" : "bullet_empty";
  }
  // A maximum of 0 marks a weapon that uses no ammo, which never counts as empty.
  noAmmo = ammo == 0 && maxAmmo != 0;
  setNoAmmo->setActive(noAmmo);
}

void WeaponButton::UpdateCDTime(int32_t remainTime, int32_t cdTime) {
  if (noAmmo) return;
  labelCD->text = cdTime != 0 ? std::to_string(remainTime) : "--";
  setCD->setActive(remainTime > 0);
}

void WeaponButton::UpdateButtonBG(int32_t weaponType, int32_t damageType) {
  spriteWeaponType->sprite = Common::GetWeaponIcon(weaponType);
  spriteWeaponType->color = Common::GetWeaponDamageTypeColor(damageType);
}

void WeaponButton::UpdateButtonStatus(bool isShow, bool isReady) {
  rootGO->setActive(isShow);
  if (!isShow) return;
  button->setEnabled(isReady);
  // The look follows isReady alone. Until the tutorial is finished a ready button looks usable but
  // takes no touches, unless SetEnable is called from outside.
  SetEnable(isReady && controls::isTutorialFinished());
  spriteBG->sprite = isReady ? button->normalSprite : button->disabledSprite;
  // This multiplies the present colour, so the colour must be set afresh before each call, or it
  // would sink from 0.5 to 0.25 and on.
  if (!isReady) spriteWeaponType->color = *spriteWeaponType->color * engine::Color{0.5f, 0.5f, 0.5f, 1};
}

void WeaponButton::SetSelected(bool s) { toggle->isOn = s; }
bool WeaponButton::IsValid() const { return spriteWeaponType->isEnabled(); }
void WeaponButton::SetEnable(bool b) { button->component<engine::Collider>()->setEnabled(b); }

void WeaponButton::OnToggleChange(bool isOn) {
  engine::moveLocalTo(setButton, isOn ? SELECTED_POS : engine::Vec3(0), {.seconds = SELECTED_TWEEN_TIME});
}

void WeaponButton::OnButtonClick() {
  controls::playSound(SoundDefine::SE_BATTLE_TAB);
  // Told before the button is selected, so a delegate that deselects all buttons does not undo
  // this selection.
  tell(isAdPart ? EVENT_ADPARTCLCKED : EVENT_CLICKED);
  if (!isAdPart) Selected();
}

void WeaponButton::onPress(bool isPress) {
  // A repeated report of the same state is dropped, or it would start the countdown again.
  if (std::exchange(isPressed, isPress) == isPress) return;
  // A release within 0.3 seconds sets this to 0, and the details are not asked for.
  countDown = isPress ? WAIT_TIME : 0;
  if (!isPress && detailShown && !isAdPart) tell(EVENT_HIDE_DETAIL);
}

void WeaponButton::onStep() {
  if (countDown <= 0) return;
  countDown -= engine::Engine::get().clock.delta();
  if (countDown > 0) return;
  // Zero means idle, so one press reports a hold only once.
  countDown = 0;
  detailShown = true;
  if (!isAdPart) tell(EVENT_SHOW_DETAIL);
}

void WeaponButton::tell(int32_t code) const {
  if (buttonDelegate) buttonDelegate(index, realWeaponIndex, code);
}
