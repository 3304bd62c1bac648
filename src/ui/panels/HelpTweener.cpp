/*
 * Runs groups of tweens as one animation and reports the end of a run through a callback chain.
 * `CheckInit` wraps each tween in a trap; a tween that finishes marks its trap, the trap calls its
 * group's check, and the check leads to `end`, which fires the waiting chain once the whole group
 * is finished. `blocking` is set for a closing run, together with the touch blocker, and `end`
 * clears both.
 */
#include "ui/panels/HelpTweener.h"

#include "engine/ui/widgetTweens.h"
#include "ui/panels/BlockerScripts.h"

#include <algorithm>

COMPONENT(HelpTweener, pTweener, sTweener, othTweener, pTweenerFinish, sTweenerFinish, othTweenerFinish,
          onEnablePlay, darkBlock, needblock)

namespace {

using Traps = HelpTweener::Traps;

// Also where the tween's object has been switched on in this frame.
bool plays(const std::shared_ptr<tweenFinishTrap>& trap) {
  return trap->tween && trap->tween->isEnabled() && trap->tween->object().isActive();
}
bool playsAny(const Traps& group) { return std::ranges::any_of(group, plays); }

void stop(const Traps& group) {
  for (const auto& trap : group)
    if (trap->tween) trap->tween->setEnabled(false);
}

void interruptAll(const Traps& group) {
  // Works on a copy: the last trap fires the chain, and its callback may change the group or
  // destroy the panel.
  for (const auto& trap : Traps(group)) trap->OnFinish(true);
}

template <class T>
void append(Traps& traps, const std::vector<Ref<T>>& tweens) {
  for (const auto& tween : tweens) {
    traps.push_back(std::make_shared<tweenFinishTrap>());
    traps.back()->tween = tween;
  }
}

// Tries each listed kind on each tween. A failed `dynamic_cast` gives null and is skipped, so a
// tween of another kind keeps its value.
template <class... Kind>
void snap(const Traps& group, bool toEnd) {
  const auto snapOne = [&]<class T>(T* tween) {
    if (tween) tween->setValue(toEnd ? tween->to : tween->from);
  };
  for (const auto& trap : group) (snapOne(dynamic_cast<Kind*>(trap->tween.get())), ...);
}

}  // namespace

// Both flags must be set before the trigger, because the group's check reads them to see whether
// this was the last tween.
void tweenFinishTrap::OnFinish(bool interupt) {
  finished = true;
  interupted = interupt;
  if (onFinishTrigger) onFinishTrigger();
}

// --- groups ---

void HelpTweener::CheckInit() {
  if (std::exchange(inited, true)) return;
  // These lists only gather the tweens; `adopt` connects each trap to its check and puts it into
  // the member group.
  Traps opening, closing;
  append(opening, pTweener);
  append(opening, sTweener);
  append(opening, othTweener);
  append(closing, pTweenerFinish);
  append(closing, sTweenerFinish);
  append(closing, othTweenerFinish);
  adopt(allTween, opening, &HelpTweener::OnTweenFinished);
  adopt(allTweenFinish, closing, &HelpTweener::OnFinishTweenFinished);
}

void HelpTweener::adopt(Traps& group, const Traps& added, void (HelpTweener::*check)()) {
  for (const auto& trap : added) {
    // Replaces any earlier trigger, so a trap taken over from another helper reports to this one
    // from now on. Traps are shared and may outlive the helper, hence the test of `self`.
    trap->onFinishTrigger = [self = Ref<HelpTweener>(this), check] {
      if (self) (*self.*check)();
    };
    if (trap->tween) trap->tween->finished.add(this, [trap = trap.get()] { trap->OnFinish(false); });
    group.push_back(trap);
  }
}

void HelpTweener::addTweenWithHelpTweener(HelpTweener& htw) {
  // Its groups are empty until this has run.
  htw.CheckInit();
  adopt(allTween, htw.allTween, &HelpTweener::OnTweenFinished);
  adopt(allTweenFinish, htw.allTweenFinish, &HelpTweener::OnFinishTweenFinished);
}

const Traps& HelpTweener::getAllTweenTrap() {
  CheckInit();
  return allTween;
}
const Traps& HelpTweener::getAllFinishTweenTrap() {
  CheckInit();
  return allTweenFinish;
}

void HelpTweener::ResetAllFinishFlag() {
  for (const Traps* group : {&allTween, &allTweenFinish})
    for (const auto& trap : *group) trap->finished = trap->interupted = false;
}

// --- the end of a run ---

void HelpTweener::OnTweenFinished() {
  // Played backwards, the opening group is a closing, so its end belongs to the chain that
  // `PlayFinishTween` handed out.
  end(allTween, isReversed ? ReverseTweenFinishCB : ForwardTweenFinishCB);
}
void HelpTweener::OnFinishTweenFinished() { end(allTweenFinish, ReverseTweenFinishCB); }

// Called for each tween that finishes. With three tweens ending after 0.2, 0.3 and 0.5 s, the
// first two calls return at once and the third fires the chain, with true if at least one trap was
// interrupted.
void HelpTweener::end(const Traps& group, LCB& waiting) {
  if (!std::ranges::all_of(group, &tweenFinishTrap::finished)) return;
  blocking = false;
  setBlocker(false);
  // Taken out before it fires, so that a callback which starts a new run can store its own chain,
  // and the old one cannot fire twice.
  if (const LCB fired = std::exchange(waiting, nullptr))
    fired->Trigger(std::ranges::any_of(group, &tweenFinishTrap::interupted));
}

// Marks the opening traps as finished, which makes `end` fire the chain waiting on them with true.
// The tweens themselves are not stopped here; the caller restarts, redirects or stops them.
void HelpTweener::interrupt() {
  if (isSomeTweenTweening()) interruptAll(allTween);
}

void HelpTweener::setBlocker(bool shown) const {
  if (!needblock) return;
  if (shown)
    BlockerScripts::showLayeredBlocker(BlockerScripts::HELP_TWEEN, darkBlock);
  else
    BlockerScripts::hideLayeredBlocker(BlockerScripts::HELP_TWEEN);
}

// --- playing ---

void HelpTweener::play(const Traps& group, bool forward, bool fromSt) {
  for (const auto& trap : Traps(group)) {
    if (!trap->tween || !trap->tween->object().isActive())
      trap->OnFinish(false);
    else if (fromSt)
      trap->tween->restart(forward);
    else
      trap->tween->play(forward);
  }
}

LCB HelpTweener::PlayStartTween(bool fromSt) {
  CheckInit();
  if (!object().isActiveSelf() || allTween.empty()) return LinkCallBack::DirectExec(false);
  // Comes before the new chain is stored, or the interruption would end the new run. The flags are
  // cleared afterwards, since interrupting sets them.
  interrupt();
  // Kept in a local as well: if the tweens' objects are all switched off, `play` ends the group at
  // once and `end` empties the member before the return.
  LCB chain = ForwardTweenFinishCB = LCB::make();
  ResetAllFinishFlag();
  isReversed = false;
  play(allTween, true, fromSt);
  return chain;
}

LCB HelpTweener::PlayFinishTween() {
  CheckInit();
  if (!object().isActive() || (allTween.empty() && allTweenFinish.empty()))
    return LinkCallBack::DirectExec(false);
  interrupt();
  ResetAllFinishFlag();
  LCB chain = ReverseTweenFinishCB = LCB::make();
  // Set after `interrupt`, because `end` clears the flag and hides the blocker.
  blocking = true;
  setBlocker(true);
  // Changed only now: `interrupt` still needed the former value to choose which chain to fire.
  isReversed = allTweenFinish.empty();
  if (isReversed) {
    play(allTween, false, true);
  } else {
    stop(allTween);  // or the two would pull at the panel
    play(allTweenFinish, true, true);
  }
  return chain;
}

void HelpTweener::PlayStartTween(Action finishCB, bool fromSt) {
  const LCB chain = PlayStartTween(fromSt);
  if (finishCB) chain->SetCB_End(std::move(finishCB));
}
void HelpTweener::PlayFinishTween(Action finishCB) {
  const LCB chain = PlayFinishTween();
  if (finishCB) chain->SetCB_End(std::move(finishCB));
}

LCB HelpTweener::PlayPingPong(Action midCB) {
  return PlayStartTween(true)->SafeSetCB(this, [this, midCB = std::move(midCB)] {
    // Runs before the closing begins, so what it changes is in place by then.
    if (midCB) midCB();
    return PlayFinishTween();
  });
}
LCB HelpTweener::PlayPingPongReverse(Action midCB) {
  return PlayFinishTween()->SafeSetCB(this, [this, midCB = std::move(midCB)] {
    if (midCB) midCB();
    return PlayStartTween(true);
  });
}
void HelpTweener::PlayPingPong(Action finishCB, Action midCB) {
  PlayPingPong(std::move(midCB))->SetCB_End(std::move(finishCB));
}
void HelpTweener::PlayPingPongReverse(Action finishCB, Action midCB) {
  PlayPingPongReverse(std::move(midCB))->SetCB_End(std::move(finishCB));
}

// --- stopping ---

void HelpTweener::StopAllTween() {
  CheckInit();
  if (!object().isActive()) return;
  ResetAllFinishFlag();
  // Fires no chain: the tweens are only disabled and their flags cleared.
  stop(allTween);
}

void HelpTweener::StopFinishTween() {
  if (allTweenFinish.empty()) return;  // the opening group is interrupted by its next run
  if (blocking) {
    // Stopped first, then marked as interrupted: the last trap reaches `end`, which lifts the
    // blocker and fires the chain with true.
    stop(allTweenFinish);
    interruptAll(allTweenFinish);
  }
  GotoBeginFinishTween();
}

void HelpTweener::GotoEndStartTween() {
  CheckInit();
  snap<engine::TweenAlpha, engine::TweenColor, engine::TweenPosition, engine::TweenScale>(allTween, true);
}
void HelpTweener::GotoBeginFinishTween() {
  CheckInit();
  snap<engine::TweenAlpha, engine::TweenColor, engine::TweenPosition, engine::TweenScale>(allTweenFinish,
                                                                                          false);
}

// `getAllTweenTrap` runs `CheckInit`, so the closing group is filled by the time it is read.
bool HelpTweener::isSomeTweenTweening() { return playsAny(getAllTweenTrap()) || playsAny(allTweenFinish); }

// Writes the flag as well as reading it: once nothing plays, `blocking` is dropped.
bool HelpTweener::isTweening() { return blocking = isSomeTweenTweening() && blocking; }

// --- the object's own life ---

void HelpTweener::onEnabled() {
  CheckInit();
  if (std::exchange(firstEnable, false)) {  // tweens play by themselves
    stop(allTween);
    stop(allTweenFinish);
  }
  // Switched on again in the middle of a closing, the panel must not start to open.
  if (blocking) {
    isTweening();
  } else if (onEnablePlay) {
    GotoBeginFinishTween();  // the last closing may have left it faded or far away
    PlayStartTween(true);
  }
}

void HelpTweener::onDisabled() {
  // The layer stands outside this object and would stay up without it. `blocking` is kept, so that
  // `onEnabled` can tell that a closing was under way.
  if (blocking) setBlocker(false);
}

void HelpTweener::onDestroyed() {
  if (blocking) setBlocker(false);
  blocking = false;
}
