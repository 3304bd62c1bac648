/*
 * Opens and closes the battle's touch areas for the lesson, and puts pointers over its tiles.
 * Areas go by their index in colliderButtons, and an index outside that list counts as no area.
 * Pointers gather in a list until HideIndicator destroys them; the camera looks after the first
 * one alone.
 */
#include "tutorial/BattleTutorialHelper.h"

#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/hud/controls.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"
#include "tutorial/BattleTutorialIndicator.h"
#include "tutorial/TutorialBattleStep.h"

COMPONENT(BattleTutorialHelper, colliderButtons)

void BattleTutorialHelper::onCreated() {
  OnePerScene::onCreated();
  if (!controls::isTutorialFinished()) DisableAll();  // the first row comes only with the first turn
  // The battle closes and opens tiles and buttons of its own when it selects a robot.
  BattleEvent::unitSelectedEvent.add(this, [](Unit&) {
    if (const auto& lesson = TutorialBattleStep::instance) lesson->open();
  });
}

void BattleTutorialHelper::SetEnable(bool b) {
  for (const auto& area : colliderButtons) area->setEnabled(b);
}

Ref<engine::Collider> BattleTutorialHelper::area(int32_t i) const {
  return i >= 0 && static_cast<size_t>(i) < colliderButtons.size() ? colliderButtons[static_cast<size_t>(i)]
                                                                   : nullptr;
}

void BattleTutorialHelper::EnableButton(int32_t i) {
  // Closing everything first means that an index outside the list, such as -1, leaves all areas
  // closed.
  DisableAll();
  if (const auto one = area(i)) one->setEnabled(true);
}

bool BattleTutorialHelper::canPress(int32_t i) const {
  const auto one = area(i);
  const auto button = one ? one->component<engine::Button>() : nullptr;
  // An area without a Button needs only to be active.
  return one && one->isActive() && (!button || button->isEnabled());
}

void BattleTutorialHelper::IndicateObject(Object& target) {
  indicators.push_back(BattleTutorialIndicator::Create(object()));
  indicators.back()->Show(target);
  // Later pointers do not move the camera, so a row that marks several units does not pull it
  // about.
  if (indicators.size() == 1) keepInSight();
}

void BattleTutorialHelper::HideIndicator() {
  for (const auto& pointer : indicators) pointer->object().destroy();
  indicators.clear();
}

// What it points at may lie elsewhere after the player has dragged the map, also below the text.
void BattleTutorialHelper::keepInSight() {
  if (indicators.empty()) return;
  constexpr engine::Rect sight{0.05f, 0.45f, 0.9f, 0.45f};  // of the screen
  const auto place = CameraControl::mainCamera()->worldToViewport(indicators.front()->linkedObj->position());
  // The sight spans 0.05 to 0.95 across and 0.45 to 0.9 in the other direction. When the target is
  // outside, the camera goes to the active unit, not to the target itself.
  if (!sight.contains(engine::Vec2(place)))
    CameraControl::instance->MoveTo(BattleBase::instance->activeUnit->object(), false, false);
}

void BattleTutorialHelper::onStep() {
  const auto& touches = engine::module<engine::Input>().touches();
  // Checked once, as the first finger lets go after a drag, so the camera does not fight the
  // player while he moves the map.
  if (!touches.empty() && touches.front().dragging && touches.front().phase == engine::Touch::ended)
    keepInSight();
}
