/*
 * Fills a card with one unit's name, pilot level, HP and icons, and slides it in from the side or
 * back out. SetupInfo stores the unit in linkedUnit, from which the HP, icon and click handlers
 * read. After that, battle events drive the card: a fight preview, the start of a fight or the end
 * of a turn slide it out, and the end of a fight brings it back. Hiding keeps linkedUnit, which is
 * why the card can return without a new setup.
 */
#include "battle/view/hud/UnitInfoPanel.h"

#include "battle/combat/FightManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/hud/UnitDetailPanel.h"
#include "battle/view/hud/controls.h"
#include "battle/view/hud/pilotIcon.h"
#include "battle/view/ownerStyle.h"
#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"

COMPONENT(UnitInfoPanel, setContentGO, spriteBG, spriteIcon, spriteOwner, buttonInfo, labelName, labelLevel,
          labelCurHP, labelMaxHP, sliderHP)

void UnitInfoPanel::onCreated() {
  OnePerScene::onCreated();
  setContentGO->setLocalPosition({HIDDEN_X, POS_Y, 0});
  tweener = setContentGO->add<engine::TweenPosition>();
  // Start and target are both the hidden place, so the tween moves nothing until slideTo gives it
  // a target.
  tweener->from = tweener->to = setContentGO->localPosition();
  tweener->duration = 0.3f;
  tweener->curve = engine::Ease::quadOut;
  tweener->setEnabled(false);

  buttonInfo->clicked.add(this, &UnitInfoPanel::OnInfoClick);
  BattleEvent::turnEndedEvent.add(this, &UnitInfoPanel::Hide);
  // After a cancelled fight the card turns to the attacker, whichever unit it showed before.
  BattleEvent::fightCancelledEvent.add(this, [this] { SetupInfo(FightManager::instance->attacker); });
  BattleEvent::fightPreviewedEvent.add(this, &UnitInfoPanel::Hide);
  BattleEvent::startFightModeEvent.add(this, &UnitInfoPanel::Hide);
  BattleEvent::endFightModeEvent.add(this, [this] {
    if (linkedUnit && !linkedUnit->isDead) Show();
  });
  // Refreshes the card even while it is hidden, so the HP are current when it slides back in.
  BattleEvent::unitHurtEvent.add(this, [this](Unit& unit) {
    if (linkedUnit == &unit) UpdateHPBar();
  });
}

void UnitInfoPanel::SetupInfo(Ref<Unit> unit) {
  // Without a unit the card slides out but keeps linkedUnit, so the end of a fight can still bring
  // the former unit back.
  if (!unit) return Hide();
  linkedUnit = unit;
  labelName->text = unit->shownName();
  labelLevel->text = std::to_string(unit->unitInfo->pilotLevel);
  UpdateHPBar();
  UpdateIcon();
  Show();
}

void UnitInfoPanel::Show() {
  // The flag is read and set in one go: a second Show in a row finds it true and does not restart
  // the slide.
  if (!std::exchange(isShow, true)) slideTo(SHOWN_X);
}
void UnitInfoPanel::Hide() {
  if (std::exchange(isShow, false)) slideTo(HIDDEN_X);
}

// From where the card stands, also in the middle of a slide.
void UnitInfoPanel::slideTo(float x) {
  tweener->from = setContentGO->localPosition();
  tweener->to = {x, POS_Y, 0};
  tweener->restart(true);
}

void UnitInfoPanel::UpdateHPBar() {
  const int32_t most = linkedUnit->unitInfo->baseHp;
  // 450 of 1800 HP give 0.25. The lower bound of 1 keeps a base HP of 0 from dividing by zero.
  sliderHP->value = static_cast<float>(linkedUnit->curHP) / static_cast<float>(std::max(1, most));
  labelCurHP->text = std::to_string(linkedUnit->curHP);
  labelMaxHP->text = std::to_string(most);
}

void UnitInfoPanel::UpdateIcon() {
  const OwnerStyle& style = ownerStyle(linkedUnit->owner);
  showPilotIcon(*spriteIcon, *linkedUnit);
  spriteOwner->sprite = style.cardBadge;
  // An owner style without a card picture leaves the background of the unit shown before.
  if (style.card) spriteBG->sprite = style.card;
}

void UnitInfoPanel::OnInfoClick() {
  if (BattleBase::instance->isReplay || !linkedUnit) return;
  UnitDetailPanel::instance->Show(*linkedUnit, UnitDetailPanel::pageName::Summary);
  controls::nextTutorialStep();
}
