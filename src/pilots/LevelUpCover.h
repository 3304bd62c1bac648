// Says for a second, over a pilot's card, that he has reached a new level.
#pragma once

#include "ui/panels/BaseCreatable.h"

class LevelUpCover : public BaseCreatable<LevelUpCover> {
 public:
  static constexpr auto prefabPath = "prefabs/SmallCover/LevelUpCover";

  void onFirstActive() override { object().destroyAfter(1); }
};
