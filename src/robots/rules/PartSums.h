// What the parts of a robot add up to at their levels.
#pragma once

#include <cstdint>
#include <vector>

struct RobotPartsDSData;

struct PartSums {
  int32_t cost = 0, move = 0, load = 0, HP = 0, APDEF = 0, CSDEF = 0, HEDEF = 0, maneuvering = 0,
          operation = 0;
  int32_t country = 0, landform = 0;  // parts that differ make a robot of no nation, and one that walks
  std::vector<int32_t> skills;        // as they came, with those that are 0

  void join(const RobotPartsDSData& row, int32_t level);  // one of the robot's own
  void add(const RobotPartsDSData& row, int32_t level);   // one that a weapon brings: its figures and skills

 private:
  bool hasParts = false;
};
