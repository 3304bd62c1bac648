// The details of a normal expedition: what it asks of a team, and what it brings for certain.
#pragma once

#include "rules/TICU.h"
#include "ui/panels/BaseCreatable.h"

#include <string>

namespace engine {
class Grid;
class Label;
}  // namespace engine
struct ExpeditionDS;

class ExpedNorDetail : public BaseCreatable<ExpedNorDetail> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/Expedition NormalDetail";  // in screens without one

  Ref<engine::Label> RequireLabel;
  Ref<engine::Grid> RewardGrid;
  Ptr<ExpeditionDS> gdata;

  void setup(const Ptr<ExpeditionDS>& row, int32_t reasons, bool showsRewards = true);
  void makeAReward(const TICU& reward);  // one more

  // What it asks of a team, a line each; red what fails, by the reasons of ExpeditionCommon.
  static std::string getReqStr(int32_t reasons, const ExpeditionDS& row);
};
