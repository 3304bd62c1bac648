// A bar under every unit with the HP that it has left.
#pragma once

#include "battle/combat/FightSituation.h"
#include "core/async/OnePerScene.h"
#include "core/containers/Pool.h"

class Unit;
class UnitHPBar;

class UnitHPBarManager : public OnePerScene<UnitHPBarManager> {
 public:
  void CreateHPBar(Unit& src);
  void ShowTargetHP(Unit& u, bool isShow = true);
  void HideTargetHP(Unit& u) { ShowTargetHP(u, false); }
  void ShowHPChangePreview(bool isHeal, bool isArea, const FightSituations& situations);
  void HideHPChangePreview();
  void StartFightMode(Ref<Unit> atk, const std::vector<Ref<Unit>>& defs);  // shows theirs alone
  void EndFightMode();
  void HideHPBars();  // all at once, during an ultimate
  void ShowHPBars();

  void onCreated() override;
  void onStep() override;

 private:
  void OnUnitDestroy(Unit& unit);
  void OnUnitResurrect(Unit& unit);

  engine::OrderedMap<int32_t, Ref<UnitHPBar>> map;  // by uid; the player's units keep theirs when they fall
  Pool<UnitHPBar> caches;
};
