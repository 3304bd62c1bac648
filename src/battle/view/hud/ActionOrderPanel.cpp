/*
 * Shows the units of the next six actions and a countdown for the decision. The icons are made
 * once in onCreated and then reused: UpdateIcons reads the battle's action list afresh whenever an
 * event may have changed it. Other events slide the panel in and out or start and stop the
 * countdown. The time left is worked out from the expiry time in each fixed step, so no counter
 * can drift.
 */
#include "battle/view/hud/ActionOrderPanel.h"

#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/ActionOrderIcon.h"
#include "battle/view/hud/controls.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/widgets/SlideSet.h"

COMPONENT(ActionOrderPanel, setContent, iconRoot, setCountDown, labelCountDown)

void ActionOrderPanel::onCreated() {
  OnePerScene::onCreated();
  tweener = SlideSet::fromRight(*setContent);
  for (int32_t k = 0; k < MAX_ICON_NUM; ++k) {
    const Ref<ActionOrderIcon> icon = icons.emplace_back(ActionOrderIcon::Create(*iconRoot));
    icon->Init(k);
    icon->object().rename("icon" + std::to_string(k));
    // The row ends at the root's origin: icon 5 lies at 0, icon 0 at -5 * 94.8 = -474.
    icon->object().setLocalPosition({static_cast<float>(k - MAX_ICON_NUM + 1) * ICON_INTERVAL, 0, 0});
    // The icon is captured, not its unit, because the unit changes with each refresh.
    icon->buttonIcon->clicked.add(this, [this, icon] { OnIconClick(*icon); });
  }
  setCountDown->setActive(false);

  // The generic parameters let one lambda serve events with different arguments.
  const auto refresh = [this](auto&&...) { UpdateIcons(); };
  BattleEvent::actionOrderedEvent.add(this, refresh);
  BattleEvent::actionReorderedEvent.add(this, refresh);
  BattleEvent::actionRemovedEvent.add(this, refresh);
  BattleEvent::activeActionEvent.add(this, refresh);
  BattleEvent::turnStartedEvent.add(this, refresh);
  BattleEvent::turnEndedEvent.add(this, refresh);

  const auto comeIn = [this](auto&&...) { tweener->slide(true); };
  const auto goOut = [this](auto&&...) { tweener->slide(false); };
  BattleEvent::turnStartedEvent.add(this, comeIn);
  BattleEvent::turnEndedEvent.add(this, goOut);
  // A fight sends the panel away and its end brings it back, though the turn goes on.
  BattleEvent::startFightModeEvent.add(this, goOut);
  BattleEvent::endFightModeEvent.add(this, comeIn);
  BattleEvent::endGameEvent.add(this, goOut);
  BattleEvent::allUnitsResurrectEvent.add(this, comeIn);

  BattleEvent::startDecisionTimeEvent.add(this, &ActionOrderPanel::startCountDown);
  BattleEvent::endDecisionTimeEvent.add(this, [this] { setCountDown->setActive(false); });
}

void ActionOrderPanel::UpdateIcons() {
  const auto& actions = BattleBase::instance->actions;
  // Places beyond the end of the list get null, which empties icons left over from a longer order.
  for (int32_t i = 0; i < MAX_ICON_NUM; ++i)
    icons[static_cast<size_t>(i)]->Setup(
        i < actions.Count() ? BattleBase::instance->GetUnit(actions[i]->unitUID) : nullptr);
}

void ActionOrderPanel::OnIconClick(const ActionOrderIcon& icon) {
  const Ref<BattleBase> battle = BattleBase::instance;
  // A tap counts only after the tutorial, outside auto battle, on a filled place and while the
  // player has control.
  if (controls::isTutorialFinished() && !battle->isAutoBattle && icon.linkedUnit && battle->CanControl())
    battle->SelectUnitFromOrderIcon(*icon.linkedUnit);
}

namespace {
float remainingTime() {
  return static_cast<float>(
      DataManager::ConvertExpiredTimeToRemainTime(BattleBase::instance->decisionExpiredTime));
}
}  // namespace

void ActionOrderPanel::startCountDown() {
  const float left = remainingTime();
  // If the time has already run out, the countdown is not shown at all.
  setCountDown->setActive(left > 0);
  showTime(left);
}

void ActionOrderPanel::onFixedStep() {
  if (!setCountDown->isActiveSelf()) return;
  // At zero the label keeps its last text; endDecisionTimeEvent is what hides the countdown.
  if (const float left = remainingTime(); left > 0)
    showTime(std::max(0.0f, left - engine::Engine::get().clock.delta()));
}

void ActionOrderPanel::showTime(float left) {
  // Fractions of a second are dropped: 75.9 becomes 75 and is shown as 01:15.
  const auto s = static_cast<int32_t>(left);
  labelCountDown->text = engine::formatText("{0:00}:{1:00}", s / 60, s % 60);
}
