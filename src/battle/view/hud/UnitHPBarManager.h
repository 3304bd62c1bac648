// A bar under every unit with the HP that it has left.
#pragma once

#include "battle/combat/FightSituation.h"
#include "core/async/OnePerScene.h"

class Unit;

class UnitHPBarManager : public OnePerScene<UnitHPBarManager> {
 public:
  void CreateHPBar(Unit& src);
  void ShowTargetHP(Unit& u, bool isShow);
  void ShowHPChangePreview(bool isHeal, bool isArea, const FightSituations& situations);
  void HideHPChangePreview();
  void StartFightMode(Ref<Unit> atk, const std::vector<Ref<Unit>>& defs);  // shows theirs alone
  void EndFightMode();
};
