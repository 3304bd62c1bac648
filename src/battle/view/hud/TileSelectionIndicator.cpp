/*
 * Moves the scene's one marker to a chosen tile and hides it again, also when a fight starts;
 * without an instance both calls do nothing.
 */
#include "battle/view/hud/TileSelectionIndicator.h"

#include "battle/flow/BattleEvent.h"

COMPONENT(TileSelectionIndicator)

void TileSelectionIndicator::onCreated() {
  OnePerScene::onCreated();
  BattleEvent::startFightModeEvent.add(this, [] { Hide(); });
  object().setActive(false);
}

void TileSelectionIndicator::Show(engine::Vec3 pos) {
  if (!instance) return;
  instance->setPos(pos);
  instance->object().setActive(true);
}

void TileSelectionIndicator::Hide() {
  if (!instance) return;
  instance->setPos({0, 0, 0});
  instance->object().setActive(false);
}

void TileSelectionIndicator::setPos(engine::Vec3 pos) {
  object().setPosition(pos);
  // The world position goes first; the lift is then added in local space, along the parent's own y
  // axis.
  object().setLocalPosition(object().localPosition() + engine::Vec3(0, initPos, 0));
}
