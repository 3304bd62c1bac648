/*
 * Lets the player choose a weapon for one unit, held in linkedUnit, and confirm or cancel its
 * action. Show takes the unit and slides the buttons in, unless a fight or auto battle is on, and
 * refreshes them from the unit's weapons. Taps go on to the unit or to BattleBase, while battle
 * events hide the panel or bring it back. Release and confirmation clear linkedUnit, so later
 * weapon taps find no unit to act on. A button's place in the row and its weapon's index are
 * different numbers, and button events carry both.
 */
#include "battle/view/hud/ActionPanel.h"

#include "assets/SoundDefine.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleMain.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "battle/view/hud/UnitDetailPanel.h"
#include "battle/view/hud/WeaponButton.h"
#include "battle/view/hud/WeaponDetailPanel.h"
#include "battle/view/hud/controls.h"
#include "engine/tween/motions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/SlideSet.h"

COMPONENT(ActionPanel, setUnitActive, setUnitRelease, buttonCancel, buttonConfirm, buttonBack,
          spriteBtnFramework, selectArrow, buttonWeapons, weaponDetailPanel)

void ActionPanel::onCreated() {
  OnePerScene::onCreated();
  // The two sets slide separately, so the way back can come in while the unit's buttons leave.
  set1Tweener = SlideSet::fromRight(*setUnitActive);
  set2Tweener = SlideSet::fromRight(*setUnitRelease);
  buttonCancel->clicked.add(this, &ActionPanel::OnCancelClick);
  buttonConfirm->clicked.add(this, &ActionPanel::OnConfirmClick);
  buttonBack->clicked.add(this, &ActionPanel::OnBackClick);
  for (size_t i = 0; i < buttonWeapons.size(); ++i)
    buttonWeapons[i]->Init(static_cast<int32_t>(i), [this](int32_t index, int32_t weapon, int32_t code) {
      OnWeaponButtonEvent(index, weapon, code);
    });
  BattleEvent::battleAutoSwitchChangedEvent.add(this, &ActionPanel::OnAutoSwitch);
  BattleEvent::fightPreviewedEvent.add(this, &ActionPanel::Hide);
  // The lambda picks the Show without a unit, which brings back the one linked before.
  BattleEvent::fightCancelledEvent.add(this, [this] { Show(); });
  BattleEvent::startFightModeEvent.add(this, &ActionPanel::HideAndDisableWeaponSelection);
}

void ActionPanel::Show(Unit& unit) {
  // The unit is kept even if Show returns early, so the panel can still appear for it when auto
  // battle is switched off.
  linkedUnit = &unit;
  Show();
}

void ActionPanel::Show() {
  if (BattleBase::instance->IsInFight() || BattleBase::instance->isAutoBattle) return;
  set1Tweener->slide(true);
  setTouchable(true);
  ShowBack(false);
}

// Whoever slides away takes no more taps: they would change the attack that is being confirmed.
void ActionPanel::Hide() {
  setTouchable(false);
  set1Tweener->slide(false);
  set2Tweener->slide(false);
}

// Switching on rebuilds the weapon buttons instead of enabling them all. The call with :: reaches
// the free function, which this member of the same name would otherwise hide.
void ActionPanel::setTouchable(bool isTouchable) {
  ::setTouchable({buttonCancel, buttonConfirm}, isTouchable);
  if (isTouchable) return UpdateWeaponButtons();  // by their readiness
  for (const auto& button : buttonWeapons) button->SetEnable(false);
}

// The way back stays, whomever the player looks at meanwhile.
void ActionPanel::HideAndDisableWeaponSelection() {
  setTouchable(false);
  set1Tweener->slide(false);
}

void ActionPanel::ReleaseLinkedUnit() {
  // The unit must release its action before the link is cleared below.
  if (linkedUnit) linkedUnit->ReleaseAction();
  HideAndDisableWeaponSelection();
  ShowBack(true);
  linkedUnit = nullptr;
  controls::nextTutorialStep();
}

// Unlike ReleaseLinkedUnit, this leaves the unit's action alone and offers no way back.
void ActionPanel::ActionConfirmed() {
  HideAndDisableWeaponSelection();
  linkedUnit = nullptr;
}

void ActionPanel::OnUnitMoving() {
  // Only cancel and confirm are held back during the move; the weapon buttons are not touched.
  for (const auto& button : {buttonCancel, buttonConfirm}) button->setEnabled(false);
}
void ActionPanel::OnUnitMoved() {
  for (const auto& button : {buttonCancel, buttonConfirm}) button->setEnabled(true);
}

// An index outside the row throws; a negative one becomes a huge size_t and throws as well.
void ActionPanel::WeaponSelect(int32_t index) { buttonWeapons.at(static_cast<size_t>(index))->Selected(); }

void ActionPanel::ShowBack(bool isShow) {
  // Hiding what is not shown is skipped, so Show can ask for it every time without starting a
  // slide.
  if (!isShow && !isBackShow) return;
  isBackShow = isShow;
  set2Tweener->slide(isShow);
}

void ActionPanel::OnCancelClick() {
  ReleaseLinkedUnit();
  controls::playSound(SoundDefine::SE_BACK);
}

void ActionPanel::OnConfirmClick() {
  if (linkedUnit) BattleBase::instance->UnitActionConfirm(*linkedUnit);
  controls::playSound(SoundDefine::SE_CONFIRM);
}

void ActionPanel::OnBackClick() {
  BattleBase::instance->SelectActiveUnit();
  ShowBack(false);
  controls::playSound(SoundDefine::SE_BACK);
  controls::nextTutorialStep();
}

void ActionPanel::OnAutoSwitch(bool isOn) {
  if (isOn)
    Hide();
  else if (linkedUnit && linkedUnit->IsActivity() && linkedUnit->CanControl())
    Show();
}

void ActionPanel::OnWeaponButtonEvent(int32_t index, int32_t weaponIdx, int32_t eventCode) {
  WeaponButton& button = *buttonWeapons.at(static_cast<size_t>(index));
  // Hiding comes before the checks, so an open detail closes even if the unit was unlinked while
  // the button was held.
  if (eventCode == WeaponButton::EVENT_HIDE_DETAIL) return hideWeaponDetail(weaponIdx);
  if (!button.IsValid() || !linkedUnit) return;
  switch (eventCode) {
    case WeaponButton::EVENT_CLICKED:
      // The unit wants the weapon's index, the arrow the button's place.
      linkedUnit->SelectWeapon(weaponIdx, true);
      UpdateSelectArrow(index);
      return controls::nextTutorialStep();
    case WeaponButton::EVENT_SHOW_DETAIL:
      weaponDetailPanel->Show(index, *linkedUnit->GetWeapon(weaponIdx), button.Position() + offset);
      linkedUnit->ShowNodeAttackArea(weaponIdx);
      // The arrow is out of sight while the detail is open; hideWeaponDetail shows it again.
      return selectArrow->setActive(false);
    case WeaponButton::EVENT_ADPARTCLCKED:
      return UnitDetailPanel::instance->Show(*linkedUnit, UnitDetailPanel::pageName::AddPart);
  }
}

// The order can have been confirmed while the button was held.
void ActionPanel::hideWeaponDetail(int32_t weaponIdx) {
  weaponDetailPanel->Hide();
  selectArrow->setActive(true);
  if (!linkedUnit || !BattleBase::instance->CanControl()) return;
  linkedUnit->HideNodeAttackArea(weaponIdx);
  linkedUnit->ShowTargets();
}

// Weapons take the buttons one after the other; the first one left stands for all additional parts.
void ActionPanel::UpdateWeaponButtons() {
  // All are deselected first, so that at most the equipped weapon's button ends up selected.
  for (const auto& button : buttonWeapons) button->Deselected();
  if (!linkedUnit) return;
  const std::vector<Ref<Weapon>>& weapons = linkedUnit->GetWeapons();
  object().setActive(true);
  size_t widx = 0, used = 0;
  // Gaps and additional parts are passed over. For the list weapon, part, null, weapon, the first
  // button gets index 0 and the second index 3; the third gets 4, past the end, and shows no
  // weapon. So used ends at 2.
  for (const auto& button : buttonWeapons) {
    while (widx < weapons.size() && (!weapons[widx] || weapons[widx]->isAdditionalPart)) ++widx;
    setButtonAsWeapon(*button, widx);
    if (widx++ < weapons.size()) ++used;
  }
  const auto parts = std::ranges::count_if(weapons, [](const auto& w) { return w && w->isAdditionalPart; });
  // The button at used has just been set up without a weapon and is now taken for the parts. If
  // weapons fill the whole row, the parts get no button.
  if (parts > 0 && used < buttonWeapons.size()) {
    buttonWeapons[used]->UpdateButton_addpart(static_cast<int32_t>(used), true, static_cast<int32_t>(parts));
    ++used;
  }
  // FRAMEWORK_OFFSET_X has to be negative for a positive width: were it -50, three used buttons
  // would move the frame by -150 and make it 150 wide.
  const float shift = static_cast<float>(used) * FRAMEWORK_OFFSET_X;
  spriteBtnFramework->object().setLocalPosition(FRAMEWORK_START_POS + engine::Vec3(shift, 0, 0));
  spriteBtnFramework->width = static_cast<int>(-shift);  // its right edge stays
}

// Here widx counts the unit's weapons, not the buttons. linkedUnit must be set, and an index
// within the list must not point to a null weapon.
void ActionPanel::setButtonAsWeapon(WeaponButton& button, size_t widx) {
  const auto index = static_cast<int32_t>(widx);
  if (widx >= linkedUnit->GetWeapons().size())
    return button.UpdateButton(index, false, -1, -1, false, 0, 0, 0, -1);
  const Weapon& w = *linkedUnit->GetWeapons()[widx];
  button.UpdateButton(index, true, w.group(), w.damageType(), w.isReady(), w.cdTime(), w.coolDown(),
                      w.remainAmmo(), w.maxAmmo());
  if (index != linkedUnit->equipIndex) return;
  button.Selected();
  // The place is searched by the button's address, since skipped entries make the weapon's index
  // run ahead: in a list with two of them, weapon 3 can sit on button 1.
  const auto place = std::ranges::find(buttonWeapons, &button, &Ref<WeaponButton>::get);
  UpdateSelectArrow(static_cast<int32_t>(place - buttonWeapons.begin()));
}

void ActionPanel::UpdateSelectArrow(int32_t index) {
  // Only x comes from the button, so the arrow glides along the row at the height that
  // ARROW_OFFSET gives.
  const float x = buttonWeapons.at(static_cast<size_t>(index))->Position().x;
  engine::moveLocalTo(selectArrow, engine::Vec3(x, 0, 0) + ARROW_OFFSET, {.seconds = 0.3f});
}
