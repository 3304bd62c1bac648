/*
 * Shows the forecast of a chosen action and passes the player's answer on. A fightPreviewedEvent
 * leads to Show, which fills the cards from the situations, picks one of three sets of parts and
 * slides the panel in. Confirming goes to BattleBase, going back cancels at FightManager, and a
 * fightCancelledEvent hides the panel as well. Hide only starts the slide out; OnSlideEnded
 * switches the object off afterwards.
 */
#include "battle/view/hud/ConfirmAttackPanel.h"

#include "assets/SoundDefine.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/attackCards.h"
#include "battle/view/hud/controls.h"
#include "engine/ui/Button.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/SlideSet.h"

COMPONENT(ConfirmAttackPanel, attackInfo, areaAttackInfo, healInfo, setNormal, setArea, setHeal,
          buttonConfirm, buttonAttack, buttonBack, setLeftBottom, setRightBottom, setButtons)

void ConfirmAttackPanel::onCreated() {
  OnePerScene::onCreated();
  tweener = SlideSet::from(object(), {setLeftBottom, setRightBottom, setButtons}, {0, -1});
  tweener->ended.add(this, &ConfirmAttackPanel::OnSlideEnded);
  for (const auto& button : {buttonConfirm, buttonAttack})
    button->clicked.add(this, &ConfirmAttackPanel::OnConfirmClick);
  buttonBack->clicked.add(this, &ConfirmAttackPanel::OnBackClick);
  // The state is read from FightManager at the moment the event fires, so it must be filled in
  // before that.
  BattleEvent::fightPreviewedEvent.add(this, [this] {
    const FightManager& fights = *FightManager::instance;
    Show(fights.isArea, fights.isHeal, fights.situationMap);
  });
  BattleEvent::fightCancelledEvent.add(this, &ConfirmAttackPanel::Hide);
  choose(nullptr);
  object().setActive(false);
}

void ConfirmAttackPanel::Show(bool isArea, bool isHeal, const FightSituations& situations) {
  // Without a situation there is no first entry to read below, so the panel stays as it is.
  if (situations.empty()) return;
  const FightSituation& first = *situations.begin()->second;
  if (isHeal) {
    healInfo->Setup(*first.atk, first.atkDamage);
  } else if (isArea) {
    areaAttackInfo->Setup(*first.atk, first.atkWeapon, first.atkTimes * first.atkHitTimes, first.atkDamage);
  } else {
    for (const auto& [uid, fight] : situations) fill(*fight);
  }
  choose(isHeal ? &setHeal : isArea ? &setArea : &setNormal);
  buttonConfirm->object().setActive(isHeal);
  buttonAttack->object().setActive(!isHeal);
  object().setActive(true);
  for (const auto& card : attackInfo) card->Show(true);
  setTouchable({buttonConfirm, buttonAttack, buttonBack}, true);
  tweener->slide(true);
  controls::nextTutorialStep();
}

// A side's hits are its times multiplied by its hit times, and what a side receives is the other's
// hits times the other's damage. With 2 times, 3 hit times and 100 damage the target's card gets
// 600, with no regard to hit rate or criticals.
void ConfirmAttackPanel::fill(const FightSituation& fight) {
  const int32_t atkHits = fight.atkTimes * fight.atkHitTimes, defHits = fight.defTimes * fight.defHitTimes;
  attackInfo.at(INDEX_SELF)
      ->Setup(*fight.atk,
              {.weapon = fight.atkWeapon,
               .hit = fight.atkHit,
               .times = atkHits,
               .damage = fight.atkDamage,
               .critical = fight.atkCri,
               .received = defHits * fight.defDamage},
              fight.atkStatus.statusList);
  // A target that does not counter gets -1 in place of its weapon.
  attackInfo.at(INDEX_TARGET)
      ->Setup(*fight.def,
              {.weapon = fight.defCounter ? fight.defWeapon : -1,
               .hit = fight.defHit,
               .times = defHits,
               .damage = fight.defDamage,
               .critical = fight.defCri,
               .received = atkHits * fight.atkDamage},
              fight.defStatus.statusList);
}

// Compares addresses, so the argument has to be one of the three members and not a copy. The sets
// should share no part, since a later set would overrule an earlier one.
void ConfirmAttackPanel::choose(const std::vector<Ref<Object>>* set) {
  for (const auto* one : {&setNormal, &setArea, &setHeal})
    for (const auto& part : *one) part->setActive(one == set);
}

// What slides away takes no second tap.
void ConfirmAttackPanel::Hide() {
  for (const auto& card : attackInfo) card->Show(false);
  setTouchable({buttonConfirm, buttonAttack, buttonBack}, false);
  tweener->slide(false);
}

void ConfirmAttackPanel::OnConfirmClick() {
  BattleBase::instance->FightConfirm();
  controls::playSound(SoundDefine::SE_CONFIRM);
  controls::nextTutorialStep();
}

void ConfirmAttackPanel::OnBackClick() {
  FightManager::instance->UnitCancelFight();
  Hide();
  controls::playSound(SoundDefine::SE_BACK);
}

void ConfirmAttackPanel::OnSlideEnded(bool isIn) {
  // The tutorial is told twice for each opening: when the slide starts and when it has ended.
  if (isIn) return controls::nextTutorialStep();
  // The parts go only now, so that they stay visible while they slide away.
  choose(nullptr);
  object().setActive(false);
}
