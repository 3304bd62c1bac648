// What raising a part or weapon by a level costs, and how often it succeeds. The workshop shows it, the
// server charges it.
#pragma once

#include <cstdint>

struct PartUpLvDS;

struct EnhanceCost {
  int32_t ResourceC = 0, ResourceS = 0;
  int32_t Reform = 0, Reform2 = 0;  // how many of either item; at the cap a material takes their place
  int32_t rate = 0;                 // the chance in percent, before a guild's help
};

EnhanceCost enhanceCost(const PartUpLvDS& row, int32_t level);
int32_t successRate(const EnhanceCost& cost, int32_t guildBonus);  // from 0 to 100
constexpr int32_t certainSuccessPrice(int32_t level, int32_t reform) { return level * reform; }  // diamonds

// What a sale gives back of a resource that an enhancement costs.
constexpr int32_t saleReturns(int32_t cost, int32_t rare) { return (20 * rare + 100) * cost / 100; }
