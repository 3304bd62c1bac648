/*
 * Marks a unit on the ground with a picture for its owner, and the acting unit with an extra
 * marker. Each indicator has its own picture and animation, but one activeGO serves them all and
 * is handed round by changing its parent. So whoever puts the marker away must first check that it
 * still hangs under its own object. Create places and links an indicator; from then on the unit
 * events drive it.
 */
#include "battle/view/hud/UnitIndicator.h"

#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/GroundMark.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/tween/Tweener.h"

COMPONENT(UnitIndicator, indicatorGO, indicatorAnim)

using engine::Vec3;

namespace {

// Indexed by the value of IndicatorType, so the order here must match that enum; at() throws for a
// value beyond the list.
constexpr std::array pictures{"player",        "invalid_player", "friend", "invalid_friend", "enemy",
                              "invalid_enemy", "selected_unit",  "boss",   "invalid_boss"};

const char* pictureOf(UnitIndicator::IndicatorType type) { return pictures.at(static_cast<size_t>(type)); }

void rest(engine::Tweener& animation) {  // off, and at its first frame
  animation.setEnabled(false);
  animation.setFactor(0);
}

}  // namespace

Ref<UnitIndicator> UnitIndicator::Create(Object& parent, Unit& u) {
  const auto one = GetOrAddComponent<UnitIndicator>(
      *engine::Engine::get().templates.instantiate("prefabs/UnitIndicator/Unit Indicator", &parent));
  one->object().setLocalPosition({0, OFFSET_Y, 0});
  one->Init(u);
  return one;
}

void UnitIndicator::Init(Unit& u) {
  linkedUnit = &u;
  rest(*indicatorAnim);
  // Before the listeners are added, so that the shared marker exists by the time the unit becomes
  // active.
  InitActiveDisplay();
  BattleEvent::unitActiveEvent.add(this, &UnitIndicator::OnUnitActiveEvent);
  BattleEvent::unitActionCompletedEvent.add(this, &UnitIndicator::OnUnitActionCompletedEvent);
  BattleEvent::unitDestroyEvent.add(this, &UnitIndicator::OnUnitDestroyEvent);
  UpdateIndicator();
}

// Made again when the last one has gone with its scene.
void UnitIndicator::InitActiveDisplay() {
  if (activeGO) return;
  activeGO = engine::Engine::get().templates.instantiate("prefabs/UnitIndicator/active unit");
  activeAnim = activeGO->componentInChildren<engine::Tweener>(true);
  activeGO->componentInChildren<GroundMark>(true)->show(pictureOf(IndicatorType::selected_unit));
  activeGO->setActive(false);
}

// The picture is chosen from the owner at the time of the call. None of the events listened to
// here leads to it, so it must be called again if the owner changes.
void UnitIndicator::UpdateIndicator() {
  if (!linkedUnit) return;
  const bool isBoss = linkedUnit->unitType == Common::UnitType::EnemyBoss;
  // The owner is asked first: a unit of type EnemyBoss that belongs to Self or Friend gets their
  // picture, not the boss one.
  const IndicatorType type = linkedUnit->owner == Common::Owner::Self     ? IndicatorType::player
                             : linkedUnit->owner == Common::Owner::Friend ? IndicatorType::friend_
                             : isBoss                                     ? IndicatorType::boss
                                                                          : IndicatorType::enemy;
  indicatorGO->show(pictureOf(type));
}

void UnitIndicator::SetActive(bool b) { object().setActive(b); }

void UnitIndicator::OnUnitActiveEvent(Unit& u) {
  if (linkedUnit != &u || !activeGO) return;
  indicatorAnim->playForward();
  // Takes the marker away from the unit that had it before. The local position is set after the
  // parent, as it is relative to the new one.
  activeGO->setParent(&object());
  activeGO->setLocalPosition({0, OFFSET_Y, 0});
  activeGO->setActive(true);
  activeAnim->playForward();
}

// The next unit may be active by now, and have the marker.
void UnitIndicator::OnUnitActionCompletedEvent(Unit& u) {
  if (linkedUnit != &u) return;
  // The unit's own animation stops in any case; the marker is left alone if it hangs elsewhere by
  // now.
  rest(*indicatorAnim);
  if (!activeGO || !activeGO->isWithin(object())) return;
  rest(*activeAnim);
  activeGO->setActive(false);
}

// The marker that all share outlives the unit.
void UnitIndicator::OnUnitDestroyEvent(Unit& u) {
  // A marker under another unit stays where it is and remains visible.
  if (linkedUnit != &u || !activeGO || !activeGO->isWithin(object())) return;
  activeGO->setActive(false);
  // Moved out from under this unit's indicator so that it does not go down with it; without a
  // BattleBase it is left with no parent.
  activeGO->setParent(BattleBase::instance ? &BattleBase::instance->object() : nullptr);
}
