/*
 * Ends a panel through its HelpTweener, with the action to run at the end kept in end_. show, hide
 * and close share isLeaving_ and run_; a new run_ number makes the callback of an abandoned tween
 * do nothing.
 */
#include "ui/panels/PanelExit.h"

#include "core/async/GetOrAddComponent.h"
#include "ui/panels/HelpTweener.h"

COMPONENT(PanelExit)

void PanelExit::show(Object& panel) {
  PanelExit* exit = panel.existing<PanelExit>();
  const bool turnsBack = exit && std::exchange(exit->isLeaving_, false);
  panel.setActive(true);
  if (!turnsBack) return;
  ++exit->run_;
  HelpTweener* tweener = panel.existing<HelpTweener>();
  if (!tweener) return;
  tweener->StopFinishTween();
  tweener->PlayStartTween(!tweener->getAllFinishTweenTrap().empty());  // or back from where it stands
}

void PanelExit::hide(Object& panel) {
  GetOrAddComponent<PanelExit>(panel)->leave([&panel] { panel.setActive(false); });
}

void PanelExit::close(Object& panel, std::function<void()> action) {
  GetOrAddComponent<PanelExit>(panel)->leave([&panel, action = std::move(action)] {
    action();
    panel.destroy();
  });
}

void PanelExit::leave(std::function<void()> end) {
  end_ = std::move(end);
  HelpTweener* tweener = object().existing<HelpTweener>();
  if (!object().isActiveSelf() || !tweener) return finish();
  // A second request during the tween only replaces end_: hide, then close, still ends in
  // destruction.
  if (std::exchange(isLeaving_, true)) return;
  tweener->PlayFinishTween()->SafeSetCB(this, [this, run = ++run_] {
    if (run == run_) finish();
  });
}

void PanelExit::finish() {
  isLeaving_ = false;
  ++run_;
  // Emptied before the call, so that an end which asks to leave again keeps its new one.
  const auto end = std::exchange(end_, nullptr);
  end();
}
