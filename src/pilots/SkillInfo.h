// A skill and who brings it: pilot, robot, part, weapon or AI profile.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

#include <string>
#include <vector>

struct SkillDSData;

struct SkillInfo {
  int32_t id{};
  Ptr<SkillDSData> dsData{};
  // One entry of each for every time that the skill was brought.
  std::vector<Common::SkillOwnerType> ownerList{};
  std::vector<std::string> nameList{};

  void AddOwner(Common::SkillOwnerType skillOwner, const std::string& ownerName) {
    ownerList.push_back(skillOwner);
    nameList.push_back(ownerName);
  }
};
