/*
 * Keeps one HurtNum for each unit that has a number up, so later hits add to the same total.
 * ShowNums and ShowNum get it from numberOf; once faded out, it is taken off the map and given
 * back to the pool.
 */
#include "battle/view/hud/HurtNumManager.h"

#include "battle/units/Unit.h"
#include "battle/view/hud/HurtNum.h"

COMPONENT(HurtNumManager)

void HurtNumManager::onCreated() {
  OnePerScene::onCreated();
  caches.make = [this] {
    return HurtNum::Create(object(), [this](HurtNum& number) {
      numList.erase(number.unitUID);
      caches.give(&number);
    });
  };
  caches.prepare(1);
}

HurtNum& HurtNumManager::numberOf(Unit& unit, bool isCri, bool isHeal) {
  // An unknown uid gets an empty entry here, which is filled in place. The two flags matter only
  // then, as a number that is already up keeps its colour.
  Ref<HurtNum>& number = numList[unit.uid];
  if (!number) {
    number = caches.take();
    number->StartUp(unit, isCri, isHeal);
  }
  return *number;
}

void HurtNumManager::ShowNums(const std::vector<HitResult>& results, Unit& unit, bool hasCri, bool isHeal,
                              bool final) {
  numberOf(unit, hasCri, isHeal).UpdateNums(results, isHeal, final);
}

void HurtNumManager::ShowNum(Unit& unit, int32_t realDam, bool isMiss, bool isCri, bool isHeal, bool final) {
  numberOf(unit, isCri, isHeal)
      .UpdateNum({.isCri = isCri, .isMiss = isMiss, .realDamage = realDam}, isHeal, final);
}
