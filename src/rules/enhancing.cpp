/*
 * Works out the price and chance of one enhancement from its master row and the current level; the
 * guild's bonus joins the chance in a second step.
 */
#include "rules/enhancing.h"

#include "rules/Equipment.h"
#include "wire/master/workshop.h"

#include <algorithm>

EnhanceCost enhanceCost(const PartUpLvDS& row, int32_t level) {
  // Surcharges rise in steps: with LvEach 10, level 25 has two. A row without a step width has
  // none, which also avoids dividing by zero.
  const int32_t step = row.LvEach > 0 ? level / row.LvEach : 0;
  EnhanceCost cost{.ResourceC = row.ResourceC + row.ResourceCUp * step,
                   .ResourceS = row.ResourceS + row.ResourceSUp * step,
                   .rate = 100};
  // At the cap the reform items stay at 0 and the rate at 100; the resources are still charged.
  if (level >= Equipment::highestLevel) return cost;
  cost.Reform = row.ReformQuantity + row.ReformUp * step;
  cost.Reform2 = row.Reform2Quantity + row.Reform2Up * step;
  // May fall below zero at high levels; successRate brings it back into range after the bonus.
  cost.rate = row.Rate - row.RateDown * (level - 1);
  return cost;
}

int32_t successRate(const EnhanceCost& cost, int32_t guildBonus) {
  return std::clamp(cost.rate + guildBonus, 0, 100);
}
