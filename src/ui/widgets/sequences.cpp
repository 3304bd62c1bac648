/*
 * Runs chains of tweens over the positions of a switcher. StartTrigger subscribes to the
 * switcher's onChange and sets an index; the handler then plays the tweens found at the new
 * position, and their end moves the index on, which brings the handler round again. The first
 * component keeps going until it is stopped, while the second closes at the last position and can
 * fold that one away.
 */
#include "core/Debug.h"
#include "core/async/GroupedLinkCallback.h"
#include "core/async/HelpDelayer.h"
#include "ui/panels/HelpTweener.h"
#include "ui/widgets/LoopBaseEnableObjects.h"
#include "ui/widgets/LoopBaseTween.h"
#include "ui/widgets/TweenSqueen.h"

#include <algorithm>

COMPONENT(LoopBaseTween, flashSwich)
COMPONENT(TweenSqueen, flashSwich, nostartTween, canHide)

namespace {

std::vector<Ref<HelpTweener>> tweenersOf(const LoopBaseEnableObjects& switcher, int32_t position) {
  std::vector<Ref<HelpTweener>> found;
  for (const auto& object : switcher.getGOByIdx(position))
    if (HelpTweener* tweener = object ? object->existing<HelpTweener>() : nullptr)
      found.emplace_back(tweener);
  return found;
}

void stopSwitcher(LoopBaseEnableObjects& switcher) {
  switcher.setDisplayIndex({});
  switcher.setIndex(0);
}

// A flag that is empty or holds another type counts as false: the pointer form of any_cast gives
// null instead of throwing.
bool isAnyTrue(const std::vector<std::any>& flags) {
  return std::ranges::any_of(flags, [](const std::any& flag) {
    const bool* value = std::any_cast<bool>(&flag);
    return value && *value;
  });
}

}  // namespace

// --- flashing ---

void LoopBaseTween::listen() {
  if (!flashSwich->onChange.contains(this, &LoopBaseTween::onFlashChange))
    flashSwich->onChange.add(this, &LoopBaseTween::onFlashChange);
}

void LoopBaseTween::StartTrigger(int32_t idx) {
  listen();
  flashSwich->setIndex(idx);
}

void LoopBaseTween::StopFlash() { stopSwitcher(*flashSwich); }

// The first tweener that ends takes the switcher on.
void LoopBaseTween::onFlashChange(int32_t position) {
  // Shared by the callbacks of this one position, so the index moves once however many tweeners
  // end. The first to end decides: if it was interrupted, the later ones do not move the index
  // either.
  const auto isOver = std::make_shared<bool>(false);
  for (const auto& tweener : tweenersOf(*flashSwich, position))
    tweener->PlayPingPong(nullptr)->SafeSetCB(this, [this, isOver](bool interrupted) {
      if (std::exchange(*isOver, true) || interrupted) return;
      HelpDelayer::Instance()->SafeInstantCoroutine(this, [this] { flashSwich->IndexAdd(); });
    });
}

// --- once through ---

void TweenSqueen::listen() {
  if (!flashSwich->onChange.contains(this, &TweenSqueen::onFlashChange))
    flashSwich->onChange.add(this, &TweenSqueen::onFlashChange);
}

void TweenSqueen::StartTrigger(int32_t idx) {
  listen();
  // Reset before the index is set, so that a setCanHide during the new run does not hide anything
  // yet.
  aniFinished = false;
  flashSwich->setIndex(idx);
}

void TweenSqueen::StopFlash() {
  aniFinished = true;
  stopSwitcher(*flashSwich);
}

// Hiding needs both the permission and the end of the run, so hide is tried here and at the end;
// whichever comes last does it.
void TweenSqueen::setCanHide(bool b) {
  canHide = b;
  hide();
}

void TweenSqueen::onFlashChange(int32_t position) {
  Debug::LogWarning("onFlashChange:", position);
  const bool isLast = position + 1 == flashSwich->getSeqMaxIdx();
  const bool isOpen = position == 0 && nostartTween;
  const auto steps = Shared<GroupedLinkCallback>::make();
  for (const auto& tweener : tweenersOf(*flashSwich, position)) {
    // With three positions and nostartTween set, position 0 jumps to its open state and plays its
    // finish, 1 plays there and back, and 2 plays its start and stays. If there is one position,
    // it is first and last at once, and nothing is played.
    if (isOpen) tweener->GotoEndStartTween();
    steps->AddCB(isLast   ? isOpen ? LinkCallBack::DirectExec(false) : tweener->PlayStartTween(true)
                   : isOpen ? tweener->PlayFinishTween()
                          : tweener->PlayPingPong(nullptr));
  }
  steps->FinishAddCB()->SafeSetCB(this, [this, isLast](std::vector<std::any> interrupted) {
    // The last position counts as finished even if its tweens were interrupted; elsewhere an
    // interruption stops the chain.
    if (isLast) {
      aniFinished = true;
      hide();
    } else if (!isAnyTrue(interrupted)) {
      HelpDelayer::Instance()->SafeInstantCoroutine(this, [this] { flashSwich->IndexAdd(); });
    }
  });
}

void TweenSqueen::hide() {
  if (!aniFinished || !canHide || flashSwich->getSeqMaxIdx() == 0) return;
  const int32_t last = flashSwich->getSeqMaxIdx() - 1;
  const auto closings = Shared<GroupedLinkCallback>::make();
  // Objects without a tweener have nothing to play and are switched off at once; the others close
  // first, and OnFinish waits for them.
  for (const auto& object : flashSwich->getGOByIdx(last))
    if (object && !object->existing<HelpTweener>()) object->setActive(false);
  for (const auto& tweener : tweenersOf(*flashSwich, last)) closings->AddCB(tweener->PlayFinishTween());
  closings->FinishAddCB()->SafeSetCB(this, [this] { OnFinish(); });
}
