// The details of a normal expedition: what it asks of a team, and what it brings for certain.
#pragma once

#include "core/prelude.h"

#include <string>

namespace engine {
class Grid;
class Label;
}  // namespace engine
struct ExpeditionDS;

class ExpedNorDetail : public Component {
 public:
  Ref<engine::Label> RequireLabel;
  Ref<engine::Grid> RewardGrid;
  Ptr<ExpeditionDS> gdata;

  void setup(const Ptr<ExpeditionDS>& row, int32_t reasons);

  // What it asks of a team, a line each; red what fails, by the reasons of ExpeditionCommon.
  static std::string getReqStr(int32_t reasons, const ExpeditionDS& row);
};
