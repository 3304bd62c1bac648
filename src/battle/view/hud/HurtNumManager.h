// The numbers that jump off a unit when it is hurt or healed.
#pragma once

#include "battle/combat/HitResult.h"
#include "core/async/OnePerScene.h"
#include "core/containers/Pool.h"

#include <map>
#include <vector>

class HurtNum;
class Unit;

class HurtNumManager : public OnePerScene<HurtNumManager> {
 public:
  // Those of one shot. `final`: they are in no fight's total.
  void ShowNums(const std::vector<HitResult>& results, Unit& unit, bool hasCri, bool isHeal, bool final);
  void ShowNum(Unit& unit, int32_t realDam, bool isMiss, bool isCri, bool isHeal, bool final);

  void onCreated() override;

 private:
  HurtNum& numberOf(Unit& unit, bool isCri, bool isHeal);

  std::map<int32_t, Ref<HurtNum>> numList;  // by the unit's uid
  Pool<HurtNum> caches;
};
