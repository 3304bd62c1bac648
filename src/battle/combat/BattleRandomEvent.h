// The random draws of one side in one fight: a quest battle's own, or those that a recorded step tells of.
#pragma once

#include <cstdint>
#include <vector>

struct BattleRandomEvent {
  int32_t atkUnit = 0;  // who acted
  std::vector<int32_t> defUnit{};
  std::vector<bool> CriList{};
  int32_t hitCount = 0;  // that landed
  std::vector<bool> ShieldList{};
  std::vector<bool> StatusList{};
  int32_t hitRate = 0;
  bool attacked = false;

  BattleRandomEvent& setAtkDef(int32_t atk, int32_t def);
  BattleRandomEvent& merge(const BattleRandomEvent& oth);
  bool isCri() const;
};
