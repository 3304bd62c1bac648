// What one side's attack or heal does to one unit, hit by hit. It is settled before anything is shown.
#pragma once

#include "battle/combat/HitResult.h"
#include "core/prelude.h"

#include <string>
#include <vector>

struct BattleStatusChange;

struct AttackResult {
  std::vector<std::vector<HitResult>> hits{};  // for each shot
  std::string srcUnitName{}, srcWeaponName{};
  int32_t weaponIndex = -1;
  bool isHeal = false;
  bool statusHeal = false;
  bool isBlocked = false;
  bool isMiss = true;  // all of them
  bool isCri = false;  // any of them
  bool isCombat = false;
  bool isUltimate = false;
  int32_t preditDamage = 0;
  int32_t totalDamage = 0;
  int32_t realDamage = 0;                 // of all hits; never negative in a quest battle
  std::vector<int32_t> abnormalStatus{};  // inflicted on the receiver
  std::vector<int32_t> healStatus{};      // taken off it
  std::string hurtActionID{}, hurtEffectID{}, hurtSoundID{};

  Ptr<BattleStatusChange> generateStatusChange(int32_t battleUID) const;  // for the unit that is hit
};
