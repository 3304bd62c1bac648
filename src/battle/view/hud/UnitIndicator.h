// The marker on the ground under a unit, which tells whose it is and whether it has the turn.
//
// One more marker, shared by all, pulses under the unit that acts.
#pragma once

#include "core/prelude.h"

#include <string>

class GroundMark;
class Unit;

namespace engine {
class Tweener;
}

class UnitIndicator : public Component {
 public:
  // Named like their pictures in UI3DImageCombiner.
  enum class IndicatorType : int32_t {
    player,
    invalid_player,
    friend_,
    invalid_friend,
    enemy,
    invalid_enemy,
    selected_unit,
    boss,
    invalid_boss,
    Count
  };
  static constexpr float OFFSET_Y = 0.05f;  // above the ground

  static Ref<UnitIndicator> Create(Object& parent, Unit& u);

  Ref<GroundMark> indicatorGO;
  Ref<engine::Tweener> indicatorAnim;

  void SetActive(bool b);
  void UpdateIndicator();

 private:
  void Init(Unit& u);
  static void InitActiveDisplay();
  void OnUnitActiveEvent(Unit& u);
  void OnUnitActionCompletedEvent(Unit& u);
  void OnUnitDestroyEvent(Unit& u);

  Ref<Unit> linkedUnit;
  static inline Ref<Object> activeGO;  // that of the unit which acts
  static inline Ref<engine::Tweener> activeAnim;
};
