// Lies over a team's card until whoever made it takes it away.
#pragma once

#include "ui/panels/BaseCreatable.h"

class TeamStatusCover : public BaseCreatable<TeamStatusCover> {
 public:
  static constexpr auto prefabPath = "prefabs/SmallCover/TeamStatusCover";

  void RemovePanel() { object().destroy(); }
};
