/*
 * Collects and joins the draws of one side.
 */
#include "battle/combat/BattleRandomEvent.h"

#include <algorithm>

BattleRandomEvent& BattleRandomEvent::setAtkDef(int32_t atk, int32_t def) {
  atkUnit = atk;
  defUnit = {def};
  return *this;
}

BattleRandomEvent& BattleRandomEvent::merge(const BattleRandomEvent& oth) {
  const auto append = [](auto& list, const auto& more) { list.insert(list.end(), more.begin(), more.end()); };
  if (atkUnit == -1) atkUnit = oth.atkUnit;
  // Each defender stays listed once, while the draw lists below keep every entry.
  for (const int32_t unit : oth.defUnit)
    if (std::ranges::find(defUnit, unit) == defUnit.end()) defUnit.push_back(unit);
  hitCount += oth.hitCount;
  append(CriList, oth.CriList);
  append(ShieldList, oth.ShieldList);
  append(StatusList, oth.StatusList);
  // A whole-number mean of two, so later merges weigh more: 80, 60 and 40 give 70, then 55.
  hitRate = (hitRate + oth.hitRate) / 2;
  attacked = attacked || oth.attacked;
  return *this;
}

bool BattleRandomEvent::isCri() const { return std::ranges::find(CriList, true) != CriList.end(); }
