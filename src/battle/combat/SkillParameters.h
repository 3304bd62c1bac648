// What a skill is told when it runs. What does not apply is left as it is.
#pragma once

#include "core/prelude.h"

#include <optional>

class IUnit;
class Weapon;
struct StartAttackResult;

struct SkillParameters {
  IUnit* self = nullptr;    // for whom it runs
  IUnit* target = nullptr;  // the other side, or the unit that is tested
  Ref<Weapon> selfWeapon{}, targetWeapon{};
  const StartAttackResult* attackResult = nullptr;  // of the attack just resolved
  bool isAttacker = true;                           // `self` is
  bool ignoreCondition = false;                     // it fires in any case
  std::optional<int32_t> abnormalType{};            // the status about to be added
  std::optional<int32_t> bonusRate{};               // points on every launch draw
  int32_t NonBattleType = 0;
};
