// What an attack or heal would do, and the buttons to carry it out or to go back.
#pragma once

#include "battle/combat/FightSituation.h"
#include "core/async/OnePerScene.h"

#include <array>

class AreaAttackInfoPanel;
class AttackInfoPanel;
class HealInfoPanel;
class SlideSet;

namespace engine {
class Button;
}

class ConfirmAttackPanel : public OnePerScene<ConfirmAttackPanel> {
 public:
  static constexpr size_t INDEX_SELF = 0, INDEX_TARGET = 1;

  std::vector<Ref<AttackInfoPanel>> attackInfo;  // the attacker's and the target's
  Ref<AreaAttackInfoPanel> areaAttackInfo;
  Ref<HealInfoPanel> healInfo;
  // What belongs to each kind of action; one kind is shown.
  std::vector<Ref<Object>> setNormal, setArea, setHeal;
  Ref<engine::Button> buttonConfirm;  // of a heal
  Ref<engine::Button> buttonAttack, buttonBack;
  Ref<Object> setLeftBottom, setRightBottom, setButtons;  // slide up from below

  void Show(bool isArea, bool isHeal, const FightSituations& situations);
  void Hide();

  void onCreated() override;

 private:
  void fill(const FightSituation& fight);
  void choose(const std::vector<Ref<Object>>* set);  // null: none
  void OnConfirmClick();
  void OnBackClick();
  void OnSlideEnded(bool isIn);

  Ref<SlideSet> tweener;
};
