// The garage: what all of its pages share.
#pragma once

#include "core/async/OnePerScene.h"
#include "robots/garage/UnitStatusPart.h"

class AssemblyPanel : public OnePerScene<AssemblyPanel> {
 public:
  Maybe<UnitStatusPart> m_UnitStatusPart;
  List<RobotInstance> m_robotList;  // the player's, in the order of their ids
  Ptr<RobotInstance> ori_RI;        // the edited one as it was; all zero for a new one
};
