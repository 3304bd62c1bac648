/*
 * Turns the touch callbacks of an object into events for clicks, long presses, fast drags, and
 * pressing or hovering. The components work apart from each other, and those that need memory keep
 * it in their own flags between callbacks. Long presses and lasting presses or hovers advance in
 * `onStep`.
 */
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "ui/buttons/ClickListener.h"
#include "ui/buttons/DragDetection.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/buttons/PressingHoverListener.h"
#include "ui/panels/BlockerScripts.h"

COMPONENT(ClickListener)
COMPONENT(LongPressDetection, pressWaitTime)
COMPONENT(DragDetection, DraggingActivePluse, continues)
COMPONENT(PressingHoverListener)

void LongPressDetection::onPress(bool down) {
  // A repeated report of the same state must not start the countdown anew.
  if (std::exchange(isPressed, down) == down) return;
  countDown = down ? pressWaitTime : 0;
  if (down) pos = object().position();
}

void LongPressDetection::onStep() {
  // Another finger may have led on meanwhile.
  if (object().position() != pos || BlockerScripts::isBlocking()) countDown = 0;
  // Zero means that nothing is awaited, so a press fires once at most. With a wait of 0.5 and
  // steps of 0.2 it goes 0.3, 0.1, -0.1 and fires on the third.
  if (countDown <= 0) return;
  countDown -= engine::Engine::get().clock.delta();
  if (countDown > 0) return;
  takeClick();
  OnLongPress();
}

// The end of such a press is no tap.
void LongPressDetection::takeClick() const {
  auto& input = engine::module<engine::Input>();
  for (const engine::Touch& touch : input.touches())
    if (touch.pressed == &object()) input.touch(touch.id)->longPressed = true;
}

void DragDetection::onDragStart() {
  canTriggerDragAction = true;
  OnDragStart();
}

void DragDetection::onDrag(engine::Vec2 pixels) {
  const auto passes = [](float way, float least) { return least != 0 && std::abs(way) > least; };
  const bool isFast = passes(pixels.x, DraggingActivePluse.x) || passes(pixels.y, DraggingActivePluse.y);
  // Once a step was fast enough, `continues` lets slower ones through as well; without it the drag
  // stays silent until the next `onDragStart`.
  const bool goesOn = continues && !canTriggerDragAction;
  if (!goesOn && !(isFast && canTriggerDragAction)) return;
  canTriggerDragAction = false;
  OnActivePluse(pixels);
}

void PressingHoverListener::onPress(bool down) {
  isBtnDown = down;
  down ? onStartPressingE() : onEndPressingE();
}

void PressingHoverListener::onHover(bool over) {
  isHoverOver = over;
  over ? onStartHoverE() : onEndHoverE();
}

void PressingHoverListener::onStep() {
  if (isBtnDown) {
    onPressingE();
    onPressing();
  }
  if (isHoverOver) onHoverE();
}
