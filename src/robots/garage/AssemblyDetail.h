// Fills a sheet of figures from one of the player's robots, or from a part at a level.
#pragma once

#include "robots/garage/UnitDetail.h"

struct RobotInstance;

class AssemblyDetail : public UnitDetail {
 public:
  Maybe<engine::Label> skillTitle;

  void init() { Titleinit(); }
  void setUnitDetail(const Ptr<RobotInstance>& RI);  // null: an empty sheet
  void setPartsDetail(const RobotPartsDSData& row, int32_t LV);
  void addSkill(int32_t id);  // unless there is no such skill

  void onFirstActive() override;
};
