// What an attack or heal would do, and the buttons to carry it out or to go back.
#pragma once

#include "battle/combat/FightSituation.h"
#include "core/async/OnePerScene.h"

class ConfirmAttackPanel : public OnePerScene<ConfirmAttackPanel> {
 public:
  void Show(bool isArea, bool isHeal, const FightSituations& situations);
  void Hide();
};
