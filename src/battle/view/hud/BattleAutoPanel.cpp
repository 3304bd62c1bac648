/*
 * Slides the banner of automatic play in and out as the battle's events ask. It leaves for the
 * player's side of a strike and comes back after the fight if automatic play is still on. Show
 * activates the objects before sliding, while Hide leaves switching them off to OnTweenFinished,
 * so that they stay visible on their way out.
 */
#include "battle/view/hud/BattleAutoPanel.h"

#include "assets/SoundDefine.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/view/hud/controls.h"
#include "engine/ui/Button.h"
#include "ui/widgets/SlideSet.h"

COMPONENT(BattleAutoPanel, buttonCancel, buttonStop, setRightGO, setCenterGO, DisplayGO, BTNGO)

void BattleAutoPanel::onCreated() {
  OnePerScene::onCreated();
  set1Tweener = SlideSet::fromRight(*setRightGO);
  set2Tweener = SlideSet::from(object(), {setCenterGO}, {0, -1.5f});
  // The right set alone reports its end; both sets are started together in Show and Hide.
  set1Tweener->ended.add(this, &BattleAutoPanel::OnTweenFinished);
  for (const auto& button : {buttonCancel, buttonStop})
    button->clicked.add(this, &BattleAutoPanel::OnCancelClick);
  BattleEvent::battleAutoSwitchChangedEvent.add(this, [this](bool isOn) { isOn ? Show() : Hide(); });
  BattleEvent::endGameEvent.add(this, &BattleAutoPanel::Hide);
  BattleEvent::strikeStartedEvent.add(this, [this](bool isCounter, bool) {
    // A counter strike does not hide the banner again.
    if (!isCounter && BattleBase::instance->isAutoBattle) Hide();
  });
  // It goes with a defeat as well, and returns when the battle goes on.
  for (auto* event : {&BattleEvent::fightEndedEvent, &BattleEvent::allUnitsResurrectEvent})
    event->add(this, [this] {
      const BattleBase& battle = *BattleBase::instance;
      if (battle.isAutoBattle && battle.GetBattleState() != BattleBase::BattleState::BattleEnd) Show();
    });
  // Called by hand so that the banner begins switched off, without a slide.
  OnTweenFinished(false);
}

void BattleAutoPanel::Show() {
  DisplayGO->setActive(true);
  BTNGO->setActive(true);
  set1Tweener->slide(true);
  set2Tweener->slide(true);
}

void BattleAutoPanel::Hide() {
  set1Tweener->slide(false);
  set2Tweener->slide(false);
}

void BattleAutoPanel::OnCancelClick() {
  BattleBase::instance->SwitchAutoMode(false);
  Hide();
  controls::playSound(SoundDefine::SE_BACK);
}

void BattleAutoPanel::OnTweenFinished(bool isIn) {
  if (isIn) return;
  DisplayGO->setActive(false);
  // Once the tutorial is over, BTNGO itself stays active after the slide out.
  if (!controls::isTutorialOver()) BTNGO->setActive(false);
}
