// Both pilots with their numbers, while a fight is played, and what each side has dealt so far.
#pragma once

#include "core/async/OnePerScene.h"

class SetCombatant;
class TotalDamageNum;
class Unit;
struct FightSituation;

class AttackDetailPanel : public OnePerScene<AttackDetailPanel> {
 public:
  Ref<SetCombatant> setAttack, setDefend;
  Ref<TotalDamageNum> setAtkDamage, setDefDamage;  // dealt by the attacker, and by the defender

  void Setup(bool area, bool heal, const FightSituation& situation);
  void Show(bool isUltimate);
  void Hide();
  void Reset();

  void onCreated() override;

 private:
  void OnHurtNumShow(Unit& owner, int32_t amount);

  bool isArea = false, isHeal = false;
  Ref<Unit> attacker;
};
