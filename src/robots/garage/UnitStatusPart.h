// The garage's page on which a player puts one robot together. The store's robot changes only when he saves.
#pragma once

#include "core/prelude.h"

struct RobotInstance;

class UnitStatusPart : public Component {
 public:
  Ptr<RobotInstance> Temp_RI;  // the working copy

  void init(Ptr<RobotInstance> m_RI);  // shows another one
};
