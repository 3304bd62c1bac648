/*
 * Shows the battle's conditions in a panel that closes on a tap or by itself after three seconds.
 * Open hands the caller's action to the new panel, and the opening tween sets the flag that ends
 * the placing in onStep.
 */
#include "battle/view/hud/BattleConditionPrompt.h"

#include "battle/view/hud/BattleConditions.h"
#include "core/async/GetOrAddComponent.h"
#include "core/texts/Localize.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "pilots/SkillDetailPanel.h"
#include "ui/panels/BattleSceneUIRootLocater.h"
#include "ui/panels/HelpTweener.h"

COMPONENT(BattleConditionPrompt, conditions, labelHeader, FullScreenSkip)

void BattleConditionPrompt::Open(std::function<void()> returnAction) {
  Create(BattleSceneUIRootLocater::instance->object())->returnAction = std::move(returnAction);
}

void BattleConditionPrompt::OninitDo() {
  labelHeader->text = Localize::Get("[00153]");
  conditions->Init();
  GetOrAddComponent<HelpTweener>(*this)->PlayStartTween([this] { startTweenFinished = true; }, true);
  FullScreenSkip->clicked.add(this, &BattleConditionPrompt::removeThis);
  HelpDelayer::Instance()->SafeDelayDo(this, SHOW_DURATION, [this] {
    // Closing by time also hides a skill detail that is open.
    if (SkillDetailPanel::instance) SkillDetailPanel::instance->Hide();
    removeThis();
  });
}

// The rows follow the opening.
void BattleConditionPrompt::onStep() {
  // Once the opening has ended, the rows are not placed again each step.
  if (!startTweenFinished) conditions->place();
}
