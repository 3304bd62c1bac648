// The leader's robot on the platform of the hangar. It is made anew when it has changed.
#pragma once

#include "core/prelude.h"

class ShowingUnit;

class HangarRobot : public Component {
 public:
  Ref<ShowingUnit> viewer;

  void onFirstActive() override;
  void onEnabled() override;

 private:
  void show();

  std::string shown;  // what the robot was built of
  bool isFollowing = false;
};
