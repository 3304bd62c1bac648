// The lists that skill rows keep as texts, each read once. New master data empties the cache.
#pragma once

#include <cstdint>
#include <vector>

struct SkillDSData;

class SkillCache {
 public:
  // The ids of a row, never 0. Copy a list that is to be kept.
  static const std::vector<int32_t>& getEffectValList(const SkillDSData& row);
  static const std::vector<int32_t>& getEffectValList(int32_t skillID);
  static const std::vector<int32_t>& getCondStatusList(const SkillDSData& row);
  static const std::vector<int32_t>& getCondStatusList(int32_t skillID);
  static void cleanCache();
};
