// The leader's robot on the platform of the hangar. It is made anew when it has changed.
#pragma once

#include "core/prelude.h"

#include <optional>
#include <vector>

class ShowingUnit;

class HangarRobot : public Component {
 public:
  Ref<ShowingUnit> viewer;

  void onFirstActive() override;
  void onEnabled() override;

 private:
  void show();

  std::optional<std::vector<int32_t>> shown;  // the rows of its parts and its weapon
  bool isFollowing = false;
};
